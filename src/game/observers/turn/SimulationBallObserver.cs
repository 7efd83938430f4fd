/*
 * Stands between the simulated ball and everything that shows, sounds or scores it. Changes of the
 * aim run as actions handed to ChangeAim, while contacts, targets and spins fan out to picture,
 * sounds and score. A continue takes two steps: the recovery commands push it to turnbase, and a
 * continue command arriving in OnDispatchCommands makes PlayContinue give the lives. When the
 * level changes, FollowGround corrects the ball's place before the aim is replayed.
 */
using com.ingame.command;
using com.tessarunvald.command;
using kx.core.math;
using TurnCommand = multiplay.matchmake.replication.network.simulation.Command;

namespace com.tessarunvald.observer;

/// <summary>Applies changes of the aim to the ball, shows and scores what happens to it, and gives it lives back after a continue.</summary>
public sealed class SimulationBall() : TableObserver(
    COMs.SimulationShootSimulator, COMs.SimulationBall, COMs.SimulationTarget, COMs.GameTurnbase, COMs.RenderBall), IDispatchTurnbaseCommand
{
    /// <summary>How far, in world units, a ball may be off the ground and still count as standing on it.</summary>
    const double kGap = 0.1;

    protected override void Subscribe()
    {
        On<SimulationBallRequestUpdateAimingDirection>(aim =>
        {
            // turnbase gets the same direction and power as the ball, so both hold one aim; change
            // the two calls together.
            turnbase?.PushUpdateAimingDirectionForActiveUser(aim.direction, aim.power);
            ChangeAim(() => ball?.PlayUpdateAimingDirectionForActiveUser(aim.direction, aim.power));
        });
        On<SimulationBallUpdateSpinPower>(spin => ChangeAim(() => ball?.UpdateSpinPowerForActiveUser(spin.vertical_spin, spin.horizontal_spin)));
        On<SimulationBallSelectedAimingAbility>(type =>
        {
            ChangeAim(() => ball?.SelectedAimingAbilityForActiveUser(type.ability));
            hud_sliders?.NotifySelectedAimingAbility(type.ability);
            hud_spin?.NotifySelectedAimingAbility(type.ability);
            tutorial?.NotifySelectedAimingAbility(type.ability);
            sounds?.NotifySelectedAbility();
        });
        On<SimulationBallUpdateAimingPoint>(_ => ChangeAim(() => ball?.ReplayAimingAbilityForActiveUser()));
        On<command.level.LevelSystemUpdateLevel>(_ =>
        {
            // Must come before the replay, which would otherwise start from the ball's place on
            // the ground as it was before the edit.
            FollowGround();
            ChangeAim(() => ball?.ReplayAimingAbilityForActiveUser());
        });
        On<SimulationBallShootPowerRatio>(release =>
        {
            ball?.RequestPlayStartShootForActiveUser(release.power_ratio);
            ClearPreview();
            hud_spin?.NotifyRequestPlayStartShootForActiveUser();
        });
        On<SimulationBallEveryoneStoppedAiming>(_ => simulator?.NotifyEveryoneStopped());

        On<SimulationAddBall>(added => render_ball?.AddBall(added.ball_index));
        On<SimulationAppearBall>(shown => render_ball?.AppearBall(shown.ball_index));
        On<SimulationDeleteBall>(deleted => render_ball?.DeleteBall(deleted.ball_index));
        On<SimulationUpdateTransformBall>(move =>
        {
            // Without a true from render_ball the move ends here: the guideline stays, and the
            // equipment is not moved.
            if (render_ball?.UpdateTransformBall(move.ball_index, move.position, move.orientation, move.scale) != true) return;
            guideline?.Clear();
            equipment?.SetBallTransform(move.ball_index, move.position, move.orientation, move.horizontal_orientation);
        });
        On<SimulationGuideTurnBall>(guide => render_ball?.GuideTurnBall(guide.ball_index, guide.orientation, guide.jump, guide.left, guide.life));
        On<SimulationBallUpdateLife>(lives => hud_hearts?.NotifyUpdateBallLife(lives.ball_index, lives.life));
        On<SimulationBallEveryoneStopped>(_ => hud?.NotifyEveryoneStoppedSimulate());

        // The buttons belong to the own ball. In a battle the other one gains and loses abilities too.
        On<SimulationBallAddAbility>(added =>
        {
            if (IsOwn(added.user_index)) hud_abilities?.NotifyAddAbility(added.ability_index, added.ability_id, added.ability_order);
        });
        On<SimulationBallAddCharacterAbility>(added =>
        {
            if (IsOwn(added.user_index)) hud_abilities?.NotifyAddCharacterAbility(added.ability_id);
        });
        On<SimulationBallUpdateActiveAbility>(slot =>
        {
            if (IsOwn(slot.ball_index))
                hud_abilities?.NotifyUpdateActiveAbility(slot.ball_index, slot.ability_id, slot.ability_order, slot.active);
        });

        On<SimulationBallSampleContactObstacle>(contact => render_obstacles?.NotifySampleContactBall(contact.obstacle_index));
        On<SimulationBallContactObstacle>(contact => render_obstacles?.NotifyContactBall(contact.obstacle_index));
        On<SimulationBallContactEffectObstacle>(hit =>
        {
            // The two tables name the obstacle differently: the simulation's takes obstacle_index,
            // the picture's takes the tile point's index. Swapping them would address another
            // obstacle.
            obstacles?.NotifyDestroyEffect(hit.obstacle_index);
            render_obstacles?.NotifyContactEffectObstacle(hit.impact_point, hit.impact_direction, hit.obstacle_tile_point_index);
        });
        On<SimulationBallContactBumper>(hit =>
        {
            score?.NotifyContactBumper(hit.ball_id);
            render_ball?.NotifyBallRebound(hit.ball_id);
            render_impact?.NotifyBallImpactBumper(hit.ball_id);
        });
        On<SimulationBallBeganImpact>(hit =>
        {
            render_ball?.NotifyBallImpact(hit.ball_id);
            render_impact?.NotifyBallImpact(hit.ball_id);
        });
        On<SimulationBallContactAttribute>(touch =>
        {
            render_ball?.NotifyBallContactAttribute(touch.ball_id, touch.attribute);
            render_impact?.NotifyBallContactAttribute(touch.ball_id, touch.attribute);
        });
        On<SimulationBallBeganInWarp>(warp => sounds?.NotifyBallInWarp(warp.ball_id));
        On<SimulationBallBeganInConveyor>(belt => sounds?.NotifyBallInConveyor(belt.ball_id));
        On<SimulationBallBeganOutConveyor>(belt => sounds?.NotifyBallOutConveyor(belt.ball_id));
        On<SimulationBallAfterSimulate>(step => score?.NotifyAfterSimulate(step.ball_id));
        On<SimulationBallActivateObstacle>(used => score?.NotifyActivateObstacle(used.ball_id, used.obstacle_id));
        On<SimulationBallDestroyObstacle>(broken => score?.NotifyDestroyObstacle(broken.ball_id));
        On<SimulationBallAcquiredTarget>(taken =>
        {
            score?.NotifyAcquiredTarget(taken.ball_id, taken.target_index);
            sounds?.NotifyBallAcquiredTarget(taken.ball_id);
            free_play?.NotifyAcquiredTarget();
        });
        On<SimulationBallCancelSpin>(spin =>
        {
            score?.NotifyCancelSpin(spin.ball_id);
            sounds?.NotifyBallCancelSpin(spin.ball_id);
        });
        On<SimulationBallPlayedYale>(yell =>
        {
            // The physical state matters to the score only; slide_pad just learns that a yell was
            // played.
            score?.NotifyPlayYale(yell.ball_id, yell.physical_state);
            slide_pad?.NotifyPlayedYell();
        });

        On<ContinueRecoveryLife>(paid =>
        {
            // The continue's id and token go to ball only; turnbase gets just the ball and its
            // lives.
            ball?.NotifyRecoveryLife(paid.ball_index, paid.life, paid.continue_id, paid.continue_token);
            turnbase?.PushContinue(paid.ball_index, paid.life);
        });
        // There is no id or token here, and ball is not called: the lives reach it through
        // PlayContinue, once the turn command is dispatched.
        On<AdvertisementContinueRecoveryLife>(video => turnbase?.PushAdvertisementContinue(video.ball_index, video.life));

        On<RequestSaveFirstDefaultBallTransform>(_ => ball?.NotifyRequestSaveFirstDefaultBallTransformForActiveBall());
        On<RequestSaveFirstShootBallTransform>(_ => ball?.NotifyRequestSaveFirstShootBallTransformForActiveBall());
    }

    /// <summary>
    /// Gets a user's index from the commands that add abilities and a ball's index from the one
    /// that updates a slot, so it relies on both being numbered alike.
    /// </summary>
    bool IsOwn(int ball_index) => ball_index == gameplay_parameter.user.mine_user_index;

    public void OnDispatchCommands(TurnCommand command)
    {
        if (!IsReadyFor(command)) return;
        // Paid and advertised continues differ only in their command type here; both hand over the
        // user's id and the lives.
        if (command is PlayContinueCommand paid) PlayContinue((int)command.userid, paid.life);
        else if (command is PlayAdvertisementContinueCommand video) PlayContinue((int)command.userid, video.life);
    }

    /// <summary>Puts a ball that aims on a course that is edited back onto the ground, which may have risen or sunk.</summary>
    void FollowGround()
    {
        // Leaves without an edited level, an aiming ball or its radius. The order counts: a true
        // from the first call proves that ball is not null, so the later calls need no check.
        if (level_system == null || ball?.GetAimingPositionForActive(out Vector3 place) != true || !ball.GetRadiusForActive(out var radius)) return;
        level_system.GetGroundTransform(place, out var ground, out var normal, out var on_ground);
        // A resting ball's centre lies one radius from the ground along the normal, which must
        // have length one for the product to be a distance. With a radius of 0.5, a centre 0.55 up
        // is off by 0.05 and stays; one 0.8 up is off by 0.3, more than kGap, and is set down. Abs
        // treats risen ground, where the product falls below the radius, the same way.
        if (on_ground && Math.Abs(Vector3.Dot(place - ground, normal) - radius) > kGap) ball.SetAimingPointForActive(ground, normal);
    }

    /// <summary>
    /// Takes the user's id as the turn command carries it, not an index. Ball and picture are
    /// called with the id; score and fsm need the index that UserIdToUserIndex finds.
    /// </summary>
    void PlayContinue(int user, int life)
    {
        ball?.NotifyPlayContinue(user, life);
        render_ball?.NotifyPlayContinue(user, life);
        // A replay shows no offer, so it has missed what follows from the answer: the score's note and a fresh aim.
        if (gameplay_parameter.IsReplay() && ball?.UserIdToUserIndex(user, out var index) == true)
        {
            // Runs only if the id was resolved to an index; if not, both notes are skipped and the
            // continue is still completed below.
            score?.NotifyContinue(index);
            fsm?.NotifyRecoverBall(index);
        }
        // Live games and replays both come through here, in a replay after the ball's recovery has
        // been reported to fsm.
        fsm?.NotifyCompletedContinue();
        // The offer hears of saved lives only when turnbase returns true; a missing turnbase
        // counts as no.
        if (turnbase?.NotifyCompletedContinue() == true) continue_offer?.NotifySavedLives();
    }
}
