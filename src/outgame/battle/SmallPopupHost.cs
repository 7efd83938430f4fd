using com.outgame.basic;
using com.popup;
using Key = rna.GlobalCOM.Type;

namespace com.outgame.battle;

/// <summary>Shows one content at a time in the shared small popup. Their owner keeps and updates the contents.</summary>
public sealed class SmallPopupHost
{
    ContentBase? content_;
    Action? on_closed_;
    bool is_closing_;

    static Small Popup => Utility.GetComponent<Small>(Key.PopupSmall)!;

    /// <summary>Does nothing while another content is shown.</summary>
    /// <param name="offset_y">Canvas units by which the popup stands above the middle.</param>
    public void Open(ContentBase content, float offset_y = 0, Action? on_opened = null)
    {
        if (content_ != null) return;
        content_ = content;
        Popup.on_finish_open_ = on_opened;
        Popup.on_finish_close_ = OnClosed;
        Popup.on_click_close_ = () => Close();
        Popup.auto_close = false;
        Popup.AddContent(content, 0, offset_y);
        Popup.SetAnimation(true);
    }

    /// <summary>Plays the popup out and then runs the action; only the first call counts. False when nothing is shown.</summary>
    public bool Close(Action? then = null)
    {
        if (content_ == null || is_closing_) return content_ != null;
        is_closing_ = true;
        on_closed_ = then;
        Popup.SetAnimation(false);
        return true;
    }

    /// <summary>Whether this content is shown and not yet leaving.</summary>
    public bool Shows(ContentBase content) => content_ == content && !is_closing_;

    public void Term()
    {
        if (content_ != null) Popup.RemoveContent(content_);
        Utility.TermComponent(Key.PopupSmall);
    }

    void OnClosed()
    {
        Popup.RemoveContent(content_);
        var then = on_closed_;
        content_ = null;
        on_closed_ = null;
        is_closing_ = false;
        then?.Invoke();
    }
}
