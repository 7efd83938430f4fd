using com.tessarunvald.simulation;
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Fixtures;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace Zarvo.Tests.content;

/// <summary>What a yell wins on a full roll over a long level lawn, with the game's tables.</summary>
public class YellTests
{
    const double HalfATile = 1;
    const int BestMoment = 37;

    [Theory]
    [InlineData(1001)]
    [InlineData(1002)]
    [InlineData(1003)]
    [InlineData(1004)]
    [InlineData(1005)]
    [InlineData(1006)]
    public void A_yell_at_any_moment_but_the_last_second_adds_half_a_tile_and_one_in_the_middle_most(int character)
    {
        var lawn = CourseFiles.Make(ground => ground
            .Flat(22, 2, 26, 45, 6).Target(Ground.Start, 24, 3).Target(Ground.Ring, 22, 44).Target(Ground.Ring, 22, 45, isGoal: true));
        using var app = App.WithoutWindow(() =>
        {
            GameContent.Add();
            Assets.Add("level/lawn", () => new Bytes(lawn));
        });
        using var loading = Loading.Start();
        DrivingRange range = new("lawn", character);
        for (var steps = 0; !range.IsReady; steps++)
        {
            Assert.True(steps < 2000, "The lawn does not load.");
            app.Step();
            range.Process();
        }
        range.Ball.ShootEvent += (_, ability, position, direction, side, top, power) =>
            range.Ball.PlayAbility(DrivingRange.User, ability, position, direction, side, top, power);

        var (plain, duration) = Roll(range);
        var best = Roll(range, BestMoment).Length - plain;

        foreach (var moment in (int[])[1, 10, 15, 20, 25, 45, 60, duration - Time.Rate - 1])
            Assert.InRange(Roll(range, moment).Length - plain, HalfATile, best);
        range.Close();
    }

    /// <summary>Rolls with full power, and yells after so many steps.</summary>
    static (double Length, int Steps) Roll(DrivingRange range, int yellsAt = 0)
    {
        range.Tee();
        range.Aim(new(BaseAbility.Ability1, Degrees: 0, Power: 1));
        var start = range.Place;
        range.Shoot();
        var steps = 0;
        while (!range.IsOver)
        {
            range.StepTurn();
            if (++steps == yellsAt) Assert.True(range.Ball.PlayYale(DrivingRange.User));
        }
        return (range.Place.z - start.z, steps);
    }
}
