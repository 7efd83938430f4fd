/*
 * Writes the record of each ball to a binary snapshot and reads such snapshots back to resume a
 * game. InitialLatestTurnState imports them through a callback that fills balls_, has Fits check
 * each outcome and then picks the active ball. ResetLatestTurnState turns the records into balls
 * standing on the course and reports the abilities of the active one, so it relies on that choice
 * having been made. The import finds its target through active_read_ball_index_, which allows one
 * import at a time.
 */
using kx.core;
using kx.core.math;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// An interrupted game goes on from the end of its latest turn. Its file may be damaged or made up, so a record is taken over only
// when everything in it fits this game, and either all of them or none.

public partial class Ball
{
    /// <summary>
    /// Index in balls_ of the record being imported. The import callback gets a tag and a stream
    /// but no ball, so it looks here.
    /// </summary>
    int active_read_ball_index_;

    /// <summary>
    /// If one record cannot be written, snapshots is null again while ball_count keeps the number
    /// of balls, so callers must go by the return value.
    /// </summary>
    public bool CreateBallBinary(out int ball_count, out byte[][]? snapshots)
    {
        ball_count = 0;
        snapshots = null;
        if (!IsInitialized() || balls_.Length == 0) return false;
        ball_count = balls_.Length;
        snapshots = new byte[ball_count][];
        for (var i = 0; i < ball_count; i++)
        {
            var ball = balls_[i];
            // Fill changes the local copy: the snapshot gets the values of the still, and the
            // preview goes on with its own in balls_. A ball without a still is written as it is.
            if (previewing_ && i < stills_.Length) stills_[i].Fill(ref ball);
            if (ball.ToBinary(Record.kVersion, out snapshots[i])) continue;
            snapshots = null;
            return false;
        }
        return true;
    }

    public override bool InitialLatestTurnState()
    {
        // Missing snapshots, or say 2 of them for 3 balls, end here before the preview or any
        // record is touched.
        if (!IsInitialized() || gameplay_parameter.dna_rajoin?.latest_turn.balls is not { } snapshots || snapshots.Length != balls_.Length)
            return false;
        EndPreview();
        Record[] before = [.. balls_];
        for (var i = 0; i < user_count; i++)
            if (!InitialLatestTurnStateBall(i, snapshots[i], ref balls_[i]))
            {
                // The balls before the failing one are already overwritten: if ball 1 fails, ball
                // 0 must go back too.
                before.CopyTo(balls_, 0);
                return false;
            }
        // The ball that was aiming is the active one again.
        var aiming = Array.FindIndex(balls_, ball => (ball.state & States.Aim) != 0);
        // FindIndex gives -1 when no ball aims. Then mine_user_index decides, and 0 if that is no
        // valid index either.
        active_ball_index_ = aiming >= 0 ? aiming : gameplay_parameter.user.mine_user_index;
        if (!ValidBallIndex(active_ball_index_)) active_ball_index_ = 0;
        return true;
    }

    /// <summary>
    /// The reference must be to balls_[ball_index] itself. The callback writes there, while Fits
    /// and the restore work on the reference, so with a copy they would see nothing of the import.
    /// </summary>
    public bool InitialLatestTurnStateBall(int ball_index, byte[]? snapshot, ref Record ball)
    {
        active_read_ball_index_ = ball_index;
        var before = ball;
        if (com.file.BinaryImporter.TryImport(Record.kFormat, snapshot, OnReadElement) && Fits(ball, ball_index)) return true;
        ball = before;
        kx.Log.Error(dna.LogChannel.kCOM, $"The snapshot of ball {ball_index} does not fit this game");
        return false;
    }

    public bool OnReadElement(short tag, BinaryStream stream) => Record.ReadElement(tag, stream, ref balls_[active_read_ball_index_]);

    /// <summary>Puts each ball where its player aims from. One that has never been on the course stays away from it.</summary>
    public override bool ResetLatestTurnState()
    {
        for (var i = 0; i < user_count && i < balls_.Length; i++)
        {
            ref var ball = ref balls_[i];
            if (ball.now_physical.state == 0) continue;
            // The aim that follows lifts the ball again.
            var place = ball.aim.position with { y = ball.aim.position.y - kAimHeight };
            SetTransform(ref ball, place, ball.start_physical.orientation, ball.radius);
            Math.DirectionToOrientation(ball.aim.direction, out var orientation);
            AppearBall(i, place, orientation);
            if (i == active_ball_index_) AnnounceAbilities(ball);
        }
        return true;
    }

    /// <summary>Reports the held abilities as if they had just been gained, so that they get their buttons again.</summary>
    void AnnounceAbilities(in Record ball)
    {
        ref readonly var held = ref ball.ability;
        foreach (var (slot, id) in held.has_ability_id.Index())
        {
            // An empty slot is skipped, not closed up: abilities in slots 0 and 2 are still
            // reported as 0 and 2.
            if (id == kNoAbility) continue;
            AddAbilityEvent?.Invoke(ball.index, id, held.has_ability_order[slot], slot);
            UpdateActiveAbilityEvent?.Invoke(ball.index, id, held.has_ability_order[slot], held.active_ability[slot]);
        }
        if (held.character_ability_id == kNoAbility) return;
        AddCharacterAbilityEvent?.Invoke(ball.index, held.character_ability_id);
        UpdateActiveAbilityEvent?.Invoke(ball.index, held.character_ability_id, 0, held.active_character_ability);
    }

    /// <summary>
    /// The index and the lengths must match exactly, because other code addresses arrays with them;
    /// AnnounceAbilities reads three arrays with one slot number. With a database radius of 0.5,
    /// the diameter must be 1 and the radius above 0 and at most 1. NaN in either, or in a tested
    /// direction, makes the comparison false. The direction is not tested at state 0, where
    /// ResetLatestTurnState skips the ball.
    /// </summary>
    bool Fits(in Record ball, int index)
    {
        ref readonly var ability = ref ball.ability;
        ref readonly var obstacle = ref ball.obstacle;
        var targets = gameplay_parameter.capacity_target;
        var obstacles = gameplay_parameter.level.capacity_obstacle;
        return ball.index == index && ball.life >= Record.kEmptyLife && ball.life <= gameplay_parameter.user.capacity_life &&
            ball.occupied_territory.Length == targets && ball.acquired_target.Length == targets &&
            ability.base_ability.Length == (int)Record.BaseAbility.Count && ability.has_ability_id.Length == Record.kAbilityCapacity &&
            ability.has_ability_order.Length == Record.kAbilityCapacity && ability.active_ability.Length == Record.kAbilityCapacity &&
            ball.item.active_item_ids.Count == ball.item.active_item_turns.Count &&
            ability.base_ability.All(IsAbility) && ability.has_ability_id.All(IsAbility) && IsAbility(ability.character_ability_id) &&
            IsAbility(ability.first_ability_id) && IsAbility(ability.latest_ability_id) && IsAbility(ability.current_ability_id) &&
            // A ball in such a state would not move, and its next shot would never end.
            ((ball.state | ball.now_physical.state) & Record.kExcludedFromProcessing) == 0 &&
            IsSlot(obstacle.last_contact_obstacle_index) && IsSlot(obstacle.sample_contact_obstacle) &&
            IsSlot(obstacle.contact_warp_index) && IsSlot(obstacle.next_warp_index) &&
            ball.diameter == 2 * (double)ball.character.database.radius && ball.radius > 0 && ball.radius <= ball.diameter &&
            IsPlace(ball.start_physical.position) &&
            (ball.now_physical.Has(States.OB) || IsPlace(ball.aim.position) && IsPlace(ball.now_physical.position)) &&
            (ball.now_physical.state == 0 || Scalar.Abs(ball.aim.direction.Length() - 1) <= kTiny);

        bool IsAbility(uint id) => id == kNoAbility || TryGetAbility(id, out _);
        // -1 means no obstacle. With a capacity of 4, -1 to 3 pass and 4 fails.
        bool IsSlot(int slot) => slot >= -1 && slot < obstacles;
        bool IsPlace(Vector3 place) => gameplay_parameter.level.IsNearGrid(place);
    }
}
