using com.applicationtext;
using com.gui;
using com.hud.popup;
using view;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;

namespace com.popup;

/// <summary>A message with actions for the frame's two buttons. An action closes the dialog itself; "no" without an action closes it too.</summary>
public class Dialog : Content
{
    public const string PrefabName = "ui/popup/content/common/content_dialog";

    /// <summary>
    /// After which answers the caller closes the dialog, which only the OnPressedButton… methods heed, not the frame's buttons; and whether the
    /// player must choose one of the buttons, so that the back key does not mean "no".
    /// </summary>
    [Flags]
    public enum Options { None = 0, ControlYesButton = 1, ControlNoButton = 2, MustChoose = 4 }

    protected PopupDialogView? _view;

    Options _options;

    public Action? OnPressedYes { get; set; }
    public Action? OnPressedNo { get; set; }

    /// <summary>Shows a message; without one its area is hidden.</summary>
    public void InitializeText(TextMessage? message) => _view?.ShowMessage(message);

    public void SetBodyText(TextMessage? message)
    {
        _view?.RTFRootMessageText.Active = true;
        _view?.TextMessage.SetText(message);
    }

    public void InitializeOptions(Options options)
    {
        _options = options;
        SetSupportBackKey(!options.HasFlag(Options.MustChoose));
    }

    public void OnPressedButtonYes() => Answer(Options.ControlYesButton, OnPressedYes, () => OnPressedYes = null);
    public void OnPressedButtonNo() => Answer(Options.ControlNoButton, OnPressedNo, () => OnPressedNo = null);

    public void SetActiveItemThumbnail(bool active) => _view?.RootThumbnailObject.Active = _view.RootThumbnailCaptionObject.Active = active;

    /// <summary>Shows the button with this label, or hides it when there is none.</summary>
    public static void SetupButton(Button? btn, ApplicationText? textBtn, TextMessage? message)
    {
        btn?.Node.Active = textBtn != null && message != null;
        if (message != null) textBtn?.SetTextId(message.TextType, message.TextId);
    }

    public static void SetText(Text uiText, string text) => uiText.Content = text;

    [MemberNotNullWhen(true, nameof(_view))]
    public bool CheckValidView() => _view != null && _view.IsValid();

    public override void NotifyClickPositiveButton()
    {
        if (OnPressedYes != null) OnPressedYes();
        else kernel.SceneManager.ResetButtonControl();
    }

    public override void NotifyClickNegativeButton()
    {
        if (OnPressedNo != null) OnPressedNo();
        else kernel.Popup.RequestPlayOut();
    }

    protected virtual bool InitializePopupUI() => true;

    protected override string GetPrefabName() => PrefabName;

    protected override bool InitializeUI()
    {
        _view = GetView<PopupDialogView>();
        if (!CheckValidView()) return UiLog.Fail("PopupDialogView not found.");
        InitializeText(null);
        SetActiveItemThumbnail(false);
        return InitializePopupUI();
    }

    protected override bool HandleBackKeyForPopup(out bool handled)
    {
        NotifyClickNegativeButton();
        return handled = true;
    }

    protected override void TermContent()
    {
        OnPressedYes = null;
        OnPressedNo = null;
        _view = null;
    }

    void Answer(Options control, Action? action, Action forget)
    {
        var closes = !_options.HasFlag(control);
        if (closes) kernel.Popup.RequestPlayOut();
        action?.Invoke();
        if (closes) forget();
    }
}
