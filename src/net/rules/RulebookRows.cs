using kx.gameplay.database;

namespace apinetwork.rules;

// The tables that only the server reads. Kinds are the numbers of the enumerations in apinetwork.enums.

/// <summary>Something that missions count.</summary>
public class MissionGoalRow : CommonInfo
{
    public int goalId, missionType, conditionType, titleTextId, descriptionTextId;
}

/// <summary>One step of a goal, with its reward.</summary>
public class MissionRow : CommonInfo
{
    public int missionId, goalId, targetValue, rewardId;
}

/// <summary>A roulette. One for a limited time runs during the monthly event.</summary>
public class RouletteRow : CommonInfo
{
    public int rouletteId, rouletteType, titleTextId;
    public string resourcePath = "";
    public int purchaseType, price;
    /// <summary>The price of the first spin in each event; 0 for no discount.</summary>
    public int firstPrice;
    /// <summary>What a player gets for a character that they have already.</summary>
    public int duplicateRewardId;
    public int videoCoins, videosPerDay;
}

public class RoulettePrizeRow : CommonInfo
{
    public int rouletteId, commonRewardId, weight;
}

/// <summary>A stage of one of the lists that tours take in turn; they are played in the order of their rows.</summary>
public class TourStageRow : CommonInfo
{
    public int listId, soloStageId;
}

/// <summary>The reward for a range of ranks in a tour.</summary>
public class TourRewardRow : CommonInfo
{
    /// <summary>The end of the last range, which takes in everybody else.</summary>
    public const int kLastRank = 999999;

    public int startRanking, endRanking, commonRewardId;
}

/// <summary>A kind of battle, with its rule. Its texts are of the category Battle.</summary>
public class BattleModeRow : CommonInfo
{
    public int battleModeId, teams, players, turns;
    /// <summary>The entry cost; 0 for none.</summary>
    public int coins;
    /// <summary>How long a player must stay in a room.</summary>
    public int waitSeconds;
    public int firstRating, ratingStep, winnerRewardId, loserRewardId, descriptionTextId;
    public string picturePath = "";
}

public class BattleStageRow : CommonInfo
{
    public int battleModeId, stageId, nameTextId;
}

/// <summary>A notice; they are listed in the order of their rows. Its texts are of the category Info.</summary>
public class NoticeRow : CommonInfo
{
    public int informationId, informationType, titleTextId, detailTextId;
    public long issueDatetime;
    /// <summary>The scene that its link opens; 0 for none.</summary>
    public int transitSceneId;
    /// <summary>The file name of its banner; empty for none.</summary>
    public string imgPath = "";
    public bool isOnBuiltInServer, isOnSharedServer;
}
