using Zarvo.Engine;

namespace kx.lowlevelrender;

/// <summary>
/// Plays the motions of a model: one, one that loops, or a chain whose last one loops. A motion is a trigger of the animator. The
/// owner calls <see cref="Process"/> every frame.
/// </summary>
public sealed class ModelMotion
{
    public const float kEndMotionTime = 1.0f;

    Animator? animator_;
    string active_trigger_ = "";
    StateInfo animator_state_info_;
    string[] motionnames_ = [];
    int motion_index_;
    TPhase? phase_;

    delegate void TPhase();
    public delegate void OnEndMotion(string motionname);

    /// <summary>Raised at the end of a single motion and at the end of each loop, but not between the members of a chain.</summary>
    public event OnEndMotion? EndMotionEvent;

    public bool Init(Node? model)
    {
        Morsk.Assert(model != null, "Invalid variables");
        Morsk.Assert(model.TryGet(out animator_), $"{model.Path}: not found animator");
        return true;
    }

    public void Term()
    {
        animator_ = null;
        phase_ = null;
    }

    public void Process() => phase_?.Invoke();

    public bool IsValidPlayMotion() => animator_ is { IsReady: true };

    public bool IsTrigger(string triggername) =>
        animator_?.Controller is { } controller && (controller.IsStandIn || controller.Clips.ContainsKey(triggername));

    // All three replace what is playing. They do nothing before the model was first switched on.

    public void PlayMotion(string motionname) => Play([motionname], WaitForEnd);
    public void PlayLoopMotion(string motionname) => Play([motionname], WaitForLoop);
    public void PlayMotions(string[] motionnames) => Play(motionnames, WaitForChain);

    public void SetMotionNormalizedTime(float normalize_time) => animator_?.Play(animator_.State().Hash, 0, normalize_time);
    public void SetMotionNormalizedTime(string state, string layer, float normalize_time) =>
        animator_?.Play(state, animator_.LayerOf(layer), normalize_time);

    public void SetMotionSpeed(float speed)
    {
        if (animator_ != null) animator_.Speed = speed;
    }

    /// <summary>The length of the motion that plays, in seconds.</summary>
    public float GetTotalMotionTime() => animator_state_info_.Length;
    public float GetMotionNormalizeTime(float time) => time / animator_state_info_.Length;

    void Play(string[] motionnames, TPhase phase)
    {
        if (!IsValidPlayMotion()) return;
        Morsk.Assert(motionnames is [not null, ..], "Invalid variable");
        motionnames_ = motionnames;
        motion_index_ = 0;
        phase_ = phase;
        Start();
    }

    void Start()
    {
        active_trigger_ = motionnames_[motion_index_];
        animator_!.Trigger(active_trigger_);
        animator_state_info_ = animator_.State();
        if (phase_ == WaitForChain && motion_index_ == motionnames_.Length - 1) phase_ = WaitForLoop;
    }

    bool HasEnded()
    {
        animator_state_info_ = animator_!.State();
        return animator_state_info_.Time >= kEndMotionTime;
    }

    void WaitForEnd()
    {
        if (!HasEnded()) return;
        phase_ = null;
        EndMotionEvent?.Invoke(active_trigger_);
    }

    void WaitForLoop()
    {
        if (!HasEnded()) return;
        // The time past the end belongs to the next round.
        SetMotionNormalizedTime(animator_state_info_.Time - kEndMotionTime);
        EndMotionEvent?.Invoke(active_trigger_);
    }

    void WaitForChain()
    {
        if (!HasEnded()) return;
        motion_index_++;
        Start();
    }
}
