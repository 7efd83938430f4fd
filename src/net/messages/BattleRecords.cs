namespace apinetwork;

/// <summary>One battle mode offered on the battle top screen.</summary>
public class BattleMode
{
    public int battleModeId, battleRuleParameterId;
    public long startDatetime, endAcceptingDatetime, endDatetime, closeDatetime;
    public string resourcePath = "";
    public bool featureFlag;
    public List<MatchingInfo>? matchingInfoList;
    public short userBattleRatingNumber;
    public int userRanking;
    public byte userGrade;
    public List<BattleStage>? stageList;
}

/// <summary>One way of matching in a battle mode.</summary>
public class MatchingInfo
{
    public int battleMatchingType;
    public string lobbyName = "";
    public int consumptionType, consumptionValue, numConsumptionGem, waitSecond;
}

/// <summary>One stage of a battle mode.</summary>
public class BattleStage
{
    public int stageId, battleStageNameTextId;
}

/// <summary>One rule set of battles.</summary>
public class BattleRuleParameter
{
    public int battleRuleParameterId, battleRuleType, numTeam, numParticipant, numMaxTurn, descriptionTextId;
    public string resourcePath = "";
}

/// <summary>Where the client connects to the real-time relay service.</summary>
public class RealtimeServerConnectionConfiguration
{
    public string masterAddress = "";
    public int port;
    public bool isTcp;
}

/// <summary>The room of a battle that the user may rejoin.</summary>
public class RejoinInfo
{
    public string roomName = "";
    public int actorId, battleModeId;
    public bool battleStarted;
    public int roomPasscode, battleMatchingType;
}

/// <summary>One key and value used to match rooms.</summary>
public class MatchingProperty
{
    public string matchingPropertyKey = "", matchingPropertyValue = "";
}

/// <summary>The result of a battle as the client reports it.</summary>
public class BattleResult
{
    public int status;
    public List<int>? standings;
}

/// <summary>A reward of a battle.</summary>
public class BattleReward
{
    public int battleRatingNumber, battleRewardType, commonRewardId;
}

/// <summary>A reward of a battle between friends.</summary>
public class BattleFriendReward
{
    public int battleRewardType, commonRewardId;
}

/// <summary>What a reward of a battle was paid for.</summary>
public enum BattleRewardType { eNone, eVictory, eDefeat }
