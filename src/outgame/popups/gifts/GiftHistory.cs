using view;
using Zarvo.Engine;

namespace com.popup.gift;

/// <summary>Lists the gifts that were received. The gift box gives it its pages and pictures.</summary>
public sealed class GiftHistory : GiftPages
{
    /// <summary>Loads a page and hands back its lines.</summary>
    public Action<int, Action<List<GiftHistoryInfo>, GiftPagerIndex>>? OnUpdateHistoryList { get; set; }
    /// <summary>Draws the gift of a type and id into an image.</summary>
    public Action<int, int, TextureImage>? OnCreateOrGetTexture { get; set; }
    /// <summary>Runs when the player closes the history, by its button or the back key.</summary>
    public Action? OnClosePopup { get; set; }

    public override void NotifyCompletedLoadContent() => LoadPage(GiftStore.kFirstPage);
    public override void NotifyClickCancelButton() => OnClosePopup?.Invoke();

    protected override void InitializeView(PopupGiftView view) => InitializePages(isHistory: true);

    protected override bool HandleBackKeyForPopup(out bool handled)
    {
        OnClosePopup?.Invoke();
        return base.HandleBackKeyForPopup(out handled);
    }

    protected override void LoadPage(int pageIndex)
    {
        if (OnUpdateHistoryList == null) kernel.SceneManager.ResetButtonControl();
        else OnUpdateHistoryList(pageIndex, (lines, pager) => ShowPage(pager, lines.Count, (cell, i) => Fill(cell, lines[i])));
    }

    void Fill(PopupGiftCellView cell, GiftHistoryInfo line)
    {
        cell.TitleTxt.Content = line.titleText;
        cell.ContentTxt.Content = line.contentText;
        cell.HistoryNumber.Content = line.acceptTimeText;
        OnCreateOrGetTexture?.Invoke(line.giftType, line.giftId, cell.ThumbIconImage);
        cell.Btn.Node.Active = cell.RibonImage.Node.Active = false;
        cell.HistoryRibonImage.Node.Active = true;
    }
}
