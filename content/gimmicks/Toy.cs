using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>A model made of painted parts, with an idle animation and an action that it plays when a ball hits it.</summary>
/// <param name="period">How long the idle animation takes to play once, in seconds.</param>
sealed class Toy(float period = 1)
{
    const int WaveKeys = 16;

    public Node Root { get; } = new();
    public Clip Idle { get; } = new(period);
    /// <summary>The action. It plays on top of the idle animation, and must end in the pose of rest.</summary>
    public Clip Action { get; } = new(0.6f);

    public static Material Paint => Assets.LoadNow<Material>("Material/tessarunvald/fix/gimmick_nonhigh");

    /// <summary>Makes a single painted node, for a sequence.</summary>
    public static Node Piece(string name, Shaper shape, bool isSlight = false) =>
        new Node(name).With(new MeshDrawer { Mesh = shape.Build(), Material = Paint, IsSlight = isSlight });

    /// <summary>Adds a node, together with any missing nodes above it.</summary>
    public Toy Part(string path, Shaper? shape = null, Vec3 at = default, Vec3 angles = default) => Part(path, shape?.Build(), at, angles);

    public Toy Part(string path, Mesh? mesh, Vec3 at = default, Vec3 angles = default)
    {
        var node = Root;
        foreach (var name in path.Split('/')) node = node.Child(name) ?? node.WithChildren(new Node(name)).Children[^1];
        node.Position = at;
        node.Angles = angles;
        if (mesh != null) node.Add(new MeshDrawer { Mesh = mesh, Material = Paint });
        return this;
    }

    /// <summary>
    /// Adds copies of one shape, numbered from 0. The function <paramref name="move"/> animates each; it gets its path and a phase from 0 to 1.
    /// </summary>
    public Toy Parts(string path, int count, Shaper shape, Func<int, Vec3> at, Action<Toy, string, float> move)
    {
        var mesh = shape.Build();
        for (var i = 0; i < count; i++) move(Part(path + i, mesh, at(i)), path + i, (float)i / count);
        return this;
    }

    /// <summary>Rotates a part evenly, by this angle in each period.</summary>
    public Toy Spin(string path, float degrees, Animated axis = Animated.AngleY) => Move(path, axis, (0, 0), (period, degrees, Ease.Linear));

    public Toy Wave(string path, Animated property, float from, float to, float phase = 0, int waves = 1) =>
        Flow(path, property, phase, t => float.Lerp(from, to, 0.5f - 0.5f * MathF.Cos(t * waves * MathF.Tau)), WaveKeys * waves);

    /// <summary>Animates a value by a function of the time from 0 to 1. The value may jump at the end of the period.</summary>
    public Toy Flow(string path, Animated property, float phase, Func<float, float> value, int keys = WaveKeys)
    {
        var wrap = 1 - phase;
        var times = Enumerable.Range(0, keys + 1).Select(key => (float)key / keys)
            .Where(t => MathF.Abs(t - wrap) > 0.002f).Append(wrap - 0.001f).Append(wrap);
        return Move(path, property, [.. times.Order().Select(t => (Key)(t * period, value(t >= wrap ? t - wrap : t + phase), Ease.Linear))]);
    }

    /// <summary>Moves a part along an axis again and again. It grows at the start and shrinks at the end.</summary>
    public Toy Stream(string path, Animated axis, float from, float to, float phase) =>
        Flow(path, axis, phase, t => float.Lerp(from, to, t)).Flow(path, Animated.Scale, phase, t => Math.Clamp(MathF.Min(t, 1 - t) * 6, 0.01f, 1));

    /// <summary>Marks all parts so far that lie at or below a path as too slight to hide a ball. No shadow falls on them.</summary>
    public Toy Slight(string? path = null)
    {
        foreach (var drawer in (path == null ? Root : Root.Find(path)!).All<MeshDrawer>()) drawer.IsSlight = true;
        return this;
    }

    public Toy Move(string path, Animated property, params Key[] keys)
    {
        Idle.Move(path, property, keys);
        return this;
    }

    /// <summary>Adds to the action: a value jumps from its rest to a peak and springs back.</summary>
    public Toy Kick(string path, Animated property, float rest, float peak)
    {
        Action.Move(path, property, (0, rest), (0.08f, peak, Ease.Out), (Action.Length, rest, Ease.Spring));
        return this;
    }

    public AnimatorController Controller(string idle = "idle_loop") => new()
    {
        Layers = { new() { new(idle, Idle) { Loop = true } }, new("Action") { new("rest"), new("action", Action) { Next = "rest" } } },
    };

    /// <summary>Registers a model, and its controller at "path/controller".</summary>
    public static void Add(string path, Func<Toy> make, Func<Toy, AnimatorController>? controller = null)
    {
        Assets.Add(path, () => new Template(make().Root));
        Assets.Add(path + "/controller", () => controller?.Invoke(make()) ?? make().Controller());
    }

    /// <summary>A copy of a registered model that plays its animations, for use in another template.</summary>
    public static Node Animate(string path) => Assets.LoadNow<Template>(path).Part()
        .With(new Animator { Controller = Assets.LoadNow<AnimatorController>(path + "/controller") });
}
