using com.tessarunvald.level;
using com.tessarunvald.level.collision;

namespace Zarvo.Content;

// A course can be drawn as text, north up, with two letters for each tile. Blanks are sea.
//
//   The first letter is the height in rows: 1 to 9, then a for 10 and so on. "#" is a rail, 2 rows above the ground beside it, and
//   "H" a wall that no flight clears.
//
//   The second is what stands there: "." nothing, a letter of the tables below, or "/" for a slope from this height up to the
//   higher tiles around it. A digit marks the tile for Put, Shape, Belt, Rebound and Path.
public sealed partial class Ground
{
    const int GridSize = 48, RailHeight = 2, WallHeight = 6, SteepestSlope = 4;
    const char Rail = '#', Wall = 'H', Slope = '/', GoalRing = 'O', BigGoalRing = 'G';

    // The ids of the targets in tables/target.txt. The goal is the ring that the solution takes last, which becomes the cup.
    static readonly Dictionary<char, uint> targetLetters = new()
    {
        ['S'] = Start, ['o'] = Ring, [GoalRing] = Ring, [':'] = 3, ['@'] = 4, [BigGoalRing] = 4,
        ['+'] = 6, ['R'] = 7, ['P'] = 8, ['K'] = 9, ['W'] = 10,
    };

    static readonly Dictionary<char, (string Kind, Directions Front, int Size)> obstacleLetters = new()
    {
        ['T'] = ("newtree", Directions.North, 1), ['h'] = ("hut", Directions.North, 2), ['M'] = ("mound", Directions.North, 1),
        ['*'] = ("flowers", Directions.North, 1), ['p'] = ("pinwheel", Directions.South, 1),
        ['^'] = ("dash", Directions.North, 1), ['>'] = ("dash", Directions.East, 1),
        ['v'] = ("dash", Directions.South, 1), ['<'] = ("dash", Directions.West, 1),
        ['s'] = ("bunker", Directions.North, 1), ['i'] = ("ice", Directions.North, 1), ['I'] = ("ice", Directions.North, 2),
        ['j'] = ("jump", Directions.North, 1), ['u'] = ("air curtain", Directions.North, 1), ['d'] = ("drum", Directions.North, 1),
        ['r'] = ("red warp", Directions.North, 1), ['b'] = ("blue warp", Directions.North, 1), ['w'] = ("whirl", Directions.North, 1),
        ['c'] = ("crate", Directions.North, 3), ['x'] = ("thorns", Directions.North, 1), ['~'] = ("puddle", Directions.North, 1),
        ['m'] = ("mushroom", Directions.North, 1),
    };

    readonly Dictionary<(int X, int Z), (char Height, char Thing)> drawn = [];

    /// <summary>Builds the course that a text draws, in the middle of the grid.</summary>
    public Ground Map(string picture)
    {
        var rows = picture.ReplaceLineEndings("\n").Split('\n').Reverse().ToArray();
        var west = (GridSize - rows.Max(row => row.Length) / 2) / 2;
        var south = (GridSize - rows.Length) / 2;
        foreach (var (z, row) in rows.Index())
            foreach (var (x, tile) in row.Chunk(2).Index())
                if (tile[0] != ' ') drawn[(west + x, south + z)] = (tile[0], tile[1]);

        foreach (var ((x, z), (height, thing)) in drawn)
            if (height is Rail or Wall) Flat(x, z, x, z, HighestAround(x, z) + (height == Rail ? RailHeight : WallHeight));
            else if (thing == Slope) Form(x, z, x, z, (cornerX, cornerZ) => SlopeCorner(x, z, cornerX, cornerZ));
            else Flat(x, z, x, z, HeightAt(x, z));

        foreach (var ((x, z), (_, thing)) in drawn)
            if (obstacleLetters.TryGetValue(thing, out var obstacle)) Obstacle(obstacle.Kind, x, z, obstacle.Front, obstacle.Size);
            else if (targetLetters.TryGetValue(thing, out var kind)) Target(kind, x, z, isGoal: thing is GoalRing or BigGoalRing);
            else if (thing is not ('.' or Slope or >= '0' and <= '9')) throw new ArgumentException($"No tile has the letter {thing}.");
        return this;
    }

    /// <summary>Places an obstacle on every tile with this mark.</summary>
    /// <param name="turn">An additional rotation to the right, in degrees and steps of 45.</param>
    public Ground Put(char mark, string kind, Directions front = Directions.North, int size = 1, int turn = 0)
    {
        foreach (var (x, z) in Marked(mark)) Obstacle(kind, x, z, front, size, turn);
        return this;
    }

    /// <summary>Adds a piece of land on top of every tile with this mark, 2 rows high, for shapes that slopes cannot have.</summary>
    public Ground Shape(char mark, ShapeTypes shape, Directions low)
    {
        foreach (var (x, z) in Marked(mark))
        {
            level.RemoveLand(new(x, 0, z));
            Check(level.AddLand(new(x, 0, z), shape, low, RailHeight, HeightAt(x, z)), "land", x, z);
        }
        return this;
    }

    // These three run in straight lines from mark to mark.

    public Ground Belt(string marks) => Conveyor(Corners(marks));
    public Ground Rebound(string marks) => Bumper(Corners(marks));
    public Ground Path(string marks) => Way(Corners(marks));

    (int X, int Z)[] Corners(string marks) => [.. marks.Select(mark => Marked(mark).Single())];
    IEnumerable<(int X, int Z)> Marked(char mark) => drawn.Where(tile => tile.Value.Thing == mark).Select(tile => tile.Key);

    /// <summary>The height of a tile in rows; 0 for sea, rails and walls.</summary>
    int HeightAt(int x, int z) => drawn.GetValueOrDefault((x, z)).Height switch
    {
        >= '1' and <= '9' and var digit => digit - '0',
        >= 'a' and <= 'z' and var letter => letter - 'a' + 10,
        _ => 0,
    };

    int HighestAround(int x, int z) => Tiles(x - 1, z - 1, x + 1, z + 1).Max(tile => HeightAt(tile.x, tile.z));

    /// <summary>
    /// The height of a corner of a slope. A piece of land can only rise to one height, so it is the lowest of the higher neighbours.
    /// </summary>
    int SlopeCorner(int x, int z, int cornerX, int cornerZ)
    {
        var foot = HeightAt(x, z);
        var top = Tiles(x - 1, z - 1, x + 1, z + 1).Select(tile => HeightAt(tile.x, tile.z)).Where(height => height > foot)
            .Append(foot + SteepestSlope).Min();
        return Tiles(cornerX - 1, cornerZ - 1, cornerX, cornerZ).Any(tile => HeightAt(tile.x, tile.z) == top) ? top : foot;
    }
}
