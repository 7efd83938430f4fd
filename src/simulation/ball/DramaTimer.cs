namespace com.tessarunvald.simulation;

/// <summary>Ends the act of a ball after a time. There is one timer: a new act replaces the one before, whose end is then not reported.</summary>
public class DramaTimer : COM
{
    Action<int>? CompletedDramaEvent;
    int ball_index_ = Ball.kInvalidIndex;
    double time_;

    /// <param name="time">In seconds of the game.</param>
    public bool PlayTimer(int ball_index, double time, Action<int> callback)
    {
        if (!IsInitialized()) return false;
        ball_index_ = ball_index;
        time_ = time;
        CompletedDramaEvent = callback;
        return true;
    }

    /// <summary>Stops the timer. The end of the running act is never reported.</summary>
    public void Stop() => CompletedDramaEvent = null;

    protected override bool SetupPhase() => AddPhase(PhaseCategories.RealtimeUpdate, TimerProcessPhase);
    protected override void Shutdown() => CompletedDramaEvent = null;

    bool TimerProcessPhase(double time_step, out bool completed)
    {
        completed = true;
        if (CompletedDramaEvent is not { } ended) return true;
        time_ -= time_step;
        if (time_ > 0) return true;
        // Before the call, so that it can start the next act.
        CompletedDramaEvent = null;
        ended(ball_index_);
        return true;
    }
}
