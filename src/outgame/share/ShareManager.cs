/*
 * Carries one share from the player's tap to its end. OnPressedShare covers the screen, then opens
 * the popup at once or first asks the screenshot component for a character's picture, whose
 * completion event opens the popup. Failures, cancelling and a finished post come together in
 * OnShareClose, which frees the manager for the next tap. The callbacks share _subject and
 * _isShareOpened; loading clears _subject, so it has to be prepared after that.
 */
using com.character;
using com.gui;
using com.hud.popup;
using com.popup;
using com.popup.share;
using kx.gameplay.com;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.share;

/// <summary>Shares one play or character at a time. Its owner lets it load, calls an <c>Initialize</c>, and passes on the player's tap.</summary>
public partial class ShareManager : Component
{
    const int _kInvalidCharacterId = -1;

    readonly Set<COM> _comSet = new();
    GetScreenshot? _screenshot;
    /// <summary>Null while nothing is prepared.</summary>
    Subject? _subject;
    /// <summary>
    /// Set from the accepted tap until OnShareClose or Term, so it also covers the time in which
    /// the picture is made or an error dialog is shown.
    /// </summary>
    bool _isShareOpened;

    public enum COM { GetScreenshot, CaptureFactory, Max }

    /// <summary>Called after a successful post.</summary>
    public Action? OnPostShareExecuted { get; set; }
    /// <summary>Called whenever a share ends: cancelled, failed or posted.</summary>
    public Action? OnPostShareClose { get; set; }

    public bool IsPopupShareOpen() => _isShareOpened;

    public void OnPressedShare()
    {
        if (_subject is not { } subject)
        {
            UiLog.Error("share manager is not Initialize !");
            kernel.SceneManager.ResetButtonControl();
            return;
        }
        if (_isShareOpened) return;
        _isShareOpened = true;
        LoadingCover.Show(() =>
        {
            // Without a CharacterId there is no picture to make, so the popup opens directly. An
            // id of -1 fails without a request, and so does a missing _screenshot, because null !=
            // true holds.
            if (subject.CharacterId is not { } id) OpenSharePopup();
            else if (id == _kInvalidCharacterId || _screenshot?.RequestCreating(id) != true)
                Fail(TypeEtc.e_ShareNoPicture, "screenshot request create is false!");
        });
    }

    protected override bool BeforeLoad()
    {
        _comSet.Init((int)COM.Max);
        _comSet.Add<capture.Factory>(COM.CaptureFactory, true);
        _screenshot = _comSet.Add<GetScreenshot>(COM.GetScreenshot, true)!;
        _screenshot.CompletedCreateEvent += ScreenshotCompletedCreateEvent;
        _screenshot.FailedCreateEvent += () => Fail(TypeEtc.e_ShareNoPicture, "screenshot createEvent is false!");
        _subject = null;
        return true;
    }

    protected override bool WaitLoading()
    {
        _comSet.Process();
        return _comSet.IsAllComponentsInitialized();
    }

    // The GIF factory works in its late step, which most screens do not pass on to their components.
    protected override void Process()
    {
        _comSet.Process();
        _comSet.LateProcess();
    }

    protected override void Term()
    {
        // A share cut off here would leave the cover up. The callbacks are then cleared without
        // being called, so the owner is not told of this ending.
        if (_isShareOpened) LoadingCover.Hide();
        _subject = null;
        _screenshot = null;
        _isShareOpened = false;
        OnPostShareExecuted = null;
        OnPostShareClose = null;
        _comSet.Term();
    }

    void ScreenshotCompletedCreateEvent(Texture texture)
    {
        _subject?.Texture = texture;
        OpenSharePopup();
    }

    void OpenSharePopup()
    {
        if (_subject is not { } subject) LoadingCover.Hide(OnShareClose);
        else if (subject.IsNotSupport) ShowMessageDialog(TypeEtc.e_ShareUnsupportedTitle, TypeEtc.e_ShareUnsupportedText);
        else
        {
            // The title callback reads this variable, so it relies on the out argument being set
            // before it runs. The cover is lifted by a callback on success and by the else branch
            // on refusal.
            Popup? popup = null;
            if (kernel.Popup.RequestPlayIn<PopupShare>(FrameType.Simple, HeaderType.Simple,
                () => popup!.Header!.SetTitle(TypeEtc.e_ShareTitle), () => LoadingCover.Hide(), null, out popup))
            {
                var content = (PopupShare)popup.Content!;
                content.Initialize(subject.Message, subject.Texture, subject.CanMove, subject.Frames);
                content.OnShareCancel = OnShareClose;
                content.OnPostSNS = PostSNS;
            }
            else LoadingCover.Hide(OnShareClose);
        }
    }

    /// <summary>Uncovers the screen and tells the player why the share ends. The button and the back key both close the share.</summary>
    void ShowMessageDialog(TextMessage title, TextMessage message) => LoadingCover.Hide(() => PopupOpener.Tell(title, message, OnShareClose));

    void Fail(TypeEtc text, string reason)
    {
        UiLog.Error(reason);
        ShowMessageDialog(TypeCommon.e_CommonSorry, text);
    }

    void OnShareExecuted()
    {
        if (_subject is { IsResultNotDispose: false }) _subject.Result?.DisposeCapture();
        OnPostShareExecuted?.Invoke();
        OnShareClose();
    }

    void OnShareClose()
    {
        // A character's picture is requested anew for each share, so it is dropped here, while one
        // prepared without a CharacterId stays for the next tap. The flag falls before the
        // callback, which may therefore start another share.
        if (_subject is { CharacterId: not null }) _subject.Texture = null;
        _isShareOpened = false;
        OnPostShareClose?.Invoke();
    }
}
