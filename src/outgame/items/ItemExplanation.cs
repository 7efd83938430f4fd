using com.data;
using com.gui;
using com.hud.popup;
using view;
using Zarvo.Engine;

namespace com.popup.item;

/// <summary>The popup that lists all items with what they do.</summary>
public class ItemExplanation : Content
{
    public const string kPrefabName = "ui/popup/content/item/content_item_explanation";

    const float kLandscapeHeight = 320;

    public enum COM { ItemThumbnailRender, Max }

    readonly kx.gameplay.com.Set<COM> _comSet = new();
    com.item.ThumbnailRender _thumbnails = null!;
    PopupItemExplanationCellTableViewController _scrollView = null!;

    public void GetItemThumbnail(int itemId, Action<bool, Texture?> done) =>
        _thumbnails.RequestCreatingThumbnail((uint)itemId, (success, texture) => done(success, texture));

    // The table knows its height only when it lies in the frame.
    public override void NotifyCompletedLoadContent() => _scrollView.UpdateData(new ItemStore().GetItemList());

    protected override string GetPrefabName() => kPrefabName;

    protected override bool BeforeLoadContent()
    {
        if (_comSet.Init((int)COM.Max)) _thumbnails = _comSet.Add<com.item.ThumbnailRender>(COM.ItemThumbnailRender, true)!;
        return _thumbnails.SetKernelThumbnailFactory();
    }

    protected override bool WaitLoadingContent()
    {
        _comSet.Process();
        return _comSet.IsAllComponentsInitialized();
    }

    protected override bool InitializeUI()
    {
        if (GetView<PopupItemExplanationView>() is not { } ui) return UiLog.Fail("SetupContent PopupItemExplanationView is null");
        _scrollView = ui.TableViewController;
        _scrollView.OnSlowDown(_scrollView.UpdateContents);
        _scrollView.SetContext(new(GetItemThumbnail));
        return true;
    }

    protected override bool SetOrientationForFrame(ScreenOrientation orientation) =>
        GetPopupContent(out var content)
            && (orientation == ScreenOrientation.Portrait ? content.ResetMinHeight() : content.SetMinHeight(kLandscapeHeight));

    protected override void ProcessContent() => _comSet.Process();
    protected override void TermContent() => _comSet.Term();
}
