using com.applicationtext;
using Zarvo.Engine;

namespace view;

/// <summary>The widgets of the ranking screen.</summary>
public class OutGameRankingView : Behaviour
{
    /// <summary>The tabs for the top of the ranking and for the part around the player.</summary>
    public Toggle lBtn = null!, rBtn = null!;
    /// <summary>The list, and the panel that stands in its place when it is empty.</summary>
    public RectNode scrollBaseRt = null!, noDataRt = null!;
    public ApplicationText noDataText = null!;
    public OutGameRankingTableViewController tableViewController = null!;
    public WidgetGroup canvasGroup = null!;
}
