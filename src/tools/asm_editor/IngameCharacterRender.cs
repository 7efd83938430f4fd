using kx.core.math;
using resource;
using Zarvo.Engine;
using Render = com.character.Render;

namespace com.ingame;

/// <summary>Shows one character with a shadow for each user, and registers them with the sequence manager under their user indices.</summary>
public sealed partial class CharacterRender : Component
{
    Node? root_;
    state.ingame.Character[]? state_character_;
    List<Slot>? characters_;
    CylinderShadow? shadow_;
    asm.Manager? asmmanager_;

    sealed class Slot(Render render)
    {
        public readonly Render render = render;
        public readonly Node node = render.model!.model!;
        /// <summary>Sequences hide a character by switching its parts off, so one part tells whether it is seen.</summary>
        public readonly MeshDrawer? part = render.model.model!.All<MeshDrawer>().FirstOrDefault();
        /// <summary>The owner has placed it; otherwise the shadow goes wherever the model is.</summary>
        public bool is_placed;
    }

    /// <summary>All models start hidden. The arrays are by user index, and stay with the caller.</summary>
    /// <param name="character_material">Demanded, like the silhouette's, but not used: the models take the game's shared materials.</param>
    public bool CreateCharacterRender(
        rna.ingame.UserSet userset, state.ingame.Character[] state_character, Resource<Node>?[] character_models,
        Resource<AnimatorController>?[] character_motions, rna.ingame.ResourceSet.Sequences asm, Material? character_material,
        Material? silhouette_material, Material[]? shadow_material, Node? parent)
    {
        Morsk.Assert(userset != null && state_character != null && character_models != null && character_motions != null &&
            character_material != null && silhouette_material != null && shadow_material != null, "invalid variables");
        Morsk.Assert(characters_ == null, "do already initialized");
        Morsk.Assert(kernel.ASM.GetManager(out asmmanager_), "asmmanager not initialized");
        root_ = World.Add(new Node("character"));
        root_.SetParent(parent);
        state_character_ = state_character;
        characters_ = [];
        shadow_ = new();
        shadow_.InitMesh(shadow_material, root_);

        for (var i = 0; i < userset.capacity; i++)
        {
            var render = new Render { character_index = i };
            if (!render.CreateRender(character_models[i]?.GetGenericResource(), character_motions[i]?.GetGenericResource(), asm.character?[i],
                null, Render.MaterialModes.Unknown, root_) || !asmmanager_.AddCharacter(i, render))
            {
                render.Shutdown();
                Term();
                return false;
            }
            render.EndMotionEvent += OnEndMotion;
            render.EndASMMotionEvent += OnEndASMMotion;
            characters_.Add(new(render));
            shadow_.AddMesh(i);
            SetVisible(i, false);
        }
        return true;
    }

    /// <summary>Places the model, with the offset that playing sequences give it, and the shadow without that offset.</summary>
    public bool SetTransform(int character_index, Vector3 position, Quat orientation, float scale)
    {
        if (characters_?.ElementAtOrDefault(character_index) is not { } slot) return false;
        asmmanager_!.GetCharacterTransform(character_index, out var offset, out var turn, out var size);
        slot.node.WorldPosition = offset + position.ToEngine();
        slot.node.WorldRotation = turn * orientation.ToEngine();
        slot.node.Scale = Vec3.One * (scale * size);
        slot.is_placed = true;
        return shadow_!.SetTransform(character_index, position, scale);
    }

    public void SetVisible(int character_index, bool visible)
    {
        characters_?[character_index].node.Active = visible;
        shadow_?.SetVisible(character_index, visible);
    }

    /// <summary>Lets the shadows follow models that others move, show and hide.</summary>
    protected override void LateProcess()
    {
        for (var i = 0; i < characters_?.Count; i++)
        {
            var slot = characters_[i];
            shadow_!.SetVisible(i, slot.part?.IsRunning == true);
            if (!slot.is_placed) shadow_.SetTransform(i, slot.node.WorldPosition, slot.node.Scale.X);
        }
    }

    protected override void Term()
    {
        shadow_?.Shutdown();
        foreach (var render in characters_?.Select(slot => slot.render) ?? [])
        {
            render.EndMotionEvent -= OnEndMotion;
            render.EndASMMotionEvent -= OnEndASMMotion;
            render.Shutdown();
            asmmanager_?.RemoveCharacter(render.character_index);
        }
        kx.resource.Api.BehaviourDestroy(root_);
        shadow_ = null;
        characters_ = null;
        root_ = null;
        state_character_ = null;
        asmmanager_ = null;
        EndAppearEvent = EndReturnEvent = EndSkippedEvent = EndWakeUpEvent = EndLoseEvent = EndGuideTurnEvent = EndGuideJumpEvent = null;
    }
}
