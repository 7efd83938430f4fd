using System.Collections;
using Zarvo.Engine;

namespace gpu;

/// <summary>
/// Makes an animated GIF of pictures from the graphics card. They are read back a few in each step, and encoded beside the game.
/// </summary>
public sealed class GifEncoder
{
    /// <summary>The game is recorded once in this many steps.</summary>
    public const int kStepsPerFrame = 2;

    /// <summary>Time in each step for reading pictures back, in milliseconds.</summary>
    const double kReadTime = 4;
    /// <summary>How long a frame is shown, in hundredths of a second: as long as it took to record.</summary>
    const int kDelay = (int)(100.0 * kStepsPerFrame / Time.Rate + 0.5);

    /// <summary>Encodes the frames, leaving out missing ones. The answer comes in a later step.</summary>
    public bool RenderTextureToGif(IReadOnlyList<Texture?>? frames, Action<bool, byte[]?>? completeCallback)
    {
        if (frames == null || completeCallback == null) return false;
        EngineContext.instance.GetBehaviour().Run(ReadBack(frames, completeCallback));
        return true;
    }

    static IEnumerator ReadBack(IReadOnlyList<Texture?> textures, Action<bool, byte[]?> completeCallback)
    {
        List<gif.Frame> frames = [];
        var slice = new TimeSlice(kReadTime);
        // A short recording begins with empty frames.
        var isRecorded = textures is [.., { } last] && !IsEmpty(last);
        foreach (var texture in textures)
        {
            while (slice.IsOver) yield return null;
            if (isRecorded && frames.Count == 0 && texture != null && IsEmpty(texture)) continue;
            var frame = new gif.Frame();
            if (frame.Initialize(texture)) frames.Add(frame);
        }
        byte[]? bytes = null;
        App.RunInBackground(() => bytes = Encode(frames), () => completeCallback(bytes != null, bytes));
    }

    static bool IsEmpty(Texture texture) => !texture.Pixels.ContainsAnyExcept((byte)0);

    static byte[] Encode(List<gif.Frame> frames)
    {
        using var stream = new MemoryStream();
        var encoder = new gif.Encoder();
        encoder.SetUseColorTable(true);
        encoder.SetRepeat(0);
        encoder.SetDelay(kDelay);
        encoder.SetDispose(0);
        encoder.SetQuality(1);
        encoder.PlayEncoding(stream);
        if (frames.Count > 0) encoder.LearnColors(Mix(frames));
        foreach (var frame in frames)
        {
            // What is read back has its bottom row first.
            frame.VerticalFlip();
            encoder.AddFrame(frame);
        }
        encoder.Finish();
        return stream.ToArray();
    }

    /// <summary>A picture with pixels of all frames in turn, since the view may change to things that the first frame does not show.</summary>
    static byte[] Mix(List<gif.Frame> frames)
    {
        var mixed = frames[0].GetPixels()!.ToArray();
        for (var i = 0; i < mixed.Length; i += 4) frames[i / 4 % frames.Count].GetPixels().AsSpan(i, 4).CopyTo(mixed.AsSpan(i));
        return mixed;
    }
}
