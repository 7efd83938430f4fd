/*
 * Lends ready headers by type, and clears the title and the tie to the frame when one comes back.
 */
namespace com.hud.popup;

/// <summary>The pool of headers.</summary>
public class HeaderSet : PiecePool<Header>
{
    public bool BorrowHeader(HeaderType type, [NotNullWhen(true)] out Header? header)
    {
        header = Borrow(each => each.GetHeaderType() == type);
        header?.Reset();
        return header != null;
    }

    public bool ReturnHeader(Header? header) => Return(header) && header.SetTitle(null) && header.DisconnectFrame();

    /// <summary>
    /// For the manager's 9 this runs three times with 3, which makes 45 headers.
    /// </summary>
    private protected override void AddOfEachType(int count)
    {
        AddPieces<header.Continue>(count);
        AddPieces<header.Cute>(count);
        AddPieces<header.Separate>(count);
        AddPieces<header.Pause>(count);
        AddPieces<header.Simple>(count);
    }
}
