using com.hud.popup;
using static com.applicationtext.ApplicationText;

namespace com.error;

/// <summary>Opens the dialogs of the error handlers: above all other popups, and deaf to the back key.</summary>
static class ErrorDialog
{
    public const int kSortingOrder = (int)rna.OutGame.Priority.OverPopup;

    /// <summary>A button with its action, which runs after the dialog was asked to close, or while it stays.</summary>
    public sealed record Choice(TextMessage Text, Action? Action, bool Closes = true);

    /// <summary>Opens a dialog; false when there is no popup manager yet.</summary>
    /// <param name="onClosed">Runs however the dialog was closed, also by a change of scene.</param>
    public static bool Open(TextMessage title, TextMessage message, Choice yes, Choice? no = null, Action? onClosed = null)
    {
        return kernel.Popup.RequestPlayIn<popup.Dialog>(FrameType.Cute, HeaderType.Cute, Fill, null, onClosed);

        void Fill(Popup shown, popup.Dialog dialog)
        {
            var frame = shown.Frame!;
            shown.Header!.SetTitle(title);
            shown.SetSortingOrder(kSortingOrder);
            frame.SetEnablePositiveButton(true);
            frame.SetPositiveButtonText(yes.Text);
            frame.SetEnableNegativeButton(no != null);
            if (no != null) frame.SetNegativeButtonText(no.Text);
            dialog.SetSupportBackKey(false);
            dialog.InitializeText(message);
            dialog.OnPressedYes = () => Choose(yes);
            dialog.OnPressedNo = () => Choose(no);
        }
    }

    static void Choose(Choice? choice)
    {
        // The dialog lies above the touch filter, but cannot close while it opens.
        if (!kernel.Popup.IsClosable(out var isClosable) || !isClosable) choice = null;
        if (choice is { Closes: true }) kernel.Popup.RequestPlayOut();
        else kernel.SceneManager.ResetButtonControl();
        choice?.Action?.Invoke();
    }
}
