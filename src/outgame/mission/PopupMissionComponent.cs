using com.applicationtext;
using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the mission popup.</summary>
public class PopupMissionComponent : Behaviour
{
    public RectNode TabRoot { get; set; } = null!;
    public Toggle TabLeft { get; set; } = null!;
    public Toggle TabCenter { get; set; } = null!;
    public Toggle TabRight { get; set; } = null!;
    public Image ImageBadgeTabLeft { get; set; } = null!;
    public Image ImageBadgeTabCenter { get; set; } = null!;
    public Image ImageBadgeTabRight { get; set; } = null!;
    public PopupMissionTableViewController TableViewController { get; set; } = null!;
    public PopupMissionTableViewCell RecommendedMissionCell { get; set; } = null!;
    /// <summary>The room of the recommended mission, which the table takes while there is none.</summary>
    public RectNode RecommendedMissionLayoutElement { get; set; } = null!;
    /// <summary>When the missions end. Its parent is hidden for those that never do.</summary>
    public ApplicationText EndText { get; set; } = null!;
    public Node EmptyNotice { get; set; } = null!;
    public Button ButtonBulkReceive { get; set; } = null!;
    public ApplicationText BulkReceiveText { get; set; } = null!;
}
