namespace Zarvo.Server;

// These records are stored as arrays of their fields. Append new fields at the end, and never move or remove one.

/// <summary>Everything that is stored of one player, except for what others look up, such as scores.</summary>
public sealed class Player
{
    public IUser User = new();
    public IUserStatus Status = new();
    public IUserMoney Money = new();
    public IUserMoneyOsSpecific PaidMoney = new();
    public List<IUserCharacter> Characters = [];
    public List<IUserItem> Items = [];
    public List<IUserPurchaseCount> Purchases = [];
    public List<IUserSoloAreaResult> Areas = [];
    public List<IUserSoloCourseResult> Courses = [];
    public List<IUserSoloStageResult> Stages = [];
    public List<IUserIntervalRewardStatus> IntervalRewards = [];
    public List<IUserNumberLimitRewardStatus> CountedRewards = [];
    public List<IUserBattleModeRecord> BattleModes = [];
    public List<IUserBattleTotalRecord> BattleTotals = [];
    public Login Login = new();
    /// <summary>The latest plays, so that one that is sent again can be recognised.</summary>
    public List<SavedPlay> RecentPlays = [];
    public List<PaidContinue> Continues = [];
    public List<Gift> Gifts = [];
    public List<GoalProgress> Goals = [];
    public List<RouletteUse> Roulettes = [];
    /// <summary>The player's rank in each finished tour that they took part in.</summary>
    public List<int> TourRanks = [];
    /// <summary>The day of the latest visit, and the group of characters that its daily mission asks for.</summary>
    public int LatestDay, FriendOfTheDay;
    public int GiftsEverSent;
    /// <summary>The name of the latest room whose entry cost was taken.</summary>
    public string? PaidRoom;
    public SettledBattle LastBattle = new();
    /// <summary>When the player last saved plays, in Unix seconds by the server's clock; 0 when that was never.</summary>
    public long LatestSave;

    public int Id => User.userId;

    public bool Owns(int characterId) => Characters.Exists(row => row.charaId == characterId);
    public IUserSoloAreaResult? Area(int id) => Areas.Find(row => row.soloAreaId == id);
    public IUserSoloCourseResult? Course(int id) => Courses.Find(row => row.soloCourseId == id);
    public IUserSoloStageResult? Stage(int id) => Stages.Find(row => row.soloStageId == id);
    public IUserItem Item(int id) => Items.FindOrAdd(row => row.itemId == id, new() { userId = Id, itemId = id });
}

/// <summary>How a player proves who they are, and their last request that changed data. Signature and sessions are only stored as hashes.</summary>
public sealed class Login
{
    public int DeviceId;
    public byte[] Signature = [], Session = [], ReplacedSession = [];
    public long SessionEnd, ReplacedSessionEnd;
    public string Token = "", PreviousToken = "";
    /// <summary>The hash of the last request that used up a token, and its answer.</summary>
    public byte[] LastRequest = [], LastAnswer = [];
}

public sealed class SettledBattle
{
    public int ModeId, MatchingType, RewardType;
    /// <summary>The id of the reward; 0 once the player is in the room of another battle.</summary>
    public int RewardId;
    /// <summary>Whether the player knows how it ended: they were told, or gave up.</summary>
    public bool IsKnown;
}

public sealed class SavedPlay
{
    public int StageId;
    public long Time;
}

/// <summary>A paid continue, and the token of the request that paid for it.</summary>
public sealed class PaidContinue
{
    public string Id = "", Token = "";
}

public sealed class Gift
{
    public string Id = "";
    public int Type, ThingId, Count, MessageTextId;
    public long SentAt;
    /// <summary>In Unix seconds; 0 when it never expires.</summary>
    public long ExpiresAt;
    /// <summary>In Unix seconds; 0 until it is opened.</summary>
    public long OpenedAt;
}

/// <summary>A player's progress with a goal in one day, event or tour.</summary>
public sealed class GoalProgress
{
    public int GoalId, Period, Value;
    /// <summary>The stages or days that have been counted, for goals that count each only once.</summary>
    public List<int> Counted = [];
    public List<int> PaidMissions = [];
}

public sealed class RouletteUse
{
    public int RouletteId;
    /// <summary>The latest event in which the discount for the first spin was used.</summary>
    public int DiscountEvent;
    public int VideoDay, Videos;
    /// <summary>Whether the coins of the last video have not been spun yet. Until then there is no further video.</summary>
    public bool HasUnspentVideo;
}
