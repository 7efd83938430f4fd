using Zarvo.Engine;

namespace com.table;

/// <summary>
/// A list in the scroll view on its node that has only as many cells as can be seen: a cell that leaves at one end is refilled at the
/// other. A subclass fills <see cref="tableData"/>, gives the sizes of its items and calls <see cref="UpdateContents"/>.
/// </summary>
public class TableViewController<TData, TContext> : TableLayout
{
    protected List<TData> tableData = [];
    protected TContext context = default!;

    /// <summary>The live cells, from the start of the list to its end.</summary>
    protected readonly LinkedList<TableViewCell<TData, TContext>> _cells = [];

    // The span that counts as visible. Positions along the list are measured from the start of the content towards later items.
    float _visibleStart, _visibleEnd;

    public virtual void SetContext(TContext context) => this.context = context;

    public void InitializeScrollPosition(Vec2 pos) => Content.Anchored = pos;
    public void StopMovement() => CachedScrollRect.Stop();

    /// <summary>Lays the table out again after its items have changed.</summary>
    /// <param name="reset">The first cell goes back to the first item; the scroll position is the caller's to reset.</param>
    public virtual void UpdateContents(bool reset)
    {
        UpdateContentSize();
        UpdateVisibleRect();
        if (_cells.First?.Value is not { } first) CreateFirstCell();
        else
        {
            // A cell whose item is gone has no place from which to go on.
            var (index, start) = reset || first.DataIndex >= tableData.Count ? (0, StartPadding) : (first.DataIndex, StartOf(first));
            foreach (var cell in _cells)
            {
                Show(cell, index++, start);
                start = EndOf(cell) + cellSpacing;
            }
        }
        FillVisibleRectWithCells();
    }

    public void OnScrollPosChanged(Vec2 scrollPos)
    {
        UpdateVisibleRect();
        FillVisibleRectWithCells();
    }

    public virtual void Term() { }

    /// <summary>The height of an item, or its width in a table that scrolls sideways.</summary>
    protected virtual float CellSizeAtIndex(int index) => 0;

    protected override void OnCreated()
    {
        if (CachedScrollRect.Vertical == CachedScrollRect.Horizontal) Log.Error("Vertical と Horizontal の値が同じ場合はサポートされません");
    }

    protected override void OnStarted()
    {
        cellBase?.Active = false;
        CachedScrollRect.Scrolled += OnScrollPosChanged;
    }

    protected override void OnDestroyed() => Term();

    RectNode Content => CachedScrollRect.Content!;
    float StartPadding => isVertical ? padding.Top : padding.Left;

    float StartOf(TableViewCell<TData, TContext> cell) => isVertical ? -cell.Top.Y : cell.Left.X;
    float EndOf(TableViewCell<TData, TContext> cell) => isVertical ? -cell.Bottom.Y : cell.Right.X;

    void UpdateContentSize()
    {
        var length = StartPadding + (isVertical ? padding.Bottom : padding.Right) + Math.Max(0, tableData.Count - 1) * cellSpacing;
        for (var i = 0; i < tableData.Count; i++) length += CellSizeAtIndex(i);
        Content.Size = isVertical ? Content.Size with { Y = length } : Content.Size with { X = length };
    }

    void UpdateVisibleRect()
    {
        var at = Content.Anchored;
        var view = CachedRectTransform.Area;
        var more = visibleRectPadding;
        (_visibleStart, _visibleEnd) = isVertical
            ? (at.Y - more.Top, at.Y + view.Height + more.Bottom)
            : (-at.X - more.Left, -at.X + view.Width + more.Right);
    }

    // Creates the cell of the first item that reaches into the visible span, or of the last one when the list ends before it.
    void CreateFirstCell()
    {
        if (tableData.Count == 0) return;
        var index = 0;
        var start = StartPadding;
        while (index < tableData.Count - 1 && start + CellSizeAtIndex(index) < _visibleStart) start += CellSizeAtIndex(index++) + cellSpacing;
        var node = CreateCell();
        Show(node.Value, index, start);
        _cells.AddLast(node);
    }

    // Adds cells at both ends: where sizes differ, the same span may need more cells than before. A cell is created only when none is free.
    void FillVisibleRectWithCells()
    {
        if (_cells.Count == 0) return;
        while (_cells.Last!.Value is var last && last.DataIndex + 1 < tableData.Count && EndOf(last) + cellSpacing <= _visibleEnd)
        {
            var index = last.DataIndex + 1;
            var start = EndOf(last) + cellSpacing;
            var node = EndOf(_cells.First!.Value) < _visibleStart ? Take(_cells.First) : CreateCell();
            Show(node.Value, index, start);
            _cells.AddLast(node);
        }
        while (_cells.First!.Value is var first && first.DataIndex > 0 && StartOf(first) - cellSpacing >= _visibleStart)
        {
            var index = first.DataIndex - 1;
            var end = StartOf(first) - cellSpacing;
            var node = StartOf(_cells.Last!.Value) > _visibleEnd ? Take(_cells.Last) : CreateCell();
            Show(node.Value, index, end - (index < tableData.Count ? CellSizeAtIndex(index) : EndOf(node.Value) - StartOf(node.Value)));
            _cells.AddFirst(node);
        }
    }

    LinkedListNode<TableViewCell<TData, TContext>> Take(LinkedListNode<TableViewCell<TData, TContext>> node)
    {
        _cells.Remove(node);
        return node;
    }

    LinkedListNode<TableViewCell<TData, TContext>> CreateCell()
    {
        var copy = cellBase!.Copy();
        foreach (var button in copy.All<Button>(activeOnly: true)) button.Enabled = button.Interactable = true;
        copy.Active = true;
        var cell = copy.Get<TableViewCell<TData, TContext>>();
        cell.SetContext(context);
        return new(cell);
    }

    void Show(TableViewCell<TData, TContext> cell, int index, float start)
    {
        cell.DataIndex = index;
        cell.Node.Active = index >= 0 && index < tableData.Count;
        if (cell.Node.Active)
        {
            cell.UpdateContent(tableData[index]);
            if (isVertical) cell.Height = CellSizeAtIndex(index);
            else cell.Width = CellSizeAtIndex(index);
        }
        if (isVertical) cell.Top = new(0, -start);
        else cell.Left = new(start, 0);
    }
}
