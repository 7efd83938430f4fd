namespace apinetwork;

/// <summary>One character of the character list with how the user can obtain it.</summary>
public class UserCharaDisplayInfo
{
    public int charaId, charaGourpId;
    public bool possessionFlag, purchaseFlag;
    public CharaGiftInfo? charaGiftInfo;
    public CharaTrasitionInfo? charaTrasitionInfo;
    public CharaSoloRewardInfo? charaSoloRewardInfo;
    public CharaRankingRewardInfo? charaRankingRewardInfo;
    public CharaMissionRewardInfo? charaMissionRewardInfo;
    public CharaRouletteRewardInfo? charaRouletteRewardInfo;
}

/// <summary>The gift entry through which the character waits to be received.</summary>
public class CharaGiftInfo
{
    public int giftViewType;
    public string userGiftId = "";
    public int userGiftMessageTextId;
    public long limitDatetime;
}

/// <summary>The screen that leads to the character.</summary>
public class CharaTrasitionInfo
{
    public int transitionType, transitionId, charaRewardType;
}

/// <summary>The solo reward that gives the character.</summary>
public class CharaSoloRewardInfo
{
    public int soloRewardType, soloAreaId, soloCourseId;
}

/// <summary>The ranking band that gives the character.</summary>
public class CharaRankingRewardInfo
{
    public int rankingStartRange, rankingEndRange;
}

/// <summary>The mission that gives the character, with the user's progress.</summary>
public class CharaMissionRewardInfo
{
    public int missionType, missionId, missionTitleTextId, targetValue, userCurrentValue, userMissionStatus;
    public long endDatetime;
}

/// <summary>The roulette that gives the character.</summary>
public class CharaRouletteRewardInfo
{
    public int rouletteId, rouletteType;
    public long endDatetime;
}
