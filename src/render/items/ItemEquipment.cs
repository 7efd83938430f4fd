/*
 * Creates a sequence for each taken item that has an equipment path, and moves these sequences
 * beside their balls. SetBallTransform only records target places; FollowPhase brings the
 * sequences closer to them in each update. Arm starts a player and the two Notify methods stop the
 * players whose items have the matching trigger, while the records stay for the next Arm.
 * ResetLatestTurnState arms the active ball's items, sets the targets of all balls and jumps there
 * at once.
 */
using kx.core.math;
using Zarvo.Engine;
using DisarmTrigger = com.item.Item.DisarmTrigger;
using Sequence = kx.frontend.asm.ASM;

namespace com.tessarunvald.renderer;

/// <summary>Shows the items that are in effect beside the ball, and lets them follow it.</summary>
public sealed class ItemEquipment : TakenItemRender
{
    /// <summary>The part of the way to its place that an item goes in one update.</summary>
    const float kFollowSpeed = 0.1f;

    sealed class Equipment(int user_index, item.Item item, Sequence equipment)
    {
        public readonly int user_index = user_index;
        public readonly item.Item item = item;
        public readonly Sequence equipment = equipment;
        public readonly ItemCoordinates coordinate = GetCoordinate(equipment);
        /// <summary>Plays while the item is in effect; null otherwise.</summary>
        public asm.Player? player;
        public Vec3 target_position;
        public Quaternion target_orientation = Quaternion.Identity;
    }

    /// <summary>
    /// The order matters: SetBallTransform hands out the slots beside a ball in the order of this
    /// list, which is that of taken_items.
    /// </summary>
    readonly List<Equipment> user_equipment_ = [];

    /// <summary>
    /// As an unsigned number, -1 becomes 4294967295, so one comparison rejects negative indices as
    /// well as those past the end.
    /// </summary>
    public bool IsValidBallIndex(int ball_index) => IsInitialized() && (uint)ball_index < (uint)taken_items.Length;

    /// <summary>Shows an item beside the ball. False for an item that the user has not taken, and for a kind that does not stay.</summary>
    public bool Arm(int user_index, int item_id)
    {
        if (user_equipment_.Find(known => known.user_index == user_index && known.item.GetId() == item_id) is not { } record) return false;
        // Stopped first, since the field is overwritten below and the old player could then no
        // longer be reached.
        StopASM(ref record.player);
        // Goes straight to the target, so that the item does not glide in from where it was last
        // seen.
        Place(record.equipment, record.target_position, record.target_orientation);
        return (record.player = PlayASM(null, record.equipment)) != null;
    }

    public bool NotifyStartUserShot() => Disarm(DisarmTrigger.UserShot);
    public bool NotifyStartAppearCup() => Disarm(DisarmTrigger.StartAppearCup);

    /// <summary>Gives the items of a ball their places, which the simulation knows; only the horizontal orientation is used.</summary>
    public bool SetBallTransform(int ball_index, Vector3 position, Quat orientation, Quat horizontal_orientation)
    {
        if (!IsInitialized() || simulation_ball is not { } ball) return false;
        var slot = 0;
        foreach (var record in user_equipment_)
        {
            // Only Follow items use up a slot: kinds Follow, Equipment, Follow ask with slots 0,
            // 1, 1. Items that are not in effect count too, so arming or disarming one does not
            // shift the others. An item without a place keeps its old target.
            if (record.user_index != ball_index || !ball.GetEquipmentItemPosition(ball_index, slot, record.coordinate, false, out Vec3 place))
                continue;
            record.target_position = place;
            record.target_orientation = horizontal_orientation.ToEngine();
            if (record.coordinate == ItemCoordinates.Follow) slot++;
        }
        return true;
    }

    public override bool ResetLatestTurnState()
    {
        if (simulation_ball is not { } ball || !ball.GetActiveBallIndex(out var active) || !ball.GetActiveItemIds(active, out var item_ids)
            || !ball.GetBallCount(out var count)) return false;
        // The result of Arm is ignored, because it is also false for kinds that do not stay beside
        // the ball.
        foreach (var item_id in item_ids ?? []) Arm(active, item_id);
        for (var index = 0; index < count; index++)
            if (!ball.GetAimingPosition(index, out Vector3 position) || !ball.GetAimingOrientation(index, out Quat orientation)
                || !SetBallTransform(index, position, orientation, orientation)) return false;
        // A factor of 1 covers the whole way in one step. It must come after the loop, which sets
        // the targets.
        CalculateFollow(1);
        return true;
    }

    protected override bool SetupPhase() =>
        AddInitializePhases(GettingCOMPhase, WaitForASMManagerPhase) && AddLoadPhases() && AddInitializePhases(AfterLoadingResourcePhase)
        && AddPhase(PhaseCategories.RealtimeUpdate, FollowPhase);

    protected override bool RequestResources() => LoadASMs(item => item.GetEquipmentAnimationPath());

    protected override void Shutdown()
    {
        user_equipment_.Clear();
        base.Shutdown();
    }

    bool AfterLoadingResourcePhase(double time_step, out bool completed)
    {
        completed = true;
        foreach (var (user_index, items) in taken_items.Index())
            foreach (var item in items)
            {
                // Kinds without a path get no record, which is why Arm answers false for them.
                if (item.GetEquipmentAnimationPath() is not { } path) continue;
                if (CreateASM(path) is not { } equipment) return Error("failed to create equipment");
                user_equipment_.Add(new(user_index, item, equipment));
            }
        return true;
    }

    bool FollowPhase(double time_step, out bool completed)
    {
        CalculateFollow(kFollowSpeed);
        return completed = true;
    }

    void CalculateFollow(float follow_speed)
    {
        // Each call covers a share of the remaining way: at 0.1, a distance of 10 shrinks to 9,
        // then to 8.1. The share is per update and does not depend on time_step.
        foreach (var record in user_equipment_)
        {
            var node = record.equipment.root;
            Place(record.equipment, Vec3.Lerp(node.Position, record.target_position, follow_speed),
                Quaternion.Slerp(node.Rotation, record.target_orientation, follow_speed));
        }
    }

    bool Disarm(DisarmTrigger trigger)
    {
        foreach (var record in user_equipment_)
        {
            if (record.player == null || record.item.GetDisarmTrigger() != trigger) continue;
            StopASM(ref record.player);
            record.equipment.SetActive(false);
        }
        // Tells whether the component is initialised, not whether an item was disarmed.
        return IsInitialized();
    }
}
