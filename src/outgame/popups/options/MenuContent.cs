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
        var needed = CreateRows().Count() * PopupOptionTableViewController.WithoutImgSize;
        if (GetPopupContent(out var content)) content.FitWindow((RectNode)_view.TableViewController.Node, needed);
    }

    public override void NotifyCompletedPlayIn() => _view.TableViewController.SetClickEventList(CreateRows());

    protected abstract IEnumerable<PopupOptionTableViewData> CreateRows();

    protected override void InitializeView(PopupOptionScrollView view) => view.TableViewController.SetContext(new());
}
