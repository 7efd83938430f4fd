/*
 * Provides the page handling for the gift box and its history. The arrows call LoadPage, which the
 * derived class implements; it fetches a page and passes it to ShowPage, which updates arrows and
 * page numbers and has the cells loaded and filled. InitializePages wires the arrows and picks the
 * texts, so a derived class calls it from InitializeView.
 */
using com.table.legacy;
using view;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.gift;

/// <summary>What the gift box and its history share: one template, a page of cells, and the arrows that turn it.</summary>
public abstract class GiftPages() : ViewContent<PopupGiftView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/gift/content_gift", CellPrefabName = "ui/popup/gift/popup_gift_cell";

    readonly CellFactory<PopupGiftCellView> _cells = new();

    /// <summary>Changes only when a page has arrived.</summary>
    protected GiftPagerIndex Pager { get; private set; } = new(GiftStore.kFirstPage, 1);

    protected abstract void LoadPage(int pageIndex);

    protected void InitializePages(bool isHistory)
    {
        // Counts from the page on show: on page 3, left asks for 2 and right for 4. Left is held
        // at the first page, while right relies on its arrow being hidden when HasNext is false.
        _view.ArrowLeftBtn.Clicked += () => LoadPage(Math.Max(GiftStore.kFirstPage, Pager.pageIndex - 1));
        _view.ArrowRightBtn.Clicked += () => LoadPage(Pager.pageIndex + 1);
        _view.TabRoot.Active = _view.UnderFrameWide.Active = !isHistory;
        _view.UnderFrame.Active = isHistory;
        _view.NoDataText.SetTextId(isHistory ? TypeGift.e_GiftNoHistory : TypeGift.e_GiftEmpty);
        ShowPager(Pager);
    }

    protected void ShowPage(GiftPagerIndex pager, int count, Action<PopupGiftCellView, int> fill)
    {
        // An answer may come when the view is gone; then Pager keeps its value too.
        if (!HasView) return;
        ShowPager(pager);
        _view.NoData.Active = count == 0;
        _cells.LoadCell(count, () =>
        {
            for (var i = 0; i < count; i++)
            {
                // A cell that is missing or lacks the component is skipped, and the rest are still
                // filled.
                if (_cells.GetCell(i)?.GetComponent<PopupGiftCellView>() is not { } cell) continue;
                cell.indexNum = i;
                fill(cell, i);
                // Only a cell that is not in the list yet is moved there; one used for an earlier
                // page stays.
                if (cell.Node.Parent != _view.Scrollbase) cell.Node.SetParent(_view.Scrollbase, keepWorld: false);
                cell.Node.Active = true;
            }
            _view.Scrollbar.Value = 1;
        });
    }

    protected override bool LoadRequestContent()
    {
        _cells.Initialize(CellPrefabName, GiftStore.kLimit);
        return true;
    }

    protected override bool WaitLoadingContent()
    {
        // A virtual call, so whatever an override adds is updated as well before IsLoading is
        // read.
        ProcessContent();
        return !_cells.IsLoading;
    }

    protected override void ProcessContent() => _cells.UpdateCOM();
    protected override void TermContent() => _cells.Shutdown();

    void ShowPager(GiftPagerIndex pager)
    {
        Pager = pager;
        _view.ArrowLeftBtn.Node.Active = pager.HasPrevious;
        _view.ArrowRightBtn.Node.Active = pager.HasNext;
        _view.MinNumber.Content = $"{pager.pageIndex}";
        _view.MaxNumber.Content = $"{pager.maxPageCount}";
    }
}
