namespace apinetwork;

/// <summary>The lists of a game's result in the form that the server takes; null where the result has none.</summary>
public static class PlayDetails
{
    /// <summary>The points stay masked.</summary>
    public static List<TechnicalPointDetail>? TechnicalPoints(dna.ingame.Result result) => result.technicalPointInfos?.Select(info =>
        new TechnicalPointDetail
        {
            technicalPointId = info.technicalPointId,
            achieveNum = info.achieveNum,
            totalTechnicalPoint = info.score.GetRaw(),
        }).ToList();

    public static List<InGameDetail>? Counters(dna.ingame.Result result) =>
        result.inGamePlayInfos?.Select(info => new InGameDetail { inGameDetailId = info.inGameDetailId, achieveNum = info.achieveNum }).ToList();
}
