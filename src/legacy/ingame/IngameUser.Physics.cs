using rna.ingame.database.ability;
using PhysicalState = state.ingame.User.PhysicalState;
using Record = state.ingame.User;

namespace com.ingame;

// What follows from a step of the physics: contact events, markers, orientation, the yell and the brake. The owner has made the step.
public sealed partial class User
{
    /// <summary>The steps on the ground after which the ball counts as rolling.</summary>
    public const int kStartGroundDuration = 2;
    /// <summary>Below this speed the brake grows stronger.</summary>
    const double kSlowVelocity = 5.75;

    public delegate void OnStartBound(
        int user_index, int contact_count, Node[]? contact, int[]? attribute, uint ability_id, uint obstacle_index, Vector3 linear_velocity);
    public delegate void OnStartGroundDuration(int user_index, Record user, Node? parent, int attribute, uint ability_id);

    /// <summary>The first contact after a flight.</summary>
    public event OnStartBound? StartBoundEvent;
    /// <summary>The ball has begun to roll with an ability.</summary>
    public event OnStartGroundDuration? StartGroundDurationEvent;
    /// <summary>A rolling ball has left the ground, or the ball sleeps.</summary>
    public event Action<int>? StopGroundDurationEvent;

    /// <summary>Raises the contact events of the latest step.</summary>
    public bool DispatchEvent(int user_index)
    {
        var user = Get(user_index);
        var before = user.prev_physical.duration;
        var now = user.now_physical.duration;
        var active = user.ability.active;
        if (before == 0 && now > 0)
        {
            StartBoundEvent?.Invoke(user_index, user.contact.count, user.character.contact, user.contact.attribute, active?.id ?? kEmpty,
                user.obstacle.last_contact_obstacle_index, user.prev_physical.linear_velocity);
        }

        if (before > kStartGroundDuration && now == 0) StopGroundDurationEvent?.Invoke(user_index);
        else if (before < kStartGroundDuration && now >= kStartGroundDuration)
        {
            if (active != null) StartGroundDurationEvent?.Invoke(user_index, user, user.character.ground, (int)rna.map.Attributes.Ground, active.id);
        }
        else if (user.now_physical.state.HasFlag(Record.States.SleepMotion)) StopGroundDurationEvent?.Invoke(user_index);
        return true;
    }

    /// <summary>Places the nodes on which effects hang: at the contacts of a landing, on the ground of a roll, and in the ball.</summary>
    public bool UpdateCharacter(int user_index)
    {
        var user = Get(user_index);
        var contact = user.contact;
        var character = user.character;
        var now = user.now_physical;
        // From the last to the first, so that the first contact with the ground decides.
        for (var i = contact.count - 1; i >= 0; i--)
        {
            if (now.duration == 1 && character.contact?[i] is { } marker)
            {
                var up = contact.normal![i].ToEngine();
                var across = Vec3.Cross(MathF.Abs(up.X) < 0.9f ? Vec3.Right : Vec3.Forward, up);
                marker.WorldPosition = contact.point![i].ToEngine();
                marker.WorldRotation = Quaternion.Look(across, up);
            }
            if (now.duration > kStartGroundDuration && (contact.attribute![i] & (int)rna.map.Attributes.Ground) != 0)
                character.ground?.WorldPosition = contact.point![i].ToEngine();
        }
        character.center?.WorldPosition = now.position.ToEngine();
        character.ground?.LookAt((now.position + now.horizontal_direction).ToEngine());
        return true;
    }

    /// <summary>Turns the ball along its motion, for the two orientations that ask for it.</summary>
    /// <param name="step_time">Not used.</param>
    public bool CalcOrientation(int user_index, double step_time, Orientations orientation)
    {
        if (Find(user_index) is not { } user) return false;
        if (orientation is not (Orientations.LinearDirection or Orientations.HorizontalDirection)) return true;
        ref var now = ref user.now_physical;
        var speed = now.linear_velocity.Length();
        var follows_flight = orientation == Orientations.LinearDirection && speed > Scalar.kEpsilon;
        Quat.VectorToQuat(follows_flight ? now.linear_velocity / speed : now.horizontal_direction, Vector3.up, out now.orientation);
        return true;
    }

    /// <summary>The velocity of gravity, changed by an ability for as long as its row says.</summary>
    public double AttachUserGravityPower(Record? user, double velocity) =>
        user?.ability.active is { } active && user.ability.step_time < active.physical_mul_gravity_time
            ? velocity * active.physical_mul_gravity_power_ratio
            : velocity;

    /// <summary>Lets a waiting yell take effect: at an impact, or else in its last step.</summary>
    public void TestUserYale(double step_time, Record? user)
    {
        if (user == null) return;
        ref var yale = ref user.yale;
        yale.invoked_trigger = PhysicalState.Unknown;
        if (yale.expiration <= 0) return;
        var met = user.now_physical.physical_state & yale.trigger;
        if (met.HasFlag(PhysicalState.Impact)) yale.invoked_trigger = PhysicalState.Impact;
        else if (yale.expiration - step_time < Scalar.kEpsilon)
            yale.invoked_trigger = met.HasFlag(PhysicalState.Air) ? PhysicalState.Air : met & PhysicalState.Ground;
        if (yale is { invoked_trigger: not PhysicalState.Unknown, parameter: { } row }) user.now_physical.restitution_ratio = row.restitution_ratio;
    }

    /// <summary>The sum of the braking over so many seconds, at the present speed. False unless both times are positive.</summary>
    public bool CalcUserTotalBrakeVelocity(
        Record? user, rna.ingame.database.Physical database_physical, double step_time, double duration, out Vector3 brake_velocity)
    {
        brake_velocity = Vector3.zero;
        if (user == null || !(duration > 0) || !(step_time > 0)) return false;
        double speed = user.now_physical.horizontal_velocity_length, brake_time = database_physical.brake_time, fps = database_physical.fps;
        if (speed <= Scalar.kEpsilon) return true;

        var brake = -database_physical.brake_power * (speed <= kSlowVelocity ? kSlowVelocity / speed + 1 : 1);
        if (user.ability.active != null) brake *= user.now_physical.brake_power;
        var rolled = user.now_physical.duration / fps;
        for (var elapsed = 0.0; elapsed < duration; elapsed += step_time, rolled += 1 / fps)
        {
            var eased = brake_time > 0 ? Scalar.EaseOutSine(0, brake, Scalar.Min(rolled, brake_time) / brake_time) : brake;
            brake_velocity += user.now_physical.horizontal_velocity * (speed <= Scalar.Abs(eased) ? -speed : eased);
        }
        return true;
    }
}
