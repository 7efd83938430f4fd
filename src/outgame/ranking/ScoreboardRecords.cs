using apinetwork;
using apinetwork.enums;

namespace dna.outgame;

/// <summary>The score of one stage, or the sum of several; 0 stands for none.</summary>
public readonly record struct Result(int ShotCount, int TechnicalPoint);

/// <summary>The totals at the head of a scoreboard.</summary>
public readonly record struct LatestResultInfo(bool Enable, Result Result);

/// <summary>Where the replay of a play is stored, and what names it when a view is counted.</summary>
/// <param name="StageId">The id of the single-player or tour stage.</param>
public readonly record struct Replay(ReplayType Type, string DataPath, int UserId, int StageId, int StageOptionId, int Version)
{
    public bool Enable => !string.IsNullOrEmpty(DataPath);
}

/// <summary>One row of a scoreboard.</summary>
/// <param name="EventStageId">The id of the single-player or tour stage, which is played on the stage <paramref name="StageId"/>.</param>
/// <param name="OrderNo">The stage's number within its course or tour.</param>
public readonly record struct ScoreboardCellInfo(
    int EventStageId, int StageId, int UseCharaId, int OrderNo, Replay Replay, Result Result, FunctionType FunctionType);

/// <summary>One player's results on the stages of a course or tour.</summary>
/// <param name="Result">The player's best totals.</param>
public readonly record struct ScoreboardInfo(
    UserBasicInfo UserBasicInfo, int Ranking, int CourseId, LatestResultInfo LatestResultInfo, Result Result, List<ScoreboardCellInfo> CellInfos);
