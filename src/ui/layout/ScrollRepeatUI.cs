using Zarvo.Engine;

/// <summary>Covers the design size with a grid of one node and scrolls that grid without end.</summary>
public class ScrollRepeatUI : RepeatBase
{
    /// <summary>The corner of the grid in which the target lies.</summary>
    public enum Position { None, TopLeft, TopRight, BottomLeft, BottomRight }

    public Position position_;
    /// <summary>Columns and rows beyond those that cover the design size; the grid jumps back by as many.</summary>
    public int reserve_h_, reserve_v_;
    /// <summary>How far the grid moves in each frame, in canvas units.</summary>
    public Vec2 scroll_direction_;

    (RectNode Tile, Vec2 Home)[] tiles_ = [];
    Vec2 scroll_value_, scroll_range_;

    public bool ChangeSprite(int num) => ForEachImage(image => image.ChangeSprite(num));
    public bool ResetSprite() => ForEachImage(image => image.ResetSprite());

    protected override void OnStarted()
    {
        if (Target is not { Size: { X: > 0, Y: > 0 } size } target || position_ == Position.None || reserve_h_ < 0 || reserve_v_ < 0
            || GetCanvasScale() is not { } design) return;
        var step = size * new Vec2(
            position_ is Position.TopLeft or Position.BottomLeft ? 1 : -1, position_ is Position.TopLeft or Position.TopRight ? -1 : 1);
        for (var row = 0; row < MathF.Ceiling(design.Y / size.Y) + reserve_v_; row++)
            for (var column = row == 0 ? 1 : 0; column < MathF.Ceiling(design.X / size.X) + reserve_h_; column++)
                AddCopy(step * new Vec2(column, row));
        tiles_ = [.. clone_list_.Prepend(target).Select(tile => (tile, tile.Anchored))];
        scroll_range_ = size * new Vec2(reserve_h_, reserve_v_);
    }

    protected override void Update()
    {
        foreach (var (tile, home) in tiles_) tile.Anchored = home + scroll_value_;
        scroll_value_ += scroll_direction_;
        scroll_value_ = new(Wrap(scroll_value_.X, scroll_range_.X), Wrap(scroll_value_.Y, scroll_range_.Y));
    }

    static float Wrap(float value, float range) => MathF.Abs(value) >= range ? value - MathF.Sign(value) * range : value;

    bool ForEachImage(Action<CustomMultiImage> change)
    {
        foreach (var (tile, _) in tiles_)
            if (tile.All<CustomMultiImage>() is [var image, ..]) change(image);
        return tiles_.Length > 0;
    }
}
