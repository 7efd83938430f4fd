namespace Zarvo.Engine;

/// <summary>Shows a part of a larger content, which drags, the mouse wheel and code can move.</summary>
public class ScrollView : Behaviour, IDragPrepared, IDragBegin, IDrag, IDragEnd
{
    const float WheelScrollDistance = 80;
    /// <summary>How much of the velocity, and how much of an overshoot, is left after one step.</summary>
    const float Glide = 0.935f, Spring = 0.72f;
    const float Slowest = 4;
    /// <summary>The shortest handle, as a fraction of the bar, so that it can still be seen and held.</summary>
    const float SmallestHandle = 0.06f;

    RectNode? content, window;
    ScrollBar? verticalBar;
    Vec2? seen;
    Vec2 grip, start;
    bool isDragged, showsBar;

    /// <summary>Raised in LateStep with <see cref="Normalized"/> when the content has moved, whoever moved it.</summary>
    public event Action<Vec2>? Scrolled;

    public RectNode? Content
    {
        get => content;
        set
        {
            content = value;
            seen = null;
        }
    }

    /// <summary>The node that clips the content and its touches; its own node unless set.</summary>
    public RectNode? Window
    {
        get => window;
        set
        {
            if (window is not null) window.Clips = false;
            window = value;
            if (window is not null) window.Clips = true;
        }
    }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;
    /// <summary>Whether the content can be pulled past its ends, from where it springs back.</summary>
    public bool Elastic { get; set; } = true;

    public ScrollBar? VerticalBar
    {
        get => verticalBar;
        set
        {
            verticalBar = value;
            if (value is not null) value.Moved = part => { if (!showsBar) Normalized = Normalized with { Y = part }; };
        }
    }

    /// <summary>How fast the content moves, in units a second.</summary>
    [NotCopied] public Vec2 Velocity { get; set; }

    /// <summary>How far it is scrolled, from 0 to 1. Vertically 1 is the top, horizontally 0 is the left.</summary>
    [NotCopied]
    public Vec2 Normalized
    {
        get
        {
            var (view, inner) = Boxes();
            return new(Part(view.X - inner.X, inner.Width - view.Width, 0), Part(view.Y - inner.Y, inner.Height - view.Height, 1));
            static float Part(float way, float all, float none) => all > 0 ? way / all : none;
        }
        set
        {
            if (content is null) return;
            var (view, inner) = Boxes();
            var way = view.Min - inner.Min - Vec2.Max(inner.Size - view.Size, Vec2.Zero) * value;
            // Content that is lower than the window stays at the top.
            var spare = MathF.Max(view.Height - inner.Height, 0);
            Shift(new(Horizontal ? way.X : 0, Vertical ? way.Y + spare : 0));
        }
    }

    RectNode? View => window ?? Node as RectNode;

    public void Stop() => Velocity = Vec2.Zero;

    // A finger that touches moving content stops it.
    public virtual void OnDragPrepared(PointerEvent e) => Stop();

    public virtual void OnDragBegin(PointerEvent e)
    {
        if (content is null || View is not { } view || !view.ScreenToLocal(e.PressPosition, e.Camera, out grip)) return;
        isDragged = true;
        start = content.Anchored;
        Stop();
    }

    public virtual void OnDrag(PointerEvent e)
    {
        if (!isDragged || content is null || !View!.ScreenToLocal(e.Position, e.Camera, out var now)) return;
        var to = start + Free(now - grip);
        var (view, inner) = Boxes();
        var over = Overshoot(view, Moved(inner, to - content.Anchored));
        to -= over;
        // The further it is pulled past its end, the less it follows.
        if (Elastic) to += new Vec2(Rubber(over.X, view.Width), Rubber(over.Y, view.Height));
        Velocity = Vec2.Lerp(Velocity, (to - content.Anchored) / Time.Step, 0.6f);
        content.Anchored = to;

        static float Rubber(float over, float length) =>
            length <= 0 ? 0 : MathF.Sign(over) * (1 - 1 / (MathF.Abs(over) * 0.55f / length + 1)) * length;
    }

    public virtual void OnDragEnd(PointerEvent e) => isDragged = false;

    protected override void LateStep()
    {
        if (content is null) return;
        if (!isDragged) Glides();
        else if (content.Anchored == seen) Velocity *= 0.5f;

        var at = content.Anchored;
        var hasMoved = seen is not null && seen != at;
        seen = at;
        ShowBar();
        if (hasMoved) Guard.Raise(Scrolled, Normalized, this);
    }

    /// <summary>Scrolls by turns of the mouse wheel.</summary>
    internal void Turn(float turns)
    {
        if (content is null) return;
        Stop();
        var way = Vertical ? new Vec2(0, -turns * WheelScrollDistance) : new Vec2(turns * WheelScrollDistance, 0);
        var (view, inner) = Boxes();
        Shift(way - Overshoot(view, Moved(inner, way)));
    }

    void Glides()
    {
        var (view, inner) = Boxes();
        var over = Overshoot(view, inner);
        var velocity = Velocity * Glide;
        var way = Free(velocity * Time.Step);
        if (Elastic)
        {
            // Past its end the content is pulled back, and slows down faster.
            if (over.X != 0)
            {
                way = way with { X = way.X * 0.5f - Back(over.X) };
                velocity = velocity with { X = velocity.X * 0.5f };
            }
            if (over.Y != 0)
            {
                way = way with { Y = way.Y * 0.5f - Back(over.Y) };
                velocity = velocity with { Y = velocity.Y * 0.5f };
            }
        }
        else
        {
            var past = Overshoot(view, Moved(inner, way));
            way -= past;
            velocity = new(past.X != 0 ? 0 : velocity.X, past.Y != 0 ? 0 : velocity.Y);
        }
        Velocity = velocity.Length < Slowest ? Vec2.Zero : velocity;
        Shift(way);

        static float Back(float over) => MathF.Abs(over) < 0.5f ? over : over * (1 - Spring);
    }

    void ShowBar()
    {
        if (verticalBar is null) return;
        var (view, inner) = Boxes();
        showsBar = true;
        verticalBar.HandleSize = MathF.Max(SmallestHandle, view.Height / MathF.Max(inner.Height, view.Height));
        verticalBar.Value = Normalized.Y;
        showsBar = false;
    }

    void Shift(Vec2 way)
    {
        if (way != Vec2.Zero) content!.Anchored += way;
    }

    Vec2 Free(Vec2 way) => new(Horizontal ? way.X : 0, Vertical ? way.Y : 0);

    /// <summary>The rectangles of window and content, both in the window's coordinates.</summary>
    (Rectangle View, Rectangle Content) Boxes()
    {
        if (content is null || View is not { } view) return default;
        var rect = content.Area;
        var corner = view.PointFromWorld(content.PointToWorld(rect.Min)).Xy;
        return (view.Area, new(corner, view.PointFromWorld(content.PointToWorld(rect.Max)).Xy - corner));
    }

    static Rectangle Moved(Rectangle content, Vec2 way) => new(content.Min + way, content.Size);

    /// <summary>How far the content is past its end. Content that is smaller than the window belongs at the top left.</summary>
    Vec2 Overshoot(Rectangle view, Rectangle content)
    {
        return Free(new(
            Past(content.X - view.X, content.X + content.Width - view.X - view.Width, content.Width <= view.Width),
            -Past(view.Y + view.Height - content.Y - content.Height, view.Y - content.Y, content.Height <= view.Height)));

        // Gaps at the beginning are positive, gaps at the end negative.
        static float Past(float begin, float end, bool fits) => begin > 0 || fits ? begin : end < 0 ? end : 0;
    }

    private protected override void OnSwitched()
    {
        isDragged = false;
        if (window is null && Node is RectNode rect) rect.Clips = true;
    }
}
