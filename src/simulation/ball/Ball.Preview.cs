using kx.core.math;
using kx.physics.highlevel;
using Record = rna.tessarunvald.simulation.Ball;
using States = rna.tessarunvald.simulation.Ball.States;

namespace com.tessarunvald.simulation;

// While a player aims, the ball really runs ahead: the same body, the same record, the same rules. How often depends on the player
// and on the frame rate, and in a recorded game nobody aims at all. So what could change a shot is put aside before the first
// preview of a turn, and given back before the next preview, before the shot, and before anything else is done with the balls.

public partial class Ball
{
    /// <summary>A ball as it lies there, with its body.</summary>
    sealed class Still
    {
        Record ball;
        readonly World.Snapshot body = new();

        public void Take(in Record from, World world)
        {
            ball = from;
            world.Save(from.rigidbody_id, body);
        }

        public void Give(ref Record to, World world)
        {
            Fill(ref to);
            world.Restore(to.rigidbody_id, body);
        }

        /// <summary>Puts the motion of the ball back. Its start, its aim, lives, items and held abilities stay as they are now.</summary>
        public void Fill(ref Record to)
        {
            to.prev_physical = ball.prev_physical;
            to.now_physical = ball.now_physical;
            to.radius = ball.radius;
            to.obstacle = ball.obstacle;
            to.yale = ball.yale;
            to.contact = ball.contact;
            to.phase = ball.phase;
            to.calc_time = ball.calc_time;
            to.tot_time = ball.tot_time;
            to.acting = ball.acting;

            var held = to.ability;
            to.ability = ball.ability with
            {
                character_ability_id = held.character_ability_id,
                active_character_ability = held.active_character_ability,
                ability_order = held.ability_order,
                latest_ability_id = held.latest_ability_id,
            };

            ref var game = ref to.game;
            game.contact_ground_count = ball.game.contact_ground_count;
            game.contact_bound_count = ball.game.contact_bound_count;
            game.now_physical_state = ball.game.now_physical_state;
            game.prev_physical_state = ball.game.prev_physical_state;
            game.current_ground_spin_distance = ball.game.current_ground_spin_distance;
            game.latest_ability_id = ball.game.latest_ability_id;
            game.air_activate_obstacle_combo_count = ball.game.air_activate_obstacle_combo_count;
        }
    }

    bool previewing_;
    Still[] stills_ = [];
    /// <summary>Whether previews have the power of the aim. Until the player has chosen one they show a full shot.</summary>
    bool has_chosen_power_;

    /// <summary>Shows the preview with the power of the aim from now on, or again as a full shot.</summary>
    public bool SetPowerChosen(bool chosen)
    {
        has_chosen_power_ = chosen;
        return ReplayAimingAbilityForActiveUser();
    }

    void BeginPreview()
    {
        var world = physics_world_!.world!;
        if (stills_.Length != user_count) stills_ = [.. Enumerable.Range(0, user_count).Select(_ => new Still())];
        for (var i = 0; i < user_count; i++)
            if (previewing_) stills_[i].Give(ref balls_[i], world);
            else stills_[i].Take(balls_[i], world);
        previewing_ = true;
    }

    void EndPreview()
    {
        if (previewing_ && physics_world_?.world is { } world)
            for (var i = 0; i < user_count; i++) stills_[i].Give(ref balls_[i], world);
        previewing_ = sampling_ = false;
    }

    /// <summary>Computes the preview of a shot.</summary>
    public bool PlayAimingAbility(
        int ball_index, Record.BaseAbility base_ability, Vector3 position, Vector3 direction, sbyte horizontal_spin, sbyte vertical_spin, float power)
    {
        if (!IsInitialized() || !CheckBall(ball_index)) return false;
        BeginPreview();
        position = Math.ToSingle(position);
        direction = Math.ToSingle(direction);
        ref var ball = ref balls_[ball_index];
        ResetPhysical(ref ball);
        ball.phase = null;
        ball.game.last_rebound = 0;
        ref var now = ref balls_[active_ball_index_].now_physical;
        now.Clear(States.SleepMotion | kEndedByShot);
        now.Set(States.StartAbility);
        physics_world_!.SetRigidBodyLinearVelocity(ball.rigidbody_id, Vector3.zero);
        var is_full = !has_chosen_power_ || Scalar.FuzzyZero(gameplay_parameter.database.gameplay!.GUI_POWER_CONTROL);
        if (!PlayAbility(
            ref ball, ball.ability.base_ability[(int)base_ability], position, direction,
                horizontal_spin, vertical_spin, is_full ? 1 : power)) return false;
        now.Clear(States.StartAbility);
        SetTransform(ref ball, position, ball.now_physical.orientation, ball.radius);
        ApplyForceGravityStep(ref ball);
        everyone_stopped_event_ = EveryoneStoppedAimingEvent;
        return true;
    }

    public bool PlayAimingAbility(ref Record ball)
    {
        var aim = ball.aim;
        return PlayAimingAbility(
            ball.index, aim.selected_base_ability, aim.position, aim.direction, aim.horizontal_spin, aim.vertical_spin, aim.power);
    }
}
