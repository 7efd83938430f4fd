using com.tessarunvald.renderer.level;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer;

/// <summary>Marks the ring that should become the cup, for the cup finder. The mark goes with its ring.</summary>
public sealed class HintGoalTarget : AssetRender<string>
{
    /// <summary>How long the camera looks at the mark, in seconds.</summary>
    const double kLookTime = 1;

    static readonly string[] kPaths = ["asm/item/find_cup/asm_item_appearance", "asm/item/find_cup/asm_item_idle_loop"];

    /// <summary>The appearance and the idle loop.</summary>
    Sequence[] animation_ = [];
    asm.Player? player_;
    double actor_time_;

    public delegate void CompletedHintGoalTarget();

    /// <summary>Called one second after a play has started, and also one second after a reset.</summary>
    public CompletedHintGoalTarget? CompletedHintGoalTargetEvent { get; set; }

    public bool Play()
    {
        if (animation_.Length == 0 || IsGoalGone()) return false;
        SetVisible(true);
        if (!coms.TryGet<TargetRender>(COMs.RendererLevelTarget, out var targets) || !targets.GetHintGoalTargetModel(out var goal)) return false;
        Stop();
        foreach (var sequence in animation_) Place(sequence, goal.model!.WorldPosition, goal.model.WorldRotation);
        actor_time_ = 0;
        return (player_ = PlayASM(BindTarget(goal), animation_)) != null;
    }

    /// <summary>Shows the mark again in a resumed game. The camera does not look at it.</summary>
    public void Restore()
    {
        if (Play()) actor_time_ = kLookTime;
    }

    /// <summary>Tells that a ring has been taken or has become the cup.</summary>
    public void NotifyTargetGone()
    {
        if (!IsGoalGone()) return;
        SetVisible(false);
        Stop();
    }

    public bool Stop()
    {
        StopASM(ref player_);
        return IsInitialized();
    }

    public void SetVisible(bool visible)
    {
        foreach (var sequence in animation_) sequence.SetVisible(visible);
    }

    public override bool InitialState()
    {
        SetVisible(false);
        Stop();
        actor_time_ = 0;
        return true;
    }

    protected override bool IsDecoration() => true;

    protected override bool SetupPhase() =>
        AddInitializePhases(RequireASMManagerPhase) && AddLoadPhases() && AddInitializePhases(AfterLoadingResourcePhase)
        && AddPhase(PhaseCategories.LateUpdate, ActorPhase);

    protected override bool RequestResources() => kPaths.All(path => LoadASM(path, path));

    protected override void Shutdown()
    {
        CompletedHintGoalTargetEvent = null;
        animation_ = [];
        player_ = null;
        base.Shutdown();
    }

    bool IsGoalGone() =>
        coms.TryGet(COMs.SimulationTarget, out simulation.Target? targets) && targets.GetGoalTilePointIndex(out var goal)
        && targets.IsOmitTarget(goal, out var gone) && gone;

    bool AfterLoadingResourcePhase(double time_step, out bool completed)
    {
        animation_ = [.. kPaths.Select(CreateASM).OfType<Sequence>()];
        return completed = animation_.Length == kPaths.Length;
    }

    bool ActorPhase(double time_step, out bool completed)
    {
        var was_looking = actor_time_ < kLookTime;
        actor_time_ += time_step;
        if (was_looking && actor_time_ >= kLookTime) CompletedHintGoalTargetEvent?.Invoke();
        return completed = true;
    }
}
