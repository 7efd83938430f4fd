/*
 * Asks a yes/no question and runs the action of the pressed button. The Initialize methods for
 * texts, buttons and options only store values; Open writes the texts to the view, at once or when
 * loading ends. InitializeUI finds the view on the canvas and ties both buttons to Answer, which
 * decides by the options whether to close first. The back key does not go through Answer.
 */
using view;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;

namespace com.gui;

/// <summary>A yes/no dialog on a canvas of its own, above the popups of the popup manager.</summary>
public class PopupDialog : PopupBase
{
    public const string PrefabName = "ui/popup/common/popup_dialog";

    /// <summary>After which answers the caller closes the dialog; then the action also stays for later presses.</summary>
    [Flags]
    public enum Options { None = 0, ControlYesButton = 1, ControlNoButton = 2 }

    protected PopupDialogView? _view;

    TextMessage? _yesButton, _noButton, _title, _message;
    Options _options;

    public Action? OnPressedYes { get; set; }
    public Action? OnPressedNo { get; set; }

    // These show at the next Open. A button without a label is hidden.
    public void InitializeText(TextMessage? title, TextMessage? message)
    {
        _title = title;
        _message = message;
    }

    public void InitializeButton(TextMessage? yesButton, TextMessage? noButton)
    {
        _yesButton = yesButton;
        _noButton = noButton;
    }

    public void InitializeOptions(Options options) => _options = options;

    public void InitializeAllText(TextMessage? yesButton, TextMessage? noButton, TextMessage? title, TextMessage? message)
    {
        InitializeButton(yesButton, noButton);
        InitializeText(title, message);
    }

    public static void SetText(Text uiText, string text) => uiText.Content = text;

    /// <summary>Opens it now, or as soon as it has loaded.</summary>
    public override void Open(Action? onComplete = null)
    {
        if (!IsCompletedLoad)
        {
            // Assigning replaces an earlier waiting callback. The stored texts are read only when
            // it runs, so they may still change until then.
            OnCompletedLoad = () => Open(onComplete);
            return;
        }
        // A null title leaves the title widget as it is, whereas a null message hides the message
        // area.
        if (_title != null) _view!.TextTitle?.SetText(_title);
        _view!.ShowMessage(_message);
        popup.Dialog.SetupButton(_view.BtnR, _view.TextBtnR, _yesButton);
        popup.Dialog.SetupButton(_view.BtnL, _view.TextBtnL, _noButton);
        base.Open(onComplete);
    }

    protected virtual bool InitializePopupUI() => true;

    protected override string GetPrefabName() => PrefabName;

    protected override bool InitializeUI()
    {
        canvas_base_canvas_!.SetCanvasSortOrder((int)rna.OutGame.Priority.OverPopup);
        if (!canvas_base_canvas_.TryGet(out _view) || !_view.IsValid()) return UiLog.Fail("PopupDialogView not found.");
        // The lambda reads OnPressedYes at the press, so an action set after loading is used too.
        _view.BtnR?.Clicked += () => Answer(Options.ControlYesButton, OnPressedYes, () => OnPressedYes = null);
        _view.BtnL?.Clicked += () => Answer(Options.ControlNoButton, OnPressedNo, () => OnPressedNo = null);
        return InitializePopupUI();
    }

    protected override bool HandleBackKeyForPopup(out bool handled)
    {
        if (OnPressedNo != null) OnPressedNo();
        else Close();
        return handled = true;
    }

    protected override void PopupBaseTerm()
    {
        OnPressedYes = null;
        OnPressedNo = null;
    }

    void Answer(Options control, Action? action, Action forget)
    {
        // Closing and forgetting come before the action, which still runs because it was passed in
        // as an argument. A new handler that the action sets is thus not wiped afterwards. With
        // ControlYesButton set, a yes press skips both and just runs the action.
        if (!_options.HasFlag(control))
        {
            Close();
            forget();
        }
        action?.Invoke();
    }
}
