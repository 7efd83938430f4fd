using SkiaSharp;

namespace Zarvo.Engine;

/// <summary>A texture that only the graphics card keeps: what is put into it travels with the next picture and is then let go.</summary>
/// <remarks>Where nothing was put it has any colour, so whoever shows a part of it must have put that and a rim around it.</remarks>
sealed class AtlasPage(int width, int height) : Texture(width, height, [])
{
    readonly List<(int X, int Y, SKBitmap Picture)> waiting = [];

    /// <summary>What was put since the device last took it.</summary>
    public IReadOnlyList<(int X, int Y, SKBitmap Picture)> Waiting => waiting;

    /// <summary>Takes over a picture as <see cref="Atlas.ToPixels"/> makes it; its lower left corner comes to this place.</summary>
    public void Put(int x, int y, SKBitmap picture)
    {
        if (Graphics.Device.CanDraw)
        {
            waiting.Add((x, y, picture));
            Change();
        }
        else picture.Dispose();
    }

    /// <summary>Lets go of what waits, whether or not it was taken.</summary>
    public void Forget()
    {
        foreach (var (_, _, picture) in waiting) picture.Dispose();
        waiting.Clear();
    }

    protected override void Free()
    {
        Forget();
        base.Free();
    }
}
