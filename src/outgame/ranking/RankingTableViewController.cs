using apinetwork;
using com.table;

namespace view;

/// <summary>The table of a ranking, in which one row may be highlighted.</summary>
public class OutGameRankingTableViewController : SettlingTableViewController<ScoreRankingInfo, OutGameRankingTableViewContext>
{
    public const float CellHeight = 160;

    public void Focus(int index)
    {
        context.FocusIndex = index;
        UpdateContents();
    }

    public void ReleaseFocus() => Focus(-1);

    protected override float CellSizeAtIndex(int index) => CellHeight;
}
