using System.Collections;
using System.Diagnostics;
using Zarvo.Engine;

namespace gpu;

/// <summary>
/// Makes an animated GIF of pictures from the graphics card. They are read back a few in each step, and encoded beside the game.
/// </summary>
public sealed class GifEncoder
{
    /// <summary>Of each step, for reading back.</summary>
    static readonly TimeSpan kReadTime = TimeSpan.FromMilliseconds(4);

    /// <summary>The answer comes in a later step. Missing frames are left out.</summary>
    public bool RenderTextureToGif(IReadOnlyList<Texture?>? frames, Action<bool, byte[]?>? completeCallback)
    {
        if (frames == null || completeCallback == null) return false;
        EngineContext.instance.GetBehaviour().Run(ReadBack(frames, completeCallback));
        return true;
    }

    static IEnumerator ReadBack(IReadOnlyList<Texture?> textures, Action<bool, byte[]?> completeCallback)
    {
        List<gif.Frame> frames = [];
        var start = Stopwatch.GetTimestamp();
        foreach (var texture in textures)
        {
            var frame = new gif.Frame();
            if (frame.Initialize(texture)) frames.Add(frame);
            if (Stopwatch.GetElapsedTime(start) < kReadTime) continue;
            yield return null;
            start = Stopwatch.GetTimestamp();
        }
        byte[]? bytes = null;
        App.RunBeside(() => bytes = Encode(frames), () => completeCallback(bytes != null, bytes));
    }

    static byte[] Encode(List<gif.Frame> frames)
    {
        using var stream = new MemoryStream();
        var encoder = new gif.Encoder();
        encoder.SetUseColorTable(true);
        encoder.SetRepeat(1);
        encoder.SetDispose(0);
        encoder.SetQuality(1);
        encoder.PlayEncoding(stream);
        foreach (var frame in frames)
        {
            // What is read back has its bottom row first.
            frame.VerticalFlip();
            encoder.AddFrame(frame);
        }
        encoder.Finish();
        return stream.ToArray();
    }
}
