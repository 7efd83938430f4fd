using kx.gameplay.apinetwork;
using rna.zarvoserver;
using scene;
using MaintenanceInfo = dna.localdata.MaintenanceInfo;

namespace com.error;

/// <summary>Remembers on the device that the whole service is closed, and leads to the maintenance screen and back.</summary>
public sealed class TotalMaintenanceHandler : Component
{
    readonly rna.localdata.MaintenanceInfo datastore_ = new();

    public bool IsTotalMaintenance() => datastore_.LoadData().enabled;

    /// <summary>False when no maintenance was announced, or it has been cleared.</summary>
    public bool GetMaintenanceInformation([NotNullWhen(true)] out MaintenanceInfo? info) =>
        (info = datastore_.LoadData() is var data && (data.enabled || data.endDateTime != 0) ? data : null) != null;

    /// <summary>Leaves for the maintenance screen; no request reports any more. False without the announcement, or without that screen.</summary>
    public bool Handle(HttpParam parameter)
    {
        if (parameter.responseParam?.common?.maintenanceInfo is not { } info) return false;
        datastore_.SaveData(
            new() { enabled = true, outlineTextId = info.outlineTextId, descriptionTextId = info.descriptionTextId, endDateTime = info.endDatetime });
        if (!kernel.SceneManager.RequestReplaceScene(IDs.kMaintenance))
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to replace scne");
            return false;
        }
        kx.gameplay.apinetwork.Manager.GetInstance().CancelRequestAll();
        return true;
    }

    public bool SaveServerStatus(Status status)
    {
        datastore_.SaveData(new()
        {
            enabled = status.MaintenanceEnabled,
            outlineTextId = status.MaintenanceSummaryTextId,
            descriptionTextId = status.MaintenanceDescriptionTextId,
            endDateTime = status.MaintenanceEndAt,
        });
        return true;
    }

    public bool ClearMaintenance()
    {
        datastore_.SaveData(new());
        return kernel.SceneManager.RequestReplaceScene(IDs.kStartingLogo);
    }
}
