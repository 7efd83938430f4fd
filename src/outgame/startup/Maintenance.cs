/*
 * Keeps the player at the maintenance board until the server reports that the total maintenance is
 * over. Once the status component is ready, the board opens as a popup, and its refresh button
 * sends a status request. The answer arrives through an event and either restarts the game or
 * makes the buttons usable again.
 */
using rna.zarvoserver;
using apinetwork.serverstatus.v1;
using com.error;
using com.hud.popup;
using kx.gameplay.com;

namespace scene;

/// <summary>Shows the board of a total maintenance and lets the player ask the server again. Its only way out is a restart.</summary>
public class Maintenance : outgame.Base
{
    readonly Set<COMType> comset_ = new();
    ServerStatus? server_status_;

    public enum COMType { kServerStatus, kMax }

    protected override bool SceneBaseBeforeLoad()
    {
        comset_.Init((int)COMType.kMax);
        server_status_ = comset_.Add<ServerStatus>(COMType.kServerStatus, true)!;
        server_status_.CompletedEvent += OnCompleted;
        // A failed request ends here, so the player gets the button back and can try again.
        server_status_.FailedEvent += ResetButtonControl;
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        comset_.Process();
        return comset_.IsAllComponentsInitialized();
    }

    /// <summary>
    /// Gives false when there is no handler, no maintenance information or the popup request is
    /// refused.
    /// </summary>
    protected override bool SceneBaseAfterLoad() =>
        Handler.Current is { } handler && handler.GetMaintenanceInformation(out var info)
        && kernel.Popup.RequestPlayIn<TotalMaintenanceBoard>(
            FrameType.Separate, HeaderType.Separate, (popup, board) => ShowBoard(popup, board, info), null, null);

    /// <summary>Takes away the fade behind which the request that met the maintenance was sent.</summary>
    protected override void PlayIn(Action? onCompleted)
    {
        // Without a covering fade there is nothing to take away, so onCompleted is called
        // directly.
        if (kernel.Global.fademanager is { } fades && fades.WillCover(fades.current_fade_type))
            fades.RequestPlayIn(fades.current_fade_type, onCompleted);
        else onCompleted?.Invoke();
    }

    protected override void Process() => comset_.Process();

    protected override void SceneBaseTerm() => comset_.Term();

    // Asked before the popups, so that the back key cannot close the board.
    protected override int GetBackKeyPriorityForScene() => 11;
    /// <summary>
    /// The assignment sets handled and is also the return value, so both are true.
    /// </summary>
    protected override bool HandleBackKeyForScene(out bool handled) => handled = true;

    void ShowBoard(Popup popup, TotalMaintenanceBoard board, dna.localdata.MaintenanceInfo info)
    {
        popup.Header!.SetTitle(PartialMaintenancePopup.TitleOf(info.outlineTextId));
        popup.Frame!.SetEnableCancelButton(false);
        board.ClickRefreshButtonEvent = OnClickRefreshButton;
        board.SetMaintenance(info);
    }

    void OnClickRefreshButton()
    {
        // After a successful request the events reset the buttons or restart. A request that could
        // not be sent is logged and the buttons are reset here.
        if (server_status_!.RequestGetStatus()) return;
        kx.Log.Error(dna.LogChannel.kScene, "failed to get server status");
        ResetButtonControl();
    }

    void OnCompleted(Status status)
    {
        if (IsMaintenanceFinished(status)) kernel.Global.entrypoint?.RequestRestart();
        else ResetButtonControl();
    }

    /// <summary>
    /// The order counts: the handler gets the new status before it is asked about the total
    /// maintenance. If that still runs, the chain stops and NotifyOpenMaintenance is not called.
    /// </summary>
    static bool IsMaintenanceFinished(Status status) =>
        Handler.Current is { } handler && handler.NotifyRefreshServerStatus(status)
        && !handler.CheckTotalMaintenance() && handler.NotifyOpenMaintenance();
}
