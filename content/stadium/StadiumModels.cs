using com.outgame.battle.result;
using kx.frontend.gui;
using Zarvo.Engine;
using static com.outgame.battle.common.Stadium;
using static com.outgame.battle.common.UserModel.Unit;

namespace Zarvo.Content;

/// <summary>
/// The stadium of the battle screens and the winner's board. The cameras are lower than the players' feet and look up, so it is built like
/// a stage set: the turf is a ramp, and the stands are pictures behind it.
/// </summary>
static class StadiumModels
{
    const float HalfWidth = 6.6f, Front = 4.2f, Back = -3, Rise = 0.48f, BarrierTop = 3.25f;

    [Template(PrefabName)]
    public static Node Stadium() => new Node().With(new StadiumColours()).WithChildren(
    [
        new Node("turf").With(new MeshDrawer { Mesh = Turf(), Material = new(Shader.Lit) { Cull = Cull.None } }),
        Sheet(StadiumColours.Sky, Upright(0, 2.5f, 2 * HalfWidth + 2, 8.2f, Back - 1)),
        Sheet(AudienceB, Upright(0, 3.95f, 2 * HalfWidth, 1.65f, Back - 0.6f)),
        Sheet(AudienceA, Upright(0, 3.08f, 2 * HalfWidth, 1.65f, Back - 0.3f)),
        Sheet(Sponsor, Upright(0, Height(Back), 2 * HalfWidth, BarrierTop - Height(Back), Back)),
        Led(),
        .. new[] { -1, 1 }.Select(side => new Node($"{BaseNodeLight}{side + 1}") { Position = new(side * 4.4f, 8, Back + 0.4f) }),
        .. Enumerable.Range(0, 6).Select(i =>
            new Node($"{BaseNodeFlash}{i}") { Position = new((i - 2.5f) * 1.5f, 4.3f + i % 2 * 0.5f, Back + 0.8f) }),
        new Node(NodeConfettiL) { Position = new(2.4f, Height(-0.5f), -0.5f) },
        new Node(NodeConfettiR) { Position = new(-2.4f, Height(-0.5f), -0.5f) },
        new Node(NodePanel) { Position = new(2.05f, Height(-0.6f), -0.6f) },
    ]);

    /// <summary>A sign with the cup's trophy, on two posts.</summary>
    [Template(SponsorBoard.ModelName)]
    public static Node Board() => new Node().With(new Animator(), new StateMachineBase()).WithChildren(new Node("board").WithChildren(
        new Node().With(new MeshDrawer
        {
            Mesh = new Shaper().Repeat(2, (post, side) => post.At(side - 0.5f, -0.1f, -0.1f).Disc(0.06f, 0, 0.9f, Palette.WallLip, 10)).Build(),
            Material = new(Shader.Lit),
        }),
        Sheet("", Upright(0, 0.35f, 1.5f, 1.3f, 0), StadiumPictures.Board())));

    [Template(SponsorBoard.ControllerName)]
    public static AnimatorController BoardMotion() => new()
    {
        Layers =
        {
            new AnimatorLayer
            {
                new("hidden", new Clip().Hold("board", Animated.Scale, 0)),
                new(SponsorBoard.Appearance, new Clip(0.6f).Move("board", Animated.Scale, (0, new Vec3(0.6f, 0, 1)), (0.6f, 1, Ease.Spring)))
                {
                    Next = "shown",
                },
                new("shown"),
            },
        },
    };

    static float Height(float z) => GroundY - Rise * z;

    /// <summary>Striped turf with a pale circle, in which the players stand.</summary>
    static Mesh Turf()
    {
        const int stripes = 19;
        const float stripe = 2 * HalfWidth / stripes;
        return new Shaper()
            .Repeat(stripes, (shape, i) => shape.Rows(2, 2, (row, j) =>
                (On((i + j) * stripe - HalfWidth, row == 0 ? Front : Back), i % 2 == 0 ? Palette.TurfStripe : Palette.Turf)))
            .Rows(2, 49, (row, i) => (Circle(i, (1 - row) * 1.5f, 0.01f), "#9BDA7B"))
            .Build();

        static Vec3 On(float x, float z) => new(x, Height(z), z);
        static Vec3 Circle(int i, float radius, float lift) =>
            On(MathF.Sin(i * MathF.Tau / 48) * radius, MathF.Cos(i * MathF.Tau / 48) * radius * 0.6f) + Vec3.Up * lift;
    }

    /// <summary>Two boards, one at each side of the players, that show the first face of the texture.</summary>
    static Node Led()
    {
        var boards = new Shaper().Repeat(2, (shape, side) => Upright(shape, side * 6 - 3, BarrierTop - 0.02f, 2.2f, 0.64f, Back + 0.05f)).Build();
        boards.Uvs = [.. boards.Uvs.ToArray().Select(uv => uv with { Y = 1 - (1 - uv.Y) * LEDFaceHeight / MainTextureSize })];
        return Sheet(LED, boards, StadiumPictures.LedFaces());
    }

    static Mesh Upright(float x, float bottom, float width, float height, float z) => Upright(new(), x, bottom, width, height, z).Build();

    /// <summary>Adds a rectangle that faces the cameras, in whose view +x is on the left.</summary>
    static Shaper Upright(Shaper shape, float x, float bottom, float width, float height, float z) =>
        shape.Rows(2, 2, (row, i) => (new(x + (0.5f - i) * width, bottom + row * height, z), Colour.White));

    static Node Sheet(string name, Mesh mesh, Texture? picture = null)
    {
        // Without normals it is evenly lit, whichever side faces the light.
        mesh.Normals = [.. Enumerable.Repeat(Vec3.Zero, mesh.Positions.Length)];
        return new Node(name).With(new MeshDrawer
        {
            Mesh = mesh, Material = new(Shader.Lit) { Texture = picture, Cull = Cull.None, Blend = Blend.Alpha, Group = MaterialGroup.SeeThrough },
        });
    }
}
