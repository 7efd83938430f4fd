using Zarvo.Engine;

namespace Zarvo.Tests.journeys;

// The things that a player does and sees. A widget is named by its text, its name or the end of its path, as in "footer/back".
sealed partial class Journey
{
    /// <summary>The circle around the ball, in which a pull begins.</summary>
    public const string Ball = "pull/circle";

    /// <summary>Something that can be touched: the end of its path, its position, and its control. The ball has none.</summary>
    public sealed record Choice(string Name, Vec2 Point, Control? Control = null);

    /// <summary>Waits until the scene is shown, its fade is over and its entrance has finished.</summary>
    public void Reaches(scene.IDs id)
    {
        Until(() => kernel.Global.scenemanager is { IsIdle: true } scenes && scenes.active_scene_id == id, $"the scene {id}");
        Photograph(id.ToString());
    }

    /// <summary>Waits until a text that contains this one, or a widget of this name, can be seen.</summary>
    public void Sees(string text)
    {
        Until(() => IsShown(text), $"\"{text}\"");
        Photograph(text);
    }

    public void SeesNo(string text) => Until(() => !IsShown(text), $"\"{text}\" to go");

    /// <summary>Whether the text or widget can be seen in this step.</summary>
    public bool IsShown(string text) => ShownWidgets().Any(widget => widget is Text label && label.Content.Contains(text)) || Find(text).Any();

    /// <summary>Whether a touch would reach the widget in this step.</summary>
    public bool CanPress(string widget) => Find(widget).Any(node => ObstacleTo(node) == null);

    /// <summary>Taps the first of these widgets that a touch would reach in this step. False when there is none.</summary>
    public bool TryTap(params string[] widgets)
    {
        var shown = ShownWidgets();
        if (widgets.SelectMany(widget => Find(widget, shown)).FirstOrDefault(node => ObstacleTo(node) == null) is not { } found) return false;
        Tap(MiddleOf(found));
        return true;
    }

    /// <summary>Every control that a touch would reach in this step, and the ball if it can be pulled.</summary>
    public List<Choice> Choices() =>
    [
        .. from control in ShownWidgets().Select(widget => ControlOf(widget.Node)).OfType<Control>().Distinct()
           let middle = MiddleOf((RectNode)control.Node)
           where Screen.SafeArea.Contains(middle) && ObstacleTo(control.Node) == null
           select new Choice(string.Join('/', control.Node.Path.Split('/').TakeLast(3)), middle, control),
        .. Find(Ball).Take(1).Select(circle => new Choice(Ball, MiddleOf(circle))),
    ];

    /// <summary>Every text and picture that can be seen in this step: the path of its widget, its place, and what it shows.</summary>
    public HashSet<(string Path, Vec2 Place, object? Content)> Look() =>
    [
        .. from widget in ShownWidgets()
           let middle = MiddleOf(widget.Rect)
           let content = (widget as Text)?.Content ?? (object?)(widget as Image)?.Sprite
           select (widget.Node.Path, new Vec2(MathF.Round(middle.X), MathF.Round(middle.Y)), content),
    ];

    /// <summary>Waits until the widget does not move and a touch reaches it, then taps its middle.</summary>
    public void Tap(string widget)
    {
        var point = Reach(widget, ObstacleTo);
        Photograph("tap " + widget);
        Tap(point);
    }

    /// <summary>Taps a point of the screen at once; (0, 0) is the lower left corner.</summary>
    public void Tap(Vec2 point) => Drag(point, point, steps: 0);

    /// <summary>Waits for a widget as <see cref="Tap(string)"/> does, and drags from its middle.</summary>
    public void Drag(string widget, Vec2 way, int steps = 6)
    {
        var point = Reach(widget, ObstacleTo);
        Drag(point, point + way, steps);
    }

    /// <summary>Puts a finger down, moves it evenly, lets it rest and lifts it.</summary>
    /// <param name="beforeLifting">Runs while the finger is still down.</param>
    public void Drag(Vec2 from, Vec2 to, int steps = 6, int restingSteps = 0, Action? beforeLifting = null)
    {
        Touch(TouchPhase.Began, from);
        for (var i = 1; i <= steps; i++) Touch(TouchPhase.Moved, Vec2.Lerp(from, to, i / (float)steps));
        Step(restingSteps);
        beforeLifting?.Invoke();
        Touch(TouchPhase.Ended, to);

        void Touch(TouchPhase phase, Vec2 point)
        {
            App.Touch(0, phase, point);
            Step();
        }
    }

    /// <summary>Waits for the circle around the ball, pulls back from it and lets go.</summary>
    /// <param name="degrees">The direction on the screen in which the ball should go: 0 is up, 90 is right.</param>
    /// <param name="power">From 0 to 1.</param>
    public void Pull(float degrees, float power)
    {
        var ranges = com.tessarunvald.ui.game.hud01.Pull.Ranges;
        var length = ranges.cancel + ranges.pre_power + ranges.power * power;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(degrees));
        var ball = Reach(Ball, _ => null);
        // The aim follows the finger with a delay, so the finger rests for a second.
        Drag(ball, ball - new Vec2(sin, cos) * length, restingSteps: Time.Rate, beforeLifting: () => Photograph("pull"));
    }

    /// <summary>Presses and releases a key. For Escape it first waits until the game reacts to that.</summary>
    public void Key(KeyCode key, bool waits = true)
    {
        if (waits && key == KeyCode.Escape && TextEntry.Current == null)
            Until(() => kernel.Global.scenemanager is { IsIdle: true } scenes && scenes.GetBusyReason() == null, "the back key to be taken");
        App.Touches.Keys.Put(key, true);
        App.Touches.Keys.Put(key, false);
        Step(2);
    }

    /// <summary>Types into the text field that has the focus.</summary>
    public void Type(string text)
    {
        Until(() => TextEntry.Current != null, "a field to take the keyboard");
        TextEntry.Current!.Type(text);
        Step();
    }

    /// <summary>Waits until a widget of this name does not move and nothing is in the way. Returns its middle.</summary>
    Vec2 Reach(string widget, Func<Node, string?> obstacleTo)
    {
        Vec2? point = null;
        Until(() =>
        {
            var before = point;
            point = Find(widget).FirstOrDefault(node => obstacleTo(node) == null) is { } found ? MiddleOf(found) : null;
            return point is { } now && before is { } then && Vec2.Distance(now, then) < 1;
        }, () => $"\"{widget}\", which is {(Find(widget).FirstOrDefault() is { } node ? obstacleTo(node) ?? "moving" : "not shown")}");
        return point!.Value;
    }

    /// <summary>The rectangles with this text or name that are at least partly visible.</summary>
    IEnumerable<RectNode> Find(string widget, List<Widget>? among = null)
    {
        foreach (var shown in among ?? ShownWidgets())
        {
            if (shown is Text text && text.Content == widget) yield return shown.Rect;
            for (var node = shown.Node; node != null; node = node.Parent)
                if (node is RectNode rect && (node.Name == widget || IsEndOfPath(node)))
                    yield return rect;
        }

        bool IsEndOfPath(Node node) => widget.Contains('/') && widget.EndsWith(node.Name) && $"/{node.Path}".EndsWith("/" + widget);
    }

    /// <summary>The widgets on the screen that are not faded out, scrolled away or behind a fade.</summary>
    List<Widget> ShownWidgets()
    {
        App.Layout.Arrange();
        var lowest = kernel.Global.fademanager?.current_fade == null ? int.MinValue : (int)gpu.HUDLayers.Loading;
        List<Widget> shown = [];
        foreach (var canvas in App.Layout.Drawn.Where(canvas => (canvas.Order ?? 0) >= lowest))
        {
            canvas.Places.Settle();
            foreach (var (widget, number) in canvas.Places.Widgets)
            {
                var spot = canvas.Places.Spots[number];
                var isClipped = spot.Clip is { } clip && !clip.Contains(spot.Place.Point(widget.Rect.Area.Centre).Xy);
                // An invisible image over the screen counts if it is a button.
                var isEmpty = widget is Text { Content: "" } || widget.Colour.A < 0.05f && !widget.TryGet<Control>(out _);
                if (spot.Alpha > 0.5f && !isClipped && !isEmpty && Screen.SafeArea.Contains(MiddleOf(widget.Rect))) shown.Add(widget);
            }
        }
        return shown;
    }

    /// <summary>The reason why a touch on the middle of this node would do nothing; null when it would work.</summary>
    string? ObstacleTo(Node node)
    {
        var point = MiddleOf((RectNode)node);
        var hit = App.Layout.Top(point);
        var control = ControlOf(node);
        if (control is { IsRunning: false }) return "locked";
        if (control is { Interactable: false }) return "disabled";
        // Dialogs are above the touch filter, but a player would wait until they have appeared.
        if (kernel.Popup.IsWaiting(out var isWaiting) && !isWaiting) return "waiting for a popup to open or close";
        if (hit == null) return control == null ? null : "out of reach";
        if (hit.TryGet<com.tutorial.COMTutorialFilter>(out var filter) && filter.IsOnUsableButton(point)) return null;
        // A text such as "Click to tee off!" need not be on the button, only on the same canvas.
        var isReached = control == null ? Canvas.Over(hit.Node) == Canvas.Over(node) : ControlOf(hit.Node) == control;
        return !isReached ? $"covered by {hit.Node.Path}" : ControlOf(hit.Node) is { IsRunning: false } ? "locked" : null;
    }

    static Control? ControlOf(Node? node) => node == null ? null : node.TryGet<Control>(out var control) ? control : ControlOf(node.Parent);

    public static Vec2 MiddleOf(RectNode rect)
    {
        var middle = rect.PointToWorld(rect.Area.Centre);
        return Canvas.Over(rect)?.Viewer is { } viewer ? viewer.WorldToScreen(middle).Xy : middle.Xy;
    }
}
