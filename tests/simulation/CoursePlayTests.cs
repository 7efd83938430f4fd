using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Fixtures;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using States = rna.tessarunvald.simulation.Ball.States;

namespace Zarvo.Tests.simulation;

/// <summary>Plays the courses that ship, with the tables that ship.</summary>
public class CoursePlayTests
{
    /// <summary>Where some strokes lead: the rings still to be taken, and the way to the next one or to the cup.</summary>
    /// <param name="Strokes">Their degrees count from the next target.</param>
    readonly record struct Lie(Stroke[] Strokes, int Left, double Away);

    /// <summary>The straight ones first: most of them end a search.</summary>
    static readonly Stroke[] tries =
    [
        .. from turn in Enumerable.Range(-10, 21).Select(i => 4.0 * i).OrderBy(System.Math.Abs)
           from type in (BaseAbility[])[BaseAbility.Ability1, BaseAbility.Ability2]
           from power in Enumerable.Range(0, 8).Select(i => 0.9 - 0.1 * i)
           select new Stroke(type, turn, power),
    ];

    public static TheoryData<string> Names => [.. Courses.All.Select(course => course.Name)];

    [Theory, MemberData(nameof(Names))]
    public void A_course_can_be_won_in_three_strokes(string name)
    {
        using var app = App.WithoutWindow(GameContent.Add);
        using var loading = Loading.Start();
        DrivingRange range = new(name);
        while (!range.IsReady)
        {
            app.Step();
            range.Process();
        }

        // Each stroke is tried from the best places that the one before has led to.
        List<Lie> lies = [new([], 0, 0)];
        for (var count = 1; count <= 3; count++)
        {
            List<Lie> next = [];
            foreach (var stroke in tries)
                foreach (var lie in lies)
                {
                    if (Play(range, [.. lie.Strokes, stroke]) is not { } end) continue;
                    if (end.Left < 0) return;
                    next.Add(end);
                }
            lies = [.. next.OrderBy(lie => lie.Left).ThenBy(lie => lie.Away).Take(3)];
        }
        Assert.Fail($"{name}: {lies[0].Left} rings are left, the next target is {lies[0].Away:0.0} away after {string.Join(", ", lies[0].Strokes)}");
    }

    /// <summary>From the tee. Null for a lost ball; −1 rings are left when it lies in the cup.</summary>
    static Lie? Play(DrivingRange range, Stroke[] strokes)
    {
        range.Tee();
        foreach (var stroke in strokes)
        {
            range.Aim();
            range.Aim(stroke with { Degrees = range.Heading + stroke.Degrees });
            range.Shoot();
            for (var step = 0; !range.IsOver; step++)
            {
                Assert.True(step < 2000, $"The ball never rests after {string.Join(", ", strokes)}");
                range.StepTurn();
            }
            if (range.Is(States.CupIn)) return new(strokes, -1, 0);
            if (range.Is(States.OB)) return null;
        }
        range.Target.GetRemainingTerritoryCount(out var left);
        return new(strokes, left, range.ToTarget.Length());
    }
}
