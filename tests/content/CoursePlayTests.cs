/*
 * Proves by simulation that each course can be solved as intended. For every course a Caddie first
 * tries brute force and random strokes, then plays the shipped solution of each case that
 * CourseDemands lists. Prepare sets up a case, and the plays after it rely on that.
 */
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Fixtures;

namespace Zarvo.Tests.content;

/// <summary>Plays the solutions of the game's courses, with the game's tables.</summary>
public class CoursePlayTests
{
    const int LongestShot = 30 * Time.Rate;

    /// <summary>The courses that anyone should be able to win.</summary>
    static readonly string[] lessons = ["first", "practice_green"];

    public static TheoryData<string> Names => [.. CourseDemands.Names];

    [Theory, MemberData(nameof(Names))]
    public void A_course_is_solved_within_par_by_strokes_that_forgive_a_degree_but_not_by_brute_force(string name)
    {
        using var app = App.WithoutWindow(GameContent.Add);
        using var loading = Loading.Start();
        Caddie caddie = new(app, name);
        CourseDemands demands = new(name);

        // Two nulls mean that neither rolled nor flown full shots win within par. The lessons are
        // exempt, since simple play may win them.
        if (demands.IsSolo && !lessons.Contains(name))
            Assert.Equal((null, null), (caddie.CountFullShots(fly: false, demands.Par), caddie.CountFullShots(fly: true, demands.Par)));

        Assert.All(WildPlays(), strokes => Assert.True(caddie.Play(strokes).Steps < LongestShot, $"{string.Join("; ", strokes)} never rests."));

        foreach (var (kind, limit) in demands.Cases(caddie))
        {
            var solution = Solution.Shipped.SingleOrDefault(solution => solution.Course == name && solution.Case == kind);
            Assert.True(solution != null, $"{name} has no solution for the case \"{kind}\".");
            caddie.Prepare(kind);
            var end = caddie.Play(solution.Strokes);
            Assert.True(end.IsInCup && solution.Strokes.Length <= limit, $"{solution} does not reach the cup in {limit} strokes.");
            // Two cases demand more than the cup: Par must leave the goal untaken, and Safe must
            // have AbilityStep 0 in all strokes.
            Assert.False(kind == Solution.Par && end.IsGoalTaken, $"{solution} does not leave the goal for last.");
            Assert.False(kind == Solution.Safe && solution.Strokes.Any(stroke => stroke.AbilityStep > 0), $"{solution} needs an ability.");
            // Tests each stroke as the last of a growing prefix, so a failure names the stroke
            // that is too delicate.
            for (var count = 1; count <= solution.Strokes.Length; count++)
                Assert.True(caddie.Forgives(solution.Strokes[..count]), $"Stroke {count} of {solution} fails when it is one degree off.");
        }
        caddie.Close();
    }

    static IEnumerable<PlannedStroke[]> WildPlays()
    {
        // The fixed seed repeats the same strokes in each run, so a failure can be reproduced.
        Random dice = new(1);
        var count = Environment.GetEnvironmentVariable("ZARVO_SOAK") is { Length: > 0 } ? 400 : 20;
        return Enumerable.Range(0, count).Select(_ => (PlannedStroke[])[Stroke(widestDegrees: 50), Stroke(widestDegrees: 180)]);

        // Next excludes its upper bound: 30 to 100 gives 0.30 to 1.00, and a width of 50 gives -50
        // to 49 degrees.
        PlannedStroke Stroke(int widestDegrees) => new(dice.Next(3) == 0, dice.Next(-widestDegrees, widestDegrees), dice.Next(30, 101) / 100f);
    }
}
