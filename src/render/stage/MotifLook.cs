using rna.tessarunvald;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.game;

/// <summary>
/// Sky, sea and stands have one path for all motifs. Their materials take the colours from the motif's ground material, and their
/// models bring a child for each motif.
/// </summary>
public static class MotifLook
{
    const string kPrefix = "motif";

    public static string NodeName(int motif) => $"{kPrefix}{motif:D8}";

    public static string GroundMaterialPath(GameplayParameter game) => $"Material/tessarunvald/block{game.level.motif.value:D8}";

    /// <summary>Shows the child that is named after this motif, or else the first one, and hides those of the other motifs.</summary>
    public static void Select(Node model, int motif)
    {
        var looks = model.Children.Where(child => child.Name.StartsWith(kPrefix, StringComparison.Ordinal)).ToList();
        var wanted = model.Child(NodeName(motif)) ?? looks.FirstOrDefault();
        foreach (var look in looks) look.Active = look == wanted;
    }
}
