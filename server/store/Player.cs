namespace Zarvo.Server;

// These records are stored as arrays of their fields: append new ones, never move any.

/// <summary>All that the server knows of one player, apart from what others look up.</summary>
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
    /// <summary>The latest plays, by which one that is sent again is known.</summary>
    public List<SavedPlay> RecentPlays = [];
    public List<PaidContinue> Continues = [];
    public List<Gift> Gifts = [];
    public List<GoalProgress> Goals = [];
    public List<RouletteUse> Roulettes = [];
    /// <summary>The rank in each tour that the player took part in and that is over.</summary>
    public List<int> TourRanks = [];
    /// <summary>The latest day with a visit, and the group of characters that its daily mission asks for.</summary>
    public int LatestDay, FriendOfTheDay;
    public int GiftsEverSent;
    /// <summary>The latest room whose entry cost was taken.</summary>
    public string? PaidRoom;
    public SettledBattle LastBattle = new();

    public int Id => User.userId;

    public bool Owns(int characterId) => Characters.Exists(row => row.charaId == characterId);
    public IUserSoloAreaResult? Area(int id) => Areas.Find(row => row.soloAreaId == id);
    public IUserSoloCourseResult? Course(int id) => Courses.Find(row => row.soloCourseId == id);
    public IUserSoloStageResult? Stage(int id) => Stages.Find(row => row.soloStageId == id);
    public IUserItem Item(int id) => Items.FindOrAdd(row => row.itemId == id, new() { userId = Id, itemId = id });
}

/// <summary>How a player proves who they are, and their last change. Signature and sessions are kept only as hashes.</summary>
public sealed class Login
{
    public int DeviceId;
    public byte[] Signature = [], Session = [], ReplacedSession = [];
    public long SessionEnd, ReplacedSessionEnd;
    public string Token = "", PreviousToken = "";
    /// <summary>The hash of the request that spent the previous token, and the answer that it got.</summary>
    public byte[] LastRequest = [], LastAnswer = [];
}

public sealed class SettledBattle
{
    public int ModeId, MatchingType, RewardType;
    /// <summary>0 once the player has been told of it.</summary>
    public int RewardId;
}

public sealed class SavedPlay
{
    public int StageId;
    public long Time;
}

/// <summary>A continue, with the token of the request that paid for it.</summary>
public sealed class PaidContinue
{
    public string Id = "", Token = "";
}

public sealed class Gift
{
    public string Id = "";
    public int Type, ThingId, Count, MessageTextId;
    public long SentAt;
    /// <summary>0 when it never does.</summary>
    public long ExpiresAt;
    /// <summary>0 while it waits in the box.</summary>
    public long OpenedAt;
}

/// <summary>How far a player has come with a goal in one day, event or tour.</summary>
public sealed class GoalProgress
{
    public int GoalId, Period, Value;
    /// <summary>The stages or days that have counted, where each counts once.</summary>
    public List<int> Counted = [];
    public List<int> PaidMissions = [];
}

public sealed class RouletteUse
{
    public int RouletteId;
    /// <summary>The latest event in which the first spin's discount was used.</summary>
    public int DiscountEvent;
    public int VideoDay, Videos;
    /// <summary>A video's coins must be spun before the next video.</summary>
    public bool HasUnspentVideo;
}
