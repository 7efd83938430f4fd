using SkiaSharp;

namespace Zarvo.Engine;

/// <summary>A texture whose pixels are only on the graphics card. What is put into it is uploaded with the next picture and then freed.</summary>
/// <remarks>Parts where nothing was put have any colour, so a picture needs a rim around it before it is shown.</remarks>
sealed class AtlasPage(int width, int height) : Texture(width, height, [])
{
    readonly List<(int X, int Y, SKBitmap Picture)> waiting = [];

    /// <summary>What still has to be uploaded.</summary>
    public IReadOnlyList<(int X, int Y, SKBitmap Picture)> Waiting => waiting;

    /// <summary>Puts a picture from <see cref="Atlas.ToPixels"/> here, with its lower left corner at this point. It is disposed of later.</summary>
    public void Put(int x, int y, SKBitmap picture)
    {
        if (Graphics.Device.CanDraw)
        {
            waiting.Add((x, y, picture));
            Change();
        }
        else picture.Dispose();
    }

    /// <summary>Frees the pictures that wait, whether or not they were uploaded.</summary>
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
