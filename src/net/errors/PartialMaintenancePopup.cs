using view.system;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;

namespace com.error;

/// <summary>The popup that says which function is closed, and until when.</summary>
public sealed class PartialMaintenancePopup : hud.popup.Content
{
    public const string PrefabName = "ui/popup/content/common/content_simple_txt_scroll";

    MaintenancePopupView? view_;

    public void SetText(kx.gameplay.apinetwork.MaintenanceInfo? info)
    {
        if (info == null || view_?.view_controller is not { } table) return;
        var text = $"{Describe(info.descriptionTextId, info.endDatetime)}";
        table.InitializeTextDirect(text);
        if (GetPopupContent(out var content)) content.FitWindow((Zarvo.Engine.RectNode)table.Node, table.HeightOf(text));
    }

    /// <summary>The server's title, or the usual one when it names none.</summary>
    internal static TextMessage TitleOf(int textId) =>
        textId == 0 ? TypeMaintenance.e_MaintenanceTitle01 : new TextMessage(TypeDefine.e_Maintenance, textId);

    /// <summary>The description with the end, in the device's time, as its one argument.</summary>
    internal static TextMessage Describe(int textId, long endTime) =>
        new(TypeDefine.e_Maintenance, textId, kx.gameplay.unixtime.Manager.GetInstance().FromUnixTimeToLocalTime(endTime));

    protected override string GetPrefabName() => PrefabName;

    protected override bool InitializeUI()
    {
        if (_root!.TryGet(out view_) && view_.IsValid()) return true;
        kx.Log.Error(dna.LogChannel.kCOM, view_ == null ? "MaintenancePopupViewが取得できませんでした" : "view component is invalid");
        return false;
    }

    protected override void TermContent() => view_ = null;
}
