using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zarvo.Engine;

/// <summary>
/// Adds up all sounds. A sound device asks for them on a thread of its own. Without a device the mixer moves on by itself in each step, so
/// that time passes and sounds end there too.
/// </summary>
sealed unsafe class Mixer : IDisposable
{
    const int StepFrames = Audio.SampleRate / Time.Rate;
    /// <summary>
    /// How many frames the sound device should keep: 43 ms. The thread that fills it up may have to wait that long for a busy machine or for
    /// the garbage collector before a gap is heard.
    /// </summary>
    const int DeviceFrames = 2048;
    /// <summary>Samples above this one are pressed together, so that the sum of many sounds stays below 1 without a crackle.</summary>
    const float Knee = 0.8f;

    readonly List<Voice> voices = [];
    SDL_AudioStream* device;
    GCHandle self;
    float[] sum = new float[StepFrames * 2];
    long frames, framesBefore;
    /// <summary>For how many steps in a row the device has asked for nothing.</summary>
    int idleSteps;
    Vec2 loudest, level;
    bool isWatched;

    /// <param name="hasDevice">Whether to open the sound device. Without one, or when the machine has none, all is silent.</param>
    public Mixer(bool hasDevice)
    {
        if (hasDevice) OpenDevice();
    }

    /// <summary>The lock for everything that the sound device reads while the main thread goes on.</summary>
    public Lock Gate { get; } = new();

    public double Clock
    {
        get
        {
            lock (Gate) return (double)frames / Audio.SampleRate;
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

    public void Add(Voice voice)
    {
        lock (Gate) voices.Add(voice);
    }

    /// <summary>Called once a step. Without a device it plays the sounds of that step.</summary>
    public void Step()
    {
        lock (Gate)
        {
            // A device that has not asked for anything for a second has hung. Then time goes on without it, for code that waits for a
            // sound's end.
            idleSteps = frames == framesBefore ? idleSteps + 1 : 0;
            if (device == null || idleSteps > Time.Rate) Play(StepFrames, isWatched || Listener is not null);
            framesBefore = frames;
            level = loudest;
            loudest = Vec2.Zero;
        }
        Listener?.Invoke(sum);
    }

    public void Dispose()
    {
        if (device == null) return;
        SDL_DestroyAudioStream(device);
        device = null;
        self.Free();
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    void Play(int count, bool isHeard)
    {
        if (sum.Length < count * 2) sum = new float[count * 2];
        var samples = isHeard ? sum.AsSpan(0, count * 2) : default;
        samples.Clear();
        var haveEnded = false;
        foreach (var voice in voices)
        {
            voice.Play(frames, count, samples);
            haveEnded |= voice.HasEnded;
        }
        if (haveEnded) voices.RemoveAll(static voice => voice.HasEnded);
        frames += count;

        var (left, right) = loudest;
        for (var i = 0; i < samples.Length; i += 2)
        {
            samples[i] = Limit(samples[i]);
            samples[i + 1] = Limit(samples[i + 1]);
            left = MathF.Max(left, MathF.Abs(samples[i]));
            right = MathF.Max(right, MathF.Abs(samples[i + 1]));
        }
        loudest = new(left, right);
    }

    static float Limit(float sample)
    {
        var above = MathF.Abs(sample) - Knee;
        return above <= 0 ? sample : MathF.CopySign(Knee + (1 - Knee) * MathF.Tanh(above / (1 - Knee)), sample);
    }

    void OpenDevice()
    {
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, $"{DeviceFrames}");
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
        {
            Log.Info($"There is no sound: {SDL_GetError()}");
            return;
        }
        self = GCHandle.Alloc(this);
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Audio.SampleRate };
        var opened = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, &Fill, GCHandle.ToIntPtr(self));
        if (opened == null)
        {
            Log.Info($"There is no sound: {SDL_GetError()}");
            self.Free();
            SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return;
        }
        device = opened;
        SDL_ResumeAudioStreamDevice(device);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(nint self, SDL_AudioStream* stream, int wanted, int total)
    {
        var mixer = (Mixer)GCHandle.FromIntPtr(self).Target!;
        var count = wanted / (2 * sizeof(float));
        if (count <= 0) return;
        lock (mixer.Gate)
        {
            try { mixer.Play(count, isHeard: true); }
            catch (Exception e) { Guard.Report(e, call: "Sound"); }
            fixed (float* samples = mixer.sum) SDL_PutAudioStreamData(stream, (nint)samples, count * 2 * sizeof(float));
        }
    }
}
