namespace Zarvo.Engine;

/// <summary>One of several texts, chosen from a list that opens below. The list looks like the field itself.</summary>
public sealed class Dropdown : Behaviour, IPointerClick
{
    const int MostRows = 6;

    int chosen;
    Text? label;
    RectNode? list;

    /// <summary>At every change, also by code.</summary>
    public event Action<int>? Changed;

    public List<string> Options { get; set; } = [];

    public int Value
    {
        get => chosen;
        set
        {
            value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            if (value == chosen) return;
            chosen = value;
            Refresh();
            Guard.Raise(Changed, chosen, this);
        }
    }

    public bool Interactable { get; set; } = true;

    public Text? Label
    {
        get => label;
        set
        {
            label = value;
            Refresh();
        }
    }

    public bool IsOpen => list.Exists();

    /// <summary>Shows options that were added or replaced.</summary>
    public void Refresh()
    {
        chosen = Math.Clamp(chosen, 0, Math.Max(0, Options.Count - 1));
        if (label is not null) label.Content = chosen < Options.Count ? Options[chosen] : "";
    }

    public void OnPointerClick(PointerEvent e)
    {
        if (!Interactable || !WidgetGroup.LetsUse(Node)) return;
        if (IsOpen) Close();
        else Open();
    }

    void Open()
    {
        if (Options.Count == 0 || Node is not RectNode field) return;
        var height = field.Rect.Height;
        var shown = Math.Min(Options.Count, MostRows) * height;

        // A tap anywhere else closes it.
        list = new RectNode("options") { AnchorMin = Vec2.Zero, AnchorMax = Vec2.One, Size = Vec2.Zero, Layer = Node.Layer };
        list.Add(new Canvas { Order = TopOrder() });
        var outside = new RectNode("outside", 10_000, 10_000) { Layer = Node.Layer };
        outside.With(new Image { Colour = Colour.Clear }, new Button());
        outside.Get<Button>().Clicked += Close;

        var content = new RectNode("content") { AnchorMin = new(0, 1), AnchorMax = Vec2.One, Pivot = new(0.5f, 1), Size = new(0, Options.Count * height), Layer = Node.Layer };
        for (var i = 0; i < Options.Count; i++) content.Holding(Row(i, height));
        var window = new RectNode("window") { AnchorMin = Vec2.Zero, AnchorMax = new(1, 0), Pivot = new(0.5f, 1), Size = new(0, shown), Layer = Node.Layer };
        window.With(Background(), new ScrollView { Content = content, Edge = ScrollEdge.Clamped }).Holding(content);
        // Where there is no room below, it opens above.
        Span<Vec3> corners = stackalloc Vec3[4];
        field.WorldCorners(corners);
        var viewer = Canvas.Over(Node)?.Viewer;
        var bottom = viewer is null ? corners[0].Y : viewer.WorldToScreen(corners[0]).Y;
        if (bottom < shown && bottom > Screen.Height * 0.5f - height)
            (window.AnchorMin, window.AnchorMax, window.Pivot) = (new(0, 1), Vec2.One, new(0.5f, 0));
        list.Holding(outside, window).SetParent(Node, keepWorld: false);
    }

    Node Row(int option, float height)
    {
        var row = new RectNode($"option{option}") { AnchorMin = new(0, 1), AnchorMax = Vec2.One, Pivot = new(0.5f, 1), Size = new(0, height), Anchored = new(0, -option * height), Layer = Node.Layer };
        var isChosen = option == chosen;
        row.With(new Image { Colour = new(0, 0, 0, isChosen ? 0.08f : 0) }, new Button());
        row.Get<Button>().Clicked += () =>
        {
            Close();
            Value = option;
        };
        if (label is null) return row;
        var text = new RectNode("text") { AnchorMin = label.Rect.AnchorMin, AnchorMax = label.Rect.AnchorMax, Pivot = label.Rect.Pivot, Size = label.Rect.Size, Anchored = label.Rect.Anchored, Layer = Node.Layer };
        text.Add(new Text
        {
            Content = Options[option], Font = label.Font, Size = label.Size, Bold = label.Bold, Colour = label.Colour, Align = label.Align,
            TakesTouches = false,
        });
        return row.Holding(text);
    }

    Widget Background() => TryGet<Image>(out var own)
        ? new Image { Sprite = own.Sprite, IsPlain = own.IsPlain, Kind = own.Kind, Colour = own.Colour }
        : new Image();

    int TopOrder()
    {
        var top = 0;
        foreach (var canvas in Canvas.Drawn) top = Math.Max(top, canvas.Order ?? 0);
        return top + 1;
    }

    void Close()
    {
        list?.Destroy();
        list = null;
    }

    private protected override void OnSwitched()
    {
        if (!IsRunning) Close();
    }
}
