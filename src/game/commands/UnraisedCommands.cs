/*
 * Defines messages about fatal errors, shots, aiming, a player's turn and level changes, with
 * their data fixed at construction. All but one hand their id straight to Command;
 * SimulationBallPlayStartAbility goes through another command and sets its id afterwards. Before
 * removing a record, look for observers that still name its type or id.
 */
using Zarvo.Engine;
using dna.tessarunvald.level;
using kx.core.math;
using rna.tessarunvald.simulation;

namespace com.tessarunvald.command;

// Commands that nothing raises now; some still have observers.

public record FatalError() : Command(IDs.FatalError);
public record TransformBumper(Vec2 screen) : Command(IDs.TransformBumper);
public record SimulationBallCancelPreStartShoot() : Command(IDs.SimulationBallCancelPreStartShoot);

/// <summary>
/// Being derived from SimulationBallPlayAbility, it also matches a type test for that command; only
/// the id or the exact type tells the two apart.
/// </summary>
public record SimulationBallPlayStartAbility : SimulationBallPlayAbility
{
    /// <summary>
    /// The base constructor runs first, so the assignment here comes last and its id is the one
    /// that stays.
    /// </summary>
    public SimulationBallPlayStartAbility(int ball_index, uint ability_id, sbyte horizontal_spin, sbyte vertical_spin)
        : base(ball_index, ability_id, horizontal_spin, vertical_spin) => id = IDs.SimulationBallPlayStartAbility;
}

public record SimulationBallPreStartShoot() : Command(IDs.SimulationBallPreStartShoot);
public record GameContinueFinishedAdvertisement(int ball_index) : Command(IDs.GameContinueFinishedAdvertisement);
public record GameEveryoneStoppedBall(bool completed_game) : Command(IDs.GameEveryoneStoppedBall);
public record GameRequestPlayGameOver() : Command(IDs.GameRequestPlayGameOver);
public record GameUserAddAbility(int ability_index, uint ability_id, int ability_order) : Command(IDs.GameUserAddAbility);
public record GameUserAimingDirection(int user_index, Vector3 direction, bool jump, bool left, int life)
    : Command(IDs.GameUserAimingDirection);
public record GameUserCompletedAppear() : Command(IDs.GameUserCompletedAppear);
public record GameUserPlayAiming(int user_index, int life) : Command(IDs.GameUserPlayAiming);
public record GameUserPlayAimingAbility(int user_index, Ball.BaseAbility ability, Vector3 position, Vector3 direction,
    sbyte horizontal_spin, sbyte vertical_spin) : Command(IDs.GameUserPlayAimingAbility);
public record GameUserPlayAppear(int user_index, Vector3 position, Quat orientation) : Command(IDs.GameUserPlayAppear);
/// <summary>
/// The count travels beside the array and is stored as given, without a comparison with the array's
/// length.
/// </summary>
public record LevelAddWay(int way_count, DocumentWay[] ways) : Command(IDs.LevelAddWay);
public record UIGameHandleRotation(double rotation) : Command(IDs.UIGameHandleRotation);
