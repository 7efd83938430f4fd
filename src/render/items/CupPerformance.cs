using com.tessarunvald.renderer.game;
using Zarvo.Engine;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer;

/// <summary>
/// The performance of an item on the cup, which changes the cup at its end. Balls feel that change, so the end is counted in turns:
/// a replay runs several of them in one frame.
/// </summary>
public abstract class CupPerformance(string path) : AssetRender<string>
{
    protected Sequence? animation_;
    asm.Player? player_;
    /// <summary>The time until the end, in seconds; null while nothing plays.</summary>
    double? time_left_;
    bool counts_turns_;

    public event Action? StartPlayEvent, FinishedPlayEvent;

    public bool playing => time_left_ != null;
    protected RenderCup? cup => coms.TryGet<RenderCup>(COMs.RenderCup, out var found) ? found : null;

    /// <summary>Starts the performance. One that is still running is cut and does not report its end.</summary>
    public bool Play()
    {
        if (!DoPlay(counts_turns: true)) return false;
        StartPlayEvent?.Invoke();
        return true;
    }

    public bool Stop()
    {
        StopASM(ref player_);
        animation_?.SetActive(false);
        time_left_ = null;
        return IsInitialized();
    }

    public override bool InitialState()
    {
        Stop();
        return true;
    }

    /// <summary>Changes the cup at the end of the performance.</summary>
    protected abstract void Apply(RenderCup cup);

    protected override bool SetupPhase() =>
        AddInitializePhases(WaitForASMManagerPhase) && AddLoadPhases() && AddInitializePhases(AfterLoadingResourcePhase)
        && AddPhase(PhaseCategories.RealtimeUpdate, CountTurnPhase) && AddPhase(PhaseCategories.TurnbaseIndependentUpdate, CountFramePhase);

    protected override bool RequestResources() => LoadASM(path, path);

    protected override void Shutdown()
    {
        StartPlayEvent = null;
        FinishedPlayEvent = null;
        animation_ = null;
        player_ = null;
        time_left_ = null;
        base.Shutdown();
    }

    protected virtual bool AfterLoadingResourcePhase(double time_step, out bool completed)
    {
        animation_ = CreateASM(path);
        return completed = animation_ != null || Error("failed to create asm");
    }

    /// <param name="counts_turns">False counts frames, for a performance that only repeats what has happened.</param>
    protected bool DoPlay(bool counts_turns)
    {
        if (!Stop() || cup?.active_model?.model is not { } model) return false;
        player_ = PlayASM(null, animation_);
        if (player_ == null || !animation_!.GetPlayTimeLength(out var length)) return Error("failed to play animation");
        // It stands upright on the cup and keeps its size while the cup is scaled and turned.
        Place(animation_, model.WorldPosition, Quaternion.Identity);
        time_left_ = length;
        counts_turns_ = counts_turns;
        return true;
    }

    bool CountTurnPhase(double time_step, out bool completed) => completed = !counts_turns_ || Count(time_step);
    bool CountFramePhase(double time_step, out bool completed) => completed = counts_turns_ || Count(time_step);

    bool Count(double time_step)
    {
        if (time_left_ == null) return true;
        time_left_ -= time_step;
        if (time_left_ > 0) return true;
        Stop();
        Apply(cup!);
        FinishedPlayEvent?.Invoke();
        return true;
    }
}
