namespace com.item.types;

/// <summary>A kind of item whose assets lie in one folder.</summary>
/// <param name="rides">Whether it stays beside the ball while it is in effect.</param>
public abstract class Kind(
    Item.ItemType type, string folder, bool rides, Item.DisarmTrigger trigger = Item.DisarmTrigger.Unknown,
    Item.Condition condition = Item.Condition.Unknown) : Item
{
    public override string? GetModelPath() => $"model/item/{folder}";
    public override string? GetHUDIdleAnimationPath() => $"asm/item/{folder}/asm_item_popup_idle";
    public override string? GetEquipmentAnimationPath() => rides ? $"asm/item/{folder}/asm_item_idle_loop" : null;
    public override string? GetAppearanceAnimationPath() => $"asm/item/{folder}/asm_item_appearance";
    public override ItemType GetItemType() => type;
    public override DisarmTrigger GetDisarmTrigger() => trigger;
    public override Condition GetCondition() => condition;
}

/// <summary>Marks the obstacles on the predicted path.</summary>
public sealed class GimmickGuide() : Kind(ItemType.GimmickGuide, "radar", rides: true, DisarmTrigger.UserShot);

/// <summary>Widens the cup.</summary>
public sealed class BigCup() : Kind(ItemType.Bigcup, "bigcup", rides: true, DisarmTrigger.StartAppearCup, Condition.UseOnce)
{
    public override string? GetModelPath() => "model/item/big_cup";
}

/// <summary>Lengthens the guide line.</summary>
public sealed class LongGuide() : Kind(ItemType.LongGuide, "long_guide", rides: true, DisarmTrigger.UserShot);

/// <summary>Makes one shot stronger.</summary>
public sealed class PowerShot() : Kind(ItemType.PowerShoot, "power_up", rides: false, DisarmTrigger.UserShot);

/// <summary>Gives the character its ability back.</summary>
public sealed class RecoveryCharacterAbility()
    : Kind(ItemType.RecoveryCharacterAbility, "recovery", rides: false, condition: Condition.IsAvaiableRecoveryCharacterAbility);

/// <summary>Shows where the abilities of the hint shot fire.</summary>
public sealed class ShowAbilityTiming()
    : Kind(ItemType.TeachAbilityTiming, "timer", rides: true, DisarmTrigger.UserShot, Condition.OnlyFirstShoot | Condition.UseOnce);

/// <summary>Points at the ring that should become the cup. It performs there, not at the ball.</summary>
public sealed class ShowCupTarget()
    : Kind(ItemType.TeachGoalTarget, "find_cup", rides: false, condition: Condition.OnlyFirstShoot | Condition.NotAppearedCup | Condition.UseOnce)
{
    public override string? GetAppearanceAnimationPath() => null;
}

/// <summary>Shows a good first shot.</summary>
public sealed class ShowFirstShot()
    : Kind(ItemType.TeachFirstShoot, "compass", rides: true, DisarmTrigger.UserShot, Condition.OnlyFirstShoot | Condition.UseOnce);

/// <summary>Lets the cup pull the ball in.</summary>
public sealed class VacuumCup() : Kind(ItemType.VacuumCup, "vacuumcup", rides: true, DisarmTrigger.StartAppearCup, Condition.UseOnce);
