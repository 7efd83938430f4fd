using com.hud.popup;

namespace com.popup.debug;

/// <summary>A popup that shows any long text.</summary>
public sealed class ScrollText : Content
{
    view.system.MaintenancePopupView? _view;
    string _viewText = "";

    public static void Open(string text) =>
        kernel.Popup.RequestPlayIn<ScrollText>(FrameType.Simple, HeaderType.Simple, (_, content) => content.SetDesc(text));

    /// <summary>It is shown once the popup has played in.</summary>
    public void SetDesc(string message) => _viewText = message;

    public override void NotifyCompletedPlayIn()
    {
        _view?.view_controller?.InitializeTextDirect(_viewText);
        _view?.scrollbar?.Value = 1;
    }

    protected override string GetPrefabName() => error.PartialMaintenancePopup.PrefabName;

    protected override bool InitializeUI()
    {
        _view = GetView<view.system.MaintenancePopupView>();
        return true;
    }

    protected override void TermContent() => _view = null;
}
