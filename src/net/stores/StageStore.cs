using database.table;
using dna.database;

namespace com.data;

/// <summary>Looks up a stage by the id of its level.</summary>
public static class Stage
{
    public static MStage? GetMStageWithStageId(int level_id) => MStageData.GetMStageData().GetDNAInfo(new(level_id));

    /// <summary>Where the course of a stage lies.</summary>
    public static string? GetFileName(int level_id) => GetMStageWithStageId(level_id)?.resourcePath;
}
