using kx.frontend.asm;
using Zarvo.Engine;
using static Zarvo.Engine.Animated;

namespace Zarvo.Content;

/// <summary>The position of the camera at a time in seconds. It looks at a point from a distance.</summary>
/// <param name="Yaw">In degrees; 0 looks along +z, 90 along +x.</param>
/// <param name="Pitch">The angle downwards, in degrees.</param>
public readonly record struct CameraKey(float Time, Vec3 At, float Yaw, float Pitch, float Distance, Ease Ease = Ease.InOut);

/// <summary>Builds the template of an animation sequence from what happens at which time. Times are in seconds.</summary>
public sealed class Recipe
{
    readonly Node root = new(), stage;
    readonly ASM sequence = new();
    readonly Clip clip;
    bool loops;

    /// <param name="yaw">Turns everything in the sequence about the vertical axis, in degrees.</param>
    public Recipe(float seconds, float yaw = 0)
    {
        clip = new(seconds);
        stage = yaw == 0 ? root : new Node("stage") { Angles = new(0, yaw, 0) };
        if (stage != root) root.WithChildren(stage);
    }

    public float Length => clip.Length;

    /// <summary>A sequence that repeats until it is stopped, and reports no end.</summary>
    public static Recipe Loop(float seconds) => new(seconds) { loops = true };

    /// <summary>Puts a behaviour on the root.</summary>
    public Recipe With(Behaviour behaviour)
    {
        root.Add(behaviour);
        return this;
    }

    /// <summary>Adds a node below a path, whose missing nodes are made.</summary>
    public Recipe Add(Node node, string under = "")
    {
        Make(under).WithChildren(node);
        return this;
    }

    /// <summary>Makes the empty nodes of a path such as "cup/trans".</summary>
    public Recipe Group(string path)
    {
        Make(path);
        return this;
    }

    /// <summary>Adds a node that stands for a thing of the game, with the child "trans" that a clip may move.</summary>
    public Recipe Placeholder(string name)
    {
        if (sequence.nodes.Exists(node => node.Name == name)) return this;
        sequence.nodes.Add(Make($"{name}/{asm.Defines.GetTransformNodeName()}").Parent!);
        return this;
    }

    /// <summary>Adds a node of the sequence to the list in which code finds nodes by name.</summary>
    public Recipe Source(Node node)
    {
        sequence.nodes.Add(node);
        return this;
    }

    public Recipe Move(string path, Animated property, params Key[] keys) => Add(new Curve(path, property, keys));

    /// <summary>Animates a number of the node's material.</summary>
    public Recipe MoveMaterial(string path, string value, params Key[] keys) => Add(new Curve(path, MaterialNumber, keys) { Value = value });

    /// <summary>Keeps a node switched off, except between these times.</summary>
    public Recipe Show(string path, float from, float until = float.MaxValue) =>
        from > 0 ? Move(path, Active, (0, false), (from, true), (until, false)) : Move(path, Active, (0, true), (until, false));

    /// <summary>Plays a copy of an effect's template.</summary>
    public Recipe Effect(float time, string path, Vec3 at = default, string under = "", float? until = null, float scale = 1)
    {
        var effect = Assets.LoadNow<Template>(path).Part();
        effect.Position = at;
        effect.Scale = Vec3.One * scale;
        return Effect(time, effect, under, until);
    }

    /// <summary>Plays the particles of a node from their start. Those that loop go on until the given time or the sequence is stopped.</summary>
    public Recipe Effect(float time, Node effect, string under = "", float? until = null)
    {
        effect.Name = $"effect_{sequence.effects.Count}";
        sequence.effects.Add(effect);
        // Particle systems that still play would not restart.
        if (!loops) At(time, nameof(ASM.StopEffect), effect.Name);
        if (until is { } end) At(end, nameof(ASM.StopEffect), effect.Name);
        return Add(effect, under).At(time, nameof(ASM.PlayEffect), effect.Name);
    }

    /// <summary>Shows one of the sequence's own models, and sets a trigger of its animator. The first call with a name adds the model.</summary>
    /// <param name="controller">The path of its controller; without one, "controller" below the model's path is taken if it exists.</param>
    public Recipe Model(float time, string name, string path, string trigger, string under = "", string? controller = null)
    {
        if (!sequence.models.Exists(model => model.Name == name))
        {
            var model = Assets.LoadNow<Template>(path).Part();
            model.Name = name;
            controller ??= Assets.Has<AnimatorController>(path + "/controller") ? path + "/controller" : null;
            if (controller != null)
                (model.TryGet<Animator>(out var own) ? own : model.Add<Animator>()).Controller = Assets.LoadNow<AnimatorController>(controller);
            sequence.models.Add(model);
            Add(model, under);
        }
        return At(time, nameof(ASM.PlayMotion), $"{name}@{trigger}");
    }

    /// <summary>Plays a motion of the character or target for which the placeholder stands.</summary>
    public Recipe Motion(float time, string placeholder, string motion) => Trigger(time, placeholder, "motion=" + motion);

    /// <summary>Shows or hides the character or target for which the placeholder stands.</summary>
    public Recipe Visible(float time, string placeholder, bool visible) => Trigger(time, placeholder, visible ? "visible=on" : "visible=off");

    /// <summary>Sets a trigger of the obstacle or attached model for which the placeholder stands.</summary>
    public Recipe Trigger(float time, string placeholder, string trigger) =>
        Placeholder(placeholder).At(time, nameof(ASM.PlayNode), $"{placeholder}@{trigger}");

    public Recipe Sound(float time, string path) => Play(time, path, sequence.sounds, nameof(ASM.PlaySound));

    /// <summary>Plays a sound that lowers the music.</summary>
    public Recipe Jingle(float time, string path) => Play(time, path, sequence.sound_jingles, nameof(ASM.PlaySoundJingle));

    /// <summary>Sends a text to the code that plays the sequence.</summary>
    public Recipe Event(float time, string text) => At(time, nameof(ASM.PlayEvent), text);

    /// <summary>Adds the node that the camera follows. Between the keys it swings around the point at which it looks.</summary>
    public Recipe Camera(params CameraKey[] keys)
    {
        var eye = "rig/" + asm.Defines.GetGimmickCameraNodeName();
        sequence.nodes.Add(Make(eye));
        Move("rig", Position, Keys(key => key.At));
        Move("rig", Angles, Keys(key => new(key.Pitch, key.Yaw, 0)));
        // Set the first pose at once, for code that asks before the first step.
        Make("rig").Position = keys[0].At;
        Make("rig").Angles = new(keys[0].Pitch, keys[0].Yaw, 0);
        Make(eye).Position = new(0, 0, -keys[0].Distance);
        return Move(eye, Position, Keys(key => new(0, 0, -key.Distance)));

        Key[] Keys(Func<CameraKey, Vec3> value) => Array.ConvertAll(keys, key => (Key)(key.Time, value(key), key.Ease));
    }

    /// <summary>Adds "canvas", at least 640 by 1136 units, which is seen through the camera that the code gives the sequence.</summary>
    public Recipe Canvas(params ReadOnlySpan<Node> children) => AddCanvas(new() { Mode = CanvasMode.Camera }, children);

    /// <summary>Adds "canvas", which lies on the screen in this order among the other canvases.</summary>
    public Recipe Overlay(int order, params ReadOnlySpan<Node> children) => AddCanvas(new() { Order = order }, children);

    public Template Build()
    {
        foreach (var curve in clip.Curves)
            if (curve.Path != "" && root.Find(curve.Path) is null) throw new InvalidOperationException($"There is no \"{curve.Path}\" to move.");
        At(Length, loops ? nameof(ASM.LoopASM) : nameof(ASM.EndASM), null);
        var play = new AnimatorState(ASM.kPlayStateName, clip) { Loop = loops, Next = loops ? null : AnimatorState.Exit };
        var controller = new AnimatorController { Layers = { new() { new AnimatorState(ASM.kRestStateName), play } } };
        return new(root.With(new Animator { Controller = controller }, sequence));
    }

    Recipe Add(Curve curve)
    {
        clip.Add(stage == root ? curve : curve with { Path = $"{stage.Name}/{curve.Path}".TrimEnd('/') });
        return this;
    }

    Recipe At(float time, string name, string? text)
    {
        clip.AddEvent(time, name, text);
        return this;
    }

    Recipe Play(float time, string path, List<string> listed, string name)
    {
        if (!listed.Contains(path)) listed.Add(path);
        return At(time, name, path);
    }

    Recipe AddCanvas(Canvas canvas, ReadOnlySpan<Node> children)
    {
        canvas.Scaling = CanvasScale.Expand;
        canvas.TakesTouches = false;
        sequence.canvases.Add(canvas);
        return Add(new RectNode("canvas").With(canvas).WithChildren(children));
    }

    Node Make(string path)
    {
        var node = stage;
        foreach (var name in path.Split('/', StringSplitOptions.RemoveEmptyEntries))
            node = node.Child(name) ?? node.WithChildren(new Node(name)).Children[^1];
        return node;
    }
}
