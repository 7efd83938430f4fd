using rna.tessarunvald;

namespace com.tessarunvald.renderer;

/// <summary>Turns the file names in table rows into paths of assets.</summary>
public static class AssetPath
{
    /// <summary>The name up to its last dot, or all of it. Null for no name, and for one that leads out of the asset root.</summary>
    public static string? FromFilename(string? filename)
    {
        if (string.IsNullOrEmpty(filename) || filename[0] is '/' or '\\' || filename.Contains(':') || filename.Split('/', '\\').Contains(".."))
            return null;
        return filename.LastIndexOf('.') is > 0 and var dot ? filename[..dot] : filename;
    }

    public static string Controller(string model_path) => model_path + "/controller";

    // Each is null when the table has no such row.

    public static string? OfSequence(GameplayParameter game, uint asm_id) =>
        FromFilename(game.database.asm?.parameters?.table?.GetValueOrDefault(asm_id)?.filepath);

    public static string? OfObstacleModel(GameplayParameter game, uint model_id) =>
        FromFilename(game.database.gimmick?.obstaclemodel?.table?.GetValueOrDefault(model_id)?.filename);

    public static string? OfTargetModel(GameplayParameter game, uint model_id) =>
        FromFilename(game.database.gimmick?.targetmodel?.table?.GetValueOrDefault(model_id)?.filename);
}
