/*
 * Gives the solo and stage tables their keys, while TableBase does the loading, storing and
 * saving. A class name here is more than a label: the file name comes from it, and so does the
 * name under which Manager caches the table and the server addresses it. Renaming a class
 * therefore cuts it off from its saved rows and from updates sent under the old name.
 */
using dna.database;
using kx.gameplay.database;

namespace database.table;

public sealed class MSoloAreaData() : TableBase<MSoloArea, MSoloAreaInfoKey>(row => new(row.soloAreaId))
{
    public static MSoloAreaData GetMSoloAreaData() => Get<MSoloAreaData>();
}

/// <summary>
/// Lookups match the star count exactly. With rows for 10 and 20 stars in area 3, the key (3, 15)
/// finds nothing, so finding the rewards reached so far takes a walk through the rows.
/// </summary>
public sealed class MSoloAreaStarRewardData() : TableBase<MSoloAreaStarReward, MSoloAreaStarRewardInfoKey>(
    row => new(row.soloAreaId, row.conditionStarCount))
{
    public static MSoloAreaStarRewardData GetMSoloAreaStarRewardData() => Get<MSoloAreaStarRewardData>();
}

public sealed class MSoloCourseData() : TableBase<MSoloCourse, MSoloCourseInfoKey>(row => new(row.soloCourseId))
{
    public static MSoloCourseData GetMSoloCourseData() => Get<MSoloCourseData>();
}

public sealed class MSoloStageData() : TableBase<MSoloStage, MSoloStageInfoKey>(row => new(row.soloStageId))
{
    public static MSoloStageData GetMSoloStageData() => Get<MSoloStageData>();
}

/// <summary>
/// Shares its key value with MSoloStageData, so a stage has at most one row here.
/// </summary>
public sealed class MSoloReviewPromoteData() : TableBase<MSoloReviewPromote, MSoloReviewPromoteInfoKey>(
    row => new(row.soloStageId))
{
    public static MSoloReviewPromoteData GetMSoloReviewPromoteData() => Get<MSoloReviewPromoteData>();
}

public sealed class MStageData() : TableBase<MStage, MStageInfoKey>(row => new(row.stageId))
{
    public static MStageData GetMStageData() => Get<MStageData>();
}

public sealed class MStageMotifData() : TableBase<MStageMotif, MStageMotifInfoKey>(row => new(row.stageMotifId))
{
    public static MStageMotifData GetMStageMotifData() => Get<MStageMotifData>();
}

/// <summary>
/// One stageOptionId can have a row for each type, so the id alone does not identify a row.
/// </summary>
public sealed class MStageOptionData() : TableBase<MStageOption, MStageOptionInfoKey>(row => new(row.stageOptionId, row.type))
{
    public static MStageOptionData GetMStageOptionData() => Get<MStageOptionData>();
}

public sealed class MStageWindData() : TableBase<MStageWind, MStageWindInfoKey>(row => new(row.stageWindId))
{
    public static MStageWindData GetMStageWindData() => Get<MStageWindData>();
}

public sealed class MTechnicalPointData() : TableBase<MTechnicalPoint, MTechnicalPointInfoKey>(row => new(row.technicalPointId))
{
    public static MTechnicalPointData GetMTechnicalPointData() => Get<MTechnicalPointData>();
}
