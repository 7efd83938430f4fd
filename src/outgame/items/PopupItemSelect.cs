/*
 * Keeps the bag as a list of item ids and derives the display from it: UpdateSelectedItemList
 * recomputes the counts and redraws the slots, so a change of the bag, the filter or the owned
 * items ends there. InitializeUI builds a cell for each store item and wires the clicks, and
 * ReadItems gives the cells their current data. Clicking an item calls AddItem, which fills a slot
 * or opens PopupItemPurchase, whose success leads back to ReadItems. The go button passes the bag
 * to OnCompletedSelectItem and leaves the closing to its receiver.
 */
using com.data;
using com.gui;
using com.hud.popup;
using com.popup.item;
using kx.frontend.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.single.stageselect;

/// <summary>The popup in which the player puts up to three items into the bag, and buys those that have run out.</summary>
public class PopupItemSelect : Content
{
    public const string PrefabName = "ui/popup/content/item/content_item_select";
    public const int MaxSelectItemCount = dna.Item.kTakenCapacity;
    const int kGimmickGuideId = 1;

    public enum COM { ItemThumbnailRender, Max }

    readonly kx.gameplay.com.Set<COM> _com_set = new();
    readonly ItemStore _item_store = new();
    readonly Dictionary<int, PopupItemSelectCell> _item_cells = [];
    readonly List<PopupItemSelectCell> _selected_item_cells = [];
    /// <summary>The chosen items, in the order of choice.</summary>
    readonly List<int> _selected_item_ids = [];
    com.item.ThumbnailRender _thumbnails = null!;
    HeldCaption _caption = null!;
    /// <summary>
    /// These ids lower the counts without filling a slot; an id that is listed twice counts twice.
    /// </summary>
    int[] _filter_item_ids = [];

    public Action<List<int>>? OnCompletedSelectItem { get; set; }
    public Action? OnRequestUpdateHeaderInfo { get; set; }

    /// <summary>Takes one of each listed item off the counts, in place of an earlier list.</summary>
    public bool SetFilterItemIds(int[]? itemIds)
    {
        // Null is refused and leaves the present filter in place; an empty list is accepted and
        // lifts it.
        if (!IsCompletedLoad || itemIds == null) return false;
        _filter_item_ids = itemIds;
        UpdateSelectedItemList();
        return true;
    }

    public bool ResetFilterItemIds() => SetFilterItemIds([]);

    /// <summary>Shows or hides the gimmick guide. One that is hidden also leaves the bag.</summary>
    public void OfferGimmickGuide(bool offer)
    {
        if (!_item_cells.TryGetValue(kGimmickGuideId, out var cell)) return;
        cell.Root.Active = offer;
        // The bag changes before the refresh below, which then gives the item back to its count
        // and moves the later slots up.
        if (!offer) _selected_item_ids.RemoveAll(id => id == kGimmickGuideId);
        UpdateSelectedItemList();
    }

    /// <summary>Puts an item into the next free slot, or offers to buy it when none is left.</summary>
    public void AddItem(int itemId)
    {
        // A full bag, or a click that the caption takes, leaves the bag as it is and only resets
        // the buttons.
        if (!_caption.TakesClick && _selected_item_ids.Count < MaxSelectItemCount)
        {
            // ItemCount is already less what lies in the bag: with 2 owned and both chosen it is
            // 0, so another click offers a purchase.
            if (_item_cells[itemId].ItemCount < 1)
            {
                OpenPopupItemPurchase(_item_cells[itemId]);
                return;
            }
            _selected_item_ids.Add(itemId);
            UpdateSelectedItemList();
        }
        kernel.SceneManager.ResetButtonControl();
    }

    /// <summary>Empties a slot; the later ones move up.</summary>
    public void RemoveItem(int slot)
    {
        // With items 4, 7 and 9 in the bag, emptying slot 0 leaves 7 and 9 in slots 0 and 1. A
        // slot past the end of the bag changes nothing.
        if (!_caption.TakesClick && slot < _selected_item_ids.Count) _selected_item_ids.RemoveAt(slot);
        UpdateSelectedItemList();
        kernel.SceneManager.ResetButtonControl();
    }

    /// <summary>
    /// Hands out a copy, so later changes to the bag do not reach the list that the receiver keeps.
    /// </summary>
    public void OnPressedButtonGO() => OnCompletedSelectItem?.Invoke([.. _selected_item_ids]);

    public void OnPressedButtonHelp() =>
        kernel.Popup.RequestPlayIn<ItemExplanation>(FrameType.Simple, HeaderType.Simple,
            (popup, _) => popup.Header!.SetTitle(TypeCommon.e_CommonItems));

    public override void NotifyCompletedLoadContent() => ReadItems();

    protected override string GetPrefabName() => PrefabName;

    protected override bool BeforeLoadContent()
    {
        if (_com_set.Init((int)COM.Max)) _thumbnails = _com_set.Add<com.item.ThumbnailRender>(COM.ItemThumbnailRender, true)!;
        return _thumbnails.SetKernelThumbnailFactory();
    }

    protected override bool WaitLoadingContent()
    {
        _com_set.Process();
        return _com_set.IsAllComponentsInitialized();
    }

    protected override bool InitializeUI()
    {
        if (GetView<OutGamePopupItemSelectView>() is not { } ui) return UiLog.Fail("OutGamePopupItemSelectView component is null.");
        _caption = ui.Caption;
        GuiUtility.AddButtonClickEvent(ui.ButtonGO, OnPressedButtonGO);
        GuiUtility.AddButtonClickEvent(ui.ButtonHelp, OnPressedButtonHelp);
        _selected_item_cells.AddRange(ui.RectTransformSelectItemCell.Select((root, slot) => new PopupItemSelectCell(root, () => RemoveItem(slot))));
        foreach (var id in _item_store.GetItemList().Select(item => item.mItem.itemId))
        {
            var root = ui.RectTransformItemCell.Copy();
            root.Name = $"item_{id}";
            root.Active = true;
            var cell = _item_cells[id] = new(root, () => AddItem(id));
            _thumbnails.RequestCreatingThumbnail((uint)id, (_, texture) =>
            {
                cell.SetThumbnailTexture(texture);
                // A slot takes its picture from the item's cell, so one that arrives after the
                // item was chosen reaches the slot only through this refresh.
                UpdateSelectedItemList();
            });
        }
        // Comes after the cells are made, since ReadItems skips items that have none.
        ReadItems();
        return true;
    }

    /// <summary>Too tall for a screen that is held sideways, so the frame keeps its upright measures and shrinks.</summary>
    protected override bool SetOrientationForFrame(ScreenOrientation orientation) =>
        _popup?.Frame?.SetOrientation(ScreenOrientation.Portrait) ?? false;

    protected override void ProcessContent() => _com_set.Process();

    protected override void TermContent()
    {
        OnCompletedSelectItem = null;
        OnRequestUpdateHeaderInfo = null;
        _com_set.Term();
        foreach (var cell in _item_cells.Values.Concat(_selected_item_cells)) cell.Term();
        _item_cells.Clear();
        _selected_item_cells.Clear();
    }

    void ReadItems()
    {
        foreach (var item in _item_store.GetItemList())
        {
            if (!_item_cells.TryGetValue(item.mItem.itemId, out var cell)) continue;
            // Replaces the data read earlier, so that a purchase shows in the count.
            cell.ItemInfo = item;
            Explain(cell, item);
        }
        UpdateSelectedItemList();
    }

    void UpdateSelectedItemList()
    {
        // With 3 owned, 1 in the bag and 1 in the filter, the cell counts 1. Missing item data
        // counts as 0 owned, and the floor of 0 holds when bag and filter together exceed what is
        // owned.
        foreach (var (id, cell) in _item_cells)
            cell.ItemCount = Math.Max(0, (cell.ItemInfo?.iUserItem?.count ?? 0) - _selected_item_ids.Concat(_filter_item_ids).Count(id.Equals));
        for (var slot = 0; slot < _selected_item_cells.Count; slot++)
        {
            // Slots past the end of the bag are only hidden; their old picture is replaced when
            // they are filled again.
            var isFilled = slot < _selected_item_ids.Count;
            if (isFilled)
            {
                var item = _item_cells[_selected_item_ids[slot]];
                _selected_item_cells[slot].SetThumbnailTexture(item.ThumbnailTexture);
                Explain(_selected_item_cells[slot], item.ItemInfo);
            }
            _selected_item_cells[slot].SetVisible(isFilled);
        }
    }

    void Explain(PopupItemSelectCell cell, ItemInfo? item)
    {
        if (item != null) _caption.Explain(cell.Button, TypeDefine.e_Item, item.mItem.nameTextId, item.mItem.descriptionMlId);
    }

    void OpenPopupItemPurchase(PopupItemSelectCell cell) =>
        kernel.Popup.RequestPlayIn<PopupItemPurchase>(FrameType.Cute, HeaderType.Cute, (popup, purchase) =>
        {
            popup.Header!.SetTitle(TypeSingle.e_ItemPurchaseTitle);
            popup.Frame!.SetPositiveButtonText(TypeSingle.e_ItemPurchaseYesBtn);
            popup.Frame.SetNegativeButtonText(TypeSingle.e_ItemPurchaseNoBtn);
            purchase.SetItemInfo(cell.ItemInfo!);
            purchase.SetItemThumbnail(cell.ThumbnailTexture);
            // The purchase popup does not close itself, so that is done here. Reading the items
            // again raises the count, but the bought item does not go into the bag; that takes
            // another click.
            purchase.OnSuccessPurchaseItem = () =>
            {
                kernel.Popup.RequestPlayOut(purchase);
                OnRequestUpdateHeaderInfo?.Invoke();
                ReadItems();
            };
        });
}
