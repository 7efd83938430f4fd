/*
 * Gives a popup its title bar. TemplatePiece loads the template that the subclass names and calls
 * InitializeView, which finds the PopupHeader that the title methods write to. ConnectFrame moves
 * the copy into the frame's header place, and DisconnectFrame puts it back on the shelf.
 */
using com.applicationtext;
using Zarvo.Engine;

namespace com.hud.popup;

public enum HeaderType { Continue, Cute, Pause, Simple, Separate, Max }

/// <summary>The title bar of a popup.</summary>
public abstract class Header : TemplatePiece
{
    /// <summary>
    /// Null before the template is copied and after Term; the title methods then change nothing and
    /// return false.
    /// </summary>
    PopupHeader? _view;

    public abstract HeaderType GetHeaderType();

    /// <summary>Null clears the title.</summary>
    public bool SetTitle(ApplicationText.TextMessage? message)
    {
        _view?.TitleText.SetText(message);
        return _view != null;
    }

    public bool SetTextDirectly(string title)
    {
        _view?.TitleText.SetTextDirect(title);
        return _view != null;
    }

    /// <summary>
    /// A null frame gives false without a log entry, while a missing header place makes Connect log
    /// the failure.
    /// </summary>
    public bool ConnectFrame(Frame? frame) => frame != null && Connect(frame.GetHeaderLocale(out var locale) ? locale : null);
    public bool DisconnectFrame() => Disconnect();

    /// <summary>Shows the template's own title again, which is empty for most.</summary>
    internal void Reset()
    {
        SetTitle(null);
        _view?.TitleText.LoadFromSerialization();
    }

    protected abstract string GetHeaderResourcePath();

    private protected override string TemplatePath => GetHeaderResourcePath();
    private protected override bool InitializeView(Node root) => Require(out _view, "a component not found");

    protected override void Term()
    {
        _view = null;
        base.Term();
    }
}
