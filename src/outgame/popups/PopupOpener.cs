using com.hud.popup;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.popup;

/// <summary>Opens a content in one of the two usual frames, with its title and buttons.</summary>
public static class PopupOpener
{
    public static TextMessage Ok => TypeCommon.e_Common_Screen_Ok;
    public static TextMessage Cancel => TypeCommon.e_CommonCancel;

    /// <summary>Opens a content in the wide frame with the close button.</summary>
    /// <param name="fill">Runs when the content has loaded, just before it plays in.</param>
    public static void Simple<T>(TextMessage title, Action<Popup, T>? fill = null, Action? onPlayedIn = null, Action? onClosed = null)
        where T : Content, new() =>
        kernel.Popup.RequestPlayIn<T>(FrameType.Simple, HeaderType.Simple, (popup, content) =>
        {
            popup.Header!.SetTitle(title);
            fill?.Invoke(popup, content);
        }, onPlayedIn, onClosed);

    /// <summary>Opens a content in the narrow frame with two answers. An answer without a label is hidden.</summary>
    public static void Cute<T>(
        TextMessage title, TextMessage? yes, TextMessage? no, Action<Popup, T>? fill = null, Action? onPlayedIn = null, Action? onClosed = null)
        where T : Content, new() =>
        kernel.Popup.RequestPlayIn<T>(FrameType.Cute, HeaderType.Cute, (popup, content) =>
        {
            popup.Header!.SetTitle(title);
            popup.Frame!.SetEnablePositiveButton(yes != null);
            popup.Frame.SetPositiveButtonText(yes);
            popup.Frame.SetEnableNegativeButton(no != null);
            popup.Frame.SetNegativeButtonText(no);
            fill?.Invoke(popup, content);
        }, onPlayedIn, onClosed);

    /// <summary>Asks a question. The action runs once the dialog has closed, so it may open and close other popups.</summary>
    public static void Ask(TextMessage title, TextMessage body, TextMessage yes, Action onYes, TextMessage? no = null, Action? onNo = null)
    {
        var isYes = false;
        Cute<Dialog>(title, yes, no ?? Cancel, (_, dialog) =>
        {
            dialog.InitializeText(body);
            dialog.OnPressedYes = () => isYes = kernel.Popup.RequestPlayOut();
        }, onClosed: () =>
        {
            if (isYes) onYes();
            else onNo?.Invoke();
        });
    }

    /// <summary>Says that something went wrong, where there is nothing more useful to say.</summary>
    public static void TellFailure(Action? onClosed = null) =>
        gui.PopupMessage.Open(TypeError.e_ErrorTitle, TypeError.e_ErrorText, onClosed);

    /// <summary>Shows a folder of the game in the system's file manager, or says where it lies.</summary>
    public static void ShowFolder(TextMessage title, string folder)
    {
        if (Zarvo.Engine.Platform.OpenFolder(folder)) kernel.SceneManager.ResetButtonControl();
        else Tell(title, new(TypeCommon.e_CommonFolderText, folder));
    }

    /// <summary>A dialog with only "OK".</summary>
    public static void Tell(TextMessage title, TextMessage body, Action? onClosed = null) => Cute<Dialog>(title, Ok, null, (_, dialog) =>
    {
        dialog.InitializeText(body);
        dialog.OnPressedYes = () => kernel.Popup.RequestPlayOut();
    }, onClosed: onClosed);
}
