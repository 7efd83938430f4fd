namespace Zarvo.Engine;

/// <summary>One sound that was started.</summary>
/// <param name="start">Counted in frames of the mixer.</param>
/// <param name="isMain">Loops when its source does.</param>
sealed class Voice(AudioSource source, AudioClip clip, float volume, long start, bool isMain)
{
    /// <summary>In frames of the clip; the fraction is the way to the next one.</summary>
    double position;
    long start = start;
    bool hasStarted;
    float gain = -1;

    ClipReader? reader;
    /// <summary>Frames taken from the clip, the first of which is number <see cref="windowStart"/>. Counts on where a loop begins anew.</summary>
    float[] window = [];
    long windowStart;
    int windowFrames;

    public bool HasEnded { get; set; }

    /// <summary>In seconds.</summary>
    public double Position
    {
        get => position / clip.Rate;
        set => (position, windowFrames) = (Math.Clamp(value, 0, clip.Length) * clip.Rate, 0);
    }

    /// <summary>Plays on by so many frames of the mixer, of which the first has the number <paramref name="now"/>.</summary>
    /// <param name="sum">Where the samples are added; empty when nobody listens.</param>
    public void Play(long now, int frames, Span<float> sum)
    {
        if (HasEnded) return;
        if (source.IsPaused)
        {
            if (!hasStarted) start += frames;
            return;
        }
        var pace = Math.Max(0, source.Pitch) * (double)clip.Rate / Audio.SampleRate;
        if (!hasStarted)
        {
            if (start >= now + frames) return;
            hasStarted = true;
            var wait = (int)(start - now);
            if (wait < 0) GoOn(-wait * pace);
            else
            {
                frames -= wait;
                if (!sum.IsEmpty) sum = sum[(wait * 2)..];
            }
        }
        if (HasEnded) return;
        if (!sum.IsEmpty) Mix(sum[..(frames * 2)], pace);
        GoOn(frames * pace);
    }

    bool Loops => isMain && source.Loop;

    void GoOn(double by)
    {
        position += by;
        if (position < clip.Frames) return;
        if (Loops && clip.Frames > 0)
        {
            var rounds = (long)(position / clip.Frames) * clip.Frames;
            position -= rounds;
            windowStart -= rounds;
        }
        else HasEnded = true;
    }

    void Mix(Span<float> sum, double pace)
    {
        var frames = sum.Length / 2;
        var first = (long)position;
        Fetch(first, (int)((long)(position + frames * pace) - first) + 2);

        // A changed volume is reached gradually, so that it does not click.
        var aim = source.Volume * volume;
        if (gain < 0) gain = aim;
        var rise = (aim - gain) / frames;
        for (var i = 0; i < frames; i++)
        {
            var at = position + i * pace;
            var frame = (long)at;
            var part = (float)(at - frame);
            var index = (int)(frame - first) * 2;
            gain += rise;
            sum[i * 2] += (window[index] + (window[index + 2] - window[index]) * part) * gain;
            sum[i * 2 + 1] += (window[index + 1] + (window[index + 3] - window[index + 1]) * part) * gain;
        }
        gain = aim;
    }

    /// <summary>Fills the window from this frame on. What it has of them already stays, since music can only be read onwards.</summary>
    void Fetch(long first, int frames)
    {
        if (window.Length < frames * 2) Array.Resize(ref window, frames * 2);
        var kept = (int)Math.Clamp(windowStart + windowFrames - first, 0, frames);
        if (first < windowStart) kept = 0;
        if (kept > 0) window.AsSpan((int)(first - windowStart) * 2, kept * 2).CopyTo(window);
        (windowStart, windowFrames) = (first, frames);

        var rest = window.AsSpan(kept * 2, (frames - kept) * 2);
        for (var next = first + kept; rest.Length > 0;)
        {
            if (next >= clip.Frames && Loops && clip.Frames > 0) next %= clip.Frames;
            var count = (int)Math.Min(rest.Length / 2, clip.Frames - next);
            if (count <= 0)
            {
                rest.Clear();
                break;
            }
            (reader ??= clip.Open()).Read(next, rest[..(count * 2)]);
            rest = rest[(count * 2)..];
            next += count;
        }
    }
}
