namespace debug;

/// <summary>Counts the frames of each second.</summary>
/// <param name="clock">The system's, unless given.</param>
public sealed class FrameRateCounter(TimeProvider? clock = null)
{
    /// <summary>The time over which frames are counted, in milliseconds.</summary>
    public const double kIntervalTime = 1000;

    readonly TimeProvider clock_ = clock ?? TimeProvider.System;
    long interval_start_;
    int frame_count_;

    /// <summary>The frames of the last interval; 0 until the first has ended.</summary>
    public float frame_rate { get; private set; }

    public void Init() => interval_start_ = clock_.GetTimestamp();

    /// <summary>Counts one frame.</summary>
    public void Process()
    {
        frame_count_++;
        var now = clock_.GetTimestamp();
        if (clock_.GetElapsedTime(interval_start_, now).TotalMilliseconds < kIntervalTime) return;
        frame_rate = frame_count_;
        frame_count_ = 0;
        interval_start_ = now;
    }
}
