/*
 * Carries a shot between the HUD and the simulation as small messages: aiming direction, power,
 * spin, the chosen ability, and the start, cancel or release. Each record hands a fixed id to the
 * base constructor, and that id decides which callbacks hear it. The spin and ability requests
 * have a twin without Request in its name and with the same payload types, so only the record type
 * and the id keep the two apart.
 */
using Zarvo.Engine;
using kx.core.math;
using rna.tessarunvald.simulation;

namespace com.tessarunvald.command;

// From the HUD to the ball and back: direction, power, spin, abilities and the shot itself.

public record RequestCancelHID() : Command(IDs.RequestCancelHID);
public record SimulationAbilityOperation(Vec3 world_position, bool touched) : Command(IDs.SimulationAbilityOperation);
public record SimulationBallCancelShoot() : Command(IDs.SimulationBallCancelShoot);
public record SimulationBallPlayYale() : Command(IDs.SimulationBallPlayYale);
/// <summary>
/// The properties here are abilityId and abilityOrder, while SimulationBallSelectedAbility spells
/// them ability_id and ability_order. Named arguments and property reads must follow the spelling
/// of each record.
/// </summary>
public record SimulationBallRequestSelectedAbility(uint abilityId, int abilityOrder)
    : Command(IDs.SimulationBallRequestSelectedAbility);
public record SimulationBallRequestShoot() : Command(IDs.SimulationBallRequestShoot);
public record SimulationBallRequestStartShoot() : Command(IDs.SimulationBallRequestStartShoot);
public record SimulationBallRequestUpdateAimingDirection(Vector3 direction, double power)
    : Command(IDs.SimulationBallRequestUpdateAimingDirection);
/// <summary>
/// Vertical comes first here, but SimulationBallShoot and SimulationBallPlayAbility put horizontal
/// first. Both values are sbyte, so a swap compiles: (10, -5) means vertical 10 and horizontal -5
/// here, and the reverse there. An sbyte holds -128 to 127.
/// </summary>
public record SimulationBallRequestUpdateSpinPower(sbyte vertical_spin, sbyte horizontal_spin)
    : Command(IDs.SimulationBallRequestUpdateSpinPower);
public record SimulationBallSelectedAbility(uint ability_id, int ability_order) : Command(IDs.SimulationBallSelectedAbility);
public record SimulationBallSelectedAimingAbility(Ball.BaseAbility ability) : Command(IDs.SimulationBallSelectedAimingAbility);
public record SimulationBallShootPowerRatio(double power_ratio) : Command(IDs.SimulationBallShootPowerRatio);
public record SimulationBallUpdateSpinPower(sbyte vertical_spin, sbyte horizontal_spin)
    : Command(IDs.SimulationBallUpdateSpinPower);
public record UIGameHUD00CancelShoot() : Command(IDs.UIGameHUD00CancelShoot);
public record UIGameHUD00GaugeBeganDown() : Command(IDs.UIGameHUD00GaugeBeganDown);
public record UIGameHUD00GaugeBeganUp() : Command(IDs.UIGameHUD00GaugeBeganUp);
public record UIGameHUD00PieceCancelShoot() : Command(IDs.UIGameHUD00PieceCancelShoot);
public record UIGameHUD00PieceDecisionShoot() : Command(IDs.UIGameHUD00PieceDecisionShoot);
public record UIGameHUD00PieceStartShoot() : Command(IDs.UIGameHUD00PieceStartShoot);
public record UIGameHUD00PreCancelShoot() : Command(IDs.UIGameHUD00PreCancelShoot);
public record UIGameHUD00PreStartShoot() : Command(IDs.UIGameHUD00PreStartShoot);
public record UIGameHUD00ReadyShoot() : Command(IDs.UIGameHUD00ReadyShoot);
public record UIGameHUD00StaminaBeganIn() : Command(IDs.UIGameHUD00StaminaBeganIn);
public record UIGameHUD00StaminaBeganOut() : Command(IDs.UIGameHUD00StaminaBeganOut);
public record UIGameHUDLockGauge() : Command(IDs.UIGameHUDLockGauge);
public record UIGameHUDPullBrandish(double size) : Command(IDs.UIGameHUDPullBrandish);
