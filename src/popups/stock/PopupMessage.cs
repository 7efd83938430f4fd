/*
 * Opens a popup with a title and one message. Open hands Fill to the popup manager as a callback,
 * and Fill sets title, message and sort order on the popup it receives. SetMessage only stores the
 * text and raises a flag; ProcessContent writes the text to the view and lowers the flag, so an
 * unchanged message is not set again at each update.
 */
using com.hud.popup;
using view;
using static com.applicationtext.ApplicationText;

namespace com.gui;

/// <summary>A notice with a title and one message, above all other popups.</summary>
public class PopupMessage : Content
{
    public const string PrefabName = "ui/popup/content/common/content_message";

    public delegate void OnCompletedLoadContent(PopupMessage content);

    PopupMessageView? _view;
    TextMessage? _message;
    /// <summary>
    /// Starts true, so the first ProcessContent writes the message even when SetMessage has not
    /// been called.
    /// </summary>
    bool _isNeedUpdateMessage = true;

    /// <summary>False when there is no popup manager to open it.</summary>
    public static bool Open(
        TextMessage title, TextMessage? message, Action? onCompletedPlayOut = null, Action? onCompletedPlayIn = null,
        OnCompletedLoadContent? onCompletedLoadContent = null)
    {
        return kernel.Popup.RequestPlayIn<PopupMessage>(FrameType.Simple, HeaderType.Simple, Fill, onCompletedPlayIn, onCompletedPlayOut);

        void Fill(Popup popup, PopupMessage content)
        {
            popup.Header!.SetTitle(title);
            content.SetMessage(message);
            // Writes the message now, so that the caller's callback below comes last and can
            // replace it, for example with SetMessageDirectly.
            content.ProcessContent();
            popup.SetSortingOrder((int)rna.OutGame.Priority.OverPopup);
            onCompletedLoadContent?.Invoke(content);
        }
    }

    /// <summary>Shows from the next update on.</summary>
    public void SetMessage(TextMessage? message)
    {
        _message = message;
        _isNeedUpdateMessage = true;
    }

    public void SetMessageDirectly(string text)
    {
        _view?.TextMessage.SetTextDirect(text);
        // Keeps the next update from writing _message over this text.
        _isNeedUpdateMessage = false;
    }

    protected override string GetPrefabName() => PrefabName;
    protected override int GetBackKeyPriorityForPopup() => 10;

    protected override bool InitializeUI()
    {
        _view = GetView<PopupMessageView>();
        return _view != null || UiLog.Fail("PopupMessageView not found.");
    }

    protected override void ProcessContent()
    {
        if (_isNeedUpdateMessage) _view?.TextMessage.SetText(_message);
        _isNeedUpdateMessage = false;
    }

    protected override void TermContent()
    {
        _view = null;
        _message = null;
    }
}
