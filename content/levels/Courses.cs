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

    /// <summary>Straight ahead: down the lawn, through a waist between two rocks, onto a green with a bank behind it.</summary>
    static void First(Ground ground) => ground
        .Flat(21, 14, 27, 20, 9)
        .Form(22, 18, 26, 20, (_, z) => 9 - (z - 18))
        .Flat(22, 21, 26, 23, 6)
        .Flat(23, 24, 25, 26, 6)
        .Flat(22, 25, 22, 25, 8)
        .Flat(26, 25, 26, 25, 8)
        .Round(24, 30, 3.7f, 6)
        .Flat(22, 34, 26, 34, 8)
        .Flat(19, 22, 19, 22, 4)
        .Flat(29, 26, 29, 27, 3)
        .Target(Ground.Start, 24, 15)
        .Target(Ground.Ring, 24, 24)
        .Target(Ground.Ring, 24, 31, isGoal: true);

    /// <summary>Around a corner with high walls to play against; the bold fly over the island inside it.</summary>
    static void Bend(Ground ground) => ground
        .Flat(18, 14, 22, 28, 6)
        .Flat(23, 24, 31, 28, 6)
        .Flat(17, 19, 17, 29, 10)
        .Flat(18, 27, 18, 28, 10)
        .Flat(19, 28, 19, 28, 10)
        .Flat(17, 29, 32, 30, 10)
        .Flat(32, 24, 33, 30, 10)
        .Form(28, 24, 28, 28, (x, _) => 6 + x - 28)
        .Flat(29, 24, 31, 28, 7)
        .Flat(23, 23, 23, 23, 10)
        .Flat(26, 19, 27, 20, 6)
        .Target(Ground.Start, 20, 15)
        .Target(Ground.Ring, 21, 25)
        .Target(Ground.Ring, 30, 26, isGoal: true);

    /// <summary>Over the hill, where the ring is, or around it; the green lies on a terrace.</summary>
    static void Hill(Ground ground) => ground
        .Flat(21, 13, 27, 16, 6)
        .Round(24, 21, 5.4f, 6)
        .Form(21, 18, 27, 24, (x, z) => 6 + 2 * Math.Clamp(3 - (int)Math.Max(Math.Abs(x - 24.5), Math.Abs(z - 21.5)), 0, 2))
        .Round(24, 31, 3.2f, 8)
        .Form(22, 27, 26, 28, (_, z) => 6 + z - 27)
        .Flat(22, 29, 26, 29, 8)
        .Flat(18, 27, 18, 28, 4)
        .Flat(30, 15, 31, 15, 3)
        .Target(Ground.Start, 24, 14)
        .Target(Ground.Ring, 24, 21)
        .Target(Ground.Ring, 24, 32, isGoal: true);

    /// <summary>From the cliff down to the beach; who is careful takes the ramp.</summary>
    static void Drop(Ground ground) => ground
        .Flat(20, 14, 24, 20, 13)
        .Flat(25, 15, 26, 16, 13)
        .Form(25, 17, 26, 24, (_, z) => 13 - (z - 17))
        .Flat(20, 21, 24, 24, 5)
        .Round(24, 28, 4.6f, 5)
        .Flat(19, 16, 19, 19, 10)
        .Flat(18, 18, 18, 20, 7)
        .Flat(19, 20, 19, 22, 7)
        .Flat(22, 33, 26, 33, 8)
        .Flat(29, 24, 30, 24, 3)
        .Target(Ground.Start, 22, 15)
        .Target(Ground.Ring, 22, 24)
        .Target(Ground.Ring, 25, 30, isGoal: true);

    /// <summary>From island to island: by the bridges between their rails, or in one bold flight.</summary>
    static void Island(Ground ground) => ground
        .Round(21, 17, 3.2f, 7)
        .Flat(20, 21, 22, 23, 9)
        .Flat(21, 21, 21, 23, 7)
        .Round(21, 25, 1.5f, 7)
        .Flat(20, 27, 22, 27, 9)
        .Flat(23, 24, 23, 26, 9)
        .Round(27, 27, 3.7f, 7)
        .Flat(23, 25, 24, 25, 7)
        .Form(26, 27, 29, 30, (x, z) => 7 + Math.Clamp(2 - Math.Max(Math.Abs(x - 28), Math.Abs(z - 29)), 0, 1))
        .Flat(25, 31, 29, 31, 9)
        .Flat(31, 25, 31, 29, 9)
        .Flat(25, 21, 26, 22, 6)
        .Flat(17, 22, 17, 22, 4)
        .Way((21, 18), (21, 25), (26, 25))
        .Target(Ground.Start, 21, 16)
        .Target(Ground.Ring, 21, 25)
        .Target(Ground.Ring, 27, 28, isGoal: true);
}
