using resource;
using Zarvo.Engine;
using Sequence = kx.frontend.asm.ASM;

namespace rna.ingame;

// Inside the namespace, so that it hides rna.Material.
using Material = Zarvo.Engine.Material;

// References to what one scene of a game has loaded, to be dropped together. Whoever loaded a thing also releases it.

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

public struct ResourceSet
{
    public Materials material;
    public Resource<Bytes>? stage_binary;
    // These are by the id of their table row.
    public Dictionary<uint, Resource<Node>>? target_models, obstacle_models;
    public Dictionary<uint, Resource<AnimatorController>>? target_motions, obstacle_motions;
    public Resource<Node>? territory_model, flag_model, cup_model;
    public Resource<AnimatorController>? territory_motion;
    // These are by user index.
    public Resource<Node>?[]? character_models;
    public Resource<AnimatorController>?[]? character_motions;
    public HUD hud;
    public Sequences asm;
    public replay.ResourceSet replay;

    public void Shutdown() => this = default;

    public struct Materials
    {
        public Resource<Material>? shadowmap, map_ground, map_wall, map_water, gimmick, gimmick_tile, territory;
        public Resource<Material>? character, character_silhouette, guideline, shadow_pass0, shadow_pass1, shadow_pass2;
    }

    public struct HUD
    {
        public Resource<Node>? ingame_canvas, debug, model;
    }

    /// <summary>The arrays are by user index; the outer keys are ids of abilities, obstacles and targets.</summary>
    public struct Sequences
    {
        public Dictionary<com.character.Render.Motions, Resource<Sequence>>?[]? character;
        public Dictionary<uint, Dictionary<com.ingame.TargetAbilityRender.Motion, Resource<Sequence>>>?[]? ability;
        public Dictionary<uint, Dictionary<com.tessarunvald.renderer.level.ObstacleRender.Motions, Resource<Sequence>>>? obstacle;
        public Dictionary<uint, Dictionary<com.tessarunvald.renderer.level.TargetRender.Motions, Resource<Sequence>>>? target;
    }
}
