using Zarvo.Engine;

/// <summary>Reports the progress of timed motions, from 0 to 1. Its owner updates it once a frame and shapes the progress itself.</summary>
public class Tween : com.Component
{
    /// <summary>In seconds. The length of a step, 1/30 s, is rounded; the tolerance makes a tween of k/30 s last exactly k steps.</summary>
    const float Tolerance = 0.0001f;

    readonly List<TweenState> _tweens = [];

    /// <param name="duration">Seconds; nothing happens unless it is positive.</param>
    public void Start01(float duration, Action<float>? on_update, Action? on_complete = null)
    {
        if (duration > 0 && (on_update != null || on_complete != null)) _tweens.Add(new(duration, on_update, on_complete));
    }

    public void CancelAll() => _tweens.Clear();

    // The list is walked backwards, so that a tween started by a callback waits for the next step.
    protected override void Process()
    {
        for (var i = _tweens.Count - 1; i >= 0; i = Math.Min(i, _tweens.Count) - 1)
        {
            var tween = _tweens[i];
            tween.elapsed_time += Time.Step;
            var isDone = tween.elapsed_time >= tween.duration - Tolerance;
            if (isDone) _tweens.RemoveAt(i);
            tween.on_update?.Invoke(isDone ? 1 : tween.elapsed_time / tween.duration);
            if (isDone) tween.on_complete?.Invoke();
        }
    }

    protected override void Term() => CancelAll();

    sealed record TweenState(float duration, Action<float>? on_update, Action? on_complete)
    {
        public float elapsed_time;
    }
}
