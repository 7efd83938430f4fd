namespace Zarvo.Engine;

/// <summary>
/// Adds up all sounds. For a sound device, a thread of its own mixes ahead, and does so anew after each step, so that a sound is heard at once.
/// Without a device the mixer moves on by itself in each step, so that time passes and sounds end there too.
/// </summary>
sealed class Mixer : IDisposable
{
    const int StepFrames = Audio.SampleRate / Time.Rate;
    /// <summary>
    /// How many frames to mix ahead for a sound device: half a second. The program may stand still that long, for the garbage collector or for
    /// want of a free core, before a gap is heard.
    /// </summary>
    const int AheadFrames = Audio.SampleRate / 2;
    /// <summary>Samples above this one are pressed together, so that the sum of many sounds stays below 1 without a crackle.</summary>
    const float Knee = 0.8f;
    /// <summary>How many steps lie between two looks whether the sound server was restarted.</summary>
    const int LookSteps = 2 * Time.Rate;

    readonly List<Voice> voices = [];
    readonly AutoResetEvent stepped = new(false);
    SoundDevice? device;
    Thread? thread;
    volatile bool isOver;
    /// <summary>The last mix. It begins with the frame of the device that has the number <see cref="fetched"/>.</summary>
    float[] sum = new float[StepFrames * 2];
    long fetched;
    long frames, framesBefore;
    int steps;
    /// <summary>For how many steps in a row the device has asked for nothing.</summary>
    int idleSteps;
    Vec2 loudest, level;
    bool isWatched;

    /// <param name="hasDevice">Whether to open the sound device. Without one, or when the machine has none, all is silent.</param>
    public Mixer(bool hasDevice)
    {
        if (hasDevice && !Open(out var error)) Log.Info($"There is no sound: {error}");
    }

    /// <summary>The lock for everything that the thread of the sound device reads while the main thread goes on.</summary>
    public Lock Gate { get; } = new();

    /// <summary>The time from which on a sound can still start exactly, in seconds.</summary>
    public double Clock
    {
        get
        {
            lock (Gate) return (double)(thread is null ? frames : frames + 2 * StepFrames) / Audio.SampleRate;
        }
    }

    public Vec2 Level
    {
        get
        {
            // Without a device, samples are only computed after somebody has asked for the level.
            isWatched = true;
            return level;
        }
    }

    /// <summary>Gets all samples that would be heard; for tests.</summary>
    internal Action<float[]>? Listener { get; set; }

    /// <param name="time">When to start, on the <see cref="Clock"/>. Without a time it starts as soon as it can.</param>
    public void Add(Voice voice, double? time = null)
    {
        lock (Gate)
        {
            if (time is { } start) voice.Wait = (long)Math.Round(start * Audio.SampleRate) - frames;
            else if (device is null) voice.Wait = 0;
            voices.Add(voice);
        }
    }

    /// <summary>Called once a step. Without a device it plays the sounds of that step.</summary>
    public void Step()
    {
        if (++steps % LookSteps == 0) KeepDevice();
        lock (Gate)
        {
            // A device that has not asked for anything for a second has hung. Then time goes on without it, for code that waits for a
            // sound's end.
            idleSteps = frames == framesBefore ? idleSteps + 1 : 0;
            if (device is null || idleSteps > Time.Rate)
            {
                Mix(isWatched || Listener is not null ? StepFrames : 0);
                GoOn(StepFrames);
            }
            framesBefore = frames;
            level = loudest;
            loudest = Vec2.Zero;
        }
        stepped.Set();
        Listener?.Invoke(sum);
    }

    public void Dispose()
    {
        Close();
        stepped.Dispose();
    }

    /// <summary>Opens the sound device anew when its server was restarted.</summary>
    void KeepDevice()
    {
        // Without a thread there never was a device.
        if (thread is null || device is { IsLost: false }) return;
        Close();
        Open(out _);
    }

    bool Open(out string? error)
    {
        device = SoundDevice.Open(out error);
        if (device is null) return false;
        fetched = 0;
        isOver = false;
        thread = new(MixAhead) { Name = "sound", IsBackground = true };
        thread.Start();
        return true;
    }

    void Close()
    {
        isOver = true;
        stepped.Set();
        thread?.Join();
        device?.Dispose();
        device = null;
    }

    void MixAhead()
    {
        SoundDevice.Hurry();
        while (!isOver)
        {
            try
            {
                lock (Gate) MixForDevice();
            }
            catch (Exception e) { Guard.Report(e, call: "Sound"); }
            // Music also has to go on while a step takes long.
            stepped.WaitOne(100);
        }
    }

    void MixForDevice()
    {
        do
        {
            var now = device!.Fetched;
            if (now > fetched) GoOn((int)(now - fetched));
            fetched = now;
            Mix(AheadFrames);
        }
        while (!device.Write(fetched, sum));
        foreach (var voice in voices) voice.Wait ??= 0;
    }

    /// <summary>Computes the next samples, without moving on.</summary>
    /// <param name="count">How many frames; 0 when nobody listens.</param>
    void Mix(int count)
    {
        if (sum.Length < count * 2) sum = new float[count * 2];
        var samples = sum.AsSpan(0, count * 2);
        samples.Clear();
        foreach (var voice in voices) voice.Mix(samples);
        foreach (ref var sample in samples) sample = Limit(sample);
    }

    /// <summary>Moves on by so many frames of the last mix.</summary>
    void GoOn(int count)
    {
        var haveEnded = false;
        foreach (var voice in voices)
        {
            voice.GoOn(count);
            haveEnded |= voice.HasEnded;
        }
        if (haveEnded) voices.RemoveAll(static voice => voice.HasEnded);
        frames += count;

        var (left, right) = loudest;
        for (var i = 0; i < Math.Min(count * 2, sum.Length); i += 2)
        {
            left = MathF.Max(left, MathF.Abs(sum[i]));
            right = MathF.Max(right, MathF.Abs(sum[i + 1]));
        }
        loudest = new(left, right);
    }

    static float Limit(float sample)
    {
        var above = MathF.Abs(sample) - Knee;
        return above <= 0 ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(above / (1 - Knee)), sample);
    }
}
