using SkiaSharp;

namespace Zarvo.Engine;

/// <summary>A picture's place: in the atlas, or in a texture of its own.</summary>
readonly record struct AtlasSpot(Texture Page, Rectangle Uv);

/// <summary>
/// One large texture for letters and pictures, so that a whole screen needs only a few draw calls. Shelves of equal height are
/// filled from left to right; when the texture is full, everything starts anew, in a larger one if that comes too often.
/// </summary>
sealed class Atlas
{
    const int Smallest = 2048, Largest = 4096;
    const int White = 4;
    public const int LargestPicture = 1024;
    /// <summary>In pixels. A few backdrops would fill the page, and all that is small would have to be drawn again.</summary>
    const int LargestArea = 400 * 400;

    record struct Shelf(int Bottom, int Height, int Used);

    readonly List<Shelf> shelves = [];
    int side = Smallest, top;
    long startedAt;

    public Atlas() => Start();

    /// <summary>White at (0, 0): what has no picture is drawn together with what has one.</summary>
    public Texture Page { get; private set; }

    /// <summary>Another number when all places have become void.</summary>
    public int Version { get; private set; }

    // Who has been drawn, and where.
    public Dictionary<(Glyph Letter, int Pixels, bool Slanted, int Shift), GlyphSpot> Letters { get; } = [];
    public Dictionary<(Sprite Sprite, int Version, int Width, int Height), AtlasSpot> Sprites { get; } = [];

    /// <summary>Whether a picture of this size gets a place on the page; a larger one gets a texture of its own.</summary>
    public static bool Takes(int width, int height) => width <= LargestPicture && height <= LargestPicture && width * height <= LargestArea;

    public AtlasSpot Add(SKBitmap picture)
    {
        int width = picture.Width, height = picture.Height;
        if (!Takes(width, height))
        {
            var own = new Texture(width, height);
            own.Put(0, 0, width, height, Pixels(picture));
            return new(own, Rectangle.Unit);
        }
        // Smoothing reaches half a pixel beyond the picture, so its outermost pixels stand there once more.
        var (x, y) = Place(width + 2, height + 2);
        Page.Put(x, y, width + 2, height + 2, Pixels(picture, rim: 1));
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
            if (Time.Steps - startedAt < 10 * Time.Rate) side = Math.Min(side * 2, Largest);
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
        // Widgets that are not shown hold on to their page, so it is used again where that is possible.
        if (Page?.Width == side) Page.Clear();
        else
        {
            Page?.Destroy();
            Page = new(side, side) { Name = "atlas" };
        }
        Span<byte> white = stackalloc byte[White * White * 4];
        white.Fill(255);
        Page.Put(0, 0, White, White, white);
        top = White;
    }

    /// <summary>
    /// Bottom row first, with the colour of the nearest drawn pixel also where nothing is drawn: otherwise a smooth edge would
    /// mix with black.
    /// </summary>
    public static byte[] Pixels(SKBitmap picture, int rim = 0)
    {
        int width = picture.Width + 2 * rim, height = picture.Height + 2 * rim;
        var from = picture.GetPixelSpan();
        var to = new byte[width * height * 4];
        for (var y = 0; y < height; y++)
        {
            var source = from[((picture.Height - 1 - Math.Clamp(y - rim, 0, picture.Height - 1)) * picture.RowBytes)..];
            for (var x = 0; x < width; x++)
            {
                var pixel = source.Slice(Math.Clamp(x - rim, 0, picture.Width - 1) * 4, 4);
                int alpha = pixel[3];
                if (alpha == 0) continue;
                var target = to.AsSpan((y * width + x) * 4, 4);
                for (var part = 0; part < 3; part++) target[part] = (byte)Math.Min(255, (pixel[part] * 255 + alpha / 2) / alpha);
                target[3] = (byte)alpha;
            }
        }
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                if (to[(y * width + x) * 4 + 3] == 0) Borrow(to, width, height, x, y);
        return to;
    }

    static void Borrow(byte[] pixels, int width, int height, int x, int y)
    {
        for (var v = Math.Max(0, y - 1); v <= Math.Min(height - 1, y + 1); v++)
            for (var u = Math.Max(0, x - 1); u <= Math.Min(width - 1, x + 1); u++)
            {
                var near = (v * width + u) * 4;
                if (pixels[near + 3] == 0) continue;
                pixels.AsSpan(near, 3).CopyTo(pixels.AsSpan((y * width + x) * 4));
                return;
            }
    }
}
