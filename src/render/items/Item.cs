namespace com.item;

/// <summary>One kind of item: what it looks like at each place, and when it can be used.</summary>
public abstract class Item
{
    int id_;

    /// <summary>The numbers by which effects are told apart; not the ids of the items.</summary>
    public enum ItemType
    {
        Unknown, LongGuide, Bigcup, GimmickGuide, TeachFirstShoot, TeachAbilityTiming,
        TeachGoalTarget, PowerShoot, RecoveryCharacterAbility, VacuumCup,
    }

    /// <summary>The event that ends the item's effect.</summary>
    public enum DisarmTrigger { Unknown, UserShot, StartAppearCup }

    /// <summary>Conditions for using the item.</summary>
    [Flags]
    public enum Condition { Unknown = 0, OnlyFirstShoot = 1, NotAppearedCup = 2, IsAvaiableRecoveryCharacterAbility = 4, UseOnce = 8 }

    public int GetId() => id_;

    public bool SetId(int id)
    {
        id_ = id;
        return true;
    }

    // These are null where the kind has no such thing.
    public virtual string? GetModelPath() => null;
    public virtual string? GetHUDIdleAnimationPath() => null;
    /// <summary>The sequence that stays beside the ball while the item is in effect.</summary>
    public virtual string? GetEquipmentAnimationPath() => null;
    /// <summary>The sequence that plays once, when the item is used.</summary>
    public virtual string? GetAppearanceAnimationPath() => null;
    public virtual ItemType GetItemType() => ItemType.Unknown;
    public virtual DisarmTrigger GetDisarmTrigger() => DisarmTrigger.Unknown;
    public virtual Condition GetCondition() => Condition.Unknown;
}
