using Zarvo.Content;
using Zarvo.Fixtures;

namespace Zarvo.Tools;

/// <summary>
/// Searches for strokes that solve a course, and that still do when they are slightly off. From each of the best few positions it tries
/// random strokes, and then variations of the most promising ones. Like a player, it prefers strokes without spin.
/// </summary>
sealed class Solver(Caddie caddie, int tries, bool usesAbilities, bool keepsGoal)
{
    const int Beam = 4, Promising = 24, FairLeeway = 4;
    const double CupScore = 1000, RingScore = 40, SpareScore = 6;
    /// <summary>A shot that takes this many steps counts as endless. The game would stop it shortly afterwards.</summary>
    const int EndlessSteps = 57 * 30;

    readonly record struct Attempt(PlannedStroke[] Strokes, Caddie.Lie Lie, double Score);

    readonly Random random = new(tries);
    bool mayFly = true;

    /// <summary>The best result for each number of strokes, to help the designer of a course that cannot be solved.</summary>
    public List<string> Report { get; } = [];
    /// <summary>Strokes after which the ball never came to rest; null when there were none.</summary>
    public PlannedStroke[]? Endless { get; private set; }

    /// <summary>Finds the strokes. If asked, it tries rolls alone first: they follow the course, while flights take short cuts.</summary>
    public PlannedStroke[]? Solve(PlannedStroke[] opening, int limit, bool prefersRolls) =>
        (prefersRolls ? Search(opening, limit, withFlights: false) : null) ?? Search(opening, limit, withFlights: true);

    PlannedStroke[]? Search(PlannedStroke[] opening, int limit, bool withFlights)
    {
        mayFly = withFlights;
        List<Attempt> lies = [new(opening, caddie.Play(opening), 0)];
        for (var count = opening.Length + 1; count <= limit && lies.Count > 0; count++)
        {
            List<Attempt> next = [];
            foreach (var lie in lies)
            {
                var attempts = Explore(lie);
                var wins = attempts.Where(attempt => attempt.Lie.IsInCup && caddie.Forgives(attempt.Strokes)).Take(12).ToList();
                if (count < limit) wins.RemoveAll(win => Leeway(win.Strokes) < FairLeeway);
                if (wins.Count > 0) return wins.MaxBy(win => win.Score + Leeway(win.Strokes)).Strokes;
                next.AddRange(attempts.Where(attempt => !attempt.Lie.IsInCup && caddie.Forgives(attempt.Strokes)).DistinctBy(Spot).Take(2 * Beam));
            }
            lies = [.. next.OrderByDescending(attempt => attempt.Score + Leeway(attempt.Strokes) / 4.0).DistinctBy(Spot).Take(Beam)];
            if (lies is [var best, ..])
                Report.Add($"{string.Join("; ", best.Strokes)}: {best.Lie.Taken} rings, " +
                    $"then {best.Lie.ToTarget.x / 2:0.0} tiles east and {best.Lie.ToTarget.z / 2:0.0} north");
        }
        return null;
    }

    /// <summary>The first stroke at full power that helps most.</summary>
    public PlannedStroke FindFullStroke()
    {
        Attempt tee = new([], caddie.Play(), 0);
        return Enumerable.Range(0, tries).Select(_ => Try(tee, Draw(tee.Lie) with { Power = 1, AbilityStep = 0 }))
            .OrderByDescending(attempt => attempt.Score).First(attempt => caddie.Forgives(attempt.Strokes)).Strokes[0];
    }

    /// <summary>Makes twelve small changes to the last stroke, in its aim or in power and timing. Returns how many of them do no harm.</summary>
    public int Leeway(PlannedStroke[] strokes)
    {
        var meant = caddie.Play(strokes);
        var last = strokes[^1];
        return (from sign in (int[])[-1, 1]
                from size in (int[])[2, 4, 6]
                from slip in (PlannedStroke[])
                [
                    last with { Degrees = last.Degrees + sign * size },
                    last with
                    {
                        Power = Math.Clamp(last.Power + sign * size * 0.015f, 0, 1),
                        AbilityStep = last.AbilityStep == 0 ? 0 : Math.Max(1, last.AbilityStep + sign * size / 2),
                    },
                ]
                select caddie.Play([.. strokes[..^1], slip])).Count(lie => Caddie.Matches(meant, lie));
    }

    /// <summary>Tries strokes from a position. Returns those that do not lose the ball, the best first.</summary>
    List<Attempt> Explore(Attempt from)
    {
        Dictionary<PlannedStroke, Attempt> tried = [];
        for (var i = 0; i < tries; i++) Add(Draw(from.Lie));
        for (var round = 0; round < 4; round++)
        {
            var best = tried.Values.OrderByDescending(attempt => attempt.Score).Take(Promising).ToArray();
            for (var i = 0; i < tries / 6; i++) Add(Vary(best[i % best.Length]));
        }
        return [.. tried.Values.Where(attempt => attempt.Score > double.MinValue).OrderByDescending(attempt => attempt.Score)];

        void Add(PlannedStroke stroke)
        {
            if (!tried.ContainsKey(stroke)) tried[stroke] = Try(from, stroke);
        }
    }

    Attempt Try(Attempt from, PlannedStroke stroke)
    {
        PlannedStroke[] strokes = [.. from.Strokes, stroke];
        var lie = caddie.Play(strokes);
        if (lie.Steps > EndlessSteps) Endless = strokes;
        if (lie.IsLost || keepsGoal && lie.IsGoalTaken) return new(strokes, lie, double.MinValue);
        var fuss = strokes.Sum(one => (one.Flies ? 1 : 0) + (one.Side == 0 ? 0 : 2) + (one.Top == 0 ? 0 : 1)) + lie.Steps / 200.0;
        return new(strokes, lie, (lie.IsInCup ? CupScore : SpareScore * lie.Taken - RingScore * lie.Left - lie.ToTarget.Length()) - fuss);
    }

    PlannedStroke Draw(Caddie.Lie lie)
    {
        var flies = mayFly && random.Next(5) < 2;
        var spread = Pick(4, 30, 70, 180);
        return new(flies, Wrap(lie.Heading + random.Next(-spread, spread + 1)), Math.Min(random.Next(2, 24), 20) / 20f,
            (sbyte)Pick(0, 0, 0, 0, 0, 0, -6, -3, 3, 6), (sbyte)(flies ? Pick(0, 0, 0, -6, -3, 6) : 0),
            usesAbilities && random.Next(2) == 0 ? random.Next(2, 50) : 0);
    }

    PlannedStroke Vary(Attempt attempt)
    {
        var stroke = attempt.Strokes[^1];
        return stroke with
        {
            Degrees = Wrap(stroke.Degrees + random.Next(-3, 4)),
            Power = MathF.Round(Math.Clamp(stroke.Power + random.Next(-3, 4) * 0.02f, 0.04f, 1), 2),
            Side = (sbyte)(stroke.Side == 0 ? 0 : Math.Clamp(stroke.Side + Pick(0, 0, -1, 1), -6, 6)),
            Top = (sbyte)(stroke.Top == 0 ? 0 : Math.Clamp(stroke.Top + Pick(0, 0, -1, 1), -6, 6)),
            AbilityStep = stroke.AbilityStep == 0 ? 0 : Math.Max(2, stroke.AbilityStep + random.Next(-2, 3)),
        };
    }

    int Pick(params ReadOnlySpan<int> choices) => choices[random.Next(choices.Length)];
    static int Wrap(int degrees) => (degrees + 540) % 360 - 180;
    static (int, int, int) Spot(Attempt attempt) => (attempt.Lie.Taken, (int)(attempt.Lie.Place.x / 3), (int)(attempt.Lie.Place.z / 3));
}
