/*
 * Passes calls to the popup manager, which is looked up anew for each call. Opening or closing a
 * popup only queues work that the manager takes up in later updates, so true means accepted, not
 * done. A caller either adds a content, opens it and deletes it itself, or names a content type
 * and lets the manager make and delete it. The yes/no dialog is built on the second way.
 */
using com.hud.popup;
using com.popup;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using OpenPopup = com.hud.popup.Popup;

namespace kernel;

/// <summary>Opens and closes popups; see <see cref="com.hud.popup.Manager"/>. Without a popup manager every operation is false.</summary>
public static class Popup
{
    public static bool AddContent<T>([NotNullWhen(true)] out T? content) where T : Content, new()
    {
        content = null;
        return Manager is { } manager && manager.AddContent(out content);
    }

    public static bool DeleteContent(Content? content) => Manager?.DeleteContent(content) ?? false;

    /// <summary>
    /// False for a null content. A queued popup can still be dropped later, as when nine are
    /// already open.
    /// </summary>
    public static bool RequestPlayIn(
        FrameType frameType, HeaderType headerType, Content? content, Action? onCompletedLoadContent, Action? onCompletedPlayIn,
        Action? onCompletedPlayOut, [NotNullWhen(true)] out OpenPopup? popup)
    {
        popup = null;
        return Manager is { } manager
            && manager.RequestPlayIn(frameType, headerType, content, onCompletedLoadContent, onCompletedPlayIn, onCompletedPlayOut, out popup);
    }

    public static bool RequestPlayIn<T>(
        FrameType frameType, HeaderType headerType, Action? onCompletedLoadContent, Action? onCompletedPlayIn, Action? onCompletedPlayOut,
        [NotNullWhen(true)] out OpenPopup? popup) where T : Content, new()
    {
        popup = null;
        return Manager is { } manager
            && manager.RequestPlayIn<T>(frameType, headerType, onCompletedLoadContent, onCompletedPlayIn, onCompletedPlayOut, out popup);
    }

    /// <summary>The same, for a caller that fills the popup and its content just before it plays in.</summary>
    public static bool RequestPlayIn<T>(
        FrameType frameType, HeaderType headerType, Action<OpenPopup, T> fill, Action? onCompletedPlayIn = null, Action? onCompletedPlayOut = null)
        where T : Content, new()
    {
        // The request only queues the popup, so this variable is set before the callback reads it
        // in a later update.
        OpenPopup? popup = null;
        return RequestPlayIn<T>(frameType, headerType, () => fill(popup!, (T)popup!.Content!), onCompletedPlayIn, onCompletedPlayOut, out popup);
    }

    /// <summary>Asks yes or no, above all other popups. Each answer closes the dialog and then runs its action.</summary>
    public static bool RequestPlayInDialog(
        TextMessage title, TextMessage? message, Dialog.Options option, Action? onClickPositiveButton, Action? onClickNegativeButton,
        Action? onCompletedPlayIn = null, Action? onCompletedPlayOut = null)
    {
        return RequestPlayIn<Dialog>(FrameType.Cute, HeaderType.Cute, Fill, onCompletedPlayIn, onCompletedPlayOut);

        // Runs once frame and header have been lent, so neither is null here.
        void Fill(OpenPopup popup, Dialog dialog)
        {
            popup.Frame!.SetPositiveButtonText(TypeCommon.e_YesBtn);
            popup.Frame.SetNegativeButtonText(TypeCommon.e_NoBtn);
            // Replaces the order given when the filter opened; if the popup below already lies
            // higher, the dialog goes 2 above that one instead.
            popup.SetSortingOrder((int)rna.OutGame.Priority.OverPopup);
            popup.Header!.SetTitle(title);
            dialog.InitializeText(message);
            dialog.InitializeOptions(option);
            dialog.OnPressedYes = () => CloseAndRun(onClickPositiveButton);
            dialog.OnPressedNo = () => CloseAndRun(onClickNegativeButton);
        }

        static void CloseAndRun(Action? action)
        {
            // The close is queued first; a popup that the action requests opens after it, and the
            // filter stays up between the two.
            RequestPlayOut();
            action?.Invoke();
        }
    }

    public static bool RequestPlayInDialogTextMessage(
        TypeDefine titleTextType, int titleTextId, TypeDefine messageTextType, int messageTextId, Dialog.Options option,
        Action? onClickPositiveButton, Action? onClickNegativeButton, Action? onCompletedPlayIn = null, Action? onCompletedPlayOut = null) =>
        RequestPlayInDialog(
            new(titleTextType, titleTextId), new(messageTextType, messageTextId), option, onClickPositiveButton, onClickNegativeButton,
            onCompletedPlayIn, onCompletedPlayOut);

    /// <summary>
    /// While a popup opens or closes this still gives true, though the manager drops the request.
    /// </summary>
    public static bool RequestPlayOut() => Manager?.RequestPlayOut() ?? false;
    public static bool RequestPlayOut(Content content) => Manager?.RequestPlayOut(content) ?? false;
    /// <summary>
    /// False means the action was not taken and will not run; ClosePopupWhenPreLoadScene then runs
    /// it itself.
    /// </summary>
    public static bool RequestPlayOutAll(Action? onCompleted) => Manager?.RequestPlayOutAll(onCompleted) ?? false;

    public static bool HasOpenPopup => Manager is { HasOpenPopup: true };

    /// <summary>The popup above all others; null while none is open.</summary>
    public static OpenPopup? Top => Manager?.TopPopup;

    /// <summary>
    /// The result tells whether a manager runs, the out value whether it is idle; without a manager
    /// both are false.
    /// </summary>
    public static bool IsWaiting(out bool isWaiting)
    {
        isWaiting = false;
        return Manager is { } manager && manager.IsWaiting(out isWaiting);
    }

    public static bool IsClosable(out bool isClosable) => IsWaiting(out isClosable);

    static Manager? Manager => COM.TryGetCOM<Manager>(rna.GlobalCOM.Type.PopupManager, out var manager) ? manager : null;
}
