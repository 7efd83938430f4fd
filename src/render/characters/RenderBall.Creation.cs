/*
 * Builds a ball's model in two steps, because its assets arrive over later updates. StartLoading
 * picks the character row, requests the model, the controller and the motion sequences, and sets
 * the ball's loading flag. While that flag is set, CharactersPhase calls CreateWhenLoaded, which
 * waits until nothing is loading, clears the flag and lets CreateCharacterModel assemble the
 * hidden model with its shadow and dust. DeleteBall clears the same flag, which calls off a
 * pending build.
 */
using resource;
using Zarvo.Engine;
using CharacterRender = com.character.Render;
using Motions = com.character.Render.Motions;
using EngineMaterial = Zarvo.Engine.Material;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer;

// How a ball gets its model.
public sealed partial class RenderBall
{
    // Losing has no sequence.
    static readonly (Motions Motion, string File)[] kMotionFiles =
    [
        (Motions.Yale, "asm_001_yell"), (Motions.Appearance, "asm_appearance"), (Motions.Ball, "asm_ball_loop"),
        (Motions.DamageLittle, "asm_damage_little"), (Motions.DamageVery, "asm_damage_very"),
        (Motions.FatigueLittle, "asm_fatigue_little"), (Motions.FatigueVery, "asm_fatigue_very"),
        (Motions.GuideJump, "asm_guide_jump"), (Motions.GuideLeft, "asm_guide_l_loop"), (Motions.GuideRight, "asm_guide_r_loop"),
        (Motions.Idle, "asm_idle00_loop"), (Motions.Ready, "asm_ready_loop"),
        (Motions.SkippedIdle, "asm_skiped_idle_loop"), (Motions.SkippedStart, "asm_skiped_start"), (Motions.SkippedStop, "asm_skiped_stop"),
        (Motions.SpinLeft, "asm_spin_l_loop"), (Motions.SpinRight, "asm_spin_r_loop"), (Motions.WakeUp, "asm_wake_up"), (Motions.Win, "asm_win_loop"),
    ];

    /// <summary>
    /// This path is the key for loading as well as for lookup, so both must build it here. The
    /// ball's row must already be set.
    /// </summary>
    static string PathOf(Character ball, string file) => $"{ball.row!.GetASMDirectory()}/{file}";

    bool StartLoading(int ball_index)
    {
        // A ball that has a model is refused, while one that is still loading may be requested
        // again.
        if (Find(ball_index) is not { render: null } ball || !render_ball_ability_!.AddBall(ball_index)) return false;
        var table = gameplay_parameter.database.character!;
        // A missing or too short id list gives 0, and an id without a row falls back to the
        // default character.
        var id = (int)(gameplay_parameter.user.character_ids?.ElementAtOrDefault(ball_index) ?? 0);
        if (!table.GetCharacterByServerId(id, out ball.row)) table.GetDefaultCharacter(out ball.row);
        var model = ball.row!.GetModelFilepath();
        var controller = ball.row.GetControllerFilepath();
        // The first refused request ends the chain and leaves the flag false, so CreateWhenLoaded
        // is not called for this ball.
        ball.loading = Load<Node>(model, model) && Load<AnimatorController>(controller, controller) &&
            kMotionFiles.Select(motion => PathOf(ball, motion.File)).All(path => LoadASM(path, path));
        return ball.loading;
    }

    void CreateWhenLoaded(Character ball)
    {
        GetBallResources(ball.index, out var model, out var controller);
        var motions = kMotionFiles.ToDictionary(motion => motion.Motion, motion => GetResource<Sequence>(PathOf(ball, motion.File))!);
        // The flag stays set here, so the next update asks again.
        if (model!.IsLoading() || controller!.IsLoading() || motions.Values.Any(motion => motion.IsLoading())) return;
        // Cleared before the build, so that a failure is reported once and not on every update.
        ball.loading = false;
        if (model.IsLoadFailed() || controller.IsLoadFailed() || !CreateCharacterModel(ball, model, controller, motions))
            Error($"failed to create the ball {ball.index}");
    }

    bool CreateCharacterModel(
        Character ball, Resource<Node> model, Resource<AnimatorController> controller, Dictionary<Motions, Resource<Sequence>> motions)
    {
        var render = new CharacterRender { character_index = ball.index, VisibleCallback = SetVisible };
        if (!render.CreateRender(model.GetGenericResource(), controller.GetGenericResource(), motions, GetAsset<EngineMaterial>(kSilhouette), root,
            gpu.Layers.game, CharacterRender.MaterialModes.Unknown)) return false;
        // Must come first: ball.node and SetVisible below both reach the model through
        // ball.render.
        ball.render = render;
        ball.node!.Active = true;
        // A ball that gets a second model keeps the shadow and dust made for its first.
        ball.shadow ??= CreateShadow();
        // Comes after the shadow exists, so that both are hidden together.
        SetVisible(ball.index, false);
        ball.asm_dust_ground ??= CreateASM(kDustGround);
        ball.player_dust_ground ??= CreatePlayer(ball.asm_dust_ground);

        CreatedRenderBallEvent?.Invoke(ball.index, render);
        render.model!.animator?.Trigger("ball_loop");
        ball_soft_body_!.InitializeBall(ball.index, ball.node, gameplay_parameter.ball.diameter * 0.5);
        return true;
    }

    gpu.StencilShadow CreateShadow()
    {
        var shadow = new gpu.StencilShadow();
        // The pass materials come from CreateShadowMaterialPhase, which is listed before
        // InitBallPhase and so before the first ball loads.
        shadow.CreateMesh("ball_shadow", gpu.Layers.game, ShadowVolume.positions, ShadowVolume.triangles, material_shadow_pass_);
        if (root != null) shadow.shadow_mesh!.gameobject!.SetParent(root, keepWorld: false);
        return shadow;
    }
}
