namespace Zarvo.Engine;

/// <summary>Phase 2, after the touches: turns fingers into events for widgets.</summary>
sealed class PointerInput
{
    /// <summary>A finger that is down, and the nodes that react to it.</summary>
    sealed class Press(int finger, Vec2 start)
    {
        public int Finger => finger;
        public readonly Vec2 Start = start;
        public Vec2 Last = start;
        /// <summary>The node below the finger, and all its parents.</summary>
        public readonly List<Node> Over = [];
        public Node? Target;
        public Camera? Viewer;
        // The nodes that receive each kind of event. Up is set to null when it has been sent, so that it is sent only once.
        public Node? Up, Click, Drag;
        public bool IsDragging;
    }

    readonly List<Press> presses = [];
    readonly List<(int Finger, bool IsOver)> landed = [];
    readonly List<Node> chain = [];

    public bool IsEnabled { get; set; } = true;

    public bool IsOver(int finger)
    {
        foreach (var (id, isOver) in landed)
            if (id == finger) return isOver;
        return false;
    }

    public void Step()
    {
        landed.Clear();
        foreach (var finger in App.Current.Touches.Fingers)
        {
            var touch = finger.Now;
            if (!finger.IsShown || finger.IsEmulated && touch.Phase != TouchPhase.Began) continue;
            var hit = IsEnabled ? App.Current.Layout.Top(finger.Point) : null;
            if (touch.Phase == TouchPhase.Began) landed.Add((touch.Id, hit is not null));
            if (!finger.IsEmulated) Step(touch, hit);
        }
    }

    void Step(in Touch touch, Widget? hit)
    {
        var id = touch.Id;
        Press? press = null;
        foreach (var each in presses)
            if (each.Finger == id) press = each;
        if (touch.Phase == TouchPhase.Began)
        {
            if (press is not null) presses.Remove(press);
            if (!IsEnabled) return;
            press = new(id, touch.Position);
            presses.Add(press);
            Pass(press, hit);
            Land(press, hit);
            return;
        }
        if (press is null) return;

        var isLost = touch.Phase == TouchPhase.Canceled || !IsEnabled;
        Pass(press, isLost ? null : hit);
        if (touch.Position != press.Last) Move(press, touch.Position);
        if (touch.Phase != TouchPhase.Ended && !isLost) return;
        presses.Remove(press);
        Lift(press, isLost ? null : hit);
    }

    void Land(Press press, Widget? hit)
    {
        TextField.Leave(hit?.Node);
        if (hit is null) return;
        var node = hit.Node;
        var down = TakerOf<IPointerDown>(node);
        press.Up = down ?? TakerOf<IPointerUp>(node);
        press.Click = TakerOf<IPointerClick>(node);
        press.Drag = TakerOf<IDrag>(node);
        var e = EventOf(press);
        Deliver<IPointerDown>(down, e, static (taker, e) => taker.OnPointerDown(e));
        Deliver<IDragPrepared>(press.Drag, e, static (taker, e) => taker.OnDragPrepared(e));
    }

    void Move(Press press, Vec2 position)
    {
        if (!press.IsDragging && press.Drag is not null && Vec2.Distance(position, press.Start) > Pointer.DragDistance)
        {
            press.IsDragging = true;
            Deliver<IDragBegin>(press.Drag, EventOf(press, position), static (taker, e) => taker.OnDragBegin(e));
            // When a parent starts to drag, the press is taken from the button inside of it. A node that drags itself still gets its click.
            if (press.Click != press.Drag) press.Click = null;
            if (press.Up is { } up && up != press.Drag)
            {
                press.Up = null;
                Deliver<IPointerUp>(up, EventOf(press, position), static (taker, e) => taker.OnPointerUp(e));
            }
        }
        if (press.IsDragging) Deliver<IDrag>(press.Drag, EventOf(press, position), static (taker, e) => taker.OnDrag(e));
        press.Last = position;
    }

    // The click's receiver is chosen before "up" is sent: even if that switches the widget off, it still gets its click.
    void Lift(Press press, Widget? hit)
    {
        var e = EventOf(press);
        var click = press.Click is not null && hit is not null && TakerOf<IPointerClick>(hit.Node) == press.Click ? press.Click : null;
        var drop = press.IsDragging && hit is not null ? TakerOf<IDrop>(hit.Node) : null;
        Deliver<IPointerUp>(press.Up, e, static (taker, e) => taker.OnPointerUp(e));
        Deliver<IPointerClick>(click, e, static (taker, e) => taker.OnPointerClick(e));
        Deliver<IDrop>(drop, e, static (taker, e) => taker.OnDrop(e));
        if (press.IsDragging) Deliver<IDragEnd>(press.Drag, e, static (taker, e) => taker.OnDragEnd(e));
        Pass(press, null);
    }

    /// <summary>Sends "enter" to the nodes that the finger has come to, and "exit" to those that it has left.</summary>
    void Pass(Press press, Widget? hit)
    {
        if (hit?.Node == press.Target) return;
        var old = press.Target;
        press.Target = hit?.Node;
        if (hit is not null) press.Viewer = Canvas.Over(hit.Node)?.Viewer;
        chain.Clear();
        for (var node = press.Target; node is not null; node = node.Parent) chain.Add(node);

        var e = EventOf(press);
        for (var i = 0; i < press.Over.Count; i++)
            if (!chain.Contains(press.Over[i]))
                Deliver<IPointerExit>(press.Over[i], e with { Target = old }, static (taker, e) => taker.OnPointerExit(e));
        for (var i = 0; i < chain.Count; i++)
            if (!press.Over.Contains(chain[i])) Deliver<IPointerEnter>(chain[i], e, static (taker, e) => taker.OnPointerEnter(e));
        press.Over.Clear();
        press.Over.AddRange(chain);
    }

    static PointerEvent EventOf(Press press, Vec2? position = null) => new(
        press.Finger, PointerButton.Left, position ?? press.Last, press.Start, (position ?? press.Last) - press.Last,
        press.IsDragging, press.Target, press.Viewer);

    /// <summary>The nearest node, here or above, with a running behaviour that receives this kind of event.</summary>
    static Node? TakerOf<T>(Node? node) where T : class
    {
        for (; node is not null; node = node.Parent)
        {
            var behaviours = node.Behaviours;
            for (var i = 0; i < behaviours.Count; i++)
                if (behaviours[i] is T && behaviours[i].IsRunning) return node;
        }
        return null;
    }

    /// <summary>Sends an event to all behaviours on the node that can receive it, and are still enabled when their turn comes.</summary>
    public static bool Deliver<T>(Node? node, PointerEvent e, Action<T, PointerEvent> deliver) where T : class
    {
        if (!node.Exists()) return false;
        var isTaken = false;
        var tree = App.Current.Tree;
        var takers = tree.Rent();
        takers.AddRange(node.Behaviours);
        foreach (var behaviour in takers)
        {
            if (behaviour is not T taker || !behaviour.IsRunning) continue;
            isTaken = true;
            try { deliver(taker, e); }
            catch (Exception exception) { Guard.Report(exception, behaviour, typeof(T).Name); }
        }
        tree.Return(takers);
        return isTaken;
    }
}
