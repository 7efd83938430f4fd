using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>The things of which scenes are built: a piece of a course, characters, sky and sea.</summary>
static class Toys
{
    /// <summary>A small rectangle of paper.</summary>
    public static readonly Mesh Confetti = Rounded(new(1, 0.7f, 0.12f), 0.05f, (_, _) => Colour.White, steps: 1);

    static readonly Texture stripes = Stripes();

    /// <summary>A soft white dot.</summary>
    public static readonly Texture Spot = MakeSpot();

    /// <summary>A box with rounded edges and corners. When the radius is half its size, it is a ball.</summary>
    /// <param name="paint">Gives the colour of a point, from its position and normal.</param>
    public static Mesh Rounded(Vec3 size, float radius, Func<Vec3, Vec3, Colour> paint, int steps = 5)
    {
        var inner = size * 0.5f - new Vec3(radius, radius, radius);
        List<Vec3> points = [], normals = [];
        List<Vec2> uvs = [];
        List<int> quads = [];
        var row = steps * 2 + 2;
        Vec3[] axes = [Vec3.Right, Vec3.Up, Vec3.Forward];
        for (var side = 0; side < 6; side++)
        {
            var ahead = axes[side % 3] * (side < 3 ? 1 : -1);
            var across = axes[(side + 1) % 3];
            var up = Vec3.Cross(ahead, across);
            for (var j = 0; j < row; j++)
            {
                for (var i = 0; i < row; i++)
                {
                    var corner = ahead + across * (i <= steps ? -1 : 1) + up * (j <= steps ? -1 : 1);
                    var normal = (ahead + across * Slope(i) + up * Slope(j)).Normalized;
                    var point = new Vec3(corner.X * inner.X, corner.Y * inner.Y, corner.Z * inner.Z) + normal * radius;
                    if (i > 0 && j > 0) quads.AddRange([points.Count - row - 1, points.Count - row, points.Count, points.Count - 1]);
                    points.Add(point);
                    normals.Add(normal);
                    uvs.Add(new(point.X / 4, point.Z / 4));
                }
            }
        }
        Mesh mesh = new()
        {
            Positions = points.ToArray(), Normals = normals.ToArray(), Uvs = uvs.ToArray(),
            Colours = points.Zip(normals, paint).ToArray(),
        };
        mesh.SetIndices(0, quads.ToArray(), MeshShape.Quads);
        return mesh;

        float Slope(int i) => MathF.Tan((i <= steps ? i - steps : i - steps - 1) * MathF.PI / 4 / steps);
    }

    public static Node Ball(string name, float radius, Colour colour) => new Node(name).With(new MeshDrawer
    {
        Mesh = Rounded(new(radius * 2, radius * 2, radius * 2), radius, (_, normal) => Shaded(colour, normal)),
        Material = new(Shader.Lit) { Name = name },
    });

    /// <summary>One of the six characters, 1 unit high, with its feet on the ground and a shadow. It looks along −z.</summary>
    /// <param name="number">The index of the character, from 0 on.</param>
    public static Node Friend(
        int number, Vec3 at, float turn = 0, string motion = "idle00_loop", float time = 0, float size = 1, bool hasShadow = true)
    {
        var friend = World.Add(new Node("friend") { Position = at, Angles = new(0, turn, 0), Scale = new(size, size, size) });
        var figure = Figure(number);
        friend.WithChildren(figure);
        figure.Name = "figure";
        figure.Position = new(0, 0.5f, 0);
        figure.Angles = new(0, 180, 0);
        if (hasShadow) friend.WithChildren(Shadow(0.5f));
        Repeat(figure.Get<Animator>(), motion, time);
        return friend;
    }

    /// <summary>The model of one of the six characters, with its animations.</summary>
    public static Node Figure(int number)
    {
        var motions = Assets.LoadNow<AnimatorController>($"motion/character/{number + 1:D7}/controller");
        return Assets.LoadNow<Template>($"model/character/{1001 + number:D7}").Create().With(new Animator { Controller = motions.Copy() });
    }

    /// <summary>Plays a motion again and again. One that does not loop is repeated after a pause.</summary>
    public static void Repeat(Animator animator, string motion, float time)
    {
        animator.Play(motion, 0, time);
        animator.Layers[0].StateUpdated += (_, state, _) => { if (!state.Loop && state.Time >= 1.5f) animator.Play(motion, 0, 0); };
    }

    /// <summary>Striped turf on cream walls. Its surface is at height 0.</summary>
    public static Node Course(string name, float width, float length)
    {
        const float rim = 0.3f, height = 1.6f;
        var walls = Rounded(new(width + rim * 2, height, length + rim * 2), 0.22f, (at, normal) =>
            Colour.Lerp(at.Y > 0 ? Palette.WallLip : Palette.WallShade, at.Y > 0
                ? Palette.WallBand : Palette.WallFoot, at.Y > 0 ? 0.5f - normal.Y * 0.5f : 0.5f));
        var turf = Rounded(new(width, 0.4f, length), 0.1f, (_, normal) => Colour.Lerp("#9FB58F", Colour.White, Math.Clamp(normal.Y, 0, 1)));
        return new Node(name).WithChildren(
            new Node("walls") { Position = new(0, -height / 2 - 0.08f, 0) }.With(new MeshDrawer { Mesh = walls, Material = new(Shader.Lit) }),
            new Node("turf") { Position = new(0, -0.2f, 0) }.With(new MeshDrawer { Mesh = turf, Material = new(Shader.Lit) { Texture = stripes } }));
    }

    /// <summary>A soft round shadow that lies on the ground.</summary>
    public static Node Shadow(float radius)
    {
        Material dark = new(Shader.Flat)
        {
            Texture = Spot, Colour = new(0.13f, 0.19f, 0.29f, 0.45f), Blend = Blend.Alpha, DepthWrite = false, DepthBias = -1,
            Group = MaterialGroup.Decal,
        };
        return new Node("shadow") { Position = new(0, 0.01f, 0), Scale = new(radius * 2, 1, radius * 2) }
            .With(new MeshDrawer { Mesh = Floor(), Material = dark });
    }

    /// <summary>A square of size 1 that faces up.</summary>
    public static Mesh Floor()
    {
        Mesh floor = new()
        {
            Positions = [new(-0.5f, 0, -0.5f), new(-0.5f, 0, 0.5f), new(0.5f, 0, 0.5f), new(0.5f, 0, -0.5f)],
            Uvs = [new(0, 0), new(0, 1), new(1, 1), new(1, 0)],
        };
        floor.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);
        return floor;
    }

    /// <summary>A camera with sky and sea behind everything.</summary>
    /// <param name="air">The colour that tints sky and sea; white by day.</param>
    public static Camera Camera(string name, Vec3 position, Vec3 at, int layer = 0, Rectangle? viewport = null,
        bool hasSky = true, Colour? air = null)
    {
        var node = World.Add(new Node(name) { Position = position, Layer = layer });
        node.LookAt(at);
        var camera = node.Add(
            new Camera { FieldOfView = 40, Far = 1600, LayerMask = 1 << layer, Background = Palette.SkyTop, Viewport = viewport ?? Rectangle.Unit });
        if (hasSky) Surroundings.PlaceBehind(camera, air ?? Colour.White);
        return camera;
    }

    /// <summary>A line of text on a card. Its position is in pixels of the screen, from the bottom left.</summary>
    public static void Note(string text, float x, float y, float width = 200)
    {
        var card = Kit.Card("note", width, 72).WithChildren(Label("text", text, y: 2, width: width, bold: true));
        card.AnchorMin = Vec2.Zero;
        card.AnchorMax = Vec2.Zero;
        card.Anchored = new(x, y);
        World.Add(new RectNode($"note {text}").With(new Canvas { Order = 9000 }).WithChildren(card));
    }

    // Makes the lower side darker, as if it were in the shade.
    static Colour Shaded(Colour colour, Vec3 normal)
    {
        var light = 0.80f + 0.20f * Math.Clamp(normal.Y * 0.7f + 0.6f, 0, 1);
        return new(colour.R * light, colour.G * light, colour.B * light);
    }

    static Texture Stripes()
    {
        Texture texture = new(64, 1) { Name = "stripes", Wrap = TextureWrap.Repeat, HasMipMaps = true };
        for (var i = 0; i < 64; i++) texture[i] = i < 32 ? Palette.Turf : Palette.TurfStripe;
        return texture;
    }

    static Texture MakeSpot()
    {
        const int size = 64;
        Texture texture = new(size, size) { Name = "spot", HasMipMaps = true };
        for (var i = 0; i < size * size; i++)
        {
            var away = Vec2.Distance(new(i % size + 0.5f, i / size + 0.5f), new(size / 2, size / 2)) / (size / 2);
            texture[i] = Colour.White.WithAlpha(Math.Clamp((1 - away) * 2.2f, 0, 1));
        }
        return texture;
    }
}
