using com.table;
using view;
using Zarvo.Engine;

namespace com.popup.info;

/// <summary>What a tap on a notice does; it gets the notice's id and its banner, if that has loaded.</summary>
public sealed record InfoTableViewContext(Action<int, Sprite?> OnCellTap);

/// <summary>The scrolling list of notices.</summary>
public sealed class InfoTableViewController : TableViewController<Summary, InfoTableViewContext>
{
    public const float WithoutImgSize = 127, WithImgSize = 270;

    public void ResetSummaryList(List<Summary>? list)
    {
        tableData = list ?? [];
        InitializeScrollPosition(Vec2.Zero);
        UpdateContents(reset: true);
    }

    protected override float CellSizeAtIndex(int index) => tableData.ElementAtOrDefault(index) is { HasBanner: true } ? WithImgSize : WithoutImgSize;
}

/// <summary>Shows one notice after the other. It has one loader at a time, so a late banner cannot land in another row.</summary>
public sealed class InfoTableViewCell : TableViewCell<Summary, InfoTableViewContext>
{
    Summary? summary_;
    ResourceLoader? resourceLoader_;

    PopupNoticeCellView View => Get<PopupNoticeCellView>();

    public override void SetContext(InfoTableViewContext context) =>
        View.cellBtn.Clicked += () => context.OnCellTap(summary_!.informationId, resourceLoader_?.CreateInstance());

    public override void UpdateContent(Summary itemData)
    {
        var view = View;
        summary_ = itemData;
        view.titleTxt.Content = itemData.DateText;
        view.cellTxt.Content = itemData.title;
        view.newBaseImage.Node.Active = itemData.newFlg;
        view.importantBaseImage.Node.Active = itemData.weightFlg;
        view.cellBannerImage.Node.Active = false;
        view.popupNoticeCell.Trigger("ui_in");
        resourceLoader_?.Term();
        resourceLoader_ = itemData.HasBanner ? ResourceLoader.LoadRequest(itemData.imgPath) : null;
    }

    protected override void Update()
    {
        if (resourceLoader_?.CreateInstance() is not { } banner || View.cellBannerImage.Node.Active) return;
        View.cellBannerImage.Sprite = banner;
        View.cellBannerImage.Node.Active = true;
    }

    protected override void OnDestroyed() => resourceLoader_?.Term();
}
