using view.system;
using static kx.gameplay.language.MessageDefine;

namespace com.error;

/// <summary>The board of the maintenance screen, with the button that asks whether the maintenance is over.</summary>
public sealed class TotalMaintenanceBoard : hud.popup.Content
{
    public const string PrefabName = "ui/popup/content/option/content_maintenance";

    MaintenanceBoardView? view_;

    public Action? ClickRefreshButtonEvent { get; set; }

    /// <summary>False without a record and before the content has loaded.</summary>
    public bool SetMaintenance(dna.localdata.MaintenanceInfo? info)
    {
        if (info == null || view_ == null) return false;
        // A server may have nothing to add to its title.
        var addsNothing = info.descriptionTextId == PartialMaintenancePopup.TitleOf(info.outlineTextId).TextId;
        if (info.enabled) view_.content_text!.SetText(addsNothing
            ? TypeError.e_Maintenance_All_Message : PartialMaintenancePopup.Describe(info.descriptionTextId, info.endDateTime));
        return true;
    }

    protected override string GetPrefabName() => PrefabName;

    protected override bool InitializeUI()
    {
        if (!_root!.TryGet(out view_) || !view_.IsValid())
        {
            kx.Log.Error(dna.LogChannel.kCOM, view_ == null ? "MaintenanceBoardViewが取得できませんでした" : "view component is invalid");
            return false;
        }
        view_.root_animator!.Trigger(gui.PopupBase.OpenTriggerName);
        view_.refresh_button!.Clicked += () => ClickRefreshButtonEvent?.Invoke();
        return true;
    }

    protected override bool HandleBackKeyForPopup(out bool handled) => handled = true;

    protected override void TermContent()
    {
        view_ = null;
        ClickRefreshButtonEvent = null;
    }
}
