/*
 * Maps the item ids 1 to 9 to creators, one for each class of item. Before Initialize and after
 * Term there is no map, and CreateItem and IsValidItemId answer false.
 */
using com.item.types;

namespace com.item;

/// <summary>Turns item ids into items.</summary>
public sealed class Factory : Component
{
    Dictionary<int, ICreator>? creators_;

    /// <summary>False when it is initialised already.</summary>
    public bool Initialize()
    {
        if (creators_ != null) return false;
        // The keys are item ids, not ItemType numbers: id 1 makes a GimmickGuide, whose ItemType
        // is 3.
        creators_ = new()
        {
            [1] = new Creator<GimmickGuide>(),
            [2] = new Creator<BigCup>(),
            [3] = new Creator<LongGuide>(),
            [4] = new Creator<PowerShot>(),
            [5] = new Creator<RecoveryCharacterAbility>(),
            [6] = new Creator<ShowAbilityTiming>(),
            [7] = new Creator<ShowCupTarget>(),
            [8] = new Creator<ShowFirstShot>(),
            [9] = new Creator<VacuumCup>(),
        };
        return true;
    }

    public bool IsCompletedInitialization() => creators_ != null;

    /// <summary>Makes a new object each time. False for an id that names no item.</summary>
    public bool CreateItem(int item_id, [NotNullWhen(true)] out Item? item)
    {
        item = null;
        // An unknown id such as 10 finds no creator and leaves item null. SetId comes last, as the
        // constructors do not know the id.
        return creators_?.GetValueOrDefault(item_id) is { } creator && creator.CreateItemInstance(out item) && item.SetId(item_id);
    }

    public bool IsValidItemId(int item_id, out bool valid)
    {
        valid = creators_?.ContainsKey(item_id) ?? false;
        return creators_ != null;
    }

    protected override void Term() => creators_ = null;
}
