namespace Zarvo.Content;

/// <summary>The courses of the game, each as the program that builds it. "content/levels/write" makes their files.</summary>
public static class Courses
{
    public static readonly IReadOnlyList<(string Name, Action<Ground> Build)> All =
    [
        ("first", First),
        ("bend", Bend),
        ("hill", Hill),
        ("drop", Drop),
        ("island", Island),
    ];

    /// <summary>Straight ahead, through a waist.</summary>
    static void First(Ground ground) => ground
        .Flat(21, 18, 27, 24, 7)
        .Flat(22, 25, 26, 27, 7)
        .Flat(21, 28, 27, 33, 7)
        .Target(Ground.Start, 24, 19)
        .Target(Ground.Ring, 24, 26)
        .Target(Ground.Ring, 24, 31, isGoal: true);

    /// <summary>Around a corner with a wall to play against.</summary>
    static void Bend(Ground ground) => ground
        .Flat(19, 16, 23, 28, 7)
        .Flat(19, 24, 31, 28, 7)
        .Target(Ground.Start, 21, 17)
        .Target(Ground.Ring, 21, 26)
        .Target(Ground.Ring, 29, 26, isGoal: true);

    static void Hill(Ground ground) => ground
        .Flat(20, 16, 28, 33, 6)
        .Target(Ground.Start, 24, 17)
        .Target(Ground.Ring, 24, 25)
        .Target(Ground.Ring, 24, 31, isGoal: true);

    static void Drop(Ground ground) => ground
        .Flat(20, 16, 26, 24, 12)
        .Flat(22, 25, 29, 33, 6)
        .Target(Ground.Start, 23, 17)
        .Target(Ground.Ring, 23, 23)
        .Target(Ground.Ring, 26, 31, isGoal: true);

    static void Island(Ground ground) => ground
        .Flat(20, 16, 26, 22, 7)
        .Flat(23, 23, 23, 27, 7)
        .Flat(20, 28, 27, 34, 7)
        .Way((23, 18), (23, 30))
        .Target(Ground.Start, 23, 17)
        .Target(Ground.Ring, 23, 25)
        .Target(Ground.Ring, 24, 32, isGoal: true);
}
