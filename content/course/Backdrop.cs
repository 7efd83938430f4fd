using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// The world around a course. The game enlarges both models, the background by 200 and the sea to a little more than the
/// course: so one is small here, and the other reaches far beyond its unit.
/// </summary>
static class Backdrop
{
    const float Far = 4;

    public static void Add()
    {
        Assets.Add("Material/tessarunvald/fix/background", () => new Material(Source.Shader("course/background")) { Cull = Cull.None });
        Assets.Add("model/tessarunvald/background", () => new Template(new Node("").With(new MeshDrawer
        {
            Mesh = Sky(), Material = Assets.LoadNow<Material>("Material/tessarunvald/fix/background"),
        })));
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

    /// <summary>A dome, banks of clouds and low islands on the horizon. Below it there is mist, for a sea that ends.</summary>
    static Mesh Sky()
    {
        var world = new Shaper();
        world.Ball(Vec3.Zero, new(Far, Far * 0.9f, Far), 48, (at, _) => at.Y > 0
            ? Colour.Lerp(Palette.SkyLow, Palette.SkyTop, MathF.Sqrt(MathF.Min(1, at.Y / Far * 1.9f)))
            : Colour.Lerp(Palette.SkyLow, "#7FD0F2", MathF.Min(1, -at.Y / Far * 1.5f)));
        var random = new Random(7);
        for (var bank = 0; bank < 11; bank++)
            Cloud(bank * MathF.Tau / 11 + Next(-0.15f, 0.15f), Next(2.4f, 3.2f), Next(0.14f, 0.26f), Next(0.30f, 0.85f));
        for (var island = 0; island < 7; island++)
        {
            var turn = island * MathF.Tau / 7 + Next(0.1f, 0.7f);
            var away = Next(1.9f, 3f);
            var size = Next(0.10f, 0.22f);
            Vec3 middle = new(MathF.Sin(turn) * away, 0, MathF.Cos(turn) * away);
            for (var hill = 0; hill < 3; hill++)
            {
                var radius = size * Next(0.5f, 1);
                world.Ball(middle + new Vec3(Next(-1, 1), 0, Next(-1, 1)) * size, new(radius, radius * Next(0.35f, 0.7f), radius), 14,
                    (at, normal) => at.Y < 0.012f ? "#F6E7BF" : Colour.Lerp("#7FC9A0", "#A9DF9A", Math.Clamp(normal.Y, 0, 1)), lowest: 0);
            }
        }
        for (var bank = 0; bank < 13; bank++)
            Cloud(bank * MathF.Tau / 13 + Next(-0.2f, 0.2f), Next(1.6f, 2.8f), Next(0.12f, 0.24f), Next(-1.5f, -0.4f));
        return world.Build();

        void Cloud(float turn, float away, float size, float height)
        {
            Vec3 middle = new(MathF.Sin(turn) * away, height, MathF.Cos(turn) * away), along = new(MathF.Cos(turn), 0, -MathF.Sin(turn));
            for (var puff = -3; puff <= 3; puff++)
            {
                var radius = size * (1 - MathF.Abs(puff) * 0.22f) * Next(0.8f, 1.1f);
                // Clouds are flat below.
                world.Ball(middle + along * (puff * size * 0.72f) + Vec3.Up * (radius * 0.5f), new(radius, radius * 0.8f, radius), 14,
                    (_, normal) => Colour.Lerp("#D3ECF9", Colour.White, Math.Clamp(normal.Y * 0.8f + 0.55f, 0, 1)), lowest: height);
            }
        }

        float Next(float from, float to) => from + (to - from) * random.NextSingle();
    }
}
