namespace Zarvo.Content;

/// <summary>The courses of the game, each as the program that builds it. "content/levels/write" makes their files.</summary>
public static class Courses
{
    public static readonly IReadOnlyList<(string Name, Action<Ground> Build)> All =
    [
        ("test_hole", TestHole.Build),
        ("first", First),
        ("bend", Bend),
        ("hill", Hill),
        ("drop", Drop),
        ("island", Island),
    ];

    /// <summary>Straight ahead: down from the tee, through a waist, onto a round green.</summary>
    static void First(Ground ground) => ground
        .Flat(22, 15, 26, 18, 8)
        .Form(22, 19, 26, 20, (_, z) => 8 - (z - 19))
        .Flat(22, 21, 26, 23, 6)
        .Flat(23, 24, 25, 26, 6)
        .Round(24, 30, 3.7f, 6)
        .Flat(20, 24, 20, 24, 3)
        .Flat(28, 25, 28, 25, 4)
        .Flat(19, 16, 19, 16, 4)
        .Target(Ground.Start, 24, 16)
        .Target(Ground.Ring, 24, 24)
        .Target(Ground.Ring, 24, 31, isGoal: true);

    /// <summary>Around a corner, with walls to play against.</summary>
    static void Bend(Ground ground) => ground
        .Flat(19, 15, 23, 28, 6)
        .Flat(24, 24, 32, 28, 6)
        .Flat(18, 21, 18, 28, 9)
        .Flat(19, 27, 19, 28, 9)
        .Flat(20, 28, 20, 28, 9)
        .Flat(19, 29, 32, 29, 9)
        .Flat(33, 24, 33, 28, 9)
        .Flat(24, 23, 24, 23, 9)
        .Flat(27, 20, 27, 20, 3)
        .Target(Ground.Start, 21, 16)
        .Target(Ground.Ring, 21, 25)
        .Target(Ground.Ring, 30, 26, isGoal: true);

    /// <summary>Over the hill or around it.</summary>
    static void Hill(Ground ground) => ground
        .Flat(21, 14, 27, 17, 6)
        .Round(24, 22, 5.4f, 6)
        .Form(21, 19, 27, 25, (x, z) => 6 + 2 * Math.Clamp(3 - (int)Math.Max(Math.Abs(x - 24.5), Math.Abs(z - 22.5)), 0, 2))
        .Round(24, 30, 3.7f, 6)
        .Target(Ground.Start, 24, 15)
        .Target(Ground.Ring, 24, 22)
        .Target(Ground.Ring, 24, 31, isGoal: true);

    /// <summary>From the cliff down to the beach; who is careful takes the ramp.</summary>
    static void Drop(Ground ground) => ground
        .Flat(20, 15, 24, 21, 12)
        .Flat(25, 16, 26, 17, 12)
        .Form(25, 18, 26, 24, (_, z) => 12 - (z - 18))
        .Flat(20, 22, 24, 24, 5)
        .Round(24, 28, 4.6f, 5)
        .Flat(19, 22, 19, 22, 8)
        .Target(Ground.Start, 22, 16)
        .Target(Ground.Ring, 22, 25)
        .Target(Ground.Ring, 25, 30, isGoal: true);

    /// <summary>From island to island: by the bridge, or in one bold flight.</summary>
    static void Island(Ground ground) => ground
        .Round(22, 17, 3.2f, 7)
        .Flat(22, 21, 22, 25, 7)
        .Round(22, 27, 1.5f, 7)
        .Flat(24, 27, 26, 27, 7)
        .Round(29, 29, 3.7f, 7)
        .Flat(26, 22, 26, 22, 5)
        .Way((22, 18), (22, 27), (29, 27))
        .Target(Ground.Start, 22, 16)
        .Target(Ground.Ring, 22, 27)
        .Target(Ground.Ring, 29, 30, isGoal: true);
}
