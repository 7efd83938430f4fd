/*
 * Checks timing, volume and looping by the samples that the mixer puts out. Most tests step an app
 * without a window, where 30 steps make one second, and Hear collects what was played meanwhile.
 * Clips from Constant hold a single value, so a sample tells which sounds were playing: 0.25 and
 * 0.5 together give 0.75. The last test uses a mixer with a device, which runs on its own, and so
 * waits for conditions instead of counting steps.
 */
using System.Runtime.InteropServices;
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

public class SoundTests
{
    /// <summary>
    /// Each moment takes two samples, left and right, hence the factor 2 after the length has been
    /// cut to a whole number.
    /// </summary>
    static AudioClip Constant(double seconds, float value) => new([.. Enumerable.Repeat(value, (int)(seconds * Audio.SampleRate) * 2)]);

    /// <summary>Runs some steps, and returns the left samples that were played.</summary>
    static float[] Hear(App app, int steps)
    {
        List<float> heard = [];
        // Left and right alternate, so the even places are the left channel. One step yields 1,600
        // of them at 48,000 a second.
        app.Mixer.Listener = samples => heard.AddRange(samples.Where((_, i) => i % 2 == 0));
        app.Step(steps);
        app.Mixer.Listener = null;
        return [.. heard];
    }

    [Fact]
    public void A_loop_joins_its_intro_to_the_sample()
    {
        using var app = App.WithoutWindow();
        var node = World.Add(new Node("sound"));
        var intro = node.Add(new AudioSource { Clip = Constant(3.5, 0.25f) });
        var loop = node.Add(new AudioSource { Clip = Constant(0.7, 0.5f), Loop = true });
        app.Step(7);
        var start = Audio.Clock;
        intro.PlayAt(start);
        loop.PlayAt(start + intro.Clip!.Length);
        Assert.True(loop.IsPlaying);

        var heard = Hear(app, 200);
        Assert.Equal(0.25f, heard[0]);
        // The intro lasts 3.5 s, and 3.5 * 48,000 = 168,000, so the loop begins on the very next
        // sample. The rest covers several rounds of 0.7 s, and a gap at a seam would show as
        // another value.
        Assert.Equal(168_000, Array.IndexOf(heard, 0.5f));
        Assert.All(heard[168_000..], sample => Assert.Equal(0.5f, sample));
        Assert.Equal((false, true), (intro.IsPlaying, loop.IsPlaying));

        // A sound that should have started earlier begins in the middle.
        intro.PlayAt(Audio.Clock - 1.5);
        // Of 3.5 s the first 1.5 are skipped, which leaves 2 s in which intro and loop add up to
        // 0.75.
        Assert.Equal(2 * Audio.SampleRate, Hear(app, 100).Count(sample => sample == 0.75f));
    }

    [Fact]
    public void A_source_plays_until_its_sound_has_ended()
    {
        using var app = App.WithoutWindow();
        var source = World.Add(new Node("sound")).Add<AudioSource>();
        (int Steps, Action Start)[] cases =
        [
            (30, () => source.PlayOnce(Constant(1, 0.1f))),
            (15, () => { source.Pitch = 2; source.PlayOnce(Constant(1, 0.1f)); }),
            (45, () => { source.Pitch = 1; source.Clip = Constant(1, 0.1f); source.PlayAt(Audio.Clock + 0.5); }),
            (0, () => { source.Play(); source.Clip = null; source.Play(); }),
        ];
        // The cases share one source and depend on their order: the second sets Pitch to 2 and
        // gets 15 steps for one second, the third sets it back and gets 15 steps of delay plus 30
        // of sound.
        foreach (var (steps, start) in cases)
        {
            start();
            var played = 0;
            // The limit of 100 makes a sound that does not end fail the test instead of hanging
            // it.
            for (; source.IsPlaying && played < 100; played++) app.Step();
            Assert.Equal(steps, played);
        }

        source.Clip = Constant(1, 0.1f);
        source.Play();
        app.Step(10);
        source.Pause();
        app.Step(100);
        Assert.False(source.IsPlaying);
        source.Resume();
        // 10 steps are a third of a second, and the 100 steps during the pause add nothing.
        Assert.Equal(1 / 3.0, source.Position, 0.001);
        Assert.True(source.IsPlaying);
        source.Node.Active = false;
        Assert.False(source.IsPlaying);
    }

    [Fact]
    public void Volume_counts_after_the_start_and_sums_stay_in_range()
    {
        using var app = App.WithoutWindow();
        var source = World.Add(new Node("sound")).Add(new AudioSource { Clip = Constant(2, 0.4f), Volume = 3 });
        source.Play();
        // A volume of 3 has no more effect than 1 here: the sample is 0.4, not 1.2.
        Assert.Equal(0.4f, Hear(app, 1)[^1]);
        source.Volume = 0.5f;
        app.Step();
        Assert.Equal(0.2f, Hear(app, 1)[^1], 0.001f);
        // Sums are pressed together below 1, and stay apart.
        var last = 0.2f;
        for (var i = 0; i < 9; i++)
        {
            // The clip lasts 60 steps, so all copies overlap. Plain adding would pass 1, yet each
            // sum must be at least the last one and at most 1.
            source.PlayOnce(source.Clip!);
            var sum = Hear(app, 1)[^1];
            Assert.InRange(sum, last, 1);
            last = sum;
        }
        Assert.NotInRange(last, 0, 0.99f);
    }

    [Fact]
    public void Music_is_decoded_while_it_plays_and_loops_without_a_gap()
    {
        using var stream = GetType().Assembly.GetManifestResourceStream("tone.ogg")!;
        var file = new byte[stream.Length];
        stream.ReadExactly(file);
        Assert.Null(AudioClip.FromOgg(file[100..]));

        // A wave of 440 Hz and 11 s, which loops without a gap.
        using var app = App.WithoutWindow();
        var source = World.Add(new Node("music")).Add(new AudioSource { Clip = AudioClip.FromOgg(file), Loop = true });
        Assert.Equal(11, source.Clip!.Length);
        source.Play();
        source.Position = 10.5;
        var heard = Hear(app, 30);
        // A full wave of 440 Hz changes by at most 2π * 440 / 48,000, about 0.058, from one sample
        // to the next, so a larger change is a break. Silence would pass too, hence the check of
        // the maximum below.
        for (var i = 1; i < heard.Length; i++) Assert.True(MathF.Abs(heard[i] - heard[i - 1]) < 0.06f, $"a jump at {i}");
        // One second from 10.5 passes the end at 11 and arrives at 0.5.
        Assert.Equal(0.5, source.Position, 0.001);
        Assert.True(heard.Max() > 0.4f);
    }

    /// <summary>SDL's disk device takes the sound at its own pace, here a quarter of the usual one, and writes it to a file.</summary>
    [Fact]
    public void A_sound_device_plays_on_by_itself_and_still_gets_a_new_sound_at_once()
    {
        using var app = App.WithoutWindow();
        using var folder = new TemporaryFolder();
        var file = folder.File("heard");
        // The hints must be set before the mixer below opens its device.
        SDL.SDL3.SDL_SetHint("SDL_AUDIO_DRIVER", "disk");
        SDL.SDL3.SDL_SetHint("SDL_AUDIO_DISK_OUTPUT_FILE", file);
        SDL.SDL3.SDL_SetHint("SDL_AUDIO_DISK_TIMESCALE", "4");
        var source = World.Add(new Node("sound")).Add(new AudioSource());
        double added;
        using (var mixer = new Mixer(hasDevice: true))
        {
            mixer.Add(new(source, Constant(20, 0.5f), 1, isMain: false));
            WaitFor(() => mixer.Clock > 0.2);
            // As long as this is locked, nobody can mix.
            lock (mixer.Gate) WaitFor(() => new FileInfo(file).Length > 0.3 * Audio.SampleRate * 2 * sizeof(float));

            added = mixer.Clock;
            // The click is added while the long sound plays. It gives 0.1 * 48,000 = 4,800 samples
            // of 0.75, and must begin at most 0.25 s after the clock time noted in added.
            var click = new Voice(source, Constant(0.1, 0.25f), 1, isMain: false);
            mixer.Add(click);
            mixer.Step();
            WaitFor(() => click.HasEnded);
            mixer.Step();
            Assert.Equal(0.75f, mixer.Level.X);
        }
        // Read only after the mixer has been disposed. The silence before the first sound is
        // skipped, so a later zero is a gap and fails the check.
        var samples = MemoryMarshal.Cast<byte, float>(File.ReadAllBytes(file)).ToArray();
        float[] played = [.. samples.Where((_, i) => i % 2 == 0).SkipWhile(sample => sample == 0)];
        Assert.All(played, sample => Assert.True(sample is 0.5f or 0.75f));
        Assert.Equal(4800, played.Count(sample => sample == 0.75f));
        Assert.InRange(Array.IndexOf(played, 0.75f), 0, (added + 0.25) * Audio.SampleRate);

        static void WaitFor(Func<bool> condition) => Assert.True(SpinWait.SpinUntil(condition, TimeSpan.FromSeconds(20)));
    }
}
