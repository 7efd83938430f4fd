using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>How a piece appears during "ui_in". The children of a <see cref="Kit.ScreenRoot"/> rise unless they have another entrance.</summary>
public enum Entrance
{
    /// <summary>It only fades in together with its screen.</summary>
    None,
    Rise, FromLeft, FromRight, FromTop,
    /// <summary>It grows from 0.9 of its size, as popups do.</summary>
    Grow,
    /// <summary>It grows from nothing.</summary>
    Pop,
    /// <summary>It widens from its middle, as ribbons do.</summary>
    Unroll,
    /// <summary>It falls from twice its size and squashes, as stars do.</summary>
    Drop,
    /// <summary>It rises after all others, as the main button does.</summary>
    Last,
}

/// <summary>The animations with which screens and their pieces appear and disappear.</summary>
public static class Motions
{
    public const float InSeconds = 0.3f, OutSeconds = 0.15f;
    const float Stagger = 0.04f, LatestStagger = 0.2f, Slide = 24;

    /// <summary>A clip that hides its node and lets touches pass.</summary>
    public static Clip Hidden => new Clip(Time.Step).Hold("", Animated.GroupAlpha, 0).Hold("", Animated.GroupTouches, 0);

    /// <param name="delay">Seconds after the start of "ui_in"; without one the pieces follow each other closely, in tree order.</param>
    public static RectNode Enters(this RectNode node, Entrance entrance, float? delay = null)
    {
        if (!node.TryGet<EntranceMark>(out var mark)) mark = node.Add<EntranceMark>();
        mark.Entrance = entrance;
        mark.Delay = delay;
        return node;
    }

    /// <summary>Keeps a piece moving while its screen rests.</summary>
    public static RectNode Idles(this RectNode node, Idle idle) => node.With(new IdleMotion { Idle = idle });

    /// <summary>A plain fade in and out.</summary>
    public static AnimatorController InOut() => InOut(Fade(0, 1, InSeconds), Fade(1, 0, OutSeconds));

    /// <summary>The animations of a whole screen, made from the entrances of the pieces below its root.</summary>
    public static AnimatorController InOut(RectNode root)
    {
        foreach (var child in root.Children.OfType<RectNode>())
            if (child.AnchorMin == child.AnchorMax && !child.TryGet<EntranceMark>(out _)) child.Enters(Entrance.Rise);
        var marks = root.All<EntranceMark>().Where(mark => mark.Entrance != Entrance.None).OrderBy(mark => mark.Entrance == Entrance.Last);
        var pieces = marks.Select((mark, i) => (mark, Delay: mark.Delay ?? MathF.Min(i * Stagger, LatestStagger))).ToArray();
        var comes = Fade(0, 1, OutSeconds, length: InSeconds + pieces.Select(piece => piece.Delay).DefaultIfEmpty().Max());
        var goes = Fade(1, 0, OutSeconds);
        foreach (var (mark, delay) in pieces)
        {
            var path = PathOf(mark.Node, root);
            Enter(comes, path, (RectNode)mark.Node, mark.Entrance, delay);
            if (mark.Entrance == Entrance.Grow) goes.Move(path, Animated.Scale, (0, 1), (OutSeconds, 0.94f, Ease.In));
        }
        foreach (var mark in root.All<EntranceMark>()) mark.Destroy();
        return InOut(comes, goes);
    }

    /// <summary>
    /// Makes an animator that starts hidden. After "ui_in" and "ui_out" it goes to a state of rest by itself; "ui_normal", "ui_wait" and "ui_ready"
    /// hide at once. A hidden root has neither alpha nor touches. So the clip that shows it must restore both, as <see cref="Fade"/> does.
    /// </summary>
    public static AnimatorController InOut(Clip comes, Clip goes) => new()
    {
        Layers =
        {
            new AnimatorLayer
            {
                new("hidden", Hidden) { Triggers = ["ui_wait", "ui_ready"] },
                new("shown"),
                new("ui_in", comes) { Next = "shown" },
                new("ui_out", goes) { Next = "hidden" },
                new("ui_normal", Hidden) { Next = "hidden" },
            },
        },
    };

    /// <summary>Begins a clip that fades the root of a tree and lets it take touches.</summary>
    /// <param name="length">The length of the clip in seconds, when other animations take longer than the fade.</param>
    public static Clip Fade(float from, float to, float seconds, float? length = null) => new Clip(length ?? seconds)
        .Move("", Animated.GroupAlpha, (0, from), (seconds, to))
        .Hold("", Animated.GroupTouches, 1);

    /// <summary>Animations for a button whose states code plays by name. They change its scale.</summary>
    public static AnimatorController ButtonStates() => new()
    {
        Layers =
        {
            new AnimatorLayer
            {
                new("Normal", Scale(1, 1)) { Triggers = ["Highlighted", "Disabled"] },
                new("Pressed", Scale(1, 0.92f)),
                new("PointerUp", Scale(0.92f, 1)) { Next = "Normal" },
            },
        },
    };

    static Clip Scale(float from, float to) => new Clip(0.1f).Move("", Animated.Scale, (0, from), (0.1f, to, Ease.Back));

    static void Enter(Clip clip, string path, RectNode node, Entrance entrance, float start)
    {
        var end = start + InSeconds;
        clip.Move(path, Animated.GroupAlpha, (start, 0), (start + InSeconds / 2, 1));
        _ = entrance switch
        {
            Entrance.FromLeft => SlideFrom(new(-node.Size.X, 0), Ease.Out),
            Entrance.FromRight => SlideFrom(new(Slide, 0)),
            Entrance.FromTop => SlideFrom(new(0, Slide)),
            Entrance.Grow => clip.Move(path, Animated.Scale, (start, 0.9f), (end, 1, Ease.Back)),
            Entrance.Pop => clip.Move(path, Animated.Scale, (start, 0.1f), (end, 1, Ease.Back)),
            Entrance.Unroll => clip.Move(path, Animated.ScaleX, (start, 0.2f), (end, 1, Ease.Back)),
            Entrance.Drop => clip.Move(path, Animated.Scale, (start, 2), (start + 0.15f, new Vec3(1.12f, 0.84f, 1), Ease.In), (end, 1, Ease.Back)),
            _ => SlideFrom(new(0, -Slide)),
        };

        Clip SlideFrom(Vec2 offset, Ease ease = Ease.Back) =>
            clip.Move(path, Animated.Anchored, (start, node.Anchored + offset), (end, node.Anchored, ease));
    }

    // Clips find nodes by name, so nodes on the path that have no name get one.
    static string PathOf(Node node, Node root)
    {
        if (node.Name == "") node.Name = $"part{root.All<Node>().IndexOf(node)}";
        return node.Parent == root ? node.Name : $"{PathOf(node.Parent!, root)}/{node.Name}";
    }

    /// <summary>Stores the entrance of a piece until the root of its screen is made.</summary>
    sealed class EntranceMark : Behaviour
    {
        public Entrance Entrance;
        public float? Delay;
    }
}
