/*
 * Pins down the motion of single shots in numbers: speed and place after given steps, the count of
 * steps until rest, and the final place. OnCourse builds a match, puts the ball on the tee and
 * shoots, so its callers begin with the shot already under way and only advance time. The last
 * test shoots four balls over each shape of ground and folds the ball hashes into one number per
 * shape, which guards stored games against the smallest change in the arithmetic.
 */
using com.tessarunvald.level.collision;
using kx.core.math;

namespace Zarvo.Tests.simulation;

public class ShotTests
{
    static readonly Vector3 start = new(11, 0.5, 5);

    static Match OnCourse(double power = 1, uint ability = Match.Roll)
    {
        var match = new Match();
        Assert.True(match.Ball.AppearBall(0, start, Quat.identity));
        match.Shoot(ability, new(11, 0.501, 5), Vector3.front, power);
        return match;
    }

    [Fact]
    public void A_shot_rolls_out_step_by_step()
    {
        using var match = OnCourse();
        // One step of the downward pull is already included: 14.7 / 30 = 0.49.
        Assert.Equal(-0.49, match.Velocity().y, 1e-6);
        Assert.Equal(10, match.Velocity().z);
        (double z, double velocity)[] expected = [(5.333332, 9.666667), (5.655554, 9.344444), (5.967035, 9.032963)];
        // Each step moves the ball by its speed / 30 and then leaves 29/30 of the speed: 10
        // becomes 9.666667, and 9.666667 / 30 = 0.322222 leads from 5.333332 to 5.655554.
        foreach (var (z, velocity) in expected)
        {
            match.Steps(1);
            Assert.Equal(z, match.Position().z, 1e-9);
            Assert.Equal(velocity, match.Velocity().z, 1e-6);
            Assert.Equal(0.501, match.Position().y, 1e-6);
        }
        // Rest returns only the steps it ran itself, so the three from the loop are taken off the
        // total of 91.
        Assert.Equal(91 - 3, match.Rest());
        Assert.Equal(14.556263, match.Position().z, 1e-9);
    }

    [Theory]
    [InlineData(0, 1, 1)]
    [InlineData(2, 3.8284, 4)]
    [InlineData(4, 5, 5)]
    public void Eased_values_rise_fast_and_end_gently(double time, double sine, double parabola)
    {
        // Both curves start at 1 and rise by 4 within a time of 4. Halfway, the sine gives 1 + 4 *
        // sin(45°) = 3.8284 and the parabola 1 + 4 * (1 - 0.5²) = 4.
        Assert.Equal(sine, com.tessarunvald.simulation.BallBrake.EaseOutSin(time, 1, 4, 4), 1e-4);
        Assert.Equal(parabola, com.tessarunvald.simulation.Ball.CalcInterpolationPower(time, 1, 4, 4), 1e-4);
    }

    [Fact]
    public void A_weaker_shot_ends_earlier()
    {
        using var match = OnCourse(power: 0.5);
        match.Steps(1);
        // Speed does not scale straight with power: the first step covers 0.250832, about 7.5 a
        // second, where half of 10 would be 5.
        Assert.Equal(5.250832, match.Position().z, 1e-9);
        Assert.Equal(82 - 1, match.Rest());
        Assert.Equal(12.069503, match.Position().z, 1e-9);
    }

    [Fact]
    public void A_lob_flies_bounces_and_rolls_out()
    {
        using var match = OnCourse(ability: Match.Fly);
        match.Steps(1);
        // Forwards 6 / 30 = 0.2, and upwards (6 - 0.49) / 30 = 0.183667 from a height of 0.501. In
        // the air the forward speed stays the same, hence 5 + 24 * 0.2 = 9.8 below.
        Assert.True(Vector3.FuzzyEqual(new(11, 0.684666, 5.2), match.Position(), 1e-6));
        match.Steps(23);
        Assert.Equal(9.799999, match.Position().z, 1e-9);
        Assert.Equal(145 - 24, match.Rest());
        Assert.Equal(24.357586, match.Position().z, 1e-9);
    }

    /// <summary>Stored games only hold commands. When one of these numbers changes, all of them play differently.</summary>
    [Theory]
    [InlineData(ShapeTypes.Flat, 0xbe18d1f18775b6c0)]
    [InlineData(ShapeTypes.Slope, 0x4420ecda813e6399)]
    [InlineData(ShapeTypes.HalfSlope, 0x274f4f752ace7314)]
    [InlineData(ShapeTypes.Concave, 0x495ef2b63913cf89)]
    [InlineData(ShapeTypes.SingleConvex, 0x57864d1af4e88109)]
    [InlineData(ShapeTypes.LooseHill, 0x2c438c7245e62507)]
    [InlineData(ShapeTypes.SteepHill, 0xcdcdd648667234e5)]
    [InlineData(ShapeTypes.Convex, 0xb18934b8a8e92aad)]
    public void Shots_over_every_shape_of_ground_are_the_same_to_the_last_bit(ShapeTypes type, ulong hash)
    {
        ulong all = 0;
        for (var step = Shape.GetMinStep(type); step <= Shape.GetMaxStep(type); step++)
        {
            using var match = new Match(level => Ground.Lanes(level, type, step), users: 4);
            foreach (var ability in (uint[])[Match.Roll, Match.Fly])
            {
                for (var ball = 0; ball < 4; ball++)
                {
                    Vector3 place = new(5.3 + 12 * ball, 0, 4.1);
                    // The ray falls from 50 above the lane and overwrites place with the point it
                    // hits. Half a unit is then added, so the ball starts on the ground whatever
                    // its height there.
                    Assert.True(match.Level.IntersectRayToLand(place + Vector3.up * 50, -Vector3.up, out _, out place, out _));
                    place.y += 0.5;
                    match.Ball.AppearBall(ball, place, Quat.identity);
                    // All balls are shot at the same time; the world has room for them.
                    match.Shoot(ability, place, Vector3.front, 0.9, side: 3, top: -4, user: ball);
                }
                match.Stops = 0;
                // The hash is taken inside the condition and before the check, so the state in
                // which the first ball stops still counts.
                match.Until(() =>
                {
                    all = all * 31 + match.Ball.CalcHash();
                    return match.Stops > 0;
                });
            }
        }
        // A failure prints the new hash in the notation of the test data, so it can be compared
        // with the recorded one.
        Assert.True(hash == all, $"{type}: 0x{all:x16}");
    }
}
