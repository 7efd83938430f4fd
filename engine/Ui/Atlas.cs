using System.Runtime.InteropServices;
using SkiaSharp;

namespace Zarvo.Engine;

/// <summary>Where a picture lies: in the atlas, or in a texture of its own.</summary>
readonly record struct AtlasSpot(Texture Page, Rectangle Uv);

/// <summary>
/// One large texture for letters and pictures, so that a whole screen needs only a few draw calls. It is filled in rows of equal height,
/// from left to right. When it is full it is emptied, and everything in use is drawn again; if that comes too soon, the texture grows.
/// </summary>
sealed class Atlas
{
    const int Smallest = 2048, Largest = 4096;
    const int White = 4;
    /// <summary>The bits for red, green and blue in a pixel that is read as one number.</summary>
    const uint NoAlpha = 0xFFFFFF;
    public const int LargestPicture = 1024;
    /// <summary>
    /// The largest area of a picture, in pixels. A few backdrops would fill the atlas, and then all small pictures would be drawn again.
    /// </summary>
    const int LargestArea = 400 * 400;

    /// <summary>Turns a colour component that is multiplied by alpha back into the plain one. The index is alpha × 256 + the component.</summary>
    static readonly byte[] parts = MakeParts();

    record struct Shelf(int Bottom, int Height, int Used);

    readonly List<Shelf> shelves = [];
    int side = Smallest, top;
    long startedAt;

    public Atlas() => Start();

    /// <summary>The texture. It is white at (0, 0), so that plain rectangles can be drawn in one call with pictures.</summary>
    public AtlasPage Page { get; private set; }

    /// <summary>Changes when the atlas has been emptied, and nothing lies in its place any more.</summary>
    public int Version { get; private set; }

    // What has been drawn, and where it lies.
    public Dictionary<(Glyph Letter, int Pixels, bool Slanted, int Shift), GlyphSpot> Letters { get; } = [];
    /// <summary>By their drawing or texture, since several sprites may show the same one.</summary>
    public Dictionary<(object Picture, Rectangle Area, int Version, int Width, int Height), AtlasSpot> Sprites { get; } = [];

    /// <summary>Whether a picture of this size fits into the atlas. A larger one gets a texture of its own.</summary>
    public static bool Takes(int width, int height) => width <= LargestPicture && height <= LargestPicture && width * height <= LargestArea;

    public AtlasSpot Add(SKBitmap picture)
    {
        int width = picture.Width, height = picture.Height;
        if (!Takes(width, height))
        {
            var own = new AtlasPage(width, height);
            own.Put(0, 0, ToPixels(picture));
            return new(own, Rectangle.Unit);
        }
        // Smoothing reaches half a pixel beyond the picture, so its outermost pixels are repeated around it.
        var (x, y) = Place(width + 2, height + 2);
        Page.Put(x, y, ToPixels(picture, rim: 1));
        return new(Page, new((x + 1) / (float)side, (y + 1) / (float)side, width / (float)side, height / (float)side));
    }

    (int X, int Y) Place(int width, int height)
    {
        for (var i = shelves.Count - 1; i >= 0; i--)
        {
            var shelf = shelves[i];
            if (shelf.Height < height || shelf.Height > height * 5 / 4 + 2 || shelf.Used + width > side) continue;
            shelves[i] = shelf with { Used = shelf.Used + width };
            return (shelf.Used, shelf.Bottom);
        }
        if (top + height > side)
        {
            if (Time.Steps - startedAt < 2 * Time.Rate) side = Math.Min(side * 2, Largest);
            Start();
        }
        shelves.Add(new(top, height, width));
        top += height;
        return (0, top - height);
    }

    [MemberNotNull(nameof(Page))]
    void Start()
    {
        Version++;
        startedAt = Time.Steps;
        Letters.Clear();
        Sprites.Clear();
        shelves.Clear();
        // Hidden widgets still refer to the old texture, so it is kept if the size stays the same.
        if (Page?.Width == side) Page.Forget();
        else
        {
            Page?.Destroy();
            Page = new(side, side) { Name = "atlas" };
        }
        SKBitmap white = new(new SKImageInfo(White, White, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        white.Erase(SKColors.White);
        Page.Put(0, 0, white);
        top = White;
    }

    /// <summary>
    /// Converts a picture to the pixels of a texture: the bottom row comes first, and transparent pixels get the colour of the nearest
    /// drawn one. Otherwise a smooth edge would mix with black.
    /// </summary>
    /// <param name="rim">How often the outermost pixels are repeated around the picture.</param>
    public static SKBitmap ToPixels(SKBitmap picture, int rim = 0)
    {
        int width = picture.Width + 2 * rim, height = picture.Height + 2 * rim;
        SKBitmap made = new(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        var source = MemoryMarshal.Cast<byte, uint>(picture.GetPixelSpan());
        var pixels = MemoryMarshal.Cast<byte, uint>(made.GetPixelSpan());
        for (var y = 0; y < height; y++)
        {
            var own = source.Slice((picture.Height - 1 - Math.Clamp(y - rim, 0, picture.Height - 1)) * picture.Width, picture.Width);
            var row = pixels.Slice(y * width, width);
            for (var x = 0; x < own.Length; x++) row[rim + x] = Unmultiplied(own[x]);
            row[..rim].Fill(row[rim]);
            row[^rim..].Fill(row[^(rim + 1)]);
        }
        for (var y = 0; y < height; y++)
            BorrowColours(pixels.Slice(y * width, width), pixels.Slice(Math.Max(0, y - 1) * width, width),
                pixels.Slice(Math.Min(height - 1, y + 1) * width, width));
        return made;
    }

    static uint Unmultiplied(uint pixel)
    {
        var alpha = pixel >> 24;
        return alpha == 255 ? pixel : alpha == 0 ? 0 : alpha << 24 | Part(16) | Part(8) | Part(0);

        uint Part(int shift) => (uint)parts[alpha << 8 | pixel >> shift & 255] << shift;
    }

    static byte[] MakeParts()
    {
        var made = new byte[256 * 256];
        for (var alpha = 1; alpha < 256; alpha++)
            for (var part = 0; part < 256; part++) made[alpha << 8 | part] = (byte)Math.Min(255, (part * 255 + alpha / 2) / alpha);
        return made;
    }

    static void BorrowColours(Span<uint> row, ReadOnlySpan<uint> below, ReadOnlySpan<uint> above)
    {
        for (var x = 0; x < row.Length; x++)
        {
            if (row[x] > NoAlpha) continue;
            int left = Math.Max(0, x - 1), right = Math.Min(row.Length - 1, x + 1);
            // Alpha is in the highest bits, so the largest number has the most alpha.
            var nearest = Math.Max(Math.Max(LargestOf(below, left, x, right), LargestOf(above, left, x, right)), Math.Max(row[left], row[right]));
            if (nearest > NoAlpha) row[x] = nearest & NoAlpha;
        }

        static uint LargestOf(ReadOnlySpan<uint> row, int left, int x, int right) => Math.Max(row[x], Math.Max(row[left], row[right]));
    }
}
