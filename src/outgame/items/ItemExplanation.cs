/*
 * Lists the store's items in a table whose rows ask this popup for their pictures.
 * BeforeLoadContent creates the thumbnail renderer, WaitLoadingContent reports when it is
 * initialized, and InitializeUI fills the table from ItemStore. The rows get GetItemThumbnail
 * through the table's context, so a request goes from row to popup to renderer, and the picture
 * comes back through a callback.
 */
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

    public enum COM { ItemThumbnailRender, Max }

    readonly kx.gameplay.com.Set<COM> _comSet = new();
    com.item.ThumbnailRender _thumbnails = null!;

    public void GetItemThumbnail(int itemId, Action<bool, Texture?> done) =>
        _thumbnails.RequestCreatingThumbnail((uint)itemId, (success, texture) => done(success, texture));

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
        var table = ui.TableViewController;
        table.OnSlowDown(table.UpdateContents);
        // Rows call the context while they fill themselves, so it is handed over before the data.
        table.SetContext(new(GetItemThumbnail));
        table.UpdateData(new ItemStore().GetItemList());
        return true;
    }

    protected override bool SetOrientationForFrame(ScreenOrientation orientation) => FitHeightTo(orientation);
    protected override void ProcessContent() => _comSet.Process();
    protected override void TermContent() => _comSet.Term();
}
