using com.hud.popup;
using static kx.gameplay.language.MessageDefine;

namespace com.tessarunvald.ui.replay;

/// <summary>Pauses a replay and offers its capture for sharing. Only the player's tap on the share button leads here.</summary>
public sealed class ReplayShare : HudCOM
{
    const int kErrorTitleText = 624, kNoCaptureText = 622, kCaptureFailedText = 623, kOkText = 1;

    bool _isPlayed;

    public Action? PauseGameEvent { get; set; }
    public Action? ShareCloseEvent { get; set; }
    /// <summary>The replay was running when the sharing began, and is to go on.</summary>
    public Action? PlayAfterShareEvent { get; set; }

    public void Open()
    {
        _isPlayed = Ready<tessarunvald.game.Player>(COMs.GamePlayer)?.IsPause() == false;
        if (Ready<tessarunvald.game.Capture>(COMs.GameCapture) is not { } capture)
        {
            ShowError(kNoCaptureText);
            kx.Log.Error(dna.LogChannel.kCOM, "gameCapture is not get !");
        }
        else if (!capture.GetCapture(out _, out var screenshot, out _)) ShowError(kCaptureFailedText);
        else if (screenshot != null)
        {
            PauseGameEvent?.Invoke();
            OnShareClose();
        }
    }

    protected override bool SetupPhase() => true;

    void OnShareClose()
    {
        if (_isPlayed) PlayAfterShareEvent?.Invoke();
        ShareCloseEvent?.Invoke();
    }

    static void ShowError(int message_id) => kernel.Popup.RequestPlayIn<com.popup.Dialog>(FrameType.Cute, HeaderType.Cute, (popup, dialog) =>
    {
        popup.Header!.SetTitle(new(TypeDefine.e_Etc, kErrorTitleText));
        popup.Frame!.SetEnableNegativeButton(false);
        popup.Frame.SetEnablePositiveButton(true);
        popup.Frame.SetPositiveButtonText(new(TypeDefine.e_Common, kOkText));
        dialog.InitializeText(new(TypeDefine.e_Etc, message_id));
        dialog.OnPressedYes = () => kernel.Popup.RequestPlayOut();
    });
}
