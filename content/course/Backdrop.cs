using com.tessarunvald.renderer.game;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// The sky and sea around a course. The game enlarges both models: the background by 200, and the sea to a little more than the course. So
/// the background is small here, while the sea reaches far beyond 1 unit.
/// </summary>
static class Backdrop
{
    const float Far = 4;

    public static void Add()
    {
        // Drawn after the opaque things, so that only the pixels that are still free have to be painted.
        Assets.Add("Material/tessarunvald/fix/background", () =>
            Motif.SunnyIsle.Paint(new(Source.MotifShader("course/background")) { Cull = Cull.None, Group = MaterialGroup.Decal }));
        Assets.Add("model/tessarunvald/background", () => new Template(new Node("").WithChildren([.. Motif.All.Select(motif =>
            new Node(MotifLook.NodeName(motif.Id)) { Active = motif == Motif.SunnyIsle }.With(new MeshDrawer
            {
                Mesh = Sky(motif), Material = Assets.LoadNow<Material>("Material/tessarunvald/fix/background"),
            }))])));
        Assets.Add("model/tessarunvald/sea_plane", () => new Template(new Node("").With(new MeshDrawer
        {
            Mesh = Sea(), Material = Assets.LoadNow<Material>("Material/tessarunvald/fix/waterhazard"),
        })));
    }

    static Mesh Sea()
    {
        Mesh sea = new() { Positions = [new(-12, 0, -12), new(-12, 0, 12), new(12, 0, 12), new(12, 0, -12)] };
        sea.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);
        return sea;
    }

    /// <summary>A dome painted by the shader, with clouds and a skyline. There is mist below the horizon, for courses whose sea has an end.</summary>
    static Mesh Sky(Motif motif)
    {
        var world = new Shaper().Rows(33, 13, (row, i) =>
        {
            // The rows lie close at the horizon, where the colour changes fastest.
            float rise = (row - 16) * MathF.Abs(row - 16) / 256f * MathF.PI / 2, turn = i * MathF.Tau / 12;
            return (new Vec3(MathF.Cos(rise) * MathF.Sin(turn), MathF.Sin(rise), MathF.Cos(rise) * MathF.Cos(turn)) * Far, Colour.White);
        });
        var random = new Random(7);
        if (motif == Motif.AuroraPeaks) Night();
        else Ring(24, 2.6f, 3.3f, shape => Cloud(shape, Next(0.05f, 0.11f), Next(0.12f, 0.45f)));
        if (motif == Motif.ClockworkHarbour) world.At(0.9f, 0.12f, 3.4f).Ball(0.17f, "#FFF3C410", 20);
        Ring(30, 2.2f, 3, shape => Skyline(shape, Next(0.05f, 0.1f)));
        Ring(9, 1.6f, 2.8f, shape => Cloud(shape, Next(0.12f, 0.24f), Next(-1.5f, -0.4f)));
        return world.Build();

        float Next(float from, float to) => from + (to - from) * random.NextSingle();

        // Places things all around, each with its z pointing outwards.
        void Ring(int count, float near, float far, Action<Shaper> thing) => world.At(0, 0, 0).Around(count, (shape, _) => shape
            .At(0, 0, 0, turn: Next(-120, 120) / count).With(turned => turned.At(0, 0, Next(near, far)).With(thing)));

        void Cloud(Shaper shape, float size, float height) => shape.Repeat(5, (cloud, i) =>
        {
            var radius = size * (1 - MathF.Abs(i - 2) * 0.28f) * Next(0.8f, 1.1f);
            // Clouds have a flat underside.
            cloud.Ball(new((i - 2) * size * 0.8f, height + radius * 0.5f, 0), new(radius, radius * 0.8f, radius), 10,
                (_, normal) =>
                    Colour.Lerp(Colour.Lerp(motif.SkyLow, motif.SkyTop, 0.3f), Colour.White, Math.Clamp(normal.Y * 0.8f + 0.55f, 0, 1)), height);
        });

        void Skyline(Shaper shape, float size) => shape.Repeat(motif == Motif.ClockworkHarbour ? 6 : 3, (land, i) =>
        {
            var radius = size * Next(0.5f, 1);
            land.At(Next(-1.4f, 1.4f) * size, 0, Next(-1, 1) * size);
            if (motif == Motif.AuroraPeaks) land.Cone(radius * 1.7f, 0, radius * 2.2f, "#3A4A9A", Colour.White, 5);
            else if (motif == Motif.ClockworkHarbour)
                land.Box(size * 0.5f, radius * (1 + i % 3 * 0.4f), size * 0.5f, "#8A5FA8", 0.002f)
                    .Cone(size * 0.38f, radius * (1 + i % 3 * 0.4f), radius * (1.6f + i % 3 * 0.4f), "#5A4A9A", around: 4);
            else
                land.Ball(default, new(radius, radius * Next(0.35f, 0.7f), radius), 10,
                    (at, normal) => at.Y < 0.012f ? "#F6E7BF" : Colour.Lerp(motif.TurfStripe, motif.Slope, Math.Clamp(normal.Y, 0, 1)), lowest: 0);
        });

        // Stars, a moon and curtains of light.
        void Night()
        {
            Ring(300, 2.9f, 3.1f, shape => shape.At(0, Next(0.15f, 1.1f), 0, tilt: -90)
                .Face(Contour.Star(Next(0.005f, 0.013f), 4, 0.4f), 0, "#FFFFFF10"));
            world.At(-0.7f, 0.4f, 2.9f).Ball(0.07f, "#FFF8DC08", 16).At(0, 0, 0).Rows(4, 193, (row, i) =>
            {
                var turn = i * MathF.Tau / 192;
                var height = 0.26f + 0.07f * MathF.Sin(turn * 9) + 0.03f * MathF.Sin(turn * 23) + row * row * (0.03f + 0.01f * MathF.Sin(turn * 61));
                Colour[] glow = ["#5FF0B0FE", "#5FF0B050", "#8F6BFFA0", "#8F6BFFFE"];
                return (new(MathF.Sin(turn) * 3.4f, height, MathF.Cos(turn) * 3.4f), glow[row]);
            });
        }
    }
}
