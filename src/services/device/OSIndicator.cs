using Zarvo.Engine;

namespace indicator;

/// <summary>A ring of dots over everything, for waits without a progress. It needs no asset, so it shows from the first step on.</summary>
public static class OSIndicator
{
    const int kDots = 12;
    /// <summary>Radii of the ring, in pixels.</summary>
    const float kSmall = 20, kLarge = 36;

    static float radius = kSmall;

    /// <summary>Selects the large style.</summary>
    public static void Set() => radius = kLarge;

    public static void Start()
    {
        Stop();
        Overlay.DrawOverlay += Draw;
    }

    public static void Stop() => Overlay.DrawOverlay -= Draw;

    static void Draw(IOverlay overlay)
    {
        var brightest = (int)(Time.SinceStart * kDots);
        var size = radius / 4;
        for (var i = 0; i < kDots; i++)
        {
            var (sin, cos) = MathF.SinCos((brightest - i) % kDots * MathF.Tau / kDots);
            var centre = Screen.SafeArea.Centre + new Vec2(sin, cos) * radius;
            overlay.Box(new(centre.X - size / 2, centre.Y - size / 2, size, size), Colour.White.WithAlpha(1 - (float)i / kDots));
        }
    }
}
