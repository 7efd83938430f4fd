using Zarvo.Engine;
using Condition = com.item.Item.Condition;
using ItemSelector = com.ingame.hud.popup.ItemSelector;
using ItemStatus = com.ingame.hud.popup.ItemSelector.ItemStatus;
using Triggers = com.tessarunvald.ui.game.hud00.AnimatorController.Triggers;

namespace com.tessarunvald.ui.game.hud00;

/// <summary>The item button: it shows how many items can be used now, lets the player choose among them, and has the game use them.</summary>
public sealed class Item : Component
{
    public const int kItemCapacity = 3;
    /// <summary>The index of the player whose items are shown: only a game played alone has items.</summary>
    const int kUser = 0;

    // The pictures of the button, by the number of usable items that they show.
    readonly resource.Set<int> _resources = new();
    readonly com.ingame.ItemAnimationForTessarunvald _legacy_item_animation = new();
    ItemSelector _legacy_item_selector = null!;
    tessarunvald.game.Item _items = null!;
    com.hud.popup.Popup? _popup;
    ImageButton _button = null!;
    Image _image = null!, _icon_image = null!;
    int _active_selected_item_count;
    int[] _active_selected_items = [];
    bool _request_using;

    /// <summary>Gets how many slots the player has chosen, and their indexes.</summary>
    public Action<int, int[]>? RequestPlaySelectedItemCallback { get; set; }
    /// <summary>Gets the index of the ball, the item's id and the turn.</summary>
    public event Action<int, int, int>? UseItemEvent;
    public event Action? FinishedUseAllItemEvent, BeganOpenItemPopupEvent, RequestOpenItemPopupEvent, CompletedOpenItemPopupEvent;

    /// <summary>The player's items by slot; null where the player has brought nothing.</summary>
    List<com.item.Item?> UserItems => _items.GetUserItems(kUser, out var items) ? items : [];

    // The HUD's controller shows the button at both of these moments.
    public void NotifyStartAiming() { }
    public void NotifyFinishedUseAllItem() { }

    public void NotifyOpenItemPopup()
    {
        if (!IsInitialized()) return;
        BeganOpenItemPopupEvent?.Invoke();
        Out();
        _request_using = false;
        // The slots show pictures. The items' idle sequences have no place in the popup, and stay hidden.
        if (!kernel.Popup.RequestPlayIn(
            com.hud.popup.FrameType.Cute, com.hud.popup.HeaderType.Cute, _legacy_item_selector,
            () => _popup?.Frame?.SetLayer(gpu.Layers.ui), OnOpened, OnClosed, out _popup))
        {
            // The game waits for the popup to have opened, and lets the player do nothing until then.
            CompletedOpenItemPopupEvent?.Invoke();
            OnClosed();
            return;
        }

        var items = UserItems;
        var pictures = Ready<renderer.thumbnail.Item>(COMs.RendererThumbnailItem);
        for (var i = 0; i < kItemCapacity; i++)
        {
            _legacy_item_selector.SetAndPlayItemStatus(i, IsUsable(items, i) ? ItemStatus.Available : ItemStatus.OutOfService);
            if (items.ElementAtOrDefault(i) is { } held) _legacy_item_selector.ExplainItem(i, (int)held.GetId());
            if (items.ElementAtOrDefault(i) is { } item && pictures != null && pictures.GetTexture((int)item.GetId(), out var picture) &&
                _legacy_item_selector.GetItemSlotRectTransform(i, out var image)) image.Texture = picture;
        }
    }

    /// <param name="item_ids">Indexes of slots.</param>
    public void NotifyPlaySelectedItem(int item_count, int[] item_ids)
    {
        _active_selected_item_count = item_count;
        _active_selected_items = item_ids;
        _legacy_item_animation.PlayFirstAnimation();
    }

    public override bool UpdateScreenRotate(ScreenOrientation prev_orientation, ScreenOrientation now_orientation) =>
        prev_orientation == now_orientation || (_legacy_item_selector?.SetOrientation(now_orientation) ?? true);

    protected override bool EnabledIn() => CountUsable() > 0;

    protected override void AfterIn()
    {
        if (_resources.TryGet<Sprite>(Math.Min(CountUsable(), kItemCapacity), out var icon)) _icon_image.Sprite = icon.GetAsset();
        SetClickable(true);
    }

    protected override void AfterOut() => SetClickable(false);

    // The game's own state refuses a tap while items play; the tutorial's lock needs this.
    protected override void SetInteractable(bool interactable) => _button.SetInteractable(interactable);

    protected override bool InternalSetupPhase() =>
        AddLoad(_resources, () => Enumerable.Range(1, kItemCapacity).All(RequestIcon)) &&
        AddWait(FindItems) &&
        AddSetup(CreateSelector) && AddWait(LoadSelector) && AddSetup(() => SetAnimationInfo("item", Triggers.ItemIn, Triggers.ItemOut), Connect);

    bool FindItems()
    {
        if (Ready<COM>(COMs.GameItemFactory) == null) return false;
        _items = Ready<tessarunvald.game.Item>(COMs.GameItem)!;
        return _items != null;
    }

    protected override void InternalShutdown()
    {
        // The button stays when a retry makes the widget anew.
        _button?.ClickEvent -= OnClick;
        _legacy_item_animation.Shutdown();
        if (_legacy_item_selector != null) kernel.Popup.DeleteContent(_legacy_item_selector);
        _resources.Term();
    }

    bool RequestIcon(int count) => Request<int, Sprite>(_resources, count, $"texture/tessarunvald/item_icon{count:00}");

    bool CreateSelector() =>
        Ready<tessarunvald.game.ItemFactory>(COMs.GameItemFactory)!.GetItemFactory(out var factory) &&
        kernel.Popup.AddContent(out _legacy_item_selector!) && _legacy_item_selector.Initialize(kItemCapacity, hud_camera) &&
        _legacy_item_animation.InitializeForTessarunvald(gameplay_parameter, factory);

    bool LoadSelector()
    {
        _legacy_item_animation.UpdateCOM();
        return _legacy_item_selector.IsFailed() || _legacy_item_animation.condition == com.Component.Conditions.Process &&
            _legacy_item_selector.condition == com.Component.Conditions.Process;
    }

    bool Connect()
    {
        const string path = "item/item_root/button";
        if (_legacy_item_selector.IsFailed()) return false;
        if (!Find(path, out _button) || !Find(path, out _image) || !Find(path + "/icon", out _icon_image)) return false;
        SetClickable(false);
        _button.SetInteractable(true);
        _button.ClickEvent += OnClick;
        _legacy_item_selector.ClickNegativeButtonEvent += () => Close(use: false);
        _legacy_item_selector.ClickPositiveButtonEvent += () => Close(use: true);
        _legacy_item_selector.ClickItemButtonEvent += OnClickItemButton;
        _legacy_item_animation.FinishedPlayFirstAnimationEvent += UseSelectedItems;
        _items.UseItemEvent += OnUseItem;
        _items.FinishedUseAllItemEvent += () => FinishedUseAllItemEvent?.Invoke();
        return true;
    }

    void SetClickable(bool clickable)
    {
        _image.TakesTouches = clickable;
        if (clickable) _button.SetActive();
        else _button.SetDeactive();
    }

    int CountUsable()
    {
        var items = UserItems;
        return Enumerable.Range(0, items.Count).Count(index => IsUsable(items, index));
    }

    bool IsUsable(List<com.item.Item?> items, int index)
    {
        if (items.ElementAtOrDefault(index) is not { } item || ball is not { } balls ||
            Ready<tessarunvald.game.Turn>(COMs.GameTurn) is not { } turn || Ready<renderer.game.RenderCup>(COMs.RenderCup) is not { } cup ||
            !_items.CanUse(kUser, index, turn.turn)) return false;

        var unmet = Condition.Unknown;
        if (Twins(items, index).Any(twin => _items.IsUsed(kUser, twin))) unmet |= Condition.UseOnce;
        if (turn.turn != 1) unmet |= Condition.OnlyFirstShoot;
        if (cup.appeared) unmet |= Condition.NotAppearedCup;
        if (!balls.IsAvaiableRecoveryCharacterAbility(kUser, out var can_recover) || !can_recover)
            unmet |= Condition.IsAvaiableRecoveryCharacterAbility;
        return (item.GetCondition() & unmet) == 0;
    }

    /// <summary>The other slots that hold the same kind of item.</summary>
    static IEnumerable<int> Twins(List<com.item.Item?> items, int index) =>
        Enumerable.Range(0, items.Count).Where(other => other != index && items[other]?.GetId() == items[index]?.GetId());

    void OnClick(int id) => RequestOpenItemPopupEvent?.Invoke();

    void OnOpened()
    {
        _legacy_item_selector.AttachEvent();
        CompletedOpenItemPopupEvent?.Invoke();
    }

    /// <summary>Chooses an item, or takes the choice back. Only one of two items of the same kind can be chosen.</summary>
    void OnClickItemButton(int item_index, ItemStatus current_status)
    {
        var items = UserItems;
        if (item_index >= items.Count || current_status is not (ItemStatus.Available or ItemStatus.Selected)) return;
        var selects = current_status == ItemStatus.Available;
        _legacy_item_selector.SetAndPlayItemStatus(item_index, selects ? ItemStatus.Selected : ItemStatus.Available);
        foreach (var twin in Twins(items, item_index))
            _legacy_item_selector.SetAndPlayItemStatus(twin, !selects && IsUsable(items, twin) ? ItemStatus.Available : ItemStatus.OutOfService);
    }

    void Close(bool use)
    {
        _request_using = use;
        _legacy_item_selector.DetachEvent();
        kernel.Popup.RequestPlayOut();
    }

    void OnClosed()
    {
        _popup?.Frame?.SetLayer(gpu.Layers.defaultlayer);
        _popup = null;
        if (_request_using && _legacy_item_selector.GetSelectedIndex(out var slots) && slots.Count > 0)
            RequestPlaySelectedItemCallback?.Invoke(slots.Count, [.. slots]);
        else In();
        _legacy_item_selector.ResetFrameButtons();
    }

    void UseSelectedItems()
    {
        if (Ready<tessarunvald.game.Turn>(COMs.GameTurn) is { } turn)
            _items.UseItem(kUser, _active_selected_item_count, _active_selected_items, turn.turn);
    }

    void OnUseItem(int ball_index, int item_id, int turn)
    {
        UseItemEvent?.Invoke(ball_index, item_id, turn);
        if (!In()) Out();
    }
}
