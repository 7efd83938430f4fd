/*
 * Registers the particle effects and the small white textures that they are drawn with, each under
 * a path in Assets. Add is the entry point and registers the textures first, as the materials made
 * by Look load them by path. Each effect is a list of particle systems from helpers such as Glow,
 * Puffs and Trail, which hold the common settings and take counts, sizes and colours. Effect then
 * registers a factory that hangs these systems below one root node. The textures are computed from
 * formulas by Paint, so colour comes from the particles alone.
 */
using Zarvo.Engine;
using Range = Zarvo.Engine.Range;

namespace Zarvo.Content;

/// <summary>The particle effects, in units of the course, where a ball is 1 wide. Effects that rise do so along +y.</summary>
static class Effects
{
    static readonly Colour[] confetti = [Palette.Heart, Palette.Attention, Palette.Go, Palette.Gem, Palette.Shallows];

    /// <summary>
    /// The order matters. The lists in square brackets are built as soon as Effect is called, and
    /// their helpers call Look, which loads a texture at once. A picture must therefore be
    /// registered above the first effect that uses it.
    /// </summary>
    public static void Add()
    {
        Picture("dot", away => 1 - away);
        // The factor 7 makes a steep rim: the value climbs from 0 at the edge to 1 at 6/7 of the
        // radius and goes on rising inwards, unlike the even slope of the dot.
        Picture("puff", away => (1 - away) * 7);
        // The value is 1 at 0.8 of the radius and falls to 0 a seventh to either side, at about
        // 0.66 and 0.94.
        Picture("ring", away => 1 - MathF.Abs(away - 0.8f) * 7);
        // The sine passes through six waves in one turn, which gives six rays 60 degrees apart.
        // Scaling by 1.5 and clamping flattens the waves into broad rays with short soft edges and
        // dark gaps.
        Assets.Add("effect/beams", () => Paint((x, y) => Fade(x, y) * Math.Clamp(MathF.Sin(MathF.Atan2(y, x) * 6) * 1.5f + 0.6f, 0, 1)));
        // A star with four thin points.
        Assets.Add("effect/star", () => Paint((x, y) => Fade(x, y) * (0.055f / (MathF.Abs(x * y) * 1.6f + 0.035f) - 0.42f) * 2.2f));

        // There is one system for each of the five colours, so a burst has 5 × 24 = 120 sheets,
        // and 5 × 14 = 70 more follow after 0.35 seconds. Select is lazy, so these systems are
        // made only when the factory in Effect walks through them.
        Effect("effect/outgame/alp_paper_firework", confetti.Select(colour => Up(new()
        {
            Bursts = [new(0, 24), new(0.35f, 14)], Duration = 0.5f, LifeTime = (1.8f, 2.8f), StartSpeed = (6, 12), ConeAngle = 32,
            Gravity = 0.55f, Drag = 0.55f,
            StartSize = (0.12f, 0.24f), StartRotation = (0, 360), Spin = (-500, 500), SizeOverLife = [0.4f, 1, 1, 1, 0.9f, 0],
            StartColour = colour, Material = new(Shader.Lit) { Cull = Cull.None }, Mesh = Paper(),
        })));
        Effect("effect/ingame/flash", [
            Glow("dot", 1, 0.35f, (6, 6), [0.3f, 1, 0.7f], "#FFF6D0", 0), Glow("star", 7, 0.7f, (0.8f, 2.2f), [0, 1, 0], Colour.White, 3),
        ]);
        // The two sets of rays turn in opposite directions at different speeds, so their overlap
        // keeps changing.
        Effect("effect/outgame/spot_light", [Beams(9), Beams(-6)]);
        Effect("effect/outgame/flash", [CameraFlashes()]);

        Effect("effect/ingame/dust", [Puffs("#F6EBD2", 9, 0.55f, 1.3f, (0.2f, 0.42f))]);
        Effect("effect/ingame/bound_ground", [
            Puffs("#FFFFFF", 12, 0.4f, 3.2f, (0.14f, 0.34f)), Glow("ring", 1, 0.3f, (2.2f, 2.2f), [0.3f, 0.85f, 1], "#FFFFFFB0", 0),
        ]);
        Effect("effect/ingame/bound_bumper", [
            Glow("ring", 1, 0.35f, (2.8f, 2.8f), [0.2f, 0.9f, 1], Palette.Attention, 0),
            Glow("star", 10, 0.5f, (0.4f, 0.9f), [0.3f, 1, 0], "#FFE08A", 5),
        ]);
        Effect("effect/ingame/bound_pole", [Glow("star", 8, 0.45f, (0.3f, 0.8f), [0.3f, 1, 0], Colour.White, 5)]);
        Effect("effect/ingame/get_hoop", [
            Glow("ring", 1, 0.45f, (3.4f, 3.4f), [0.3f, 0.9f, 1], "#FFF0A8", 0),
            Glow("star", 18, 0.9f, (0.3f, 0.9f), [0, 1, 0.6f, 0], Palette.Attention, 4),
        ]);
        // Many small, fast drops fly over fewer large, slow ones. Drops leaves the start shape,
        // looping and automatic start unset, so each call needs Up around it, while Puffs already
        // includes it.
        Effect("effect/ingame/splash", [
            Up(Drops(34, (3, 7.5f), (0.1f, 0.3f), 1.1f)), Up(Drops(14, (1, 3), (0.3f, 0.55f), 0.6f)),
            Glow("ring", 1, 0.7f, (3.6f, 3.6f), [0.2f, 0.8f, 1], Palette.Foam.WithAlpha(0.75f), 0),
        ]);
        Effect("effect/ingame/trail_dust", [Trail("puff", 22, 0.5f, (0.35f, 0.7f), "#F6EBD2D0")]);
        Effect("effect/ingame/trail_air", [Trail("puff", 30, 0.5f, (0.2f, 0.36f), "#FFFFFFC0")]);
        // The name completes the path, as in "effect/ingame/trail_top_spin", and the one colour
        // tints both the puffs and the stars of that trail.
        foreach (var (name, colour) in new (string, Colour)[] { ("spin", "#FFE08A"), ("top_spin", "#FF9A6B"), ("back_spin", "#9FE3FA") })
            Effect("effect/ingame/trail_" + name, [Trail("puff", 24, 0.45f, (0.2f, 0.4f), colour), Trail("star", 18, 0.6f, (0.5f, 1), colour)]);
        // The flames get smaller from red to yellow, so the yellow stays in the core and the red
        // shows around it.
        Effect("effect/ingame/burn", [Fire("#FF4B3B", (0.6f, 0.95f)), Fire("#FF8A2E", (0.45f, 0.75f)), Fire("#FFE06A", (0.25f, 0.5f))]);

        // Gives 1 in the middle and 0 from radius 1 outwards. Beams and star multiply by it
        // because their own formulas do not end at a circle: the star's points would run along the
        // axes to the edge of the texture.
        static float Fade(float x, float y) => MathF.Max(0, 1 - MathF.Sqrt(x * x + y * y));
    }

    /// <summary>Registers an effect, whose particle systems play together. They are tilted so that their cones open upwards.</summary>
    static void Effect(string path, IEnumerable<ParticleSystem> parts) => Assets.Add(path, () =>
    {
        var root = new Node();
        // This runs inside the factory, so a lazy sequence is evaluated here, while a finished
        // list only has its systems attached. Each system gets its own node because the tilt
        // belongs to the node.
        foreach (var part in parts) root.WithChildren(new Node("particles") { Angles = new(-90, 0, 0) }.With(part));
        return new Template(root);
    });

    /// <summary>
    /// Changes the given object and returns it, overriding any start shape, looping or automatic
    /// start that it had. It suits single bursts; a steady effect such as Fire would stop after one
    /// duration.
    /// </summary>
    static ParticleSystem Up(ParticleSystem particles)
    {
        particles.Start = ParticleStart.Cone;
        particles.Loop = false;
        particles.PlayOnStart = false;
        return particles;
    }

    /// <summary>One glow in the middle, or several that fly off.</summary>
    static ParticleSystem Glow(string picture, int count, float life, Range size, float[] sizes, Colour colour, float speed) => new()
    {
        Bursts = [new(0, count)], Duration = life, LifeTime = count == 1 ? life : (life * 0.6f, life),
        StartSpeed = speed == 0 ? 0 : (speed * 0.4f, speed), Drag = 0.9f, StartRotation = count == 1 ? 0 : (0, 90),
        StartSize = size, SizeOverLife = sizes, StartColour = colour, ColourOverLife = [Colour.White, Colour.White, Colour.White.WithAlpha(0)],
        Loop = false, PlayOnStart = false, Material = Look(picture),
    };

    /// <summary>Rays that turn like searchlights as long as they are shown.</summary>
    static ParticleSystem Beams(float spin) => new()
    {
        Bursts = [new(0, 1)], Duration = 30, LifeTime = 30, StartSpeed = 0, StartSize = 12, Spin = spin,
        StartColour = "#FFF6D844", Material = Look("beams"),
    };

    /// <summary>The flashes of cameras in a crowd, until the effect is stopped.</summary>
    static ParticleSystem CameraFlashes() => new()
    {
        Start = ParticleStart.Sphere, StartExtent = new(0.7f, 0, 0), Rate = 3, Duration = 1, PlayOnStart = false, LifeTime = 0.3f, StartSpeed = 0,
        StartSize = (1, 1.8f), StartRotation = (0, 90), SizeOverLife = [0, 1, 0], Material = Look("star"),
    };

    /// <summary>
    /// The wide cone sends the puffs mostly sideways, low over the ground. Life and speed are upper
    /// limits: for the dust, 0.55 and 1.3 give lives of 0.33 to 0.55 seconds and speeds of 0.65 to
    /// 1.3.
    /// </summary>
    static ParticleSystem Puffs(Colour colour, int count, float life, float speed, Range size) => Up(new()
    {
        Bursts = [new(0, count)], Duration = 0.1f, LifeTime = (life * 0.6f, life), StartSpeed = (speed * 0.5f, speed),
        ConeAngle = 78, StartExtent = new(0.2f, 0, 0), Drag = 0.95f,
        StartSize = size, SizeOverLife = [0.5f, 1, 0.9f, 0], StartColour = colour, Material = Look("puff"),
    });

    /// <summary>A trail behind something that moves.</summary>
    static ParticleSystem Trail(string picture, float rate, float life, Range size, Colour colour) => new()
    {
        Start = ParticleStart.Sphere, StartExtent = new(0.25f, 0, 0), InWorldSpace = true, Rate = rate, Duration = 1, PlayOnStart = false,
        LifeTime = (life * 0.7f, life), StartSpeed = (0.1f, 0.6f), StartSize = size, SizeOverLife = [0.6f, 1, 0.7f, 0], StartColour = colour,
        Material = Look(picture),
    };

    /// <summary>
    /// Strong gravity pulls the drops back down after they rise. They keep their full size for the
    /// first part of their life and shrink to nothing at the end, so they do not vanish abruptly.
    /// </summary>
    static ParticleSystem Drops(int count, Range speed, Range size, float life) => new()
    {
        Bursts = [new(0, count)], Duration = 0.1f, LifeTime = (life * 0.6f, life), StartSpeed = speed, ConeAngle = 30,
        StartExtent = new(0.35f, 0, 0), Gravity = 1.5f,
        StartSize = size, SizeOverLife = [1, 1, 0.7f, 0], StartColour = "#E4F8FF", ColourOverLife = [Colour.White, "#9FE3FA"],
        Material = Look("puff"),
    };

    /// <summary>
    /// Emits steadily instead of in a burst. At 22 a second and a mean life of 0.55 seconds, about
    /// 12 flames are alive in each system, or 36 in the three of the burning effect.
    /// </summary>
    static ParticleSystem Fire(Colour colour, Range size) => new()
    {
        Start = ParticleStart.Cone, Rate = 22, Duration = 1, LifeTime = (0.35f, 0.75f), StartSpeed = (1, 2.4f), ConeAngle = 10,
        StartExtent = new(0.3f, 0, 0), PlayOnStart = false,
        StartSize = size, SizeOverLife = [0.5f, 1, 0.6f, 0], StartColour = colour, Material = Look("puff"),
    };

    /// <summary>
    /// Makes a new material on each call, so a change to one does not reach other effects. Without
    /// depth writing, overlapping particles blend instead of cutting holes into those drawn later.
    /// The sample screens use it too, so the picture must be registered before they are built.
    /// </summary>
    internal static Material Look(string picture) => new(Shader.Flat)
    {
        Texture = Assets.LoadNow<Texture>("effect/" + picture), Blend = Blend.Alpha, DepthWrite = false, Cull = Cull.None,
        Group = MaterialGroup.SeeThrough,
    };

    /// <summary>
    /// One flat sheet, 1 wide and 0.64 high, which the start size scales: at 0.24 it is 0.24 by
    /// about 0.15. The lit shader needs the normals. There is only one face, so the confetti
    /// material turns culling off to keep tumbling sheets visible from behind.
    /// </summary>
    static Mesh Paper()
    {
        Mesh paper = new()
        {
            Positions = [new(-0.5f, -0.32f, 0), new(-0.5f, 0.32f, 0), new(0.5f, 0.32f, 0), new(0.5f, -0.32f, 0)],
            Normals = [-Vec3.Forward, -Vec3.Forward, -Vec3.Forward, -Vec3.Forward],
        };
        paper.SetIndices(0, [0, 1, 2, 3], MeshShape.Quads);
        return paper;
    }

    /// <summary>
    /// The formula receives only the distance from the middle, so these pictures are round. In the
    /// corners the distance reaches about 1.4, where the formulas give values below 0.
    /// </summary>
    static void Picture(string name, Func<float, float> alpha) =>
        Assets.Add("effect/" + name, () => Paint((x, y) => alpha(MathF.Sqrt(x * x + y * y))));

    /// <summary>A white texture with the alpha of each point. Both coordinates go from −1 to 1.</summary>
    static Texture Paint(Func<float, float, float> alpha)
    {
        // Points are taken at the middle of each pixel: with 64 pixels, the first lies at 0.5 / 64
        // × 2 - 1 = -0.984 and the last at 0.984. The even size means that no point falls exactly
        // on the centre or an axis.
        const int size = 64;
        Texture texture = new(size, size) { HasMipMaps = true };
        for (var i = 0; i < size * size; i++)
            texture[i] = Colour.White.WithAlpha(alpha((i % size + 0.5f) / size * 2 - 1, (i / size + 0.5f) / size * 2 - 1));
        return texture;
    }
}
