/*
 * Asks the question through the shared popup kernel and hands the answer to one of two callbacks
 * that the owner assigns; Shutdown clears both, so an answer that comes later reaches nobody.
 */
using static kx.gameplay.language.MessageDefine;

namespace com.tessarunvald.ui.game.hud;

/// <summary>Asks the player whether to start the stage again.</summary>
public class ConfirmRetry : COM
{
    public Action? RequestRetryEvent { get; set; }
    public Action? NotRetryEvent { get; set; }

    public void NotifyConfirmRetry() => kernel.Popup.RequestPlayInDialogTextMessage(
        TypeDefine.e_Ingame, (int)TypeIngame.e_InGameRetryBtn, TypeDefine.e_Ingame, (int)TypeIngame.e_InGameRetryDialogText, default,
        DoRequestRetry, DoNotRetry, null, null);

    public void DoRequestRetry() => RequestRetryEvent?.Invoke();
    public void DoNotRetry() => NotRetryEvent?.Invoke();

    protected override bool SetupPhase() => true;
    protected override void Shutdown() => RequestRetryEvent = NotRetryEvent = null;
}
