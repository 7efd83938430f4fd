/*
 * Drives an obstacle through a chain of delegates: its process field holds the step to run, and a
 * step moves on by assigning another. Loading runs from request through waiting to model creation,
 * after which Restore picks the resting step. NotifyDestroyObstacle swaps in StartBurnProcess,
 * which leads through BurnProcess to EndBurnProcess. The steps share the obstacle's own fields and
 * the pool burns_, whose slots must go back through FreeBurn. The remaining methods place the
 * model, give it materials, play its sequences and release what it holds.
 */
using kx.core.math;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using Row = rna.ingame.database.gimmick.Obstacle;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer.level;

using Material = Zarvo.Engine.Material;

// The life of one obstacle: it loads, rests (spinning or playing its effect), and may burn. Each step names the one for the next frame.
public sealed partial class ObstacleRender
{
    const double kBurnTime = 1;

    static readonly int kBurnValue = Shader.Id("_BurnValue");

    /// <summary>A burn sequence that is kept ready.</summary>
    sealed class Burn(Sequence action, asm.Player player)
    {
        public readonly Sequence action = action;
        public readonly asm.Player player = player;
        public bool used;
    }

    /// <summary>
    /// Pool filled once by CreateASMBurnPhase. It stays empty without Options.ASM, and burning
    /// obstacles then fade without a sequence.
    /// </summary>
    readonly List<Burn> burns_ = [];

    bool CreateASMBurnPhase(double time_step, out bool completed)
    {
        if (!option_.HasFlag(Options.ASM)) return completed = true;
        WaitForASMManagerPhase(time_step, out completed);
        // Runs only when the wait has completed, and tops the pool up to kCapacityBurn. One
        // sequence or player that cannot be made fails the phase.
        while (completed && burns_.Count < kCapacityBurn)
        {
            if (CreateASM(kBurnSequence) is not { } action || CreatePlayer(action) is not { } player) return false;
            burns_.Add(new(action, player));
        }
        return true;
    }

    bool ObstacleProcessPhase(double time_step, out bool completed)
    {
        for (var i = 0; i < obstacles_.Count; i++)
        {
            var obstacle = obstacles_.GetAt(i).Value;
            // A step assigned during this call first runs in the next frame, so a chain advances
            // by at most one step here.
            obstacle.process?.Invoke(obstacle, time_step);
            obstacle.effect?.RealtimeUpdate(time_step);
        }
        return completed = true;
    }

    /// <summary>Makes new obstacles within one frame: the editor adds an obstacle anew with each move, and it must not blink.</summary>
    bool ShowAtOncePhase(double time_step, out bool completed)
    {
        // Loading needs three steps: request, wait, create. The loop stops once pending is
        // cleared; if assets are still loading, the wait step changes nothing and the next frame
        // tries again.
        foreach (var (_, obstacle) in obstacles_)
            for (var step = 0; step < kBuildSteps && obstacle.pending; step++) obstacle.process?.Invoke(obstacle, time_step);
        return completed = true;
    }

    void ObstacleLoadRequestProcess(ObstacleModel obstacle, double time_step)
    {
        Load<Node>(obstacle.path, obstacle.path);
        Load<AnimatorController>(AssetPath.Controller(obstacle.path), AssetPath.Controller(obstacle.path));
        // OfType drops the null paths of motions that have no sequence.
        foreach (var path in obstacle.asm_paths.OfType<string>()) LoadASM(path, path);
        obstacle.process = ObstacleWaitLoadingProcess;
    }

    void ObstacleWaitLoadingProcess(ObstacleModel obstacle, double time_step)
    {
        // Checks the same set that the request step asked for, so creation does not start on a
        // partly loaded obstacle.
        if (IsLoading(obstacle.path) || IsLoading(AssetPath.Controller(obstacle.path)) || obstacle.asm_paths.OfType<string>().Any(IsLoading)) return;
        obstacle.process = ObstacleCreateModelProcess;
    }

    void ObstacleCreateModelProcess(ObstacleModel obstacle, double time_step)
    {
        // Also one that cannot be made is finished: the course waits for all of them.
        obstacle.pending = false;
        // Cleared before the model is tried: after a failure no step is left to run, while on
        // success Restore sets the resting one.
        obstacle.process = null;
        obstacle.model = CreateModel(obstacle.path, level_root, GetResource<AnimatorController>(AssetPath.Controller(obstacle.path)));
        if (obstacle.model == null)
        {
            Error($"not found obstacle model: {obstacle.path}");
            return;
        }
        Model.CalcHideDevelopmentNodes(obstacle.model.model);
        // A copy for each obstacle, because BurnProcess writes the burn value into it and
        // obstacles burn at different times. It stays null for types without BreakDown.
        if ((obstacle.row.type & ObstacleTypes.BreakDown) != 0) obstacle.material_burn = GetAsset<Material>(kBurnMaterial)?.Copy();
        obstacle.effect = CreateEffect(obstacle.effect_id, obstacle.model.model!);
        // Null entries are kept so that the positions still match Motions.
        obstacle.motions = Array.ConvertAll(obstacle.asm_paths, path => path == null ? null : CreateASM(path));
        // Uses the latest stored placement, which SetTransformObstacle may have changed during
        // loading.
        DoTransform(obstacle);
        // Must follow CreateEffect, since Restore chooses the step by whether there is an effect.
        Restore(obstacle, visible: true);
        PlayMotion(obstacle, Motions.Idle);
    }

    static ObstacleEffect? CreateEffect(ObstacleEffects effect_id, Node model)
    {
        ObstacleEffect? effect =
            effect_id switch { ObstacleEffects.Broken => new BrokenEffect(), ObstacleEffects.Rotate => new RotateEffect(), _ => null };
        // The node is handed over before Process, because the setup of RotateEffect completes only
        // when it has one. A failure gives null, and the obstacle then simply has no effect.
        if (effect == null || !effect.Initialize() || !effect.InitializeObstacleObject(model)) return null;
        effect.Process(0);
        return effect;
    }

    /// <summary>Ends a burn, and lets the obstacle do again what it does at rest.</summary>
    void Restore(ObstacleModel obstacle, bool visible)
    {
        // Gives back the burn slot first, then replaces the burn material by the normal ones.
        // Assigning process also cancels a burn that is waiting or running. Spinning wins over an
        // effect when the row asks for both. Needs a model.
        FreeBurn(obstacle);
        ApplyMaterials(obstacle);
        obstacle.model!.SetVisible(visible);
        obstacle.process = (obstacle.row.type & ObstacleTypes.AttachRenderRotationSpeed) != 0 ? RotateProcess
            : obstacle.effect != null ? EffectProcess : null;
    }

    static void RotateProcess(ObstacleModel obstacle, double time_step)
    {
        // The speed is in degrees a second and the minus reverses its sense: a speed of 90 over
        // 0.5 s adds -45 degrees, about -0.785 radians.
        obstacle.rotate += Scalar.Radians(-obstacle.row.rotate_speed * time_step);
        DoOrientation(obstacle);
    }

    static void EffectProcess(ObstacleModel obstacle, double time_step) => obstacle.effect!.TurnbaseIndependentUpdate(time_step);

    void StartBurnProcess(ObstacleModel obstacle, double time_step)
    {
        // Returns a slot still held from an earlier burn, which would otherwise stay marked as
        // used when burn is overwritten below.
        FreeBurn(obstacle);
        // Without a burn material there is nothing to fade, so the obstacle disappears at once.
        if (obstacle.material_burn == null)
        {
            EndBurnProcess(obstacle, time_step);
            return;
        }
        obstacle.calc_time = 0;
        obstacle.process = BurnProcess;
        obstacle.material_burn.Set(kBurnValue, 1);
        obstacle.model!.SetMaterial(obstacle.material_burn);
        // Null when all slots are taken; the obstacle then fades without the sequence.
        obstacle.burn = burns_.Find(burn => !burn.used);
        if (obstacle.burn is not { } free) return;
        free.used = true;
        Place(free.action, obstacle.model.model!.WorldPosition, Quaternion.Identity);
        asmmanager_!.PlayASM(free.player, kPlay);
    }

    static void BurnProcess(ObstacleModel obstacle, double time_step)
    {
        // Clamping makes the last value exactly kBurnTime, which the equality test below relies
        // on. From 0.9 with a step of 0.25 it gives 1, not 1.15, so the burn value ends at 0. The
        // model is hidden one frame later.
        obstacle.calc_time = Math.Min(obstacle.calc_time + time_step, kBurnTime);
        obstacle.material_burn!.Set(kBurnValue, (float)(1 - obstacle.calc_time / kBurnTime));
        if (obstacle.calc_time == kBurnTime) obstacle.process = EndBurnProcess;
    }

    static void EndBurnProcess(ObstacleModel obstacle, double time_step)
    {
        // Only hides the model. It keeps the burn material until Restore, which can bring the
        // obstacle back.
        obstacle.model!.SetVisible(false);
        obstacle.process = null;
        FreeBurn(obstacle);
    }

    static void FreeBurn(ObstacleModel obstacle)
    {
        obstacle.burn?.used = false;
        // Forgetting the slot matters: a second call could otherwise release it while another
        // obstacle is using it.
        obstacle.burn = null;
    }

    bool PlayMotion(ObstacleModel obstacle, Motions motion)
    {
        // Covers both a null entry and an empty array. Returning before StopASM leaves the current
        // motion playing.
        if (obstacle.motions.ElementAtOrDefault((int)motion) is not { } sequence) return false;
        StopASM(ref obstacle.player);
        var node = new asm.node.Obstacle();
        node.Init(obstacle.model);
        // An action is passed together with the idle sequence, in that order; other motions are
        // passed alone.
        obstacle.player = PlayASM(new() { obstacle = node }, motion == Motions.Action ? [sequence, obstacle.motions[(int)Motions.Idle]] : [sequence]);
        return obstacle.player != null;
    }

    void ApplyMaterials(ObstacleModel obstacle)
    {
        // Overwrites whatever material the drawers have, choosing the tile set by node name and
        // the variant by the stored filter.
        foreach (var node in obstacle.model!.nodes!)
            if (node.TryGet<MeshDrawer>(out var drawer))
                drawer.Material = (node.Name.Contains(Row.kTileMeshName) ? material_for_tile_ : material_)!.Get(obstacle.filter);
    }

    static void DoTransform(ObstacleModel obstacle)
    {
        // Orientation comes first, because the offset below is turned by the node's new rotation.
        DoOrientation(obstacle);
        var node = obstacle.model!.model!;
        node.Position = obstacle.world_position.ToEngine() + node.Rotation * obstacle.row.render_offset.ToEngine();
        DoStageScale(obstacle, obstacle.stage_scale);
    }

    static void DoOrientation(ObstacleModel obstacle)
    {
        var up = obstacle.up.ToEngine();
        // Turns the stored front about up by the accumulated angle, kept in radians but passed
        // here in degrees. The stored front is not changed, so repeated calls do not add up.
        var front = Quaternion.About(up, (float)double.RadiansToDegrees(obstacle.rotate)) * obstacle.front.ToEngine();
        obstacle.model!.model!.Rotation = Quaternion.Look(front, up);
    }

    /// <summary>
    /// Takes the scale as an argument so that SetStageScale can apply one without storing it.
    /// </summary>
    static void DoStageScale(ObstacleModel obstacle, double stage_scale) => obstacle.model!.model!.Scale = Vec3.One * (int)stage_scale;

    void Dispose(ObstacleModel obstacle)
    {
        // Works at any stage of loading, since what is not yet made is null or empty. The player
        // is stopped before its sequences are destroyed, and the effect ends before the model it
        // moves. Callers take the obstacle out of obstacles_ themselves.
        FreeBurn(obstacle);
        StopASM(ref obstacle.player);
        foreach (var motion in obstacle.motions) DestroyASM(motion);
        obstacle.effect?.Terminate();
        obstacle.material_burn?.Destroy();
        obstacle.model?.DisposeModel();
    }
}
