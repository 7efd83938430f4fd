/*
 * Lets the player set a count, shows its price and sends the purchase. The opener calls
 * SetItemInfo once the view exists; from then on each change of the count goes through
 * UpdateItemCount, which also refreshes the buttons and texts. Pressing plus or minus changes the
 * count at once and starts a wait that ProcessContent runs down to repeat the step. While a
 * purchase is under way, new presses and confirmations are ignored.
 */
using com.data;
using com.gui;
using com.hud.popup;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.outgame.single.stageselect;

/// <summary>The popup that sells a chosen number of one item for gems. Its plus and minus repeat while they are held.</summary>
public class PopupItemPurchase : Content
{
    public const string PrefabName = "ui/popup/content/item/content_item_purchase";

    const float RepeatDelaySeconds = 0.5f, RepeatIntervalSeconds = 0.06f;

    readonly ItemStore _item_store = new();
    OutGamePopupItemPurchaseView _view = null!;
    ItemInfo _item_info = null!;
    int _current_item_count;
    /// <summary>1 or −1 while a button is held, else 0.</summary>
    int _held_delta;
    float _seconds_to_repeat;
    bool _is_requesting;

    /// <summary>Closing the popup is up to this action.</summary>
    public Action? OnSuccessPurchaseItem { get; set; }

    public override bool IsWaitingForServer => _is_requesting;

    public void SetItemInfo(ItemInfo itemInfo)
    {
        _item_info = itemInfo;
        _view.TextItemName.SetTextId(e_Item, itemInfo.mItem.nameTextId);
        _view.TextItemDescription.SetTextId(e_Item, itemInfo.mItem.descriptionMlId);
        UpdateItemCount(1);
    }

    public void SetItemThumbnail(Texture? texture) => _view.RawImageItemThumbnail.Show(texture);

    /// <summary>Keeps the count between 1 and the most that a player may own.</summary>
    public void UpdateItemCount(int count)
    {
        // Math.Clamp throws when its upper bound is below the lower one, so a limit of 0 is raised
        // to 1.
        var limit = Math.Max(1, _item_info.mItem.possessionCountLimit);
        _current_item_count = Math.Clamp(count, 1, limit);
        _view.ButtonMinus.Interactable = _current_item_count > 1;
        _view.ButtonPlus.Interactable = _current_item_count < limit;
        _view.TextItemPurchaseCount.Content = $"{_current_item_count}";
        // A count of 3 at 5 gems each shows 15; without a product the result is null and the text
        // is empty.
        _view.TextGemCount.Content = $"{_item_info.mProductItem?.priceGem * _current_item_count}";
    }

    public void OnPointerDownButtonPlusMinus(int delta)
    {
        // A second button pressed during a hold is ignored, so the direction cannot flip before a
        // release.
        if (_held_delta != 0 || _is_requesting) return;
        _held_delta = delta;
        _seconds_to_repeat = RepeatDelaySeconds;
        UpdateItemCount(_current_item_count + delta);
    }

    public void OnPointerUpButtonPlusMinus() => _held_delta = 0;

    public override void NotifyClickPositiveButton()
    {
        if (_is_requesting) return;
        _is_requesting = true;
        _item_store.RequestBuyItemWithSyncCheck(_item_info, _current_item_count, response =>
        {
            _is_requesting = false;
            // Null means that the purchase failed: the popup stays open and its buttons are reset
            // for another try.
            if (response != null) OnSuccessPurchaseItem?.Invoke();
            else kernel.SceneManager.ResetButtonControl();
        });
    }

    public override void NotifyClickNegativeButton() => kernel.Popup.RequestPlayOut();

    protected override string GetPrefabName() => PrefabName;

    protected override bool InitializeUI()
    {
        if (GetView<OutGamePopupItemPurchaseView>() is not { } ui) return UiLog.Fail("OutGamePopupItemPurchaseView component is null.");
        _view = ui;
        ui.PointerUpDownButtonPlus.on_pointer_down_ = _ => OnPointerDownButtonPlusMinus(1);
        ui.PointerUpDownButtonMinus.on_pointer_down_ = _ => OnPointerDownButtonPlusMinus(-1);
        ui.PointerUpDownButtonPlus.on_pointer_up_ = ui.PointerUpDownButtonMinus.on_pointer_up_ = _ => OnPointerUpButtonPlusMinus();
        return true;
    }

    protected override void ProcessContent()
    {
        if (_held_delta == 0) return;
        _seconds_to_repeat -= kFPS;
        if (_seconds_to_repeat > 0) return;
        // Adding the interval, instead of setting it, carries the overshoot along: from −0.01 the
        // next wait is 0.05 seconds, which keeps the rate steady. One call makes at most one step.
        _seconds_to_repeat += RepeatIntervalSeconds;
        UpdateItemCount(_current_item_count + _held_delta);
    }

    protected override void TermContent() => OnSuccessPurchaseItem = null;
}
