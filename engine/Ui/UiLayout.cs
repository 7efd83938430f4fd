namespace Zarvo.Engine;

/// <summary>Phase 10, before drawing: places canvases, columns and what depends on them, and updates their pictures.</summary>
sealed class UiLayout
{
    readonly List<Canvas> fromTop = [];
    readonly List<ILayout> layouts = [];
    readonly List<Widget> hits = [];

    // The reverse of the order in which canvases are drawn: first by their cameras, then by their orders.
    static readonly Comparison<Canvas> topFirst = static (a, b) =>
    {
        var eyeA = a.Viewer;
        var eyeB = b.Viewer;
        if (eyeA is null != eyeB is null) return eyeA is null ? -1 : 1;
        if (eyeA is not null && eyeB is not null && eyeA.Depth != eyeB.Depth) return eyeB.Depth.CompareTo(eyeA.Depth);
        var orderA = a.Order ?? 0;
        var orderB = b.Order ?? 0;
        if (orderA != orderB) return orderB.CompareTo(orderA);
        var nearer = eyeA is null || eyeB is null || orderA != 0 ? 0 : Distance(a, eyeA).CompareTo(Distance(b, eyeB));
        return nearer != 0 ? nearer : b.OrderSet.CompareTo(a.OrderSet);

        static float Distance(Canvas canvas, Camera eye) => Vec3.Dot(canvas.Node.WorldPosition - eye.Node.WorldPosition, eye.Node.Forward);
    };

    /// <summary>All canvases that are switched on.</summary>
    public List<Canvas> Canvases { get; } = [];
    /// <summary>The visible canvases that are drawn on their own, as of the last <see cref="Arrange"/>.</summary>
    public List<Canvas> Drawn { get; } = [];
    public Atlas Atlas { get; } = new();

    public static void Switch(ILayout layout, bool on)
    {
        if (on) App.Current.Layout.layouts.Add(layout);
        else App.Current.Layout.layouts.Remove(layout);
    }

    public void Settle()
    {
        Arrange();
        // When the atlas was full and has been emptied, everything has to be drawn into it again.
        var version = Atlas.Version;
        foreach (var canvas in Drawn) canvas.Picture.Settle(Atlas);
        if (version == Atlas.Version) return;
        foreach (var canvas in Drawn) canvas.Picture.Settle(Atlas);
    }

    /// <summary>Finds the widgets at a point of the screen, the top one first.</summary>
    public void Hit(Vec2 point, List<Widget> hits)
    {
        Arrange();
        fromTop.Clear();
        fromTop.AddRange(Drawn);
        fromTop.Sort(topFirst);
        foreach (var canvas in fromTop)
        {
            var viewer = canvas.Viewer;
            if (viewer is null && canvas.Root.Mode != CanvasMode.Overlay) continue;
            if (viewer is null || (viewer.LayerMask & 1 << canvas.Node.Layer) != 0) canvas.Places.Hit(point, viewer, hits);
        }
    }

    public Widget? Top(Vec2 point)
    {
        hits.Clear();
        Hit(point, hits);
        return hits.Count > 0 ? hits[0] : null;
    }

    /// <summary>Updates places and sizes only, which is enough to find what a touch hits.</summary>
    public void Arrange()
    {
        foreach (var canvas in Canvases) canvas.Fit();
        // Inner layouts have to be settled before the outer ones. The outer ones were switched on first, so the list runs backwards.
        for (var i = layouts.Count - 1; i >= 0; i--) layouts[i].Arrange();

        Drawn.Clear();
        foreach (var canvas in Canvases)
            if (canvas.DrawsItself && canvas.IsVisible) Drawn.Add(canvas);
    }
}

/// <summary>Something that places or sizes nodes according to their contents.</summary>
interface ILayout
{
    void Arrange();
}
