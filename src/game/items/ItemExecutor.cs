using static com.item.Item;

namespace com.tessarunvald.game;

/// <summary>Applies an item: it raises the event of the item's effect, and then reports the item as finished.</summary>
public class ItemExecutor : COM
{
    public const int kInvalidItemId = -1;

    ItemFactory? _item_factory;

    public event Action? UseItemGimmickGuideEvent, UseItemLongGuideEvent, UseItemBigCupEvent, UseItemVacuumCupEvent;
    public event Action? UseItemTeachAbilityTiming, UseItemTeachGoalTargetEvent;
    /// <summary>The index of the user, and the turn whose shot is taught.</summary>
    public event Action<int, int>? UseItemTeachShoot;
    /// <summary>Both get the index of the user.</summary>
    public event Action<int>? UseItemPowerShootEvent, ItemUseRecoveryCharacterAbilityEvent;
    /// <summary>Gets the id of the item.</summary>
    public event Action<int>? FinishedUseItemEvent;

    public bool InvokeItem(int user_index, int item_id)
    {
        if (!IsInitialized()) return false;
        if (!_item_factory!.CreateItem(item_id, out var item))
        {
            kx.Log.Error(dna.LogChannel.kCOM, "invalid item");
            return false;
        }
        Apply(user_index, item.GetItemType());
        FinishedUseItemEvent?.Invoke(item_id);
        return true;
    }

    /// <summary>Applies a used item again in a resumed game, if its effect lasts and no snapshot holds it. True when it did.</summary>
    public bool RestoreItem(int user_index, int item_id, bool is_of_this_turn, bool has_cup_appeared)
    {
        if (!IsInitialized() || !_item_factory!.CreateItem(item_id, out var item)) return false;
        var lasts = item.GetItemType() switch
        {
            ItemType.Bigcup or ItemType.VacuumCup => !has_cup_appeared,
            ItemType.LongGuide or ItemType.GimmickGuide or ItemType.TeachFirstShoot or ItemType.TeachAbilityTiming => is_of_this_turn,
            _ => false,
        };
        if (lasts) Apply(user_index, item.GetItemType());
        // The mark on the goal lasts as long as its ring. Applied again, the item would turn the camera to it as well.
        if (item.GetItemType() == ItemType.TeachGoalTarget && coms.TryGet(COMs.RendererHintGoalTarget, out renderer.HintGoalTarget? mark))
            mark.Restore();
        return lasts;
    }

    // A cup may change long after its item was used, so nothing waits for these.
    public void NotifyFinishedPlayBigCup() { }
    public void NotifyFinishedPlayVacuumCup() { }

    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, GettingCOMPhase);
    protected override void Shutdown() => _item_factory = null;

    void Apply(int user_index, ItemType type)
    {
        switch (type)
        {
            case ItemType.LongGuide: UseItemLongGuideEvent?.Invoke(); break;
            case ItemType.Bigcup: UseItemBigCupEvent?.Invoke(); break;
            case ItemType.GimmickGuide: UseItemGimmickGuideEvent?.Invoke(); break;
            case ItemType.TeachFirstShoot: UseItemTeachShoot?.Invoke(user_index, 1); break;
            case ItemType.TeachAbilityTiming: UseItemTeachAbilityTiming?.Invoke(); break;
            case ItemType.TeachGoalTarget: UseItemTeachGoalTargetEvent?.Invoke(); break;
            case ItemType.PowerShoot: UseItemPowerShootEvent?.Invoke(user_index); break;
            case ItemType.RecoveryCharacterAbility: ItemUseRecoveryCharacterAbilityEvent?.Invoke(user_index); break;
            case ItemType.VacuumCup: UseItemVacuumCupEvent?.Invoke(); break;
            default: kx.Log.Error(dna.LogChannel.kCOM, "not supported item type"); break;
        }
    }

    bool GettingCOMPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.GameItemFactory, out _item_factory) && _item_factory.IsInitialized();
        return true;
    }
}
