/*
 * Turns events of the simulation, and of the preview that builds a level, into commands. Each
 * stream passes a component key to its base, and its Subscribe adds handlers that build a command
 * from the arguments of the event. Most values pass through in the order raised, but some handlers
 * drop an argument, add a fixed flag, convert a number or replace null by an empty array. Events
 * without values use Push with the command type alone.
 */
using com.tessarunvald.simulation;

namespace com.tessarunvald.command.stream;

// The simulation raises its events in the middle of a step, and each command has been applied before the step goes on.

/// <summary>Reports what happens to the balls. Every kind of game needs it: balls land differently when nobody hears of impacts.</summary>
public sealed class SimulationBall() : TableStream<Ball>(COMs.SimulationBall)
{
    /// <summary>
    /// Handlers are added with += and not removed here, so subscribing twice to the same ball would
    /// push each command twice.
    /// </summary>
    protected override void Subscribe(Ball ball)
    {
        // Here order comes before slot, while the AddAbility command that ObserverGameCheat pushes
        // takes slot before order. Keep the two apart when changing either.
        ball.AddAbilityEvent += (user, id, order, slot) => Push(new SimulationBallAddAbility(user, id, order, slot));
        ball.AddCharacterAbilityEvent += (user, id) => Push(new SimulationBallAddCharacterAbility(user, id));
        // Only the index of the record travels; a receiver that needs more must look the ball up
        // by it.
        ball.AddBallEvent += record => Push(new SimulationAddBall(record.index));
        ball.AppearBallEvent += index => Push(new SimulationAppearBall(index));
        ball.CompletedFirstAppearEvent += Push<SimulationBallCompletedFirstAppear>;
        ball.CompletedAppearEvent += Push<SimulationBallCompletedAppear>;
        ball.CompletedLoseEvent += index => Push(new SimulationBallCompletedLose(index));
        ball.CompletedRetireEvent += index => Push(new SimulationBallCompletedRetire(index));
        ball.CompletedWakeupEvent += Push<SimulationBallCompletedWakeup>;
        // A ball in the cup and balls merely at rest share one command, told apart by
        // completed_game: true here, false for EveryoneStoppedEvent. The argument of the event is
        // dropped, so the command does not say what it held.
        ball.CupInEvent += _ => Push(new SimulationBallEveryoneStopped(completed_game: true));
        ball.DeleteBallEvent += index => Push(new SimulationDeleteBall(index));
        ball.EveryoneStoppedAimingEvent += Push<SimulationBallEveryoneStoppedAiming>;
        ball.EveryoneStoppedEvent += () => Push(new SimulationBallEveryoneStopped(completed_game: false));
        ball.GuideTurnBallEvent += (index, turn, jump, left, life) => Push(new SimulationGuideTurnBall(index, turn, jump, left, life));
        // Going out of bounds becomes a request to the game, while the return from it is reported
        // separately by OBReturnEvent.
        ball.OBBallEvent += index => Push(new GameRequestPlayOB(index));
        // Spin keeps the order (horizontal, vertical) here, unlike the spin commands of the
        // widgets. Values 0.2 and 0.5 are passed as 0.2, 0.5, where the spin pad would pass 0.5,
        // 0.2.
        ball.PlayAbilityEvent += (index, id, horizontal, vertical) => Push(new SimulationBallPlayAbility(index, id, horizontal, vertical));
        // Stop, end and cancel carry the same two values, so only the type of the command keeps
        // these outcomes apart.
        ball.StopAbilityEvent += (index, id) => Push(new SimulationBallStopAbility(index, id));
        ball.EndAbilityEvent += (index, id) => Push(new SimulationBallEndAbility(index, id));
        ball.CancelAbilityEvent += (index, id) => Push(new SimulationBallCancelAbility(index, id));
        ball.PlayLoseEvent += index => Push(new SimulationBallPlayLose(index));
        // Of the three contact reports only ContactObstacleEvent gives the index of a ball. The
        // sample names just the obstacle, and the effect adds where and in which direction to show
        // it.
        ball.SampleContactObstacleEvent += obstacle => Push(new SimulationBallSampleContactObstacle(obstacle));
        ball.ContactObstacleEvent += (index, tile_point) => Push(new SimulationBallContactObstacle(index, tile_point));
        ball.ContactEffectObstacleEvent += (point, direction, obstacle, tile_point) =>
            Push(new SimulationBallContactEffectObstacle(point, direction, obstacle, tile_point));
        // ShootEvent and StartShootEvent pass the same seven values in the same order; a swap of
        // the two commands would go unnoticed by the argument list.
        ball.ShootEvent += (index, id, position, direction, horizontal, vertical, power) =>
            Push(new SimulationBallShoot(index, id, position, direction, horizontal, vertical, power));
        ball.StartShootEvent += (index, id, position, direction, horizontal, vertical, power) =>
            Push(new SimulationBallStartShoot(index, id, position, direction, horizontal, vertical, power));
        ball.UpdateLifeEvent += (index, life) => Push(new SimulationBallUpdateLife(index, life));
        ball.UpdateStrokeCountEvent += (index, strokes) => Push(new SimulationBallUpdateStrokeCount(index, strokes));
        ball.UpdateTransformBallEvent += (index, position, orientation, heading, scale) =>
            Push(new SimulationUpdateTransformBall(index, position, orientation, heading, scale));
        ball.WakeupBallEvent += index => Push(new SimulationWakeupBall(index));
        ball.UpdateAimingPointEvent += index => Push(new SimulationBallUpdateAimingPoint(index));
        ball.RequestPlayFirstAppearEvent += index => Push(new SimulationBallRequestFirstAppear(index));
        ball.ContinueRecoverEvent += index => Push(new ContinueRecover(index));
        ball.WasDamagedEvent += index => Push(new SimulationBallDamage(index));
        ball.CancelSpinEvent += user => Push(new SimulationBallCancelSpin(user));
        ball.AcquiredTargetEvent += (user, target) => Push(new SimulationBallAcquiredTarget(user, target));
        // This names the obstacle by its row and says whose ball it was. SimulationObstacle
        // reports destruction by tile point instead, without a user.
        ball.DestroyObstacleEvent += (user, row) => Push(new SimulationBallDestroyObstacle(user, row));
        ball.ActivateObstacleEvent += (user, row) => Push(new SimulationBallActivateObstacle(user, row));
        ball.ContactBumperEvent += user => Push(new SimulationBallContactBumper(user));
        ball.EndShootSimulateEvent += user => Push(new SimulationBallEndShootSimulate(user));
        ball.AfterSimulateEvent += user => Push(new SimulationBallAfterSimulate(user));
        ball.SaveFirstDefaultBallTransformEvent += direction => Push(new SimulationBallSaveFirstDefaultBallTransform(direction));
        // Neither of the two saved transforms comes with a ball index; the first shot adds the
        // ability id and the spin to the direction.
        ball.SaveFirstShootBallTransformEvent += (direction, id, horizontal, vertical) =>
            Push(new SimulationBallSaveFirstShootBallTransform(direction, id, horizontal, vertical));
        ball.OBReturnEvent += index => Push(new SimulationBallOBReturn(index));
        ball.PlayYaleEvent += (user, contact) => Push(new SimulationBallPlayedYale(user, contact));
        // One command serves both switching on and switching off, depending on active.
        ball.UpdateActiveAbilityEvent += (index, id, order, active) => Push(new SimulationBallUpdateActiveAbility(index, id, order, active));
        // Though named callbacks, these are added with +=, so they join other handlers instead of
        // replacing them.
        ball.BeganImpactCallback += user => Push(new SimulationBallBeganImpact(user));
        ball.BeganInWarpCallback += user => Push(new SimulationBallBeganInWarp(user));
        ball.BeganInConveyorCallback += user => Push(new SimulationBallBeganInConveyor(user));
        ball.BeganOutConveyorCallback += user => Push(new SimulationBallBeganOutConveyor(user));
        // The attribute is cast to int, so receivers depend on its numeric values and renumbering
        // them would change what the command means.
        ball.ContactAttributeCallback += (user, attribute) => Push(new SimulationBallContactAttribute(user, (int)attribute));
        ball.OccurredStrongVelocityCallback += user => Push(new SimulationBallOccurredStrongVelocity(user));
        ball.ResetVelocityCallback += user => Push(new SimulationBallResetVelocity(user));
        ball.UpdateAimingDirectionEvent += (index, direction, power, jump, left, life) =>
            Push(new SimulationBallUpdateAimingDirection(index, direction, power, jump, left, life));
    }
}

/// <summary>Reports when the ball comes near the cup or leaves it.</summary>
public sealed class SimulationShootSimulator() : TableStream<ShootSimulator>(COMs.SimulationShootSimulator)
{
    /// <summary>
    /// Coming near and leaving share one command, so a receiver has to read the flag and not just
    /// the arrival of the command.
    /// </summary>
    protected override void Subscribe(ShootSimulator simulator) =>
        simulator.ChangeApproachedCupEvent += near => Push(new SimulationChangeApproachedCup(near));
}

/// <summary>Reports a new body of the course.</summary>
public sealed class SimulationLevel() : TableStream<Level>(COMs.SimulationLevel)
{
    /// <summary>
    /// The command carries no shape; it only signals that the collision of the course has changed.
    /// </summary>
    protected override void Subscribe(Level course) => course.UpdateLevelCollisionEvent += Push<SimulationLevelUpdateCollision>;
}

/// <summary>Reports destroyed obstacles.</summary>
public sealed class SimulationObstacle() : TableStream<Obstacle>(COMs.SimulationObstacle)
{
    protected override void Subscribe(Obstacle obstacles) => obstacles.DestroyEvent += tile_point => Push(new SimulationObstacleDestroy(tile_point));
}

/// <summary>Reports targets that are aimed at, taken, moved or turned into the cup.</summary>
public sealed class SimulationTarget() : TableStream<Target>(COMs.SimulationTarget)
{
    /// <summary>
    /// Targets are identified in two ways here: by index when taken, occupied or made the cup, and
    /// by tile point when shown, hidden or moved. The two numbers must not be mixed up in a
    /// receiver.
    /// </summary>
    protected override void Subscribe(Target targets)
    {
        targets.PreAcquiredTargetEvent += (index, taken) => Push(new SimulationTargetPreAcquired(index, taken));
        targets.ChangeCupTargetEvent += index => Push(new SimulationTargetChangeCup(index));
        targets.UpdateVisibleTargetEvent += (tile_point, visible) => Push(new SimulationTargetUpdateVisible(tile_point, visible));
        targets.PreOccupiedTargetEvent += index => Push(new SimulationTargetPreOccupied(index));
        // Takes back the report of PreOccupiedTargetEvent for the same index, so whatever a
        // receiver marks there has to be undone here.
        targets.CancelPreOccupiedTargetEvent += index => Push(new SimulationTargetCancelPreOccupied(index));
        // Only the place and the surface normal travel, not the target concerned.
        targets.RequestAppearCupEvent += (point, normal) => Push(new SimulationTargetRequestAppearCup(point, normal));
        targets.UpdateTransformEvent += (tile_point, position, front, up, scale) =>
            Push(new SimulationTargetUpdateTransform(tile_point, position, front, up, scale));
    }
}

/// <summary>Reports a wind when it has been drawn, and again when it blows.</summary>
public sealed class SimulationWind() : TableStream<Wind>(COMs.SimulationWind)
{
    protected override void Subscribe(Wind wind)
    {
        // The drawn wind is given in degrees with its maximum power; the blowing wind has a
        // direction and a visible flag but no maximum. A receiver that shows power as a share of
        // the maximum has to keep it from the first command.
        wind.RequestWindEvent += (degrees, power, max_power) => Push(new GameRequestWind(degrees, power, max_power));
        wind.PlayWindEvent += (direction, power, visible) => Push(new SimulationPlayWind(direction, power, visible));
    }
}

/// <summary>Reports what stands on the course while a level is built for play.</summary>
public sealed class LevelPreview() : TableStream<tessarunvald.level.Preview>(COMs.LevelPreview)
{
    protected override void Subscribe(tessarunvald.level.Preview preview)
    {
        // Obstacles come with a scale and no attribute, targets with an attribute and no scale.
        preview.AddObstacleEvent += (tile_point, row, position, front, up, scale) =>
            Push(new LevelAddObstacle(tile_point, row, position, front, up, scale));
        preview.AddTargetEvent += (tile_point, row, attribute, position, front, up) =>
            Push(new LevelAddTarget(tile_point, row, attribute, position, front, up));
        // Null becomes an empty array, so the receiver needs no null check but cannot tell missing
        // data from empty data.
        preview.UpdateLandCollisionEvent += binary => Push(new LevelUpdateLandCollisionWithBinary(binary ?? []));
        // The count is passed on as raised, not taken from the array: a count of 0 with null
        // arrives as 0 and an empty array.
        preview.AddBumperEvent += (count, bumpers) => Push(new LevelAddBumper(count, bumpers ?? []));
        preview.AddConveyorEvent += (count, conveyors) => Push(new LevelAddConveyor(count, conveyors ?? []));
    }
}
