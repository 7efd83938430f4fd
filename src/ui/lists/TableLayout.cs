using Zarvo.Engine;

namespace com.table;

/// <summary>What a template sets for a <see cref="TableViewController{TData,TContext}"/>, whatever its items are.</summary>
public abstract class TableLayout : ViewController
{
    /// <summary>The cell that is copied: a child of the content, anchored to the content's start.</summary>
    public Node? cellBase;
    /// <summary>The room before the first and after the last cell.</summary>
    public Border padding;
    /// <summary>How far beyond the window cells are kept ready.</summary>
    public Border visibleRectPadding;
    public float cellSpacing = 4;

    public Border Padding => padding;
    public float CellSpacing => cellSpacing;
    public ScrollView CachedScrollRect => Get<ScrollView>();

    protected bool isVertical => CachedScrollRect.Vertical || !CachedScrollRect.Horizontal;
}
