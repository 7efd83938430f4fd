using Zarvo.Engine;

namespace com.table;

/// <summary>A cell of a <see cref="TableViewController{TData,TContext}"/>, which shows one item after the other.</summary>
public class TableViewCell<TData, TContext> : ViewController
{
    /// <summary>The index of the item that the cell shows. The cell is hidden when the list has no such item.</summary>
    [NotCopied] public int DataIndex { get; set; }

    [NotCopied] public float Height { get => Rect.Size.Y; set => Rect.Size = Rect.Size with { Y = value }; }
    [NotCopied] public float Width { get => Rect.Size.X; set => Rect.Size = Rect.Size with { X = value }; }

    // The cell's edges as anchored positions in the content, whatever its pivot is.
    [NotCopied] public Vec2 Top { get => Rect.Anchored + ToTop; set => Rect.Anchored = value - ToTop; }
    [NotCopied] public Vec2 Bottom { get => Rect.Anchored + ToBottom; set => Rect.Anchored = value - ToBottom; }
    [NotCopied] public Vec2 Left { get => Rect.Anchored + ToLeft; set => Rect.Anchored = value - ToLeft; }
    [NotCopied] public Vec2 Right { get => Rect.Anchored + ToRight; set => Rect.Anchored = value - ToRight; }

    RectNode Rect => CachedRectTransform;
    Vec2 ToTop => new(0, Rect.Area.Max.Y);
    Vec2 ToBottom => new(0, Rect.Area.Y);
    Vec2 ToLeft => new(Rect.Area.X, 0);
    Vec2 ToRight => new(Rect.Area.Max.X, 0);

    /// <summary>Called once, when the cell is created: the place to wire its buttons.</summary>
    public virtual void SetContext(TContext context) { }
    public virtual void UpdateContent(TData itemData) { }
}
