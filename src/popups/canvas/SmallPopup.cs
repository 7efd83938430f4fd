/*
 * Adjusts the repeat component after the base has bound it, since repeat_ is null until that
 * succeeds.
 */
namespace com.popup;

/// <summary>The canvas popup with a shorter background.</summary>
public class Small : Base
{
    public const int RepeatNum = 23;
    public const float OffsetY = -43;

    protected override bool CanvasWaitLoading()
    {
        if (!base.CanvasWaitLoading()) return false;
        repeat_!.repeat_num = RepeatNum;
        repeat_.offset_y = OffsetY;
        return true;
    }
}
