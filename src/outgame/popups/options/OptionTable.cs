using com.table;
using view.popup.option;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;

namespace view;

/// <summary>One row of a menu: its text, what a tap does, and an icon or none.</summary>
public sealed record PopupOptionTableViewData(TextMessage textMessage, Action OnClickButton, Sprite? cellIcon = null);

/// <summary>The rows of a menu share nothing.</summary>
public sealed class PopupOptionTableViewContext;

/// <summary>The scrolling rows of a menu.</summary>
public sealed class PopupOptionTableViewController : TableViewController<PopupOptionTableViewData, PopupOptionTableViewContext>
{
    public const float WithoutImgSize = 114;

    public void SetClickEventList(IEnumerable<PopupOptionTableViewData>? list)
    {
        tableData = [.. list ?? []];
        InitializeScrollPosition(Vec2.Zero);
        UpdateContents(reset: true);
    }

    protected override float CellSizeAtIndex(int index) => WithoutImgSize;
}

/// <summary>Shows one row of a menu after the other.</summary>
public sealed class PopupOptionTableViewCell : TableViewCell<PopupOptionTableViewData, PopupOptionTableViewContext>
{
    PopupOptionTableViewData? _data;

    PopupOptionCellView View => Get<PopupOptionCellView>();

    public override void SetContext(PopupOptionTableViewContext context) => View.CellButton.Clicked += () => _data?.OnClickButton();

    public override void UpdateContent(PopupOptionTableViewData itemData)
    {
        _data = itemData;
        View.CellApplicationText.SetText(itemData.textMessage);
        View.ShowIcon(itemData.cellIcon);
    }
}
