/*
 * Turns the rows that a subclass yields from CreateRows into a scrolling menu. InitializeView
 * gives the table its context; once the content has loaded, the window is fitted and the table
 * filled.
 */
using view;
using view.popup;
using Zarvo.Engine;

namespace com.popup;

/// <summary>A popup that is one menu, whose rows appear when it has played in.</summary>
public abstract class MenuContent() : ViewContent<PopupOptionScrollView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/common/content_button_scroll";

    public override void NotifyCompletedLoadContent()
    {
        // Run once into a list, since count and table need the same rows; five rows ask for 5 *
        // 114 = 570.
        List<PopupOptionTableViewData> rows = [.. CreateRows()];
        var table = _view.TableViewController;
        if (GetPopupContent(out var content)) content.FitWindow((RectNode)table.Node, rows.Count * PopupOptionTableViewController.WithoutImgSize);
        table.SetClickEventList(rows);
    }

    protected abstract IEnumerable<PopupOptionTableViewData> CreateRows();

    protected override void InitializeView(PopupOptionScrollView view) => view.TableViewController.SetContext(new());
}
