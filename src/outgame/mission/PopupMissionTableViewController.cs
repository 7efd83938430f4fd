using com.outgame.popup.mission;
using com.table;
using Zarvo.Engine;

namespace view;

/// <summary>What the buttons of a mission's row do.</summary>
public class PopupMissionTableViewContext
{
    public Action<MissionData>? OnRequestOpenDetail { get; set; }
    public Action<MissionData>? OnRequestReceiveReward { get; set; }
}

/// <summary>The scrolling list of missions.</summary>
public class PopupMissionTableViewController : TableViewController<MissionData, PopupMissionTableViewContext>
{
    public const float RowHeight = 136;

    public List<MissionData> GetData() => tableData;
    public void SetData(List<MissionData> list) => tableData = list;

    /// <summary>Redraws the rows and keeps the scroll position.</summary>
    public void UpdateData(List<MissionData> list)
    {
        SetData(list);
        UpdateContents(reset: false);
    }

    public void ScrollToTop()
    {
        StopMovement();
        InitializeScrollPosition(Vec2.Zero);
    }

    protected override float CellSizeAtIndex(int index) => RowHeight;
}
