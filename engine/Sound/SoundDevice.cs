using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Zarvo.Engine;

/// <summary>
/// The sound device. It fetches its samples from a ring of memory and never calls this program, so it plays on while the garbage collector
/// stops all threads. What it has not fetched yet can still be replaced.
/// </summary>
sealed unsafe class SoundDevice : IDisposable
{
    /// <summary>How many frames can wait for the device: two thirds of a second.</summary>
    const int RingFrames = 1 << 15;
    const int FrameBytes = 2 * sizeof(float);

    readonly SDL_AudioStream* stream;
    readonly float* ring = (float*)NativeMemory.Alloc(RingFrames, FrameBytes);
    /// <summary>How many frames have been written since the start.</summary>
    long written;

    SoundDevice(SDL_AudioStream* stream) => this.stream = stream;

    /// <summary>How many frames the device has fetched since the start.</summary>
    public long Fetched => written - SDL_GetAudioStreamQueued(stream) / FrameBytes;

    static bool UsesPulseAudio => SDL_GetCurrentAudioDriver() == "pulseaudio";

    /// <summary>Whether the sound server has ended. SDL does not find the next one by itself, but other systems' devices it does.</summary>
    public bool IsLost
    {
        get
        {
            if (!UsesPulseAudio) return false;
            int count;
            SDL_free(SDL_GetAudioPlaybackDevices(&count));
            return count == 0;
        }
    }

    /// <summary>Null when the machine has no sound device.</summary>
    /// <param name="error">Why there is none.</param>
    public static SoundDevice? Open(out string? error)
    {
        // SDL gives the thread that watches for new devices the lowest priority. With PulseAudio it shares a lock with the thread that plays,
        // which on a busy machine then waits for it, up to a second. Under this policy it keeps the usual priority.
        SDL_SetHint(SDL_HINT_THREAD_PRIORITY_POLICY, "rr");
        var isReady = SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
        SDL_ResetHint(SDL_HINT_THREAD_PRIORITY_POLICY);
        if (isReady && UsesPulseAudio)
        {
            // This is all that lies between a click and its sound, 56 ms. Other systems keep several buffers of SDL's usual size.
            SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "2688");
            // When the server is being restarted, no other way to the loudspeakers may take its place.
            SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pulseaudio");
        }
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Audio.SampleRate };
        var stream = isReady ? SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0) : null;
        error = stream == null ? SDL_GetError() : null;
        if (stream == null)
        {
            if (isReady) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
            return null;
        }
        SDL_ResumeAudioStreamDevice(stream);
        return new(stream);
    }

    /// <summary>Lets this thread, and those that the sound passes through, go before all others where the system allows it.</summary>
    public static void Hurry()
    {
        SDL_SetCurrentThreadPriority(SDL_ThreadPriority.SDL_THREAD_PRIORITY_TIME_CRITICAL);
        if (!OperatingSystem.IsLinux() || !UsesPulseAudio) return;
        // SDL does that for its thread that plays, but not for the two on which that one waits.
        foreach (var thread in Directory.GetDirectories("/proc/self/task"))
        {
            try
            {
                if (File.ReadAllText($"{thread}/comm").StartsWith("Pulse")) SDL_SetLinuxThreadPriority(long.Parse(Path.GetFileName(thread)), -20);
            }
            // The thread has ended meanwhile.
            catch (IOException) { }
        }
    }

    /// <summary>Replaces all samples that the device has not fetched yet.</summary>
    /// <param name="first">The number of the first frame in <paramref name="samples"/>.</param>
    /// <returns>
    /// False if the device has fetched that frame already and can wait for a newer mix. Otherwise a sound that starts with it would lose its
    /// beginning.
    /// </returns>
    public bool Write(long first, ReadOnlySpan<float> samples)
    {
        SDL_LockAudioStream(stream);
        try
        {
            var next = Fetched;
            if (next > first && written - next > samples.Length / 4) return false;
            var end = first + samples.Length / 2;
            while (next < end)
            {
                var part = RingFrom(next, end);
                samples.Slice((int)(next - first) * 2, part.Length).CopyTo(part);
                next += part.Length / 2;
            }
            while (written < end)
            {
                var part = RingFrom(written, end);
                fixed (float* data = part) SDL_PutAudioStreamDataNoCopy(stream, (nint)data, part.Length * sizeof(float), null, 0);
                written += part.Length / 2;
            }
            return true;
        }
        finally { SDL_UnlockAudioStream(stream); }
    }

    public void Dispose()
    {
        SDL_DestroyAudioStream(stream);
        NativeMemory.Free(ring);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>The place of these frames, as far as they lie side by side.</summary>
    Span<float> RingFrom(long frame, long end)
    {
        var index = (int)(frame % RingFrames);
        return new(ring + index * 2, (int)Math.Min(end - frame, RingFrames - index) * 2);
    }
}
