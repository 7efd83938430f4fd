using NVorbis;

namespace Zarvo.Engine;

public sealed class AudioClip : Asset
{
    /// <summary>The longest sound, in seconds, that is decoded when it is loaded. A longer one is music, and is decoded while it plays.</summary>
    const double LongestDecoded = 10;

    readonly float[]? samples;
    readonly byte[]? file;
    /// <summary>The reader for the next sound that plays this music. Opening one takes longer than the sound device can wait.</summary>
    OggReader? prepared;

    /// <param name="samples">Left and right samples in turn, 48,000 of each for a second.</param>
    public AudioClip(float[] samples) : this(samples, null, Audio.SampleRate, samples.Length / 2) { }

    AudioClip(float[]? samples, byte[]? file, int rate, long frames)
    {
        this.samples = samples;
        this.file = file;
        Rate = rate;
        Frames = frames;
    }

    /// <summary>How long the sound is, in seconds.</summary>
    public double Length => (double)Frames / Rate;

    /// <summary>How many frames the sound has. A frame is one left and one right sample.</summary>
    internal long Frames { get; }
    internal int Rate { get; }
    /// <summary>Whether the frames are decoded while the clip plays, which is only possible in their order.</summary>
    internal bool IsMusic => file is not null;

    /// <summary>Null when the file is no Ogg Vorbis.</summary>
    public static AudioClip? FromOgg(byte[] file)
    {
        try
        {
            var reader = new OggReader(file);
            if (reader.Frames > LongestDecoded * reader.Rate) return new(null, file, reader.Rate, reader.Frames) { prepared = reader };
            var samples = new float[reader.Frames * 2];
            reader.Read(0, samples);
            return new(samples, null, reader.Rate, reader.Frames);
        }
        catch (Exception e) when (e is InvalidDataException or ArgumentException or EndOfStreamException) { return null; }
    }

    public AudioClip Copy() => new(samples, file, Rate, Frames) { Name = Name };

    /// <summary>Opens a reader at the clip's beginning. Each sound that plays the clip has its own.</summary>
    internal ClipReader Open()
    {
        if (file is null) return new SampleReader(samples!);
        var reader = Interlocked.Exchange(ref prepared, null) ?? new OggReader(file);
        Task.Run(() => prepared = new(file));
        return reader;
    }
}

/// <summary>Reads the frames of a clip in their order.</summary>
abstract class ClipReader
{
    /// <summary>Whether it is too late to read a frame. That needs a new reader.</summary>
    public virtual bool HasPassed(long frame) => false;

    /// <param name="into">Gets two samples for each frame; it must not reach past the end of the clip.</param>
    public abstract void Read(long firstFrame, Span<float> into);
}

sealed class SampleReader(float[] samples) : ClipReader
{
    public override void Read(long firstFrame, Span<float> into) => samples.AsSpan((int)firstFrame * 2, into.Length).CopyTo(into);
}

sealed class OggReader : ClipReader
{
    readonly VorbisReader reader;
    readonly float[] mono = [];
    long next;

    public OggReader(byte[] file)
    {
        reader = new(new MemoryStream(file), closeOnDispose: false) { ClipSamples = false };
        if (reader.Channels > 2) throw new InvalidDataException($"{reader.Channels} channels are more than two ears can hear.");
        if (reader.Channels == 1) mono = new float[1024];
    }

    public long Frames => reader.TotalSamples;
    public int Rate => reader.SampleRate;

    // The decoder's own seek misses its aim in some files and never returns in others, so frames are skipped by decoding them.
    public override bool HasPassed(long frame) => frame < next;

    public override void Read(long firstFrame, Span<float> into)
    {
        Span<float> skipped = stackalloc float[2048];
        while (next < firstFrame) Read(next, skipped[..(int)Math.Min(skipped.Length, (firstFrame - next) * 2)]);
        next = firstFrame + into.Length / 2;
        while (into.Length > 0)
        {
            var read = mono.Length > 0 ? ReadMono(into) : reader.ReadSamples(into);
            if (read == 0) break;
            into = into[read..];
        }
        // The file ends earlier than its header says, so the rest is silent.
        into.Clear();
    }

    int ReadMono(Span<float> into)
    {
        var read = reader.ReadSamples(mono.AsSpan(0, Math.Min(mono.Length, into.Length / 2)));
        for (var i = 0; i < read; i++) into[i * 2] = into[i * 2 + 1] = mono[i];
        return read * 2;
    }
}
