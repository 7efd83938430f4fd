using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Gives the colour of a point, from its position and its normal.</summary>
delegate Colour Paint(Vec3 at, Vec3 normal);

/// <summary>
/// Builds a character: a ball with features. Its centre is at zero, its radius is 0.5, and its face looks towards +z. All characters have
/// the same bones, so that they share their animations. Where two shapes meet, both get darker.
/// </summary>
sealed class Figure
{
    /// <summary>Six bones to which the surface of the ball is attached. Moved together they flatten it when it hits something.</summary>
    static readonly string[] cage = ["right_side", "left_side", "upside", "underside", "front", "back"];

    readonly List<(string Name, int Parent, Vec3 At)> bones = [];
    readonly Dictionary<string, Surface> surfaces = [];
    readonly List<Solid> solids = [];

    readonly record struct Solid(string? Bone, Vec3 Middle, Quaternion Turn, Vec3 Radii);

    sealed class Surface
    {
        public readonly List<Vec3> Points = [], Normals = [];
        public readonly List<Paint> Paints = [];
        public readonly List<BoneWeights> Weights = [];
        /// <summary>The index of the solid to which a point belongs; −1 for what is painted onto the ball.</summary>
        public readonly List<int> Owners = [];
        public readonly List<int> Triangles = [];
    }

    /// <param name="places">Where the bones for the features are. A missing place on the left is mirrored from the right; others
    /// are in the centre.</param>
    public Figure(Dictionary<string, Vec3> places)
    {
        Bone("root", null);
        Bone("body", "root");
        for (var i = 0; i < 6; i++) Bone(cage[i], "body", Axis(i) * 0.5f);
        foreach (var (name, parent) in new[]
        {
            ("eyes", "body"), ("mouth", "body"), ("left", "body"), ("left_tip", "left"), ("right", "body"), ("right_tip", "right"), ("top", "body"),
            ("tail", "body"), ("arm_l", "body"), ("arm_r", "body"), ("foot_l", "root"), ("foot_r", "root"),
        }) Bone(name, parent, Place(name));

        Vec3 Place(string name)
        {
            if (places.TryGetValue(name, out var place)) return place;
            var mirrored = name.EndsWith("_l") ? name[..^1] + "r" : name.Replace("left", "right");
            return places.GetValueOrDefault(mirrored) * new Vec3(-1, 1, 1);
        }

        void Bone(string name, string? parent, Vec3 at = default) => bones.Add((name, parent is null ? -1 : IndexOf(parent), at));
    }

    /// <summary>The material of the shapes that are added next: "skin", "metal" or "iron".</summary>
    public string Material { get; set; } = "skin";

    /// <summary>A point on the ball or above it, by angles in degrees: yaw towards +x, pitch upwards.</summary>
    public static Vec3 On(float yaw, float pitch, float above = 0) => Facing(yaw, pitch) * new Vec3(0, 0, 0.5f + above);
    public static Quaternion Facing(float yaw, float pitch) => Quaternion.Euler(-pitch, yaw, 0);

    /// <summary>A colour that is lighter at the top and richer at the bottom.</summary>
    public static Paint Soft(Colour colour) => (_, normal) =>
        Colour.Lerp(new(colour.R * 0.86f, colour.G * 0.78f, colour.B * 0.84f), colour, Math.Clamp(normal.Y * 0.6f + 0.62f, 0, 1));

    /// <summary>Adds the ball itself.</summary>
    public Figure Body(Paint paint) => Shape(null, new(null, default, Quaternion.Identity, new(0.5f, 0.5f, 0.5f)), paint, 44, 30, (p, _) => p);

    /// <summary>Adds a stretched ball. Along its own y it can get thinner and bend towards its own z.</summary>
    /// <param name="tip">The bone that moves its upper end.</param>
    public Figure Blob(string bone, Vec3 at, Vec3 radii, Paint paint, Quaternion? turn = null, float taper = 0, float bend = 0,
        string? tip = null, int detail = 18) =>
        Shape(tip, new(bone, at, turn ?? Quaternion.Identity, radii), paint, detail, detail * 3 / 4, (p, up) =>
            new(p.X * (1 - taper * up), p.Y, p.Z * (1 - taper * up) + bend * up * up));

    /// <summary>Adds a <see cref="Blob"/> on both sides. The values are those of the right one.</summary>
    public Figure Pair(string bone, Vec3 at, Vec3 radii, Paint paint, Quaternion? turn = null, float taper = 0, float bend = 0,
        string? tip = null, int detail = 18)
    {
        var (left, right) = bone is "arm" or "foot" ? (bone + "_l", bone + "_r") : bone is "ear" ? ("left", "right") : (bone, bone);
        var t = turn ?? Quaternion.Identity;
        Blob(right, at, radii, paint, t, taper, bend, tip is null ? null : "right_tip", detail);
        return Blob(left, at with { X = -at.X }, radii, paint, new(t.X, -t.Y, -t.Z, t.W), taper, bend, tip is null ? null : "left_tip", detail);
    }

    /// <summary>
    /// Paints a patch onto the ball. Width and height are half sizes in degrees. The outline factor by angle changes the shape from an
    /// ellipse, which is 1 everywhere.
    /// </summary>
    public Figure Patch(string? bone, float yaw, float pitch, float width, float height, Paint paint,
        Func<float, float>? outline = null, float above = 0.006f)
    {
        const int around = 40, rings = 5;
        var surface = Of(Material);
        var turn = Facing(yaw, pitch);
        var first = surface.Points.Count;
        for (var ring = 0; ring <= rings; ring++)
            for (var i = 0; i < around; i++)
            {
                var angle = i * MathF.Tau / around;
                var part = ring / (float)rings * (outline?.Invoke(angle) ?? 1);
                var u = MathF.Cos(angle) * part * width;
                var v = MathF.Sin(angle) * part * height;
                var way = turn * (Facing(u, v) * Vec3.Forward);
                Add(surface, way * (0.5f + above * (ring == rings ? 0.4f : 1)), way, paint, -1, bone is null ? Skin(way) : Only(bone));
            }
        for (var ring = 0; ring < rings; ring++)
            for (var i = 0; i < around; i++)
            {
                int a = first + ring * around + i, b = first + ring * around + (i + 1) % around;
                if (ring > 0) surface.Triangles.AddRange([a, b + around, b]);
                surface.Triangles.AddRange([a, a + around, b + around]);
            }
        return this;
    }

    /// <summary>Adds a tube along a path. Path and radius are functions from 0 to 1.</summary>
    public Figure Line(string bone, Func<float, Vec3> path, Func<float, float> radius, Paint paint, int steps = 20, int around = 8)
    {
        var surface = Of(Material);
        var first = surface.Points.Count;
        Vec3 across = new(0.48f, 0.6f, 0.64f);
        for (var step = 0; step <= steps; step++)
        {
            var t = step / (float)steps;
            var at = path(t);
            var along = (path(t + 0.01f) - path(t - 0.01f)).Normalized;
            // Each ring is lined up with the one before, so that the tube does not twist.
            across = (across - along * Vec3.Dot(across, along)).Normalized;
            var up = Vec3.Cross(along, across);
            for (var i = 0; i < around; i++)
            {
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / around);
                var way = across * cosine + up * sine;
                Add(surface, at + way * radius(t), way, paint, -1, Only(bone));
            }
        }
        for (var step = 0; step < steps; step++)
            for (var i = 0; i < around; i++)
            {
                int a = first + step * around + i, b = first + step * around + (i + 1) % around;
                surface.Triangles.AddRange([a, b, b + around, a, b + around, a + around]);
            }
        return this;
    }

    public Template Build()
    {
        var nodes = bones.ConvertAll(bone => new Node(bone.Name) { Position = bone.Parent < 0 ? bone.At : bone.At - bones[bone.Parent].At });
        for (var i = 1; i < nodes.Count; i++) nodes[bones[i].Parent].WithChildren(nodes[i]);
        var root = new Node().WithChildren(nodes[0]);
        foreach (var (name, surface) in surfaces)
        {
            Mesh mesh = new()
            {
                Positions = surface.Points.ToArray(), Normals = surface.Normals.ToArray(), Weights = surface.Weights.ToArray(),
                Colours = surface.Points.Select((_, i) => Painted(surface, i)).ToArray(),
                BindPoses = [.. bones.Select(bone => Matrix.Place(-bone.At, Quaternion.Identity, Vec3.One))],
            };
            mesh.SetIndices(0, surface.Triangles.ToArray());
            root.WithChildren(new Node("figure__" + name).With(new MeshDrawer
            {
                Mesh = mesh, Bones = [.. nodes], Material = Assets.LoadNow<Material>("Material/character/fix/ball_" + name),
            }));
        }
        return new(root);
    }

    Figure Shape(string? tip, Solid solid, Paint paint, int around, int along, Func<Vec3, float, Vec3> shape)
    {
        var surface = Of(Material);
        var first = surface.Points.Count;
        var owner = solids.Count;
        solids.Add(solid);
        for (var row = 0; row <= along; row++)
            for (var i = 0; i < (row == 0 || row == along ? 1 : around); i++)
            {
                var (ring, height) = MathF.SinCos(row * MathF.PI / along);
                var (sine, cosine) = MathF.SinCos(i * MathF.Tau / around);
                Vec3 unit = new(ring * sine, -height, ring * cosine);
                var up = (1 - height) * 0.5f;
                var at = solid.Middle + solid.Turn * shape(unit * solid.Radii, up);
                var weights = solid.Bone is null ? Skin(unit) : tip is null ? Only(solid.Bone) : Blend(solid.Bone, tip, up * up);
                Add(surface, at, default, paint, owner, weights);
            }
        for (var row = 0; row < along; row++)
            for (var i = 0; i < around; i++)
            {
                int a = At(row, i), b = At(row, i + 1), c = At(row + 1, i + 1), d = At(row + 1, i);
                if (row > 0) Triangle(a, b, c);
                if (row < along - 1) Triangle(a, c, d);
            }
        for (var i = first; i < surface.Points.Count; i++) surface.Normals[i] = surface.Normals[i].Normalized;
        return this;

        int At(int row, int i) => row == 0 ? first : row == along ? first + 1 + (along - 1) * around : first + 1 + (row - 1) * around + i % around;

        void Triangle(int a, int b, int c)
        {
            var normal = Vec3.Cross(surface.Points[b] - surface.Points[a], surface.Points[c] - surface.Points[a]);
            surface.Triangles.AddRange([a, b, c]);
            foreach (var index in (ReadOnlySpan<int>)[a, b, c]) surface.Normals[index] += normal;
        }
    }

    Surface Of(string material) => surfaces.TryGetValue(material, out var surface) ? surface : surfaces[material] = new();

    static void Add(Surface surface, Vec3 point, Vec3 normal, Paint paint, int owner, BoneWeights weights)
    {
        surface.Points.Add(point);
        surface.Normals.Add(normal);
        surface.Paints.Add(paint);
        surface.Owners.Add(owner);
        surface.Weights.Add(weights);
    }

    Colour Painted(Surface surface, int i)
    {
        var at = surface.Points[i];
        var normal = surface.Normals[i];
        var colour = surface.Paints[i](at, normal);
        var owner = surface.Owners[i] < 0 ? default : solids[surface.Owners[i]];
        // Small shapes would be dark all over from what they sit on, and only look dirty. So they are darkened less.
        var part = owner.Bone is null ? 1 : Math.Clamp(MathF.Min(owner.Radii.X, owner.Radii.Y) * 12, 0.1f, 1);
        float open = 1;
        for (var other = 0; other < solids.Count; other++)
        {
            var solid = solids[other];
            // Shapes on the same bone belong together, and what is painted on lies on the ball anyway.
            if (solid.Bone == owner.Bone) continue;
            if (solid.Radii.X < 0.03f || solid.Radii.Z < 0.03f) continue;
            var local = solid.Turn.Inverse * (at - solid.Middle);
            var deep = new Vec3(local.X / solid.Radii.X, local.Y / solid.Radii.Y, local.Z / solid.Radii.Z).Length;
            var away = (deep - 1) * MathF.Min(solid.Radii.X, MathF.Min(solid.Radii.Y, solid.Radii.Z));
            // Large shapes cast a wide shadow.
            var size = MathF.Min(solid.Radii.X, solid.Radii.Y);
            var near = Math.Clamp(1 - away / Math.Clamp(size, 0.03f, 0.1f), 0, 1);
            open *= 1 - part * Math.Clamp(size * 4, 0.15f, 0.36f) * near * near;
        }
        return new(colour.R * (0.25f + 0.75f * open), colour.G * (0.1f + 0.9f * open), colour.B * (0.2f + 0.8f * open), colour.A);
    }

    static BoneWeights Skin(Vec3 way) => new(IndexOfSide(0, way.X), IndexOfSide(1, way.Y), IndexOfSide(2, way.Z), 0,
        new(way.X * way.X, way.Y * way.Y, way.Z * way.Z, 0));
    static int IndexOfSide(int axis, float way) => 2 + axis * 2 + (way < 0 ? 1 : 0);
    static Vec3 Axis(int side) => ((side / 2) switch { 0 => Vec3.Right, 1 => Vec3.Up, _ => Vec3.Forward }) * (side % 2 == 0 ? 1 : -1);

    BoneWeights Only(string bone) => new(IndexOf(bone), 0, 0, 0, new(1, 0, 0, 0));
    BoneWeights Blend(string bone, string other, float part) => new(IndexOf(bone), IndexOf(other), 0, 0, new(1 - part, part, 0, 0));

    int IndexOf(string bone) => bones.FindIndex(known => known.Name == bone);
}
