/*
 * Keeps the index of a chosen text, shows that text in a label and builds a temporary list of rows
 * for choosing another. A click on the field opens or closes the list; a click on a row closes it
 * and goes through Value, the only place that raises Changed. The list field holds the root of the
 * open list, and Close destroys everything below it.
 */
namespace Zarvo.Engine;

/// <summary>Lets the user choose one of several texts from a list that opens at the field, in the same look.</summary>
public sealed class Dropdown : Control, IPointerClick
{
    const int MostRows = 6;
    const float Padding = 8;

    int chosen;
    RectNode? list;

    /// <summary>Raised with the index of the chosen text at every change, including those by code.</summary>
    public event Action<int>? Changed;

    public List<string> Options { get; set { field = value; Refresh(); } } = [];

    public int Value
    {
        get => chosen;
        set
        {
            // The inner Max keeps the upper bound at 0 for an empty list, since Math.Clamp throws
            // when the maximum is below the minimum.
            value = Math.Clamp(value, 0, Math.Max(0, Options.Count - 1));
            if (value == chosen) return;
            chosen = value;
            Refresh();
            // Raised last, so that listeners already find the new Value and label.
            Guard.Raise(Changed, chosen, this);
        }
    }

    public Text? Label { get; set { field = value; Refresh(); } }

    public bool IsOpen => list.Exists();

    /// <summary>Updates the label. Call it after changing <see cref="Options"/>.</summary>
    public void Refresh()
    {
        // Options may have become shorter: with three left, a chosen index of 5 becomes 2.
        chosen = Math.Clamp(chosen, 0, Math.Max(0, Options.Count - 1));
        if (Label is not null) Label.Content = chosen < Options.Count ? Options[chosen] : "";
    }

    public override void RemoveListeners() => Changed = null;

    public void OnPointerClick(PointerEvent e)
    {
        if (!CanBeUsed) return;
        if (IsOpen) Close();
        else Open();
    }

    void Open()
    {
        if (Options.Count == 0 || Node is not RectNode field) return;
        var height = field.Area.Height;
        // Ten options of height 40 give a window of 6 × 40 + 16 = 256 over a content of 416, and
        // the rest is reached by scrolling.
        var shown = Math.Min(Options.Count, MostRows) * height + 2 * Padding;

        // A large invisible button behind the list closes it when the user taps anywhere else.
        list = Part("options", Vec2.Zero, Vec2.One, Vec2.Zero).With(new Canvas { Order = TopOrder() });
        var outside = Part("outside", Vec2.Zero, Vec2.One, new(10_000, 10_000)).With(new Image { Colour = Colour.Clear }, new Button());
        outside.Get<Button>().Clicked += Close;

        var content = Part("content", new(0, 1), Vec2.One, new(0, Options.Count * height + 2 * Padding));
        content.Pivot = new(0.5f, 1);
        for (var i = 0; i < Options.Count; i++) content.WithChildren(Row(i, height));
        var window = Part("window", Vec2.Zero, new(1, 0), new(0, shown));
        window.Pivot = new(0.5f, 1);
        window.Anchored = new(0, -Padding);
        if (OpensUpwards(field, shown))
        {
            window.AnchorMin = new(0, 1);
            window.AnchorMax = Vec2.One;
            window.Pivot = new(0.5f, 0);
            window.Anchored = new(0, Padding);
        }
        window.With(Background(), new ScrollView { Content = content, Elastic = false }).WithChildren(content);
        // The order matters: later children lie in front, so the window gets the touches on its
        // rows before the button behind it does.
        list.WithChildren(outside, window).SetParent(Node, keepWorld: false);
    }

    static bool OpensUpwards(RectNode field, float needed)
    {
        Span<Vec3> corners = stackalloc Vec3[4];
        field.WorldCorners(corners);
        var viewer = Canvas.Over(field)?.Viewer;
        var below = (viewer?.WorldToScreen(corners[0]) ?? corners[0]).Y;
        var above = Screen.Height - (viewer?.WorldToScreen(corners[1]) ?? corners[1]).Y;
        // Opens upwards only if the list does not fit below and there is more room above. On a
        // screen 1000 high, a field from 100 to 140 has 100 below and 860 above, so a list of 256
        // goes up.
        return below < needed && above > below;
    }

    RectNode Part(string name, Vec2 from, Vec2 to, Vec2 size) =>
        new(name) { AnchorMin = from, AnchorMax = to, Size = size, Layer = Node.Layer };

    /// <summary>Makes one row of the list. It looks like the field's own label, and the chosen row stands out.</summary>
    RectNode Row(int option, float height)
    {
        var row = Part($"option{option}", new(0, 1), Vec2.One, new(0, height)).With(new Image { Colour = Colour.Clear }, new Button());
        row.Pivot = new(0.5f, 1);
        row.Anchored = new(0, -Padding - option * height);
        row.Get<Button>().Clicked += () =>
        {
            // Closes first, so that listeners of Changed find the list gone. Choosing the current
            // option also closes it, though Value then raises nothing.
            Close();
            Value = option;
        };
        if (Label is null) return row;
        // The copy keeps the label's style and its placement relative to its parent, for which the
        // row, as high as the field, stands in.
        var text = Label.Node.Copy(row);
        text.Active = true;
        text.Get<Text>().Content = Options[option];
        text.Get<Text>().Bold = option == chosen;
        return row;
    }

    Widget Background() => TryGet<Image>(out var own)
        ? new Image { Sprite = own.Sprite, IsPlain = own.IsPlain, Kind = own.Kind, Colour = own.Colour }
        : new Image();

    int TopOrder()
    {
        var top = 0;
        // A canvas without an order counts as 0, so the result is at least 1; orders 0 and 3 give
        // 4.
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
        // The list has a canvas of its own and would otherwise stay open when only this behaviour
        // is switched off.
        if (!IsRunning) Close();
    }
}
