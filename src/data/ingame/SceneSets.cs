using Zarvo.Engine;

namespace rna.ingame;

// What one scene of a game holds, to be dropped together. Whoever loaded it gives it back.

public struct InstanceSet
{
    public HUD hud;

    public void Shutdown() => this = default;

    public struct HUD
    {
        public Node? debug;
    }
}

public struct MaterialSet
{
    public Material? shadowmap, map_ground, map_wall, map_water, gimmick, gimmick_tile;
    public Material[]? territory;
    public Material? character, character_silhouette, bg, guideline;
    public Material[]? shadow;

    public void Shutdown() => this = default;
}
