/*
 * Lends ready frames by type from a stock made in advance, and resets each one both when it leaves
 * and when it comes back.
 */
namespace com.hud.popup;

/// <summary>The pool of frames.</summary>
public class FrameSet : PiecePool<Frame>
{
    public bool BorrowFrame(FrameType type, [NotNullWhen(true)] out Frame? frame)
    {
        frame = Borrow(each => each.GetFrameType() == type);
        if (frame == null || !frame.GetRoot(out var root)) return false;
        root.Name = $"{type}_{frame.Id}";
        root.SetParent(null, keepWorld: false);
        frame.Reset();
        return true;
    }

    public bool ReturnFrame(Frame? frame)
    {
        // False for null or a frame not on loan, so a second return changes nothing.
        if (!Return(frame)) return false;
        frame.Reset();
        return frame.PutAway();
    }

    private protected override void AddOfEachType(int count)
    {
        AddPieces<frame.Simple>(count);
        AddPieces<frame.Tessarunvald>(count);
        AddPieces<frame.Separate>(count);
        AddPieces<frame.Cute>(count);
    }
}
