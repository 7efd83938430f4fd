/*
 * Checks the rules User applies to its players: starting places, life, ability slots and timing,
 * turns, hops, contact events, yells and braking. User works on the Record objects handed to
 * InitUser, so a test writes its input straight into a record, calls a method or steps the app,
 * and reads the result from the same record. Events go into heard where their order counts. Tests
 * of motions go through WatchWithTime, which supplies the frame time those need.
 */
using kx.core.math;
using rna.ingame.database.ability;
using static com.ingame.User;
using Record = state.ingame.User;

namespace Zarvo.Tests.legacy;

public class UserTests : OnStage
{
    /// <summary>
    /// Marks a slot that holds no ability. AddAbility refuses it as an id.
    /// </summary>
    const uint Empty = 0xFFFFFFFF;

    readonly com.ingame.User users;
    readonly Record[] records = [NewRecord(), NewRecord(), NewRecord()];
    readonly List<string> heard = [];

    /// <summary>
    /// The capacity of 4 is the upper limit of life in these tests. There are three users but only
    /// two starting points, so user 2 has none of its own and lands on point 0.
    /// </summary>
    public UserTests()
    {
        state.ingame.GamePlay game = new();
        game.InitUser(records.Length, user_life_capacity: 4);
        users = stage.Add<com.ingame.User>();
        users.InitUser(stage.Abilities, null, new() { character_start_point = new() { [0] = new(1, 0, 1), [1] = new(5, 2, 1) } }, records, game);
        users.InitialState();
    }

    Record First => records[0];

    /// <summary>
    /// Each call creates new arrays, so a change to the slots of one user cannot show up in
    /// another.
    /// </summary>
    static Record NewRecord() => new()
    {
        radius = 0.5f,
        aim = { direction = Vector3.front, right = Vector3.right, orientation = Quat.identity },
        ability = { has_ability_id = new uint[3], has_ability_order = new int[3], base_ability = [1, 2, 3] },
    };

    /// <summary>Watches a value with a scene manager, because the motions take the frame time from that.</summary>
    List<T> WatchWithTime<T>(int steps, Func<T> value)
    {
        // The manager is a global that outlives this object. It is cleared in the finally block so
        // that a failure inside Watch does not leave it to the next test.
        var scenes = kernel.Global.scenemanager = new();
        try
        {
            scenes.Init();
            // One call is enough, because Watch steps only the app and the motions read the same
            // frame time at each step.
            scenes.Process(Engine.Time.Step);
            return Watch(steps, value);
        }
        finally
        {
            kernel.Global.scenemanager = null;
        }
    }

    [Fact]
    public void Users_start_on_their_points_and_life_stays_within_its_limits()
    {
        // The height is that of the point plus the radius of 0.5, so the ball rests on its point:
        // 2 becomes 2.5.
        Assert.Equal([new(1, 0.5, 1), new(5, 2.5, 1), new(1, 0.5, 1)], records.Select(record => record.now_physical.position));
        users.UpdateLife += (index, life) => heard.Add($"{index}:{life}");
        // Adding 3 stops at the capacity of 4, taking 1 gives 3, and taking 9 stops at 0. The
        // event carries the limited value, not the amount.
        foreach (var amount in new[] { 3, -1, -9 }) users.AddLife(1, amount);
        Assert.Equal(["1:4", "1:3", "1:0"], heard);
        Assert.ThrowsAny<Exception>(() => users.AddLife(3, 1));
        Assert.False(users.SetPowerUp(3, true));
    }

    /// <summary>
    /// A ball without speed has no flight direction, so LinearDirection falls back to the
    /// horizontal direction, which points the other way here. HorizontalDirection takes that one
    /// even at speed 2, and Spin turns the ball to neither side.
    /// </summary>
    [Theory]
    [InlineData(Orientations.LinearDirection, 2, 1)]
    [InlineData(Orientations.LinearDirection, 0, -1)]
    [InlineData(Orientations.HorizontalDirection, 2, -1)]
    [InlineData(Orientations.Spin, 2, 0)]
    public void A_ball_looks_along_its_flight_or_its_way_over_the_ground(Orientations orientation, double speed, double x)
    {
        First.now_physical.linear_velocity = Vector3.right * speed;
        First.now_physical.horizontal_direction = -Vector3.right;
        Assert.True(users.CalcOrientation(0, 0, orientation));
        Assert.Equal(x, (First.now_physical.orientation * Vector3.front).x, 1e-6);
    }

    [Fact]
    public void Slots_fill_from_the_front_and_give_up_the_last_of_the_oldest()
    {
        var ring = stage.AbilityNamed("rocket");
        var own = stage.AbilityNamed("golo");
        Assert.False(users.AddAbility(0, Empty, out _, out _));
        foreach (var id in new uint[] { ring, 777, own }) users.AddAbility(0, id, out _, out _);
        Assert.Equal(ring, First.ability.latest_ability_id);
        users.TidyAbility(0);
        // Tidying drops 777, puts golo ahead of rocket and moves the free slot to the end.
        Assert.Equal([own, ring, Empty], First.ability.has_ability_id!);
        // The order keeps counting across a removal: the fourth accepted ability gets 3, although
        // it goes into the freed slot 1.
        Assert.True(users.RemAbility(0, 1) && users.AddAbility(0, 8, out var order, out var slot) && (order, slot) == (3, 1));

        First.ability.has_ability_id = [1, 2, 3];
        // No slot is free, so the lowest order has to give way. Slots 1 and 2 share it with 3, and
        // the later of them, slot 2, is overwritten.
        First.ability.has_ability_order = [5, 3, 3];
        users.AddAbility(0, ring, out _, out _);
        Assert.Equal([1, 2, ring], First.ability.has_ability_id);
    }

    [Fact]
    public void An_ability_stops_after_its_life_time_and_ends_a_tenth_later()
    {
        users.StartAbilityEvent += (_, _, _) => heard.Add("start");
        users.StopAbilityEvent += (_, _) => heard.Add($"stop {First.ability.step_time}");
        users.EndAbilityEvent += (_, _) => heard.Add($"end {First.ability.step_time}");
        users.CancelAbilityEvent += _ => heard.Add("cancel");
        Assert.False(users.PlayAbility(0, 9));
        First.ability.active = new() { id = 9, physical_ability_life_time = 1 };
        users.PlayAbility(0, 9);
        // The life time is 1. A step time of exactly 1 does not stop the ability yet, 1.01 does;
        // 1.05 lies before the end at 1.1 and 1.11 after it. The step at 2 shows that neither
        // event comes twice.
        foreach (var time in new[] { 0.2f, 1, 1.01f, 1.05f, 1.11f, 2 })
        {
            First.ability.step_time = time;
            app.Step();
        }
        users.PlayAbility(0, 9);
        // Taking the active ability away while it plays raises cancel in place of stop and end,
        // and only once over two steps.
        First.ability.active = null;
        app.Step(2);
        Assert.Equal(["start", "stop 1.01", "end 1.11", "start", "cancel"], heard);
    }

    [Theory]
    [InlineData(90.4, GuideMotions.Right, 90)]
    [InlineData(-30.6, GuideMotions.Left, -31)]
    [InlineData(140, GuideMotions.Jump, 140)]
    public void A_turn_ends_on_a_whole_degree(double degrees, GuideMotions expected, double end)
    {
        Assert.True(users.LookRotation(0, degrees, 0.2, out var motion));
        // The turn of 0.2 seconds takes six steps, so index 2, after three of them, is halfway.
        // The two further steps show that the angle holds and the phase has been cleared.
        var yaws = WatchWithTime(8, () => Scalar.Degrees(Math.Atan2(First.aim.front.x, First.aim.front.z)));
        Assert.Equal(expected, motion);
        Assert.Equal(end / 2, yaws[2], 0.1);
        Assert.Equal(end, yaws[^1], 0.01);
        Assert.Null(First.phase);
    }

    [Theory]
    [InlineData(0, 0.6125)]
    [InlineData(2, 1.22)]
    public void A_hop_ends_halfway_between_its_heights(double rise, double peak)
    {
        users.PlayActingToMovingPoint(0, new(4, 0.5 + rise, 1), Quat.identity);
        var places = WatchWithTime(16, () => First.now_physical.position);
        Assert.Equal(peak, places.Max(place => place.y) - 0.5, 0.01);
        // With a rise of 2 the ball starts at 0.5 and is sent to 2.5, but comes to rest at 1.5.
        Assert.Equal(0, Vector3.Distance(new(4, 0.5 + rise / 2, 1), places[^1]), 0.001);
        Assert.Equal(Record.States.Unknown, First.now_physical.state);
    }

    /// <summary>
    /// The numbers are steps on the ground before and now. The first step raises the bound and a
    /// count of 2 the roll as well, even when it is reached straight from 0. Leaving the ground
    /// raises stop after three steps but not after two.
    /// </summary>
    [Theory]
    [InlineData(0, 2, "bound roll")]
    [InlineData(0, 1, "bound")]
    [InlineData(2, 0, "")]
    [InlineData(3, 0, "stop")]
    public void Contact_events_follow_the_steps_on_the_ground(int before, int now, string expected)
    {
        users.StartBoundEvent += (_, _, _, _, _, _, _) => heard.Add("bound");
        users.StartGroundDurationEvent += (_, _, _, _, _) => heard.Add("roll");
        users.StopGroundDurationEvent += _ => heard.Add("stop");
        First.prev_physical.duration = before;
        First.now_physical.duration = now;
        First.ability.active = new Parameter();
        users.DispatchEvent(0);
        Assert.Equal(expected, string.Join(' ', heard));
    }

    [Fact]
    public void Markers_stand_on_the_contacts()
    {
        First.character.contact = [new(), new(), new()];
        First.character.ground = new();
        Vector3[] points = [new(1, 0, 0), new(2, 0, 0), new(3, 0, 0)];
        First.contact = new() { count = 3, attribute = [2, 1, 1], point = points, normal = [Vector3.right, Vector3.up, Vector3.up] };
        foreach (var duration in new[] { 1, 3 })
        {
            First.now_physical.duration = duration;
            users.UpdateCharacter(0);
        }
        Assert.Equal(1, First.character.contact[0].Up.X, 0.001);
        // The ground marker stands on point 1, whose attribute is 1, and not on point 0 with
        // attribute 2. The contact markers keep the index of their contact.
        Assert.Equal((3, 2), (First.character.contact[2].Position.X, First.character.ground.Position.X));
    }

    /// <summary>
    /// An impact wins over the ground. Ground alone has to wait for the last step: 0.03 is less
    /// than the step of 1/30, 1 is not. With no time left even an impact does nothing.
    /// </summary>
    [Theory]
    [InlineData(Record.PhysicalState.Impact | Record.PhysicalState.Ground, 1, Record.PhysicalState.Impact)]
    [InlineData(Record.PhysicalState.Ground, 1, Record.PhysicalState.Unknown)]
    [InlineData(Record.PhysicalState.Ground, 0.03f, Record.PhysicalState.Ground)]
    [InlineData(Record.PhysicalState.Impact, 0, Record.PhysicalState.Unknown)]
    public void A_yell_acts_at_an_impact_or_in_its_last_step(Record.PhysicalState touch, float left, Record.PhysicalState expected)
    {
        First.now_physical.physical_state = touch;
        First.yale = new() { expiration = left, trigger = (Record.PhysicalState)7 };
        users.TestUserYale(1 / 30.0, First);
        Assert.Equal(expected, First.yale.invoked_trigger);
    }

    [Theory]
    [InlineData(10, 0.25, true, -20)]
    [InlineData(5.75f, 0.25, true, -23)]
    [InlineData(0, 0.25, true, 0)]
    [InlineData(10, 0, false, 0)]
    public void The_brake_is_summed_over_the_steps(float speed, double step, bool succeeds, double expected)
    {
        First.now_physical.horizontal_velocity = new(speed, 0, 0);
        // The record holds the velocity and its length as separate fields, so both must be set to
        // agree.
        First.now_physical.horizontal_velocity_length = speed;
        // The result points against the motion. A ball at rest succeeds with 0, while a step of
        // length 0 is refused and leaves the brake at 0.
        Assert.Equal(succeeds, users.CalcUserTotalBrakeVelocity(First, new() { fps = 30, brake_power = 0.5f }, step, 1, out var brake));
        Assert.Equal(expected, brake.x, 0.0001);
    }
}
