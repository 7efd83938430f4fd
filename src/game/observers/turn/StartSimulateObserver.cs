/*
 * Turns shots, yells and steering into turn commands, and carries them out when they are
 * dispatched back. Handlers in Subscribe post to turnbase on the way out; OnDispatchCommands picks
 * the method for each command on the way in. StartUserShot launches the ball, PlayUserShot and
 * UseComeOn act on it, and CompletedUserShot ends the shot, in the cup or not. The state machine
 * is told at each of the larger steps, and GameStartSimulate then switches the components from
 * aiming to simulating.
 */
using com.ingame.command;
using com.tessarunvald.command;
using TurnCommand = multiplay.matchmake.replication.network.simulation.Command;

namespace com.tessarunvald.observer;

/// <summary>
/// Every shot passes here. What the player does is only posted as a turn command, and takes effect when that command comes back: in the
/// same way on every client and in a replay.
/// </summary>
public sealed class StartSimulate() : TableObserver(
    COMs.SimulationBall, COMs.SimulationShootSimulator, COMs.GameTurnbase, COMs.GameFSM, COMs.GameCameraWorkAim,
    COMs.GameScore, COMs.GameShoot), IDispatchTurnbaseCommand
{
    protected override void Subscribe()
    {
        On<SimulationBallStartShoot>(shot =>
        {
            var (index, ability, position, direction, horizontal, vertical, power) = shot;
            player?.NotifySimulationBallStartShoot();
            // The result is true only if the shot was posted. A refusal gives false and a missing
            // turnbase gives null; both count as refused, and the ball is told so that it does not
            // wait for a command that will not come.
            var is_posted = turnbase?.PushBallStartShoot(index, ability, position, direction, horizontal, vertical, power);
            if (is_posted != true) ball?.NotifyRefusedStartShoot();
        });
        On<GameStartSimulate>(_ =>
        {
            simulator?.NotifyStartSimulate();
            ball?.NotifyStartSimulation();
            guideline?.NotifyStartSimulate();
            hint_window?.NotifyStartShootSimulate();
            slide_pad?.NotifyStartSimulate();
            cup_appearance?.NotifyStartSimulate();
            hud_abilities?.NotifyStartSimulate();
            hud_target?.NotifyStartSimulate();
            hud_camera_area?.NotifyStartSimulate();
            hud?.NotifyStartSimulate();
            hud_shot_menu?.NotifyStartSimulate();
            // Takes back the PlayInAll of StartAiming, under the same test.
            if (gimmick_points?.IsInitialized() == true) gimmick_points.PlayOutAll();
        });
        On<SimulationBallEveryoneStopped>(stop =>
        {
            simulator?.NotifyEveryoneStopped();
            fsm?.NotifyEveryoneStoppedBall(stop.completed_game);
            tutorial?.NotifyWaitedStopped();
        });
        // Only requests the end of the turn; the state machine completes the simulation when
        // EndUserShot is dispatched.
        On<GameCompletedSimulate>(_ => turnbase?.PostRequestEndATurn());
        On<SimulationBallSelectedAbility>(slot => fsm?.NotifySelectedAbility(slot.ability_id, slot.ability_order));
        On<SimulationBallRequestSelectedAbility>(slot =>
        {
            ball?.RequestPlayShootForActiveUser(slot.abilityId, slot.abilityOrder);
            hud_abilities?.NotifyPlayAbility(slot.abilityId, slot.abilityOrder);
        });
        On<SimulationBallShoot>(shot =>
        {
            var (index, ability, position, direction, horizontal, vertical, power) = shot;
            turnbase?.PushBallShoot(index, ability, position, direction, horizontal, vertical, power);
        });
        On<SimulationBallPlayYale>(_ => turnbase?.PushBallPlayYale(ball_index: 0));
        On<GameRequestPlayCupin>(_ =>
        {
            scenes?.PlayCupIn();
            camera?.PlayCupin();
            hud?.NotifyRequestPlayCupin();
        });
        On<CompletedGameCompleted>(_ => fsm?.NotifyCompletedGame());
        On<SimulationBallCompletedRetire>(_ => fsm?.NotifyRetire());
        On<SimulationAbilityOperation>(steer => turnbase?.NotifyAbilityOperation(steer.world_position, steer.touched));
        On<SimulationChangeApproachedCup>(near =>
        {
            camera?.NotifyChangeApproachedCup(near.enabled);
            sounds?.NotifyApproachedCup(near.enabled);
        });
        On<GameRequestGoalInCupScale>(_ => render_cup?.NotifyRequestGoalInCupScale());
        On<GameClosePause>(_ => player?.NotifyClosePause());
        On<GameOpenPause>(_ => player?.NotifyOpenPause());
    }

    public void OnDispatchCommands(TurnCommand command)
    {
        // A command that is not ready is dropped here, before any component has heard of it.
        if (!IsReadyFor(command)) return;
        var user = (int)command.userid;
        switch ((Commands)command.type)
        {
            case Commands.StartUserShot:
                // First, so that the simulator has started by the time the ball is launched.
                fsm?.NotifyUserShoot();
                // The state machine has moved on by now even if the command is of another class;
                // in that case no ball is launched.
                if (command is UserShotCommand shot) Shoot(user, shot);
                break;
            // From here on, most cases also test the class. A command with a fitting type but
            // another class matches no case and has no effect.
            case Commands.PlayUserShot when command is UserShotCommand ability:
                PlayAbility(user, ability);
                break;
            case Commands.UseComeOn when command is UseComeOnCommand:
                Yell(user);
                break;
            case Commands.UserTouchWorld when command is UserTouchWorldCommand touch:
                ball?.PlayOperation(user, touch.world_position, touch.touched);
                break;
            case Commands.CompletedUserShot when command is CompletedUserShot end:
                // A finished game takes the path through CupIn and does not report the completed
                // shot to turnbase. The slide pad and the abilities are closed on both paths.
                if (end.completed_game) CupIn(user);
                else turnbase?.NotifyCompletedUserShot();
                slide_pad?.NotifyCompletedSimulation();
                hud_abilities?.NotifyCompletedSimulate();
                break;
            case Commands.EndUserShot:
                fsm?.NotifyCompletedSimulate();
                break;
        }
    }

    void Shoot(int user, UserShotCommand shot)
    {
        ball?.PlayStartAbility(user, shot.ability_id, shot.position, shot.direction, shot.horizontal_spin, shot.vertical_spin, shot.power_ratio);
        // Only a replay gives the camera the direction of the shot; otherwise it gets null.
        camera?.PlayShootSimulate(gameplay_parameter.IsReplay() ? shot.direction : null);
        // A launch counts twice in the score: as the start of a shot and as the use of its
        // ability. PlayAbility reports only the second.
        score?.NotifyStartShoot(user);
        score?.NotifyPlayAbility(user, shot.ability_id);
        shot_log?.AddShoot(shot);
        slide_pad?.NotifyPlayAbility(user, shot.ability_id);
        sounds?.NotifyBallPlayAbility(user, shot.ability_id);
    }

    /// <summary>
    /// Uses an ability in a shot that is under way. A played one is scored, logged and heard in
    /// every mode. A refused one, or one without a ball, leaves early in a battle, but outside a
    /// battle it is still scored, logged and heard.
    /// </summary>
    void PlayAbility(int user, UserShotCommand shot)
    {
        var is_played = ball?.PlayAbility(
            user, shot.ability_id, shot.position, shot.direction, shot.horizontal_spin, shot.vertical_spin, shot.power_ratio) == true;
        // The scores of recorded games count refused ones too.
        if (!is_played && gameplay_parameter.IsBattle()) return;
        score?.NotifyPlayAbility(user, shot.ability_id);
        shot_log?.AddShoot(shot);
        sounds?.NotifyBallPlayAbility(user, shot.ability_id);
    }

    void Yell(int user)
    {
        var heard = ball?.PlayYale(user) == true;
        // Told before the early return, so that the slide pad also learns of a yell that was not
        // heard, and whether the ball was flying at the time.
        slide_pad?.NotifyYell(heard, ball?.IsFlying(user) == true);
        if (!heard) return;
        // The renderer goes by ball index, not by user id, hence the conversion.
        render_ball?.Yale(IndexOfUser(user));
        sounds?.NotifyBallPlayYell(user);
    }

    void CupIn(int user)
    {
        // Stored before the state machine is told, so that whatever NotifyCupin sets off already
        // finds the winner.
        kernel.Global.statesystem?.ingame_gameplay.clear_user_id = user;
        // Must run before the state is tested below, because it is this call that can bring the
        // machine into Cupin.
        fsm?.NotifyCupin();
        score?.NotifyCupin(user);
        score?.NotifyCompletedGame();
        // Whoever has given up or started over before this command came back has not won.
        if (fsm?.state == game.FSM.States.Cupin) status?.NotifyCupIn();
        // These hear of the cup even when the state test above has kept the status from counting a
        // win.
        tutorial?.NotifyCupIn();
        sounds?.NotifyBallCupIn(user);
        capture?.NotifyCupIn();
    }
}
