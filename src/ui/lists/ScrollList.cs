using Zarvo.Engine;

namespace kx.frontend.gui.scroll;

/// <summary>
/// Shows many rows of one size with a few cells, and can snap to a cell after a drag. It lies on the content of a
/// <see cref="CustomScrollRect"/>, whose first child is the cell; the owner sets it up before it starts. The scroll position falls as the
/// list advances.
/// </summary>
public class Base : Behaviour
{
    /// <summary>The speed of a snap, in canvas units a frame.</summary>
    public const float DefaultSpanFrameSpeed = 24;

    public enum Direction { Vertical, Horizontal, Max }

    /// <summary>Where a list stood, so that it can be opened there again.</summary>
    public class Backup
    {
        public float anchored_position_, diff_pre_frame_pos_;
        public int current_cell_no_;
        public List<Vec2> cell_positions_ = [];

        public void Term() => cell_positions_.Clear();
    }

    readonly List<RectNode> cell_list_ = [];
    CustomScrollRect? scroll_rect_;
    Action<int>? instantiate_num_callback_;
    int instantiate_num_ = 1, cell_num_ = 1, current_cell_no_;
    float cell_size_;
    /// <summary>The scroll position at which the first cell stands at the start of the visible part.</summary>
    float diff_pre_frame_pos_;
    /// <summary>The distance that a running snap still has to go.</summary>
    float span_left_;
    bool auto_calculate_instantiate_num_ = true, ready_scroll_span_, is_scroll_drag_;

    public Direction direction { get; set; } = Direction.Max;
    /// <summary>The margin before the first cell, in canvas units.</summary>
    public float cell_offset { get; set; }
    public Backup? backup { get; set; }
    public float span_frame_speed { get; set; } = DefaultSpanFrameSpeed;
    /// <summary>The length of the visible part, in canvas units.</summary>
    public float mask_range { get; set; }
    /// <summary>Whether the list snaps to a cell after a drag.</summary>
    public bool scroll_span { get; set; }
    public IReadOnlyList<RectNode> cell_list => cell_list_;

    /// <summary>The number of rows.</summary>
    public int cell_num
    {
        get => cell_num_;
        set
        {
            cell_num_ = value;
            RefreshCellData();
        }
    }

    /// <summary>Sets the number of cells, which otherwise follows from the visible length.</summary>
    public virtual bool SetInstantiateNum(int num)
    {
        if (num >= 1)
        {
            instantiate_num_ = num;
            auto_calculate_instantiate_num_ = false;
        }
        return num >= 1;
    }

    /// <summary>Calls back once with the number of cells, as soon as it is known. False while another callback waits.</summary>
    public virtual bool GetInstantiateNum(Action<int>? callback)
    {
        if (instantiate_num_callback_ != null) return false;
        instantiate_num_callback_ = callback;
        return callback != null;
    }

    public void CheckInstantiateNum()
    {
        if (auto_calculate_instantiate_num_ && cell_size_ > 1) instantiate_num_ = (int)(mask_range / (cell_size_ - 1)) + 2;
    }

    public bool SetScroll(bool scroll)
    {
        scroll_rect_?.Enabled = scroll;
        return scroll_rect_ != null;
    }

    public virtual bool GetBackup([NotNullWhen(true)] ref Backup? backup)
    {
        backup = cell_list_.Count == 0 ? null : backup ?? new();
        if (backup == null) return false;
        backup.anchored_position_ = GetAnchoredPosition();
        backup.diff_pre_frame_pos_ = diff_pre_frame_pos_;
        backup.current_cell_no_ = current_cell_no_;
        backup.cell_positions_ = cell_list_.ConvertAll(cell => cell.Anchored);
        return true;
    }

    /// <summary>Goes back to a saved place. A backup with another number of cells is ignored.</summary>
    public virtual void Restore(Backup? backup)
    {
        if (TakePlaces(backup)) RefreshCellData();
    }

    public void RefreshCellData()
    {
        if (scroll_rect_ == null) return;
        SetupRectTransform();
        for (var i = 0; i < cell_list_.Count; i++) OnUpdateCell(current_cell_no_ + i, cell_list_[i]);
    }

    public virtual void Term()
    {
        foreach (var cell in cell_list_)
            if (cell.TryGet<CellBase>(out var filled)) filled.Term();
        cell_list_.Clear();
        scroll_rect_?.Term();
        scroll_rect_ = null;
        instantiate_num_callback_ = null;
    }

    RectNode Content => (RectNode)Node;

    protected virtual bool IsVertical() => direction == Direction.Vertical;
    protected virtual float GetAnchoredPosition() => IsVertical() ? -Content.Anchored.Y : Content.Anchored.X;
    protected virtual void SetAnchoredPosition(float position) => Content.Anchored = MakeAnchoredPosition(position);
    protected virtual Vec2 MakeAnchoredPosition(float position) => IsVertical() ? new(0, -position) : new(position, 0);

    protected override void OnStarted()
    {
        if (!Init()) return;
        SetupRectTransform();
        SetupScrollRect();
        CreateCellList();
        CheckInstantiateNumCallback();
    }

    protected override void Update()
    {
        if (scroll_rect_ == null) return;
        CheckInstantiateNumCallback();
        if (cell_num_ <= 1) return;
        UpdateScroll();
        CheckScrollSpan();
        StepScrollSpan();
    }

    protected virtual bool Init()
    {
        if (Node is not RectNode { Children: [RectNode cell, ..] }) return false;
        for (var node = Node; node != null && scroll_rect_ == null; node = node.Parent) node.TryGet(out scroll_rect_);
        scroll_rect_?.on_initialize_drag_ = _ =>
        {
            is_scroll_drag_ = true;
            span_left_ = 0;
        };
        scroll_rect_?.on_end_drag_ = _ =>
        {
            is_scroll_drag_ = false;
            ready_scroll_span_ = true;
        };
        cell_size_ = IsVertical() ? cell.Size.Y : cell.Size.X;
        return scroll_rect_ != null;
    }

    protected virtual void SetupRectTransform()
    {
        if (direction == Direction.Max) return;
        var content = Content;
        var length = cell_size_ * cell_num_ + 2 * cell_offset;
        (content.AnchorMin, content.AnchorMax, content.Pivot, content.Size) = IsVertical()
            ? (new Vec2(0, 1), Vec2.One, new Vec2(0.5f, 1), content.Size with { Y = length })
            : (Vec2.Zero, new Vec2(0, 1), new Vec2(0, 0.5f), content.Size with { X = length });
    }

    protected virtual void SetupScrollRect()
    {
        scroll_rect_!.Vertical = IsVertical();
        scroll_rect_.Horizontal = direction == Direction.Horizontal;
        scroll_rect_.Content = Content;
        scroll_rect_.Elastic = true;
    }

    protected virtual void CheckInstantiateNumCallback()
    {
        var callback = instantiate_num_callback_;
        instantiate_num_callback_ = null;
        callback?.Invoke(instantiate_num_);
    }

    protected virtual void CreateCellList()
    {
        CheckInstantiateNum();
        var template = (RectNode)Node.Children[0];
        for (var i = 0; i < instantiate_num_; i++)
        {
            cell_list_.Add(i == 0 ? template : template.Copy());
            if (i > 0) cell_list_[i].Name = $"{template.Name}{i}";
            cell_list_[i].Anchored = PlaceOf(i);
        }
        TakePlaces(backup);
        for (var i = 0; i < cell_list_.Count; i++) InitCell(current_cell_no_ + i, cell_list_[i]);
    }

    protected virtual void InitCell(int count, RectNode cell) => OnUpdateCell(count, cell);

    protected virtual void OnUpdateCell(int count, RectNode cell)
    {
        cell.Active = count >= 0 && count < cell_num_;
        if (cell.Active) FindCell(cell)?.UpdateCell(count);
    }

    protected virtual void UpdateScroll()
    {
        while (cell_list_.Count + current_cell_no_ < cell_num_ && GetAnchoredPosition() - diff_pre_frame_pos_ < -(cell_size_ + cell_offset))
        {
            diff_pre_frame_pos_ -= cell_size_;
            Recycle(0, cell_list_.Count - 1, current_cell_no_++ + cell_list_.Count);
        }
        while (current_cell_no_ > 0 && GetAnchoredPosition() - diff_pre_frame_pos_ > -cell_offset)
        {
            diff_pre_frame_pos_ += cell_size_;
            Recycle(cell_list_.Count - 1, 0, --current_cell_no_);
        }
    }

    /// <summary>Starts a snap to the nearest cell once a drag has ended and the list moves by less than half a cell a second.</summary>
    protected virtual void CheckScrollSpan()
    {
        if (!scroll_span || !ready_scroll_span_ || is_scroll_drag_ || scroll_rect_!.Velocity.Length > cell_size_ / 2) return;
        ready_scroll_span_ = false;
        var position = GetAnchoredPosition();
        span_left_ = MathF.Ceiling(position / cell_size_ - 0.5f) * cell_size_ - position;
    }

    void StepScrollSpan()
    {
        if (span_left_ == 0) return;
        var step = Math.Clamp(span_left_, -span_frame_speed, span_frame_speed);
        span_left_ -= step;
        SetAnchoredPosition(GetAnchoredPosition() + step);
        scroll_rect_!.Stop();
    }

    Vec2 PlaceOf(int row) => MakeAnchoredPosition(cell_offset + row * cell_size_);

    void Recycle(int from, int to, int row)
    {
        var cell = cell_list_[from];
        cell_list_.RemoveAt(from);
        cell_list_.Insert(to, cell);
        cell.Anchored = PlaceOf(row);
        OnUpdateCell(row, cell);
    }

    bool TakePlaces(Backup? saved)
    {
        if (cell_list_.Count == 0 || saved?.cell_positions_.Count != cell_list_.Count) return false;
        diff_pre_frame_pos_ = saved.diff_pre_frame_pos_;
        current_cell_no_ = saved.current_cell_no_;
        SetAnchoredPosition(saved.anchored_position_);
        for (var i = 0; i < cell_list_.Count; i++) cell_list_[i].Anchored = saved.cell_positions_[i];
        return true;
    }

    // Unlike Node.All, this allocates nothing while the list scrolls.
    static CellBase? FindCell(Node node)
    {
        if (node.TryGet<CellBase>(out var cell)) return cell;
        for (var i = 0; i < node.Children.Count && cell == null; i++) cell = FindCell(node.Children[i]);
        return cell;
    }
}
