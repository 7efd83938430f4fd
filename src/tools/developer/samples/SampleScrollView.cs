/*
 * Creates two canvases, each with a scroll list and a cell, and sets the lists up for 99 rows. The
 * order of the template names fixes the index that AfterLoad passes to Setup: 0 is the vertical
 * list, 1 the horizontal one. SampleCell then writes the number it is given into its text.
 */
using kx.frontend.gui.scroll;
using Zarvo.Engine;
using static kx.frontend.gui.RootCanvasBase.UIType;

namespace sample.scroll;

/// <summary>Two lists of 99 rows with a few recycled cells: one runs down, one across.</summary>
public sealed class SampleScrollView : view.common.CanvasView
{
    public const string kVertical = "work/sample/Scroll/sample_scroll", kHorizontal = "work/sample/Scroll2/sample_scroll2";
    /// <summary>The visible lengths, in canvas units.</summary>
    public const int kVerticalRange = 326, kHorizontalRange = 590;

    const int kCells = 99;

    protected override bool BeforeLoad() => SetTemplateNameList([kVertical, kHorizontal]);
    protected override bool LoadRequest() => InternalLoadRequest();
    protected override bool WaitLoading() => InternalWaitLoading();

    protected override bool AfterLoad()
    {
        // A canvas that exists before this step makes it fail, rather than be created a second
        // time.
        if (CheckCanvasNum(0)) return false;
        InternalCreateInstance(visible: true);
        return Setup(0, Base.Direction.Vertical, kVerticalRange) && Setup(1, Base.Direction.Horizontal, kHorizontalRange);
    }

    bool Setup(int num, Base.Direction direction, float range)
    {
        var canvas = GetCanvas(num)!;
        // If the cell or the list cannot be added, the result is false, and AfterLoad does not go
        // on to the next list.
        if (canvas.AddUIComponentInterface<SampleCell>(RectTransform, "scroll_cell") == null
            || canvas.AddUIComponentInterface<Base>(RectTransform, "scroll_base") is not { } list) return false;
        list.mask_range = range;
        list.direction = direction;
        list.cell_num = kCells;
        return true;
    }
}

/// <summary>Shows the first word of its text and its number.</summary>
public sealed class SampleCell : CellBase
{
    Text? text_;

    public override void UpdateCell(int count)
    {
        // The text is looked up once and kept, as a cell is updated again and again; the node
        // needs at least one text.
        text_ ??= Node.All<Text>()[0];
        // Only the first word is kept, which drops the number of the previous row: "Row 3" with a
        // count of 12 becomes "Row 12".
        text_.Content = $"{text_.Content.Split(' ')[0]} {count}";
    }
}
