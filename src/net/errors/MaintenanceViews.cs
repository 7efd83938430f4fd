using com.applicationtext;
using Zarvo.Engine;

namespace view.system;

/// <summary>The widgets of a popup that shows one long text.</summary>
public sealed class MaintenancePopupView : Behaviour
{
    public com.table.TextTableViewController? view_controller;
    public ScrollBar? scrollbar;

    public bool IsValid() => view_controller != null;
}

/// <summary>The widgets of the maintenance screen's board.</summary>
public sealed class MaintenanceBoardView : Behaviour
{
    public Animator? root_animator;
    public ApplicationText? content_text, refresh_button_text;
    public Button? refresh_button;

    public bool IsValid() => root_animator != null && content_text != null && refresh_button_text != null && refresh_button != null;
}
