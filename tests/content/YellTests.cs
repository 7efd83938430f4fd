using com.tessarunvald.simulation;
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Fixtures;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace Zarvo.Tests.content;

/// <summary>What a yell wins on a full roll, with the game's tables.</summary>
public class YellTests
{
    const double Tile = 2;
    const int BestMoment = 37;

    public static TheoryData<int> Characters => [1001, 1002, 1003, 1004, 1005, 1006];

    [Theory, MemberData(nameof(Characters))]
    public void On_a_lawn_any_moment_but_the_last_second_wins_half_a_tile_and_the_middle_most(int character)
    {
        var lawn = CourseFiles.Make(ground => ground
            .Flat(22, 2, 26, 45, 6).Target(Ground.Start, 24, 3).Target(Ground.Ring, 22, 44).Target(Ground.Ring, 22, 45, isGoal: true));
        using var app = App.WithoutWindow(() =>
        {
            GameContent.Add();
            Assets.Add("level/lawn", () => new Bytes(lawn));
        });
        using var loading = Loading.Start();
        var range = Open(app, "lawn", character);

        var plain = Roll(range);
        var best = Roll(range, yellsAfter: BestMoment).Length - plain.Length;

        foreach (var moment in (int[])[1, 10, 15, 20, 25, 45, 60, plain.Steps - Time.Rate - 1])
            Assert.InRange(Roll(range, yellsAfter: moment).Length - plain.Length, Tile / 2, best);
        range.Close();
    }

    [Theory, MemberData(nameof(Characters))]
    public void On_the_hill_after_its_lesson_any_yell_before_the_top_takes_the_ring_that_a_full_roll_misses(int character)
    {
        using var app = App.WithoutWindow(GameContent.Add);
        using var loading = Loading.Start();
        var range = Open(app, "hill", character);
        var rings = 0;
        range.Target.PreAcquiredTargetEvent += (_, _) => rings++;

        Roll(range);
        Assert.Equal(0, rings);
        foreach (var tile in (double[])[1, 2, 3, 3.6, 5])
        {
            rings = 0;
            Roll(range, yellsAtTile: tile);
            Assert.True(rings == 1, $"A yell after {tile} tiles takes {rings} rings.");
        }
        range.Close();
    }

    static DrivingRange Open(App app, string course, int character)
    {
        DrivingRange range = new(course, character);
        for (var steps = 0; !range.IsReady; steps++)
        {
            Assert.True(steps < 2000, "The course does not load.");
            app.Step();
            range.Process();
        }
        range.Ball.ShootEvent += (_, ability, position, direction, side, top, power) =>
            range.Ball.PlayAbility(DrivingRange.User, ability, position, direction, side, top, power);
        return range;
    }

    /// <summary>Rolls north with full power, and yells after so many steps or tiles.</summary>
    static (double Length, int Steps) Roll(DrivingRange range, int yellsAfter = int.MaxValue, double yellsAtTile = double.MaxValue)
    {
        range.Tee();
        range.Aim(new(BaseAbility.Ability1, Degrees: 0, Power: 1));
        var start = range.Place.z;
        range.Shoot();
        var steps = 0;
        var isHeard = false;
        while (!range.IsOver)
        {
            range.StepTurn();
            steps++;
            if (!isHeard && (steps >= yellsAfter || range.Place.z - start >= yellsAtTile * Tile)) isHeard = range.Ball.PlayYale(DrivingRange.User);
        }
        return (range.Place.z - start, steps);
    }
}
