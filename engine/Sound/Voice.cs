namespace Zarvo.Engine;

/// <summary>One sound that is being played.</summary>
/// <param name="isMain">Whether it is the source's main sound, which loops when the source does.</param>
sealed class Voice(AudioSource source, AudioClip clip, float volume, bool isMain)
{
    /// <summary>How many frames of the mixer it takes until a new volume is reached, since a sudden change would click.</summary>
    const int RampFrames = Audio.SampleRate / Time.Rate;
    /// <summary>How many frames of the mixer to read at a time.</summary>
    const int PartFrames = 1024;

    /// <summary>How far it has been played, in frames of the clip, with a fraction.</summary>
    double position;
    /// <summary>Below 0 until it is mixed for the first time.</summary>
    float gain = -1;

    // What the source asked for when the sound was last mixed. It counts until the next mix.
    bool isPaused;
    double pace;
    float aim;

    ClipReader? reader;
    /// <summary>Frames read from the clip. The first has the number <see cref="windowStart"/>, which goes on counting when the clip loops.</summary>
    float[] window = [];
    long windowStart;
    int windowFrames;
    /// <summary>Whether the window goes on with the clip's beginning after its end.</summary>
    bool windowLoops;

    public bool HasEnded { get; set; }

    /// <summary>
    /// In how many frames of the mixer it starts. Below 0, the part that was missed is skipped. Null for a sound that starts as soon as the
    /// sound device can have it.
    /// </summary>
    public long? Wait { get; set; }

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

    bool Loops => isMain && source.Loop;

    /// <summary>Adds the next samples, without moving on: the same part can be mixed again, with what has changed meanwhile.</summary>
    /// <param name="sum">The samples are added to these; empty when nobody listens.</param>
    public void Mix(Span<float> sum)
    {
        isPaused = source.IsPaused;
        pace = Math.Max(0, source.Pitch) * (double)clip.Rate / Audio.SampleRate;
        aim = source.Volume * volume;
        if (gain < 0) gain = aim;
        if (HasEnded || isPaused) return;
        if (Wait < 0)
        {
            Move(-Wait.Value * pace);
            Wait = 0;
        }

        var wait = Wait ?? 0;
        var frames = sum.Length / 2 - wait;
        // Music can only be read forwards, so that its window must keep all of it.
        var part = clip.IsMusic ? frames : PartFrames;
        for (var done = 0L; done < frames && !HasEnded; done += part)
        {
            if (!Loops && position + done * pace >= clip.Frames) break;
            var count = (int)Math.Min(part, frames - done);
            Mix(sum.Slice((int)(wait + done) * 2, count * 2), (int)done);
        }
    }

    /// <summary>Moves on by so many frames of the last mix.</summary>
    public void GoOn(int frames)
    {
        if (HasEnded || isPaused || Wait is not { } wait) return;
        if (gain < 0)
        {
            // It came after the last mix.
            Wait = wait - frames;
            return;
        }
        var waited = (int)Math.Clamp(wait, 0, frames);
        Wait = wait - waited;
        frames -= waited;
        gain = GainAfter(frames);
        Move(frames * pace);
    }

    void Move(double by)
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

    float GainAfter(int frames) => frames < RampFrames ? gain + (aim - gain) * frames / RampFrames : aim;

    /// <param name="done">How many frames of this mix lie before these.</param>
    void Mix(Span<float> sum, int done)
    {
        var frames = sum.Length / 2;
        var start = position + done * pace;
        var first = (long)start;
        Fetch(first, (int)((long)(start + frames * pace) - first) + 2);
        for (var i = 0; i < frames; i++)
        {
            var at = start + i * pace;
            var frame = (long)at;
            var between = (float)(at - frame);
            var index = (int)(frame - first) * 2;
            var loud = GainAfter(done + i + 1);
            sum[i * 2] += (window[index] + (window[index + 2] - window[index]) * between) * loud;
            sum[i * 2 + 1] += (window[index + 1] + (window[index + 3] - window[index + 1]) * between) * loud;
        }
    }

    /// <summary>Fills the window from this frame on. Frames that it has already are kept, because music can only be read forwards.</summary>
    void Fetch(long first, int frames)
    {
        if (window.Length < frames * 2) Array.Resize(ref window, frames * 2);
        if (windowLoops != Loops)
        {
            windowFrames = (int)Math.Clamp(clip.Frames - windowStart, 0, windowFrames);
            windowLoops = Loops;
        }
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
