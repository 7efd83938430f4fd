using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>Synthesises a few instruments, so that the gallery needs no sound files.</summary>
static class Instruments
{
    public const double Beat = 0.35;

    /// <summary>The notes, in half tones from the middle C. This scale has no fourth and seventh, so any notes sound well together.</summary>
    static readonly int[] scale = [0, 2, 4, 7, 9];

    /// <summary>Adds the tone of a wooden bar: the note, a short one two octaves higher, and the knock of the mallet.</summary>
    public static void Marimba(float[] song, double at, int step, float loudness = 0.3f, float side = 0)
    {
        var octave = (int)Math.Floor(step / 5.0);
        var tone = 261.63 * Math.Pow(2, octave + scale[step - octave * 5] / 12.0) * Math.Tau / Audio.SampleRate;
        Add(song, at, 0.9, loudness, side, i =>
            Math.Sin(tone * i) * Fall(i, 0.16) + 0.35 * Math.Sin(tone * 3.93 * i) * Fall(i, 0.035) + 0.2 * Math.Sin(tone * 9.1 * i) * Fall(i, 0.01));
    }

    /// <summary>Adds the clap of several people, slightly apart.</summary>
    public static void Clap(float[] song, double at, float loudness = 0.25f)
    {
        uint noise = 12345;
        double last = 0;
        Add(song, at, 0.2, loudness, 0, i =>
        {
            noise = noise * 1664525 + 1013904223;
            last = last * 0.55 + (noise / (double)uint.MaxValue - 0.5);
            var seconds = i / (double)Audio.SampleRate;
            return last * 2 * Math.Exp(-(seconds % 0.011) / (seconds < 0.033 ? 0.004 : 0.05)) * Fall(i, 0.06);
        });
    }

    /// <summary>Makes an empty song. A tone that goes on after the end is added at the beginning, so that the song loops without a gap.</summary>
    public static float[] Song(double beats) => new float[(int)Math.Round(beats * Beat * Audio.SampleRate) * 2];

    public static AudioClip Note(int step)
    {
        var song = new float[Audio.SampleRate * 2];
        Marimba(song, 0, step, 0.5f);
        return new(song);
    }

    public static AudioClip Intro()
    {
        var song = Song(8);
        for (var i = 0; i < 8; i++) Marimba(song, i, i, 0.16f + i * 0.02f);
        for (var i = 4; i < 8; i++) Clap(song, i, 0.12f + 0.04f * (i - 4));
        return new(song);
    }

    public static AudioClip Loop()
    {
        int?[] melody =
        [
            5, null, 7, 8, 7, null, 5, 4, 5, 7, null, 9, 8, null, 7, null,
            5, null, 7, 8, 10, null, 9, 8, 7, 5, null, 4, 5, null, null, null,
        ];
        int[] bass = [-5, -3, -6, -4];
        var song = Song(16);
        for (var i = 0; i < melody.Length; i++)
        {
            if (melody[i] is { } step) Marimba(song, i / 2.0, step, 0.24f, 0.3f);
            if (i % 2 == 0) Marimba(song, i / 2.0, bass[i / 8] + (i % 4 == 0 ? 0 : 3), 0.26f, -0.3f);
            if (i % 4 == 2) Clap(song, i / 2.0, 0.14f);
        }
        return new(song);
    }

    static double Fall(int i, double seconds) => Math.Exp(-i / (seconds * Audio.SampleRate));

    static void Add(float[] song, double beat, double seconds, float loudness, float side, Func<int, double> sample)
    {
        var start = (int)(beat * Beat * Audio.SampleRate);
        for (var i = 0; i < (int)(seconds * Audio.SampleRate); i++)
        {
            var value = (float)sample(i) * loudness * Math.Min(1, i / 60f);
            var frame = (start + i) % (song.Length / 2) * 2;
            song[frame] += value * (1 - Math.Max(0, side));
            song[frame + 1] += value * (1 + Math.Min(0, side));
        }
    }
}
