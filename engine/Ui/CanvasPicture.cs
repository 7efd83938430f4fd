using System.Runtime.InteropServices;

namespace Zarvo.Engine;

/// <summary>Triangles that are drawn in one call, with one texture and one material.</summary>
/// <param name="Texture">Used instead of the material's "_MainTex".</param>
/// <param name="Material">Null for the usual one: texture × vertex colour, blended.</param>
/// <param name="Clip">The visible area, in units of the canvas.</param>
readonly record struct UiBatch(int First, int Count, Texture Texture, Material? Material, Rectangle? Clip);

/// <summary>
/// What a canvas draws: triangles in its own space, which <see cref="Node.ToWorld"/> leads to the world, and batches from back to front. It
/// is updated with the layout, in phase 10 and by <see cref="Canvas.LayoutNow"/>.
/// </summary>
sealed class CanvasPicture(Canvas canvas)
{
    /// <summary>Everything besides its place that decides how a widget looks.</summary>
    readonly record struct Look(Widget Widget, int Builds, Colour Tint, Texture? Texture, Material? Material, Rectangle? Clip);

    readonly List<Look> looks = [];
    readonly List<UiBatch> batches = [];
    UiVertex[] vertices = [];
    int used;

    public ReadOnlySpan<UiVertex> Vertices => vertices.AsSpan(0, used);
    public ReadOnlySpan<UiBatch> Batches => CollectionsMarshal.AsSpan(batches);

    /// <summary>Changes with the triangles, so that the device knows when to upload them again.</summary>
    public int Version { get; private set; }

    /// <summary>The copy on the graphics card.</summary>
    public GpuTriangles? Gpu { get; set; }

    /// <summary>Updates the places, and rebuilds the triangles if anything looks different.</summary>
    public void Settle(Atlas atlas)
    {
        canvas.Places.Settle();
        var widgets = canvas.Places.Widgets;
        var spots = canvas.Places.Spots;
        var density = canvas.Density;
        var hasChanged = looks.Count != widgets.Length;
        CollectionsMarshal.SetCount(looks, widgets.Length);
        for (var i = 0; i < widgets.Length; i++)
        {
            var widget = widgets[i].Widget;
            ref readonly var spot = ref spots[widgets[i].Spot];
            var tint = widget.Tint;
            tint = tint with { A = tint.A * spot.Alpha };
            if (tint.A > 0) widget.Show(density * spot.Stretch);
            if (spot.IsMarkedMoved || widget.IsOutdated(atlas)) widget.Refresh(atlas);

            Look look = new(widget, widget.Builds, tint, widget.Source, widget.Material, spot.Clip);
            if (!spot.HasMoved && look == looks[i]) continue;
            looks[i] = look;
            hasChanged = true;
        }
        foreach (ref var spot in spots) spot.IsMarkedMoved = spot.HasMoved = false;
        if (hasChanged) Write(atlas);
    }

    void Write(Atlas atlas)
    {
        var widgets = canvas.Places.Widgets;
        var spots = canvas.Places.Spots;
        var density = canvas.Density;
        var corner = canvas.PlacesNode ? canvas.Extent * 0.5f : (Vec2?)null;
        Version++;
        batches.Clear();
        used = 0;
        UiBatch current = default;
        for (var i = 0; i < widgets.Length; i++)
        {
            var (widget, _, tint, texture, material, clip) = looks[i];
            var triangles = widget.Triangles;
            if (tint.A <= 0 || triangles.Length == 0 || material is null && IsInvisible(triangles)) continue;
            if (used + triangles.Length > vertices.Length) Array.Resize(ref vertices, Math.Max(256, (used + triangles.Length) * 3 / 2));
            var place = spots[widgets[i].Spot].Place;
            if (widget is Text && corner is { } origin && place.M01 == 0 && place.M10 == 0) place = OnPixels(place, origin, density);
            var (min, max) = Copy(triangles, place, tint, vertices.AsSpan(used));
            if (clip is { } c)
            {
                if (max.X <= c.X || max.Y <= c.Y || min.X >= c.X + c.Width || min.Y >= c.Y + c.Height) continue;
                if (min.X >= c.X && min.Y >= c.Y && max.X <= c.X + c.Width && max.Y <= c.Y + c.Height) clip = null;
            }
            texture ??= atlas.Page;
            if (texture != current.Texture || material != current.Material || clip != current.Clip)
            {
                if (current.Count > 0) batches.Add(current);
                current = new(used, 0, texture, material, clip);
            }
            used += triangles.Length;
            current = current with { Count = used - current.First };
        }
        if (current.Count > 0) batches.Add(current);
    }

    /// <summary>Whether nothing would be seen of a widget, as of those that only take touches.</summary>
    static bool IsInvisible(ReadOnlySpan<UiVertex> triangles)
    {
        foreach (ref readonly var vertex in triangles)
            if (vertex.Colour.A > 0) return false;
        return true;
    }

    /// <summary>Converts vertices from a widget's space to that of the canvas, and returns the corners of the area that they cover.</summary>
    static (Vec2 Min, Vec2 Max) Copy(ReadOnlySpan<UiVertex> from, in Matrix place, Colour tint, Span<UiVertex> to)
    {
        Vec2 min = new(float.MaxValue, float.MaxValue), max = new(float.MinValue, float.MinValue);
        for (var i = 0; i < from.Length; i++)
        {
            ref readonly var vertex = ref from[i];
            var p = place.Point(vertex.Position);
            to[i] = new(p, vertex.Colour * tint, vertex.Uv);
            min = new(MathF.Min(min.X, p.X), MathF.Min(min.Y, p.Y));
            max = new(MathF.Max(max.X, p.X), MathF.Max(max.Y, p.Y));
        }
        return (min, max);
    }

    /// <summary>Moves a text to whole pixels of the screen, since letters are sharp only there.</summary>
    static Matrix OnPixels(in Matrix place, Vec2 origin, float density) => place with
    {
        M03 = MathF.Round((place.M03 + origin.X) * density) / density - origin.X,
        M13 = MathF.Round((place.M13 + origin.Y) * density) / density - origin.Y,
    };
}
