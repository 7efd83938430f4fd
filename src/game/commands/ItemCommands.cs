/*
 * Carries the use of items from the popup and the selection to the effect and its end. Effects
 * have commands of their own, for the cup, the guides, power, abilities and hints, and the
 * Finished records report that an item or effect is done. Some records name a user, others a ball
 * or only an item, so a handler can't assume that each tells who used it.
 */
namespace com.tessarunvald.command;

// Items: choosing them, their entrance and end, and what each kind does.

public record CompletedOpenItemPopup() : Command(IDs.CompletedOpenItemPopup);
public record RequestOpenItemPopup() : Command(IDs.RequestOpenItemPopup);
public record SimulationItemPlay(int ball_index, int item_id, int turn) : Command(IDs.SimulationItemPlay);
/// <summary>
/// item_ids is an array, so two requests with the same ids in separate arrays don't compare as
/// equal.
/// </summary>
public record SimulationItemRequestPlaySelectedItem(int item_count, int[] item_ids)
    : Command(IDs.SimulationItemRequestPlaySelectedItem);
/// <summary>
/// Puts horizontal spin before vertical, the reverse of SimulationBallRequestUpdateSpinPower, so
/// swap them when the hint is fed into aiming. angle is a short and can't hold a fraction.
/// </summary>
public record GameHintTeachShoot(int user_index, uint ability_id, short angle, double power_ratio, sbyte horizontal_spin_power,
    sbyte vertical_spin_power) : Command(IDs.GameHintTeachShoot);
public record OpenItemPopup() : Command(IDs.OpenItemPopup);
public record FinishedAppearItem(int user_index, int item_id) : Command(IDs.FinishedAppearItem);
public record FinishedUseItem(int item_id) : Command(IDs.FinishedUseItem);
public record FinishedUseAllItem() : Command(IDs.FinishedUseAllItem);
public record StartAppearCup() : Command(IDs.StartAppearCup);
/// <summary>
/// ability_index comes before ability_order, the reverse of SimulationBallAddAbility; both are int,
/// so the compiler accepts either order.
/// </summary>
public record AddAbility(int user_index, uint ability_id, int ability_index, int ability_order) : Command(IDs.AddAbility);
public record FinishedPlayBigCup() : Command(IDs.FinishedPlayBigCup);
public record FinishedPlayVacuumCup() : Command(IDs.FinishedPlayVacuumCup);
public record GameBigCup() : Command(IDs.GameBigCup);
public record GameGimmickGuide() : Command(IDs.GameGimmickGuide);
public record GameLongGuide() : Command(IDs.GameLongGuide);
public record GamePowerShoot(int user_index) : Command(IDs.GamePowerShoot);
public record GameRecoveryCharacterAbility(int user_index) : Command(IDs.GameRecoveryCharacterAbility);
public record GameTeachAbilityTiming() : Command(IDs.GameTeachAbilityTiming);
public record GameTeachGoalTarget() : Command(IDs.GameTeachGoalTarget);
public record CompletedGameHintGoalTarget() : Command(IDs.CompletedGameHintGoalTarget);
public record GameTeachShoot(int user_index, int turn) : Command(IDs.GameTeachShoot);
public record GameVacuumCup() : Command(IDs.GameVacuumCup);
public record RequestPlayBigCup() : Command(IDs.RequestPlayBigCup);
public record RequestPlayVacuumCup() : Command(IDs.RequestPlayVacuumCup);
