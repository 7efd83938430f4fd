/*
 * Turns what happens to a ball into points and mission counts. An event method calls Begin to
 * empty the shared queue and find the user, reads its values, passes them to Evaluate, which
 * queues the rules that score, and ends in ActivateScores, which pays them through AddScore. Count
 * takes a separate path straight to the play collection, so a mission advances whether or not a
 * rule scores. Because the one queue serves all events, an event must finish before the next
 * begins.
 */
using com.tessarunvald.game.result;
using rna.ingame.database.gimmick;
using static com.tessarunvald.game.ScoreTargets;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;

namespace com.tessarunvald.game;

// Every event goes the same way: ask the ball for all values, evaluate the rules in a fixed order, then pay those that scored. So
// all rules of one event see the same total. An event is false, and evaluates nothing, when a value cannot be had.
// A ball_id is the id of the ball's user. Rules compare the plain ids of abilities and obstacles, not the scrambled ones.

public partial class Score
{
    /// <summary>
    /// Null until the initialization phase has found the ball. Conditions therefore put Begin or
    /// IsInitialized before the first use, and the short circuit keeps the null from being touched.
    /// </summary>
    simulation.Ball ball => simulation_ball_!;

    /// <summary>The time of the game in whole seconds. It includes the running turn, and so reads the same in a play and in its replay.</summary>
    double game_time => (turnbase_!.manager!.running_turn + 1) / (uint)Zarvo.Engine.Time.Rate;

    public bool NotifyStartShoot(int ball_id)
    {
        if (!Begin(ball_id, out var user) || !ball.GetStrokeCount(user, out var strokes) || !ball.GetBallCurrentAbilityId(user, out var ability))
            return false;
        // The stroke number goes in as the second value so that a rule can ask for both: with
        // LessAndJust, 10 and 1, a shot at 9 seconds scores on stroke 1 but not on stroke 2.
        Evaluate(user, QuickShoot, game_time, strokes);
        Count(PlayIDs.Mission01);
        Count(PlayIDs.Mission17, Plain(ability));
        Count(PlayIDs.Mission18, Plain(ability));
        return ActivateScores(user);
    }

    /// <summary>The ball's own kinds of shot do not count as abilities.</summary>
    public bool NotifyPlayAbility(int ball_id, uint ability_id)
    {
        if (!Begin(ball_id, out var user) || !ball.IsTechnicalPointAbilityWithUserId(ball_id, ability_id, out var counts) ||
            !ball.IsCharacterAbilityWithUserId(ball_id, ability_id, out var own) || !ball.GetBallCurrentPlayAbilityCount(user, out var in_shot) ||
            !ball.GetBallTotalPlayAbilityCount(user, out var in_game) || !ball.PlayedVarietyShoot(user, out var variety)) return false;
        // Still true: the event was handled, there was just nothing to reward.
        if (!counts) return true;
        if (own) Evaluate(user, PlayCharacterAbility);
        // This event alone passes the id on as it is, scrambled.
        else Evaluate(user, PlayAbility, (float)ability_id);
        // With the Combo method the points grow with the count. For 100 points from a count of 2,
        // the second ability of a shot gives 100 * (0 + 1) = 100 and the third 100 * (1 + 1) =
        // 200.
        Evaluate(user, PlayComboAbility, in_shot);
        Evaluate(user, PlayAbilityCount, in_game);
        if (variety) Evaluate(user, PlayTechnicalAbility);
        return ActivateScores(user);
    }

    public bool NotifyCancelSpin(int ball_id)
    {
        if (!Begin(ball_id, out var user) || !ball.IsBallCancelSpinWithWall(user, out var by_wall)) return false;
        if (by_wall) Evaluate(user, CancelSpin);
        return ActivateScores(user);
    }

    public bool NotifyPlayYale(int ball_id, PhysicalStates physical_state)
    {
        if (!Begin(ball_id, out var user) || !ball.GetBallCurrentPlayGroundYaleCount(user, out var ground) ||
            !ball.GetBallCurrentPlayAirYaleCount(user, out var air) || !ball.GetBallCurrentPlayBoundYaleCount(user, out var bound)) return false;
        // At most one kind is evaluated, and the order decides which when several flags are set:
        // Air together with Impact counts as air. With none of the three flags nothing is
        // evaluated, yet the event is true.
        if (physical_state.HasFlag(PhysicalStates.Air)) Evaluate(user, PlayAirYale, air);
        else if (physical_state.HasFlag(PhysicalStates.Ground)) Evaluate(user, PlayGroundYale, ground);
        else if (physical_state.HasFlag(PhysicalStates.Impact)) Evaluate(user, PlayBoundYale, bound);
        return ActivateScores(user);
    }

    public bool NotifyAcquiredTarget(int ball_id, int target_index)
    {
        if (!Begin(ball_id, out var user) || !ball.IsBallTechnicalControl(user, out var technical) ||
            !ball.GetBallCurrentAcquiredTargetCount(user, out var in_shot) || !ball.GetBallCurrentAbilityId(user, out var ability) ||
            !ball.IsBallAllAcquiredTarget(user, out var all) || !simulation_target_!.GetTargetSize(target_index, out var size)) return false;
        if (technical) Evaluate(user, TechnicalAcquiredTarget);
        Evaluate(user, AcquiredTarget, Plain(ability));
        // One target is evaluated twice, by the general kind above and by the kind of its size, so
        // it can pay both. A size that is neither Big nor Middle falls to the small kind.
        var by_size = size switch { TargetSizes.Big => AcquiredTargetBig, TargetSizes.Middle => AcquiredTargetMiddle, _ => AcquiredTargetSmall };
        Evaluate(user, by_size, Plain(ability));
        Evaluate(user, ComboAcquiredTarget, in_shot);
        if (all) Evaluate(user, AllAcquiredTarget);
        return ActivateScores(user);
    }

    public bool NotifyContactBumper(int ball_id)
    {
        if (!Begin(ball_id, out var user) || !ball.GetContactBumperCount(user, out var contacts)) return false;
        Evaluate(user, ComboContactBumper, contacts);
        Count(PlayIDs.Mission14);
        return ActivateScores(user);
    }

    public bool NotifyDestroyObstacle(int ball_id)
    {
        if (!Begin(ball_id, out var user) || !ball.GetBallCurrentDestroyObstacleCount(user, out var in_shot)) return false;
        Evaluate(user, DestroyGimmick);
        Evaluate(user, ComboDestroyGimmick, in_shot);
        Count(PlayIDs.Mission08);
        return ActivateScores(user);
    }

    public bool NotifyActivateObstacle(int ball_id, uint obstacle_id)
    {
        if (!Begin(ball_id, out var user) || !ball.IsBallFirstSideSpin(user, out var side_spin) ||
            !ball.GetBallAirActivateObstacleComboCount(user, out var combo) || !ball.GetBallCurrentAbilityId(user, out var ability)) return false;
        // The count comes first and the id second, as ComboAndId expects. That method pays its
        // plain points once the count is reached; unlike Combo it does not multiply them.
        Evaluate(user, ComboActivateGimmick, combo, Plain(obstacle_id));
        Evaluate(user, ActivateGimmick, Plain(obstacle_id));
        if (side_spin) Evaluate(user, ActivateGimmickForSpin, Plain(obstacle_id), Plain(ability));
        return ActivateScores(user);
    }

    public bool NotifyPlayItem(int ball_id)
    {
        if (!Begin(ball_id, out var user)) return false;
        Evaluate(user, PlayItem);
        Count(PlayIDs.Mission12);
        return ActivateScores(user);
    }

    public bool NotifyContinue(int ball_index)
    {
        // The caller has an index, not an id, so it is turned into an id for Begin, which turns it
        // back and checks it. The ball is used before Begin here, hence the extra IsInitialized in
        // front.
        if (!IsInitialized() || !ball.UserIndexToUserId(ball_index, out var ball_id) || !Begin(ball_id, out var user)) return false;
        Evaluate(user, PlayContinue);
        return ActivateScores(user);
    }

    /// <summary>Called after every step of a ball.</summary>
    public bool NotifyAfterSimulate(int ball_id)
    {
        if (!Begin(ball_id, out var user) || !ball.GetBallNowSpeed(user, out var speed)
            || !ball.GetBallCurrentMovingDistance(user, out var in_shot) ||
            !ball.GetBallTotalMovingDistance(user, out var in_game) || !ball.IsBallJumpOB(user, out var jumped) ||
            !ball.GetBallCurrentClimbingHeight(user, out var height) || !ball.GetBallCurrentAbilityId(user, out var ability) ||
            !ball.GetBallCurrentAbilityTime(user, out var time) || !ball.IsImpact(user, out var impact) || !ball.IsContactWall(user, out var wall))
            return false;
        // A condition such as a speed can hold for many steps in a row. The pass_count of the rule
        // stops it from paying on each: with 1 it pays on the first step only, though
        // ScoreCalculationPass is still raised on the later ones.
        Evaluate(user, FastAndFurious, speed);
        Evaluate(user, LongShoot, in_shot);
        Evaluate(user, LongTimeShoot, in_game);
        if (jumped) Evaluate(user, JumpOBArea);
        Evaluate(user, Climbing, height);
        Evaluate(user, LongTimeAbility, time, Plain(ability));
        if (impact) Count(PlayIDs.Mission15);
        if (wall) Count(PlayIDs.Mission16);
        return ActivateScores(user);
    }

    public bool NotifyCupin(int ball_id)
    {
        if (!Begin(ball_id, out var user) || !ball.GetStrokeCount(user, out var strokes) || !ball.GetBallHasAbilityCount(user, out var held) ||
            !ball.GetLife(user, out var life) || !ball.GetBallCurrentBoundCount(user, out var bounds) ||
            !ball.GetBallCurrentMaxSpinPower(user, out var spin) || !ball.GetBallCurrentMixSpin(user, out var mixed_spin) ||
            !ball.IsBallCurrentPlayingFlyAbility(user, out var flying) || !ball.GetBallCupinAbilityId(user, out var ability) ||
            !ball.IsBallTechnicalControl(user, out var technical) || !ball.GetBallOnlyAbility(user, out var only, out var only_ability) ||
            !ball.GetBallStrongestSideSpinRatio(user, out var spin_share) || !ball.GetBallWeakShootRatio(user, out var weak_share) ||
            !coms.TryGet(COMs.SimulationWind, out simulation.Wind? wind) || !wind.IsBlowing(out var blowing) ||
            !ball.GetBallCurrentGroundSpinDistance(user, out var spin_distance)) return false;

        Evaluate(user, PlayCupinCount, strokes);
        Evaluate(user, PlayCupinTime, game_time);
        Evaluate(user, PlayRemainingAbility, held);
        Evaluate(user, PlayRemainingLife, life);
        // A cup-in is judged either as a flight or as a roll. The bound rules also see a count of
        // 0 and must refuse it by their own condition: Combo from 1 gives 0 - 1 = -1, which is not
        // met.
        if (flying)
        {
            if (bounds == 0) Evaluate(user, PlayDirectCupin);
            Evaluate(user, PlayStrongestBoundSpinCupin, spin, bounds);
            Evaluate(user, PlayBoundCupin, bounds);
        }
        else Evaluate(user, PlayGrounderSpinCupin, spin, spin_distance);
        if (mixed_spin) Evaluate(user, PlayMixBoundSpinCupin);
        if (blowing && flying) Evaluate(user, PlayWindFlyCupin);
        Evaluate(user, PlayAbilityCupin, Plain(ability));
        if (technical) Evaluate(user, PlayTechnicalCupin);
        if (only) Evaluate(user, PlayOnlyAbility, Plain(only_ability));
        Evaluate(user, PlayAllSpin, spin_share);
        Evaluate(user, WeakShoot, weak_share);
        // Read apart from the values above because no rule needs it: a failure here skips only the
        // mission, while the rules are still paid.
        if (ball.GetBallTotalMovingDistance(user, out var distance)) Count(PlayIDs.Mission05, distance);
        return ActivateScores(user);
    }

    public bool NotifyBallOB(int ball_index)
    {
        // Moves a mission counter only. No rule listens to this event, so neither Begin nor the
        // queue is involved.
        if (IsInitialized()) Count(PlayIDs.Mission20);
        return IsInitialized();
    }

    /// <summary>Fixes the totals: no more points are added.</summary>
    public bool NotifyCompletedGame()
    {
        // AddScore refuses from here until InitialState accepts again. Points held back must be
        // settled before this, since SettleScore pays through AddScore and then empties them.
        if (IsInitialized()) add_score_status_ = AddScoreStatus.Reject;
        return IsInitialized();
    }

    /// <summary>
    /// Goes through float, which holds whole numbers exactly up to 16777216; larger ids are rounded
    /// to the nearest float.
    /// </summary>
    static double Plain(uint id) => (float)ID.UnScrambleID(id);

    /// <summary>
    /// Must come first in an event. The queue is emptied before any check, so even a refused event
    /// leaves no rules of an earlier one behind.
    /// </summary>
    bool Begin(int ball_id, out int user_index)
    {
        user_index = -1;
        queued_scores_.Clear();
        return IsInitialized() && ball.UserIdToUserIndex(ball_id, out user_index) && CheckUserIndex(user_index);
    }

    void Evaluate(int user_index, ScoreTargets target, double x = 0, double y = 0)
    {
        // The room in the queue is tested first because CalculateScore already books the points in
        // the rule; a rule run without room would count as scored but never be paid. The user's
        // total stays unchanged meanwhile: two Multiple rules of 1.5 at a total of 1000 give 500
        // each, so 2000 and not 2250.
        foreach (var calculator in score_calculators_[(int)target])
            if (queued_scores_.Count < kCapacityQueueScore && calculator.CalculateScore(users_[user_index].score, x, y, 0))
                queued_scores_.Add(calculator);
    }

    void Count(PlayIDs counter, double x = 0) => game_result_play_collection_!.NotifyPlayResult(counter, x);

    bool ActivateScores(int user_index)
    {
        // Reads latest_point, so an event must not evaluate the same target twice, or the later
        // points would replace the earlier. AddScore raises UpdateScoreEvent inside this loop; a
        // handler must not notify another event, as Begin would empty the queue being paid. The
        // result is true even when AddScore refuses.
        for (var i = 0; i < queued_scores_.Count; i++) AddScore(user_index, queued_scores_[i].latest_point, true);
        return true;
    }
}
