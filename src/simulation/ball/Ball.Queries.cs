/*
 * Answers questions about the balls and lets other code place and turn them. A read usually goes
 * through InRange, Existing or Counted, which return a read-only reference to a record in balls_
 * or to kNobody; Answer or Narrow then fills the out value and hands the found flag back as the
 * result. The ForActive variants do the same with active_ball_index_. Places and rotations are
 * written by SetTransform, which changes the record and sends an event but leaves the rigid body
 * alone; SetRigidbodyTransform carries them over to the body.
 */
using kx.core.math;
using Zarvo.Engine;
using PhysicalStates = rna.tessarunvald.simulation.Ball.PhysicalStates;
using Quaternion = Zarvo.Engine.Quaternion;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// What the others ask about a ball, and how they place it. While the player aims, the answers are those of the preview.
//
// An answer for a ball that does not exist is that of kNobody, with false.

public partial class Ball
{
    /// <summary>
    /// In centimetres on the display; GetHUDBallRange turns it into pixels.
    /// </summary>
    public const float kHUDBallRange = 0.7f;

    /// <summary>
    /// Stands in for a ball that is not there, so that the queries need no branch of their own.
    /// Orientations are the identity and directions point to the front, which leaves a caller that
    /// ignores the false with values it can still compute with. It is shared, and the helpers hand
    /// it out as a read-only reference.
    /// </summary>
    static readonly Record kNobody = new()
    {
        start_physical = new() { orientation = Quat.identity },
        now_physical = new() { orientation = Quat.identity, right = Vector3.front, horizontal_direction = Vector3.front },
        aim = new() { direction = Vector3.front },
        ability = new() { current_ability_id = kNoAbility },
        game = new() { cupin_ability_id = kNoAbility },
    };

    /// <summary>
    /// The mildest of the three lookups: a valid index is enough. It therefore also answers for a
    /// ball that CheckBall would refuse.
    /// </summary>
    ref readonly Record InRange(int index, out bool found)
    {
        found = ValidBallIndex(index);
        return ref found ? ref balls_[index] : ref kNobody;
    }

    /// <summary>
    /// Stricter than InRange: the record itself must be valid as well. Lives, strokes and continues
    /// are asked this way.
    /// </summary>
    ref readonly Record Existing(int index, out bool found)
    {
        found = CheckBall(index);
        return ref found ? ref balls_[index] : ref kNobody;
    }

    /// <summary>The ball for questions about the score, which have no answer before the component has started.</summary>
    ref readonly Record Counted(int index, out bool found)
    {
        found = IsInitialized() && ValidBallIndex(index);
        return ref found ? ref balls_[index] : ref kNobody;
    }

    /// <summary>
    /// Lets a query be a single expression. C# evaluates arguments from left to right, so the
    /// lookup inside value has set found before found is read as the last argument. Moving that
    /// parameter forward would break the callers.
    /// </summary>
    static bool Answer<T>(T value, out T answer, bool found)
    {
        answer = value;
        return found;
    }

    // Users.

    public bool UserIdToUserIndex(long user_id, out int user_index) => FindUser(gameplay_parameter.user.user_ids, user_id, out user_index);

    public bool UserClientIdToUserIndex(long client_id, out int user_index) =>
        FindUser(gameplay_parameter.user.client_ids, client_id, out user_index);

    public bool UserIndexToUserId(long user_index, out int user_id)
    {
        var ids = gameplay_parameter.user.user_ids;
        // The index is a long and is compared as such, so a value beyond the range of int is
        // refused instead of being cut to a wrong index. Without a user the id is −1.
        var found = ids != null && user_index >= 0 && user_index < ids.Length;
        user_id = found ? ids![user_index] : -1;
        return found;
    }

    static bool FindUser(int[]? ids, long id, out int user_index)
    {
        // The ids are kept as int, the question comes as long. The comparison with the cast value
        // refuses what does not fit: 4294967301 would be cut to 5 and find user 5. With a missing
        // list or an unknown id the index is −1; of equal ids the first one counts.
        user_index = ids != null && id == (int)id ? Array.IndexOf(ids, (int)id) : -1;
        return user_index >= 0;
    }

    /// <summary>
    /// An index in the list of users is also the index of the ball, but there may be no ball for
    /// it, so both are checked.
    /// </summary>
    bool TryGetBall(long user_id, out int index) => UserIdToUserIndex(user_id, out index) && ValidBallIndex(index);

    public bool ActiveUserToMineUser(out bool mine) =>
        Answer(IsInitialized() && active_ball_index_ == gameplay_parameter.user.mine_user_index, out mine, IsInitialized());

    /// <summary>
    /// An unknown user becomes kInvalidIndex, which Counted then turns down, so both failures end
    /// in the same answer.
    /// </summary>
    public bool GetTurnWithUserId(long user_id, out int turn) =>
        Answer(Counted(UserIdToUserIndex(user_id, out var index) ? index : kInvalidIndex, out var found).game.turn, out turn, found);

    public bool CheckBallIndex(int ball_index) => ValidBallIndex(ball_index);
    public bool CheckBall(int ball_index) => ValidBallIndex(ball_index) && balls_[ball_index].Valid();
    public void CheckValidBallIndex(int ball_index) => CheckBallIndex(ball_index);
    public void CheckValidBall(int ball_index) => CheckBall(ball_index);
    public bool IsValidActiveBall() => ValidBallIndex(active_ball_index_);
    public bool GetBallCount(out int count) => Answer(IsInitialized() ? user_count : 0, out count, IsInitialized());
    /// <summary>
    /// True even when no ball is active; ask IsValidActiveBall before using the index.
    /// </summary>
    public bool GetActiveBallIndex(out int ball_index) => Answer(active_ball_index_, out ball_index, true);
    /// <summary>
    /// The result tells whether the question could be answered, the out value whether the ball is
    /// the active one. Before initialization both are false.
    /// </summary>
    public bool IsActiveBall(int ball_index, out bool active) =>
        Answer(IsInitialized() && ball_index == active_ball_index_, out active, IsInitialized());

    // Places, directions and the aim.

    public bool GetPosition(int ball_index, out Vector3 position) =>
        Answer(InRange(ball_index, out var found).now_physical.position, out position, found);
    /// <summary>
    /// The overloads with the narrower types call their wide counterpart first. It has filled wide
    /// by the time Narrow reads it, as its call is the first argument.
    /// </summary>
    public bool GetPosition(int ball_index, out Vec3 position) => Narrow(GetPosition(ball_index, out Vector3 wide), wide, out position);
    public bool GetPositionForActive(out Vector3 position) => GetPosition(active_ball_index_, out position);
    public bool GetPositionForActive(out Vec3 position) => GetPosition(active_ball_index_, out position);
    public bool GetOrientation(int ball_index, out Quat orientation) =>
        Answer(InRange(ball_index, out var found).now_physical.orientation, out orientation, found);
    public bool GetOrientation(int ball_index, out Quaternion orientation) =>
        Narrow(GetOrientation(ball_index, out Quat wide), wide, out orientation);
    /// <summary>
    /// Where the shot began. It stays put while now_physical moves on, in a preview too.
    /// </summary>
    public bool GetStartPosition(int ball_index, out Vector3 position) =>
        Answer(InRange(ball_index, out var found).start_physical.position, out position, found);
    public bool GetStartPositionForActive(out Vector3 position) => GetStartPosition(active_ball_index_, out position);
    public bool GetRadius(int ball_index, out double radius) => Answer(InRange(ball_index, out var found).radius, out radius, found);
    public bool GetRadiusForActive(out double radius) => GetRadius(active_ball_index_, out radius);
    public bool GetNowVelocity(int ball_index, out Vector3 velocity) =>
        Answer(InRange(ball_index, out var found).now_physical.linear_velocity, out velocity, found);
    public bool GetNowVelocityForActive(out Vector3 velocity) => GetNowVelocity(active_ball_index_, out velocity);
    /// <summary>The change of the velocity since the step before.</summary>
    public bool GetVelocityChange(int ball_index, out Vector3 change) =>
        Answer(InRange(ball_index, out var found).now_physical.linear_velocity - InRange(ball_index, out _).prev_physical.linear_velocity,
            out change, found);
    public bool GetRight(int ball_index, out Vector3 right) => Answer(InRange(ball_index, out var found).now_physical.right, out right, found);
    public bool GetHorizontalDirection(int ball_index, out Vector3 direction) =>
        Answer(InRange(ball_index, out var found).now_physical.horizontal_direction, out direction, found);
    public bool GetHorizontalDirectionForActiveBall(out Vector3 direction) => GetHorizontalDirection(active_ball_index_, out direction);

    public bool GetAimingPosition(int ball_index, out Vector3 position) =>
        Answer(InRange(ball_index, out var found).aim.position, out position, found);
    public bool GetAimingPosition(int ball_index, out Vec3 position) => Narrow(GetAimingPosition(ball_index, out Vector3 wide), wide, out position);
    public bool GetAimingPositionForActive(out Vector3 position) => GetAimingPosition(active_ball_index_, out position);
    public bool GetAimingDirection(int ball_index, out Vector3 direction) =>
        Answer(InRange(ball_index, out var found).aim.direction, out direction, found);

    /// <summary>
    /// Unlike the overload above, this one gives a zero vector when there is no ball, not the front
    /// direction of kNobody.
    /// </summary>
    public bool GetAimingDirection(int ball_index, out Vec3 direction)
    {
        var found = GetAimingDirection(ball_index, out Vector3 wide);
        return Narrow(found, found ? wide : Vector3.zero, out direction);
    }

    public bool GetAimingDirectionForActiveUser(out Vector3 direction) => GetAimingDirection(active_ball_index_, out direction);
    public bool GetAimingDirectionForActiveUser(out Vec3 direction) => GetAimingDirection(active_ball_index_, out direction);

    /// <summary>
    /// Derived from the direction at the time of the call, not stored, so it cannot fall behind the
    /// aim. Without a ball it is the identity.
    /// </summary>
    public bool GetAimingOrientation(int ball_index, out Quat orientation)
    {
        orientation = Quat.identity;
        if (!GetAimingDirection(ball_index, out Vector3 direction)) return false;
        Math.DirectionToOrientation(direction, out orientation);
        return true;
    }

    public bool GetAimingOrientation(int ball_index, out Quaternion orientation) =>
        Narrow(GetAimingOrientation(ball_index, out Quat wide), wide, out orientation);
    public bool GetAimingPower(int ball_index, out double power) => Answer(InRange(ball_index, out var found).aim.power, out power, found);
    public bool GetAimingPowerForActiveUser(out double power) => GetAimingPower(active_ball_index_, out power);

    public bool GetScreenPosition(int ball_index, out Vec2 position)
    {
        kx.core.math.Vector2.Copy(InRange(ball_index, out var found).game.screen_position, out position);
        return found;
    }

    public bool GetScreenPositionForActiveUser(out Vec2 position) => GetScreenPosition(active_ball_index_, out position);

    /// <summary>
    /// Converts the simulation's vector into the one that callers outside use and passes found
    /// through unchanged. The value is converted even when found is false.
    /// </summary>
    static bool Narrow(bool found, Vector3 wide, out Vec3 narrow)
    {
        Vector3.Copy(wide, out narrow);
        return found;
    }

    static bool Narrow(bool found, Quat wide, out Quaternion narrow)
    {
        Quat.Copy(wide, out narrow);
        return found;
    }

    // Counters and flags.

    public bool GetLife(int ball_index, out int life) => Answer(Existing(ball_index, out var found).life, out life, found);
    public bool GetLifeForActiveUser(out int life) => GetLife(active_ball_index_, out life);
    public bool GetStrokeCount(int ball_index, out int count) => Answer(Existing(ball_index, out var found).game.stroke_count, out count, found);
    public bool GetStrokeCountForActiveUser(out int count) => GetStrokeCount(active_ball_index_, out count);
    public bool GetComboTerritoryCount(int ball_index, out int count) =>
        Answer(Existing(ball_index, out var found).combo_territory, out count, found);
    public bool GetComboTerritoryCountForActiveUser(out int count) => GetComboTerritoryCount(active_ball_index_, out count);

    public bool GetCharacterAbilityId(int ball_index, out uint ability_id)
    {
        ref readonly var ball = ref Existing(ball_index, out var found);
        // The ability hangs on the ball's character, which kNobody does not define, so the missing
        // ball gets kNoAbility here instead of a value read from there.
        return Answer(found ? ball.character.database.ability : kNoAbility, out ability_id, found);
    }

    public bool GetBallCurrentAbilityId(int ball_index, out uint ability_id) =>
        Answer(Existing(ball_index, out var found).ability.current_ability_id, out ability_id, found);
    public bool GetContactGroundCount(int ball_index, out int count) =>
        Answer(InRange(ball_index, out var found).game.contact_ground_count, out count, found);
    public bool GetContactBumperCount(int ball_index, out int count) =>
        Answer(InRange(ball_index, out var found).game.contact_bumper_count, out count, found);
    public bool GetFirstHorizontalSpin(int ball_index, out sbyte spin) =>
        Answer(InRange(ball_index, out var found).ability.first_horizontal_spin, out spin, found);
    public bool GetFirstVerticalSpin(int ball_index, out sbyte spin) =>
        Answer(InRange(ball_index, out var found).ability.first_vertical_spin, out spin, found);
    public bool IsOB(int ball_index, out bool ob) => IsNowPhysicalState(ball_index, States.OB, out ob);
    public bool IsOBForActive(out bool ob) => IsOB(active_ball_index_, out ob);

    /// <summary>
    /// The ball must be in the cup now and its stroke count must be that of a hole in one. With a
    /// valid index the result is true in either case; the out value holds the answer.
    /// </summary>
    public bool IsHoleInOneForActiveUser(out bool hole_in_one)
    {
        ref readonly var ball = ref InRange(active_ball_index_, out var found);
        return Answer(ball.now_physical.Has(States.CupIn) && ball.game.stroke_count == Record.kHoleInOneStrokeCount, out hole_in_one, found);
    }

    public bool PlayedVarietyShoot(int ball_index, out bool played)
    {
        ref readonly var game = ref InRange(ball_index, out var found).game;
        // Asks for a grounder and for some spin, to the top, back or side. Two grounders without
        // spin are not enough, nor are spins without a grounder.
        return Answer(game.played_grounder_count > 0
            && (game.played_top_or_back_spin_count > 0 || game.played_side_spin_count > 0), out played, found);
    }

    public bool PlayedVarietyShootForActiveUser(out bool played) => PlayedVarietyShoot(active_ball_index_, out played);
    public bool GetPhysicalState(int ball_index, out States state) => Answer(InRange(ball_index, out var found).now_physical.state, out state, found);
    public bool GetPhysicalStateForActive(out States state) => GetPhysicalState(active_ball_index_, out state);
    public bool GetPrevPhysicalState(int ball_index, out States state) =>
        Answer(InRange(ball_index, out var found).prev_physical.state, out state, found);
    public bool GetPrevPhysicalStateForActive(out States state) => GetPrevPhysicalState(active_ball_index_, out state);
    /// <summary>
    /// One of the bits in mask is enough, so a mask of several states asks whether the ball has at
    /// least one of them.
    /// </summary>
    public bool IsNowPhysicalState(int ball_index, States mask, out bool any) =>
        Answer(InRange(ball_index, out var found).now_physical.Has(mask), out any, found);

    /// <summary>Whether a warp ends in this step.</summary>
    public bool IsCompletedWarpForActive(out bool completed)
    {
        // Compares this step with the one before, so the answer is true in a single step, the one
        // in which EndWarpBallPhase clears ContactWarp. Whoever does not ask in that step misses
        // it.
        ref readonly var ball = ref InRange(active_ball_index_, out var found);
        return Answer(ball.prev_physical.Has(States.ContactWarp) && !ball.now_physical.Has(States.ContactWarp), out completed, found);
    }

    /// <summary>The lists themselves, not copies.</summary>
    public bool GetContinue(
        int ball_index, out int continue_count, out List<string>? continue_ids,
            out List<string>? continue_token, out int continue_advertisement_count)
    {
        // Changing one of these lists changes the ball's record, and NotifySuccessContinue goes on
        // adding to them. Copy them to keep a state.
        ref readonly var game = ref Existing(ball_index, out var found).game;
        continue_count = game.continue_count;
        continue_advertisement_count = game.continue_advertisement_count;
        continue_ids = game.continue_ids;
        continue_token = game.continue_token;
        return found;
    }

    public bool GetUsedItemIds(int ball_index, out int[]? item_ids)
    {
        var used = Counted(ball_index, out var found).item.used_item_ids;
        // An empty list becomes null while the result stays true, so null means that no item was
        // used and false that there is no ball. Otherwise it is a copy that the caller may keep.
        return Answer(used is { Count: > 0 } ? [.. used] : null, out item_ids, found);
    }

    public bool GetUsedItemIdsForActiveUser(out int[]? item_ids) => GetUsedItemIds(active_ball_index_, out item_ids);
    /// <summary>
    /// In contrast to the used items, this is the ball's own list: it grows with NotifyActiveItem,
    /// and its indices match those of active_item_turns.
    /// </summary>
    public bool GetActiveItemIds(int ball_index, out List<int>? item_ids) =>
        Answer(Counted(ball_index, out var found).item.active_item_ids, out item_ids, found);

    // For the score.

    public bool GetBallCurrentBoundCount(int ball_index, out int count) =>
        Answer(Counted(ball_index, out var found).game.contact_bound_count, out count, found);

    public bool GetBallCurrentMaxSpinPower(int ball_index, out int power)
    {
        ref readonly var ability = ref Counted(ball_index, out var found).ability;
        // The stronger of the two spins, whatever its side: −5 and 3 give 5. The casts to int
        // matter, because Abs of an sbyte throws for −128, which has no positive counterpart in
        // that type. System is written out because Math alone means another class here.
        return Answer(System.Math.Max(System.Math.Abs((int)ability.first_horizontal_spin), System.Math.Abs((int)ability.first_vertical_spin)),
            out power, found);
    }

    public bool GetBallCurrentMixSpin(int ball_index, out bool mix)
    {
        ref readonly var ability = ref Counted(ball_index, out var found).ability;
        // Both spins must be there; one alone, however strong, is no mix.
        return Answer(ability.first_horizontal_spin != 0 && ability.first_vertical_spin != 0, out mix, found);
    }

    /// <summary>
    /// Reads the state kept in game, not prev_physical, which GetPrevPhysicalState asks.
    /// </summary>
    public bool IsBallCurrentPrevStateGrounder(int ball_index, out bool grounder) =>
        Answer((Counted(ball_index, out var found).game.prev_physical_state & PhysicalStates.Ground) != 0, out grounder, found);
    public bool IsBallCancelSpinWithWall(int ball_index, out bool cancel) =>
        Answer(Counted(ball_index, out var found).now_physical.Has(States.CancelSpinWithWall), out cancel, found);
    public bool GetBallCupinAbilityId(int ball_index, out uint ability_id) =>
        Answer(Counted(ball_index, out var found).game.cupin_ability_id, out ability_id, found);
    public bool GetBallCurrentPlayGroundYaleCount(int ball_index, out int count) =>
        Answer(Counted(ball_index, out var found).game.current_ground_yale_count, out count, found);
    public bool GetBallCurrentPlayAirYaleCount(int ball_index, out int count) =>
        Answer(Counted(ball_index, out var found).game.current_air_yale_count, out count, found);
    public bool GetBallCurrentPlayBoundYaleCount(int ball_index, out int count) =>
        Answer(Counted(ball_index, out var found).game.current_bound_yale_count, out count, found);
    public bool GetBallCurrentDestroyObstacleCount(int ball_index, out int count) =>
        Answer(Counted(ball_index, out var found).game.current_destroy_obstacle_count, out count, found);
    public bool IsBallFirstSideSpin(int ball_index, out bool spin) =>
        Answer(Counted(ball_index, out var found).ability.first_horizontal_spin != 0, out spin, found);
    public bool IsBallFirstFrontAndBackSpin(int ball_index, out bool spin) =>
        Answer(Counted(ball_index, out var found).ability.first_vertical_spin != 0, out spin, found);
    public bool GetBallAirActivateObstacleComboCount(int ball_index, out int count) =>
        Answer(Counted(ball_index, out var found).game.air_activate_obstacle_combo_count, out count, found);

    public bool GetBallStrongestSideSpinRatio(int ball_index, out double ratio)
    {
        ref readonly var game = ref Counted(ball_index, out var found).game;
        // The cast makes this a division of doubles; with integers, 1 stroke of 4 would give 0
        // instead of 0.25. Ask after the first stroke, as a count of 0 gives no usable ratio.
        return Answer(found ? (double)game.strongest_side_spin_stroke_count / game.stroke_count : 0, out ratio, found);
    }

    public bool GetBallWeakShootRatio(int ball_index, out double ratio)
    {
        ref readonly var game = ref Counted(ball_index, out var found).game;
        // The same kind of ratio for weak shots: 3 weak ones of 4 strokes give 0.75.
        return Answer(found ? (double)game.weak_shoot_stroke_count / game.stroke_count : 0, out ratio, found);
    }

    /// <summary>
    /// The stored length of the velocity. It is a value of the step's begin and may differ from the
    /// length of what GetNowVelocity returns, if something changed the velocity since.
    /// </summary>
    public bool GetBallNowSpeed(int ball_index, out double speed) =>
        Answer(Counted(ball_index, out var found).now_physical.linear_velocity_length, out speed, found);
    public bool GetBallCurrentMovingDistance(int ball_index, out double distance) =>
        Answer(Counted(ball_index, out var found).game.current_moving_distance, out distance, found);
    public bool GetBallTotalMovingDistance(int ball_index, out double distance) =>
        Answer(Counted(ball_index, out var found).game.total_moving_distance, out distance, found);
    public bool GetBallCurrentGroundSpinDistance(int ball_index, out double distance) =>
        Answer(Counted(ball_index, out var found).game.current_ground_spin_distance, out distance, found);
    public bool IsBallJumpOB(int ball_index, out bool jump) => Answer(Counted(ball_index, out var found).game.jump_ob, out jump, found);
    public bool GetBallCurrentClimbingHeight(int ball_index, out double height) =>
        Answer(Counted(ball_index, out var found).now_physical.climbing_height, out height, found);

    public bool IsBallTechnicalControl(int ball_index, out bool control)
    {
        Counted(ball_index, out var found);
        return Answer(false, out control, found);
    }

    public bool GetBallCurrentAcquiredTargetCount(int ball_index, out int count) =>
        Answer(Counted(ball_index, out var found).game.current_acquired_target_count, out count, found);
    public bool IsBallAllAcquiredTarget(int ball_index, out bool all) =>
        Answer(Counted(ball_index, out var found).game.all_acquired_target, out all, found);

    // Places for cameras and models.

    /// <summary>The place where a game ends: where the ball was lost, where its player aims from, or where it is.</summary>
    public bool GetGameoverPosition(int ball_index, out Vector3 position)
    {
        ref readonly var ball = ref InRange(ball_index, out var found);
        // A lost ball comes first, as its present place lies where nobody should look. During a
        // preview now_physical belongs to the ball that runs ahead, so the start is taken instead.
        return Answer(
            ball.now_physical.Has(States.OB) ? ball.game.ob_point : previewing_ ? ball.start_physical.position : ball.now_physical.position,
            out position, found);
    }

    public bool GetGameoverPositionForActive(out Vector3 position) => GetGameoverPosition(active_ball_index_, out position);

    /// <summary>
    /// The place of an item beside the ball. Items that follow stand side by side, one unit apart, with the second one at the ball.
    /// </summary>
    public bool GetEquipmentItemPosition(
        int ball_index, int equipment_item_index, renderer.ItemCoordinates coordinate, bool for_aiming, out Vector3 position)
    {
        ref readonly var ball = ref InRange(ball_index, out var found);
        position = for_aiming ? ball.aim.position : ball.now_physical.position;
        // Index 0 stands one unit to the right, index 1 at the ball and index 2 one unit to the
        // left. Other coordinates leave the item at the place itself. The direction is that of the
        // present ball, for the aim as well.
        if (found && coordinate == renderer.ItemCoordinates.Follow) position += ball.now_physical.right * (1 - equipment_item_index);
        return found;
    }

    public bool GetEquipmentItemPosition(
        int ball_index, int equipment_item_index, renderer.ItemCoordinates coordinate, bool for_aiming, out Vec3 position) =>
        Narrow(GetEquipmentItemPosition(ball_index, equipment_item_index, coordinate, for_aiming, out Vector3 wide), wide, out position);

    public bool TestTouchBall(int ball_index, Vec2 point, out bool touched)
    {
        touched = false;
        return ValidBallIndex(ball_index) && TestTouchBall(ref balls_[ball_index], point, out touched);
    }

    /// <summary>
    /// Compares the distance on the screen, in pixels, with a fixed range, so the ball is as easy
    /// to touch from afar as from close by. A point exactly on the edge does not count. The result
    /// is true in any case; touched holds the answer.
    /// </summary>
    public bool TestTouchBall(ref Record ball, Vec2 point, out bool touched)
    {
        GetHUDBallRange(out var range);
        var away = new kx.core.math.Vector2(point.X, point.Y) - ball.game.screen_position;
        return Answer(kx.core.math.Vector2.Length(away) < range, out touched, true);
    }

    public bool TestTouchBallForActiveUser(Vec2 point, out bool touched) => TestTouchBall(active_ball_index_, point, out touched);
    public void GetHUDBallRange(out float range) => range = (float)kx.core.Display.GetCentimetersToPixels(kHUDBallRange);

    // Changes from outside.

    public bool SetAcquiredTarget(int ball_index, int target_index, bool acquired)
    {
        // The cast to uint checks both ends at once: −1 becomes 4294967295 and is refused like an
        // index that is too large.
        if (!IsInitialized() || !ValidBallIndex(ball_index) || (uint)target_index >= (uint)gameplay_parameter.capacity_target) return false;
        ref var ball = ref balls_[ball_index];
        ball.acquired_target[target_index] = acquired;
        ball.combo_territory++;
        ball.game.current_acquired_target_count++;
        ball.game.total_acquired_target_count++;
        if (simulation_target_.GetTotalTargetCount(out var total)) ball.game.all_acquired_target = total - 1 == ball.game.total_acquired_target_count;
        // Comes after the counters, so that a listener which asks for them gets the new values.
        AcquiredTargetEvent?.Invoke(BallId(ball), target_index);
        return true;
    }

    public bool SetOccupiedTerritory(int ball_index, uint territory_index, bool occupied)
    {
        // The index has no sign, so the upper end is the one to check. Territories share the
        // capacity of the targets.
        if (!IsInitialized() || !ValidBallIndex(ball_index) || territory_index >= gameplay_parameter.capacity_target) return false;
        balls_[ball_index].occupied_territory[territory_index] = occupied;
        return true;
    }

    /// <summary>
    /// Writes the record and tells the listeners, with the diameter as the size. The body is not
    /// moved; for that call SetRigidbodyTransform. The radius is stored too, so whoever wants to
    /// show another size for a moment must restore it, as ShowSize does.
    /// </summary>
    public bool SetTransform(ref Record ball, Vector3 position, Quat orientation, double radius)
    {
        if (!IsInitialized()) return false;
        ball.now_physical.position = position;
        ball.now_physical.orientation = orientation;
        ball.radius = radius;
        UpdateTransformBallEvent?.Invoke(ball.index, position, orientation, ball.now_physical.horizontal_orientation, new(2 * radius));
        return true;
    }

    /// <summary>
    /// Keeps the radius of the ball; SetPosition below also keeps its orientation.
    /// </summary>
    public bool SetTransform(int ball_index, Vector3 position, Quat orientation) =>
        ValidBallIndex(ball_index) && SetTransform(ref balls_[ball_index], position, orientation, balls_[ball_index].radius);
    public bool SetTransformBallForActive(Vector3 position, Quat orientation) => SetTransform(active_ball_index_, position, orientation);
    public bool SetPosition(int ball_index, Vector3 position) =>
        ValidBallIndex(ball_index) && SetTransform(ball_index, position, balls_[ball_index].now_physical.orientation);
    /// <summary>
    /// With update_transform_ off nothing is written, not even the record. A caller that needs the
    /// new place must set now_physical itself, as the warp phases do before they show the ball.
    /// </summary>
    public bool RequestUpdateTransform(ref Record ball, Vector3 position, Quat orientation, double radius) =>
        update_transform_ && SetTransform(ref ball, position, orientation, radius);

    /// <summary>
    /// Goes the other way than the physics: the body takes what the record says. If the position is
    /// refused, the orientation is not tried.
    /// </summary>
    public bool SetRigidbodyTransform(ref Record ball) =>
        IsInitialized() && physics_world_!.SetRigidBodyPosition(ball.rigidbody_id, ball.now_physical.position) &&
        physics_world_.SetRigidBodyOrientation(ball.rigidbody_id, ball.now_physical.orientation);

    /// <summary>
    /// The orientation is derived from the direction, so the two are changed together here; setting
    /// one alone would let them drift apart. The direction needs a length, since it is normalized.
    /// </summary>
    public void SetPhysicalHorizontalDirection(ref Record ball, Vector3 direction)
    {
        Vector3.Normalize(direction, out ball.now_physical.horizontal_direction);
        Math.DirectionToOrientation(ball.now_physical.horizontal_direction, out ball.now_physical.horizontal_orientation);
    }

    /// <summary>
    /// Builds the axes that HorizontalLookAtBall measures against. Right is up × front, so with up
    /// (0, 1, 0) and front (0, 0, 1) it is (1, 0, 0). Swapping the two factors would mirror it and
    /// turn the ball to the wrong side.
    /// </summary>
    void SetHeading(ref Record ball, Vector3 direction)
    {
        SetPhysicalHorizontalDirection(ref ball, direction);
        ref var now = ref ball.now_physical;
        now.front = now.horizontal_direction;
        now.up = Vector3.up;
        Vector3.Cross(now.up, now.front, out now.right);
    }

    /// <summary>Stops the body and lets it sleep.</summary>
    public void ResetPhysical(ref Record ball)
    {
        if (physics_world_ == null) return;
        // Of the record only the external velocity is cleared; position, orientation and
        // linear_velocity stay as they are. The rest works on the body, which PlayAimingAbility
        // needs at rest before it plays a shot.
        ball.now_physical.external_linear_velocity = Vector3.zero;
        physics_world_.SetRigidBodyOrientation(ball.rigidbody_id, Quat.identity);
        physics_world_.SetRigidBodySleeping(ball.rigidbody_id, true);
        physics_world_.SetRigidBodyLinearVelocity(ball.rigidbody_id, Vector3.zero);
        physics_world_.ApplyRigidBodyExternalForce(ball.rigidbody_id, Vector3.zero);
    }

    public bool HorizontalLookAtBall(int ball_index, Vector3 look_point) =>
        ValidBallIndex(ball_index) && HorizontalLookAtBall(ref balls_[ball_index], look_point);

    public bool HorizontalLookAtBall(ref Record ball, Vector3 look_point)
    {
        ref readonly var now = ref ball.now_physical;
        var way = look_point - now.position;
        // A point exactly at the ball gives no direction, and the ball then keeps its orientation.
        if (!IsInitialized() || !way.SafeNormalize()) return false;
        var cosine = Vector3.Dot(way, now.front);
        // Rounding can bring the product of two unit vectors slightly above 1, say to
        // 1.0000000002, and Acos would then give no number.
        Scalar.Clamp(-1, 1, ref cosine);
        var angle = Math.RoundRadians(Scalar.Acos(cosine));
        // Acos knows the size of the angle but not its side, so the sign comes from right. With
        // front (0, 0, 1) and right (1, 0, 0), a point along x has a cosine of 0 and a product of
        // 1 with right, which gives +90 degrees. The result replaces the old orientation instead
        // of adding to it.
        Quat.MakeRotational(Vector3.Dot(way, now.right) > 0 ? angle : -angle, Vector3.up, out var orientation);
        return SetTransform(ref ball, now.position, orientation, ball.radius);
    }

    public bool HorizontalLookAtBallForActive(Vector3 look_point) => HorizontalLookAtBall(active_ball_index_, look_point);

    public bool HorizontalLookRotationBall(int ball_index, double rotation) =>
        ValidBallIndex(ball_index) && HorizontalLookRotationBall(ref balls_[ball_index], rotation);

    /// <summary>
    /// Adds to the orientation, unlike HorizontalLookAtBall: two calls with 0.5 turn the ball by 1
    /// radian. With turn on the left the rotation goes around the vertical axis of the world,
    /// however the ball has rolled.
    /// </summary>
    public bool HorizontalLookRotationBall(ref Record ball, double rotation)
    {
        Quat.MakeRotational(rotation, Vector3.up, out var turn);
        return SetTransform(ref ball, ball.now_physical.position, turn * ball.now_physical.orientation, ball.radius);
    }

    public bool HorizontalLookRotationBallForActive(double rotation) => HorizontalLookRotationBall(active_ball_index_, rotation);
}
