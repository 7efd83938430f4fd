using Zarvo.Engine;

/// <summary>Repeats a node in one direction, as far as the longer side of the design size reaches.</summary>
public class RepeatUI : RepeatBase
{
    public enum Direction { None, Right, Left, Up, Down }

    public Direction direction_;
    /// <summary>The gap between two copies.</summary>
    public float repeat_interval_;
    /// <summary>The number of copies; 0 derives it from the design size.</summary>
    public uint force_repeat_num_;

    Vec2? canvas_scale_;

    /// <summary>Shows the copies that a screen of this orientation needs. False with a forced number, and before the start.</summary>
    /// <param name="vertical">Whether the screen is upright.</param>
    public bool UpdateTargetList(bool vertical)
    {
        if (canvas_scale_ is not { } design) return false;
        foreach (var copy in clone_list_) copy.Active = (vertical ? design.X : design.Y) >= copy.Anchored.X - copy.Size.X;
        return true;
    }

    protected override void OnStarted()
    {
        if (Target is not { } target || direction_ == Direction.None) return;
        var isFlat = direction_ is Direction.Right or Direction.Left;
        var length = isFlat ? target.Size.X : target.Size.Y;
        if (length <= 0) return;
        var step = (isFlat ? new Vec2(1, 0) : new Vec2(0, 1)) * (direction_ is Direction.Right or Direction.Up ? 1 : -1);
        if (force_repeat_num_ == 0) canvas_scale_ = GetCanvasScale();
        var count = canvas_scale_ is { } design ? MathF.Ceiling(MathF.Max(design.X, design.Y) / length) - 1 : force_repeat_num_;
        for (var i = 1; i <= count; i++) AddCopy(step * (length + repeat_interval_) * i);
        UpdateTargetList(true);
    }
}
