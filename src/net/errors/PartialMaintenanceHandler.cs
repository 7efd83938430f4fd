using com.hud.popup;
using kx.gameplay.apinetwork;

namespace com.error;

/// <summary>Tells the player that one function is closed: at once, or after leading home.</summary>
public sealed class PartialMaintenanceHandler : Component
{
    /// <summary>The announcement that waits for the home screen.</summary>
    MaintenanceInfo? waiting_;

    /// <summary>Announces that a function is closed. False when the answer does not say so; the continuation then has not run.</summary>
    public bool Handle(HttpParam parameter, ErrorStatus errorStatus, Action after_handled)
    {
        if (parameter.responseParam?.common?.maintenanceInfo is not { } info) return false;
        if (!errorStatus.options_.HasFlag(Options.MaintenanceFunctionAfterTransitionHandling)) return Open(info, after_handled);
        after_handled();
        if (kernel.SceneManager.RequestReplaceScene(scene.IDs.kHome)) waiting_ = info;
        else Open(info, null);
        return true;
    }

    /// <summary>Shows the announcement that waits for the home screen; false when there is none.</summary>
    public bool ProcessAfterTransition() => Interlocked.Exchange(ref waiting_, null) is { } info && Open(info, null);

    static bool Open(MaintenanceInfo info, Action? after_closed) =>
        kernel.Popup.RequestPlayIn<PartialMaintenancePopup>(FrameType.Simple, HeaderType.Simple, (opened, content) =>
        {
            opened.Header!.SetTitle(PartialMaintenancePopup.TitleOf(info.outlineTextId));
            opened.SetSortingOrder(ErrorDialog.kSortingOrder);
            content.SetText(info);
        }, null, after_closed);
}
