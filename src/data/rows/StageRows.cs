using kx.gameplay.database;

namespace dna.database;

// The world of single play: areas, courses and stages with their rewards, options, music and points.

/// <summary>The single-player areas of the world map.</summary>
public class MSoloArea : CommonInfo
{
    public int soloAreaId, areaType, areaGroupId, nameTextId;
    public string resourcePath = "", trophyResourcePath = "";
    public int precedenceAreaId, level, areaCompleteRewardId, starCompleteRewardId, allCompleteRewardId;
    public bool hiddenFlag;
    public int stageMotifId;
    public long areaStartDatetime, areaEndDatetime;
}

public readonly record struct MSoloAreaInfoKey(int soloAreaId);

/// <summary>Rewards for reaching a number of stars in an area.</summary>
public class MSoloAreaStarReward : CommonInfo
{
    public int soloAreaId, conditionStarCount, completeRewardId;
}

public readonly record struct MSoloAreaStarRewardInfoKey(int soloAreaId, int conditionStarCount)
{
    public override int GetHashCode() => soloAreaId ^ conditionStarCount;
}

/// <summary>The courses of each area.</summary>
public class MSoloCourse : CommonInfo
{
    public int soloCourseId, soloAreaId, courseType, nameTextId;
    public string resourcePath = "";
    public int orderNo, courseCompleteRewardId, recordAchievementRewardId, defaultCourseBestShot;
}

public readonly record struct MSoloCourseInfoKey(int soloCourseId);

/// <summary>The stages of each course.</summary>
public class MSoloStage : CommonInfo
{
    public int soloStageId, soloCourseId, stageId, stageOptionId, orderNo, useLife, energy, coinRewardBaseValue, unlockStarCount,
        unlockGemCount, defaultStageBestShot;
}

public readonly record struct MSoloStageInfoKey(int soloStageId);

/// <summary>The single-player stages after which the store review prompt is offered.</summary>
public class MSoloReviewPromote : CommonInfo
{
    public int soloStageId;
}

public readonly record struct MSoloReviewPromoteInfoKey(int soloStageId);

/// <summary>The playable stages and their level files.</summary>
public class MStage : CommonInfo
{
    public int stageId;
    public string resourcePath = "";
    public int technicalPointCalcType, stageType;
}

public readonly record struct MStageInfoKey(int stageId);

/// <summary>The music of a stage motif.</summary>
public class MStageMotif : CommonInfo
{
    public int stageMotifId;
    public string ingameBgmPath = "", outgameBgmPath = "";
}

public readonly record struct MStageMotifInfoKey(int stageMotifId);

/// <summary>Per-stage options: an option set id and an option kind give one value.</summary>
public class MStageOption : CommonInfo
{
    public int stageOptionId, type, value;
}

public readonly record struct MStageOptionInfoKey(int stageOptionId, int type)
{
    public override int GetHashCode() => stageOptionId ^ type;
}

/// <summary>Stage winds.</summary>
public class MStageWind : CommonInfo
{
    public int stageWindId, switchPhase;
}

public readonly record struct MStageWindInfoKey(int stageWindId);

/// <summary>The technical points a game can award.</summary>
public class MTechnicalPoint : CommonInfo
{
    public int technicalPointId, method, passCount, point, notCoexistPointId;
    public float purposeValue1, purposeValue2, purposeValue3;
    public int titleTextId, descriptionTextId;
    public byte[] target = [];
}

public readonly record struct MTechnicalPointInfoKey(int technicalPointId);
