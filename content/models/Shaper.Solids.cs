using Zarvo.Engine;

namespace Zarvo.Content;

// The solids of which models are built. Each is placed where the last call of At says, with y up.
sealed partial class Shaper
{
    Matrix? place, group;

    /// <summary>Sets the place of the following shapes.</summary>
    /// <param name="tilt">The rotation about x in degrees; −90 stands a slab upright, with its top towards −z.</param>
    public Shaper At(float x, float y, float z, float tilt = 0, float turn = 0, float roll = 0, float size = 1) =>
        At(new Vec3(x, y, z), Quaternion.Euler(tilt, turn, roll), Vec3.One * size);

    public Shaper At(Vec3 position, Quaternion turn, Vec3 size)
    {
        var local = Matrix.Place(position, turn, size);
        place = group is { } outer ? outer * local : local;
        return this;
    }

    /// <summary>Adds a thing that sets places itself. They are relative to the present one.</summary>
    public Shaper With(Action<Shaper> thing)
    {
        var outer = group;
        var here = place;
        group = here;
        thing(this);
        group = outer;
        place = here;
        return this;
    }

    /// <summary>Adds a thing several times, evenly spread around y.</summary>
    public Shaper Around(int count, Action<Shaper, int> thing) =>
        With(all => all.Repeat(count, (one, i) => one.At(0, 0, 0, turn: 360f * i / count).With(turned => thing(turned, i))));

    public Shaper Repeat(int count, Action<Shaper, int> thing)
    {
        for (var i = 0; i < count; i++) thing(this, i);
        return this;
    }

    /// <summary>Like <see cref="Round"/>, but around y. The line of radii and heights runs from the bottom up and inwards.</summary>
    public Shaper Lathe(int around, params (float Radius, float Height, Colour Colour)[] line) =>
        With(shape => shape.At(0, 0, 0, tilt: -90).Round(around, line));

    /// <summary>Adds a disc or post with a bevelled top.</summary>
    public Shaper Disc(float radius, float bottom, float top, Colour colour, int around = 24)
    {
        var bevel = MathF.Min(MathF.Min(radius * 0.3f, (top - bottom) * 0.5f), 0.06f);
        return Lathe(around, (0, bottom, Dim(colour)), (radius, bottom, Dim(colour)), (radius, bottom, Dim(colour)),
            (radius, top - bevel, colour), (radius - bevel, top, colour), (radius - bevel, top, colour), (0, top, colour));
    }

    public Shaper Cone(float radius, float bottom, float top, Colour colour, Colour? tip = null, int around = 12) =>
        Lathe(around, (0, bottom, Dim(colour)), (radius * 0.9f, bottom, Dim(colour)), (radius, bottom + (top - bottom) * 0.06f, colour),
            (radius * 0.1f, top - (top - bottom) * 0.04f, tip ?? colour), (0, top, tip ?? colour));

    public Shaper Ball(float radius, Colour colour, int around = 14) => Ball(new Vec3(radius, radius, radius), colour, around);

    public Shaper Ball(Vec3 radii, Colour colour, int around = 14) => Smooth(around / 2 + 1, around + 1, (row, i) =>
    {
        float turn = i * MathF.Tau / around, rise = ((float)row / (around / 2) - 0.5f) * MathF.PI;
        Vec3 normal = new(MathF.Cos(rise) * MathF.Sin(turn), MathF.Sin(rise), MathF.Cos(rise) * MathF.Cos(turn));
        return (normal * radii, normal, Colour.Lerp(Dim(colour), colour, Math.Clamp(normal.Y + 0.9f, 0, 1)));
    });

    /// <summary>Adds a ring that lies flat.</summary>
    public Shaper Ring(float radius, float thickness, Colour colour, int around = 28, int across = 8) =>
        Tube(t => new Vec3(MathF.Sin(t * MathF.Tau), 0, MathF.Cos(t * MathF.Tau)) * radius, _ => thickness, _ => colour, around, across);

    public Shaper Rod(Vec3 from, Vec3 to, float radius, Colour colour, int around = 8) => With(shape => shape
        .At(from, Quaternion.Look(to - from, MathF.Abs((to - from).Normalized.Y) > 0.99f ? Vec3.Forward : Vec3.Up), Vec3.One)
        .Round(around, (0, 0, colour), (radius, 0, colour), (radius, (to - from).Length, colour), (0, (to - from).Length, colour)));

    /// <summary>Adds a tube along a path. All three functions go from 0 to 1.</summary>
    public Shaper Tube(Func<float, Vec3> path, Func<float, float> radius, Func<float, Colour> paint, int steps = 20, int around = 8)
    {
        Vec3 across = new(0.02f, 1, 0.013f);
        return Smooth(steps + 1, around + 1, (step, i) =>
        {
            var t = step / (float)steps;
            var along = (path(t + 0.005f) - path(t - 0.005f)).Normalized;
            // Each ring is lined up with the one before, so that the tube does not twist.
            across = (across - along * Vec3.Dot(across, along)).Normalized;
            var way = across * MathF.Cos(i * MathF.Tau / around) + Vec3.Cross(along, across) * MathF.Sin(i * MathF.Tau / around);
            return (path(t) + way * radius(t), way, paint(t));
        });
    }

    /// <summary>Adds a box with rounded edges. Its bottom is at the present place.</summary>
    public Shaper Box(float width, float height, float depth, Colour colour, float round = 0.05f) =>
        Slab(Contour.Rounded(width, depth, round, round > 0.15f ? 4 : 1), 0, height, colour, bevel: MathF.Min(round * 0.7f, height * 0.4f));

    /// <summary>Adds a flat shape with bevelled edges.</summary>
    /// <param name="outline">The corners in x and z.</param>
    public Shaper Slab(Vec2[] outline, float bottom, float top, Colour colour, Colour? side = null, float bevel = 0.02f)
    {
        var corners = Contour.Area(outline) > 0 ? [.. Enumerable.Reverse(outline)] : outline;
        var inner = Contour.Inset(corners, bevel);
        var wall = side ?? colour;
        (Vec2[] Line, float Height, Colour Colour)[] rows =
            [(inner, bottom, Dim(wall)), (corners, bottom + bevel, Dim(wall)), (corners, top - bevel, wall), (inner, top, colour)];
        Rows(rows.Length, corners.Length + 1, (row, i) => (Lift(rows[row].Line[i % corners.Length], rows[row].Height), rows[row].Colour));
        return Face(inner, top, colour).Face(inner, bottom, colour, up: false);
    }

    /// <summary>Adds a flat shape without thickness.</summary>
    public Shaper Face(Vec2[] outline, float height, Colour colour, bool up = true)
    {
        var first = points.Count;
        foreach (var corner in outline)
        {
            points.Add(Placed(Lift(corner, height)));
            normals.Add(default);
            uvs.Add(default);
            colours.Add(colour);
        }
        foreach (var (a, b, c) in Contour.Triangles(outline)) Triangle(first + a, first + (up ? b : c), first + (up ? c : b));
        return this;
    }

    /// <summary>Paints sunlight into the colours, for a material without light.</summary>
    public Shaper Sunlit(Colour air)
    {
        var sun = new Vec3(-0.35f, 1, 0.3f).Normalized;
        for (var i = 0; i < colours.Count; i++)
            // An alpha of 0 marks lamps and windows, which keep their colour in the shade.
            colours[i] = colours[i].A == 0 ? colours[i].WithAlpha(1)
                : colours[i] * air * Colour.Lerp("#9E9EC7", Colour.White, Math.Clamp(Vec3.Dot(normals[i].Normalized, sun) * 0.6f + 0.5f, 0, 1));
        return this;
    }

    /// <summary>A colour as it looks on a side that is turned away from the light.</summary>
    public static Colour Dim(Colour colour) => new(colour.R * 0.84f, colour.G * 0.8f, colour.B * 0.84f, colour.A);

    static Vec3 Lift(Vec2 corner, float height) => new(corner.X, height, corner.Y);

    Vec3 Placed(Vec3 point) => place is { } matrix ? matrix.Point(point) : point;

    /// <summary>Like <see cref="Rows"/>, but with given normals, so that no seam is visible where the surface closes.</summary>
    Shaper Smooth(int rows, int length, Func<int, int, (Vec3 Point, Vec3 Normal, Colour Colour)> at)
    {
        List<Vec3> given = [];
        var first = points.Count;
        Rows(rows, length, (row, i) =>
        {
            var (point, normal, colour) = at(row, i);
            given.Add(place is { } matrix ? matrix.Direction(normal) : normal);
            return (point, colour);
        });
        for (var i = 0; i < given.Count; i++) normals[first + i] = given[i];
        return this;
    }
}
