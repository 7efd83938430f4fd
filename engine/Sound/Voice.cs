namespace Zarvo.Engine;

/// <summary>One sound that is being played.</summary>
/// <param name="start">When it starts, in frames of the mixer.</param>
/// <param name="isMain">Whether it is the source's main sound, which loops when the source does.</param>
sealed class Voice(AudioSource source, AudioClip clip, float volume, long start, bool isMain)
{
    /// <summary>How far it has been played, in frames of the clip, with a fraction.</summary>
    double position;
    long start = start;
    bool hasStarted;
    float gain = -1;

    ClipReader? reader;
    /// <summary>Frames read from the clip. The first has the number <see cref="windowStart"/>, which goes on counting when the clip loops.</summary>
    float[] window = [];
    long windowStart;
    int windowFrames;

    public bool HasEnded { get; set; }

    /// <summary>How far it has been played, in seconds.</summary>
    public double Position
    {
        get => position / clip.Rate;
        set
        {
            position = Math.Clamp(value, 0, clip.Length) * clip.Rate;
            windowFrames = 0;
        }
    }

    /// <summary>Plays the next frames of the mixer, the first of which has the number <paramref name="now"/>.</summary>
    /// <param name="sum">The samples are added to these; empty when nobody listens.</param>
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

        // A new volume is reached gradually, since a sudden change would click.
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

    /// <summary>Fills the window from this frame on. Frames that it has already are kept, because music can only be read forwards.</summary>
    void Fetch(long first, int frames)
    {
        if (window.Length < frames * 2) Array.Resize(ref window, frames * 2);
        var kept = (int)Math.Clamp(windowStart + windowFrames - first, 0, frames);
        if (first < windowStart) kept = 0;
        if (kept > 0) window.AsSpan((int)(first - windowStart) * 2, kept * 2).CopyTo(window);
        windowStart = first;
        windowFrames = frames;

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
            if (reader is null || reader.HasPassed(next)) reader = clip.Open();
            reader.Read(next, rest[..(count * 2)]);
            rest = rest[(count * 2)..];
            next += count;
        }
    }
}
