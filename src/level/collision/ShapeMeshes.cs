/*
 * Supplies the corner tables for each tile shape and facing; the classes add nothing else to
 * ShapeMesh. Each static table is built once from its strings, handed to the base constructor and
 * read through GetMesh, so instances of a class share it. The first argument is the highest step,
 * for which the table multiplies the levels of the corners. A side that is not named stays null,
 * and GetMesh reports it with a count of 0.
 */
namespace com.tessarunvald.level.collision;

// Corner numbers of step 1. They are written out for each facing: neither the order of corners and triangles nor the
// diagonals turn with it, and the simulation lets the later of two equally near triangles win.

public sealed class ShapeMeshWall() : ShapeMesh(kTable)
{
    /// <summary>
    /// The two triangles of a side lie in one plane, so their shared diagonal, 4 to 1 on the north,
    /// becomes Flat while the outer edges stay Convex.
    /// </summary>
    static readonly Table kTable = new(1, north: "0 4 1, 1 4 5", east: "0 2 6, 0 6 4", south: "2 3 7, 2 7 6", west: "1 5 3, 3 5 7");
}

public sealed class ShapeMeshFlat() : ShapeMesh(kTable)
{
    /// <summary>
    /// The order 0 2 1 makes the normal point up; swapping two corners would turn it down. All
    /// corners are at level 0.
    /// </summary>
    static readonly Table kTable = new(1, top: "0 2 1, 1 2 3");
}

/// <summary>
/// The face is low along the north edge (0, 1) and high along the south (6, 7), so the north side
/// has no height and is left out. At step 4 corner 6 becomes 4 × 4 + 2 = 18, within the 20
/// vertices; step 5 would leave them.
/// </summary>
public sealed class ShapeMeshSlopeWithNorth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, east: "0 2 6", south: "2 3 7, 2 7 6", west: "1 7 3", top: "0 6 1, 1 6 7");
}

public sealed class ShapeMeshSlopeWithEast() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 5 1", south: "2 3 7", west: "1 5 7, 1 7 3", top: "2 7 5, 2 5 0");
}

public sealed class ShapeMeshSlopeWithSouth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 5, 0 5 1", east: "0 2 4", west: "1 5 3", top: "4 2 5, 2 3 5");
}

public sealed class ShapeMeshSlopeWithWest() : ShapeMesh(kTable)
{
    /// <summary>
    /// South begins at corner 3, but 3 6 2 runs round in the same sense as 2 3 6, so its normal
    /// still faces south.
    /// </summary>
    static readonly Table kTable = new(4, north: "0 4 1", east: "0 2 6, 0 6 4", south: "3 6 2", top: "1 4 6, 1 6 3");
}

/// <summary>
/// Only the north-west corner (1) stays on the floor. The top is a level triangle and one falling
/// to that corner; at step 1 their normals have a dot product of about 0.58, below the 0.99 for one
/// plane, so the diagonal stays Convex.
/// </summary>
public sealed class ShapeMeshHalfSlopeWithNorth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 1", east: "0 2 6, 0 6 4", south: "2 3 7, 2 7 6", west: "1 7 3", top: "4 6 7, 4 7 1");
}

public sealed class ShapeMeshHalfSlopeWithEast() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 5 1", east: "0 2 6", south: "2 3 7, 2 7 6", west: "1 5 7, 1 7 3", top: "6 7 5, 6 5 0");
}

public sealed class ShapeMeshHalfSlopeWithSouth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 5, 0 5 1", east: "0 2 4", south: "2 3 7", west: "1 5 7, 1 7 3", top: "2 7 4, 4 7 5");
}

public sealed class ShapeMeshHalfSlopeWithWest() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 5, 0 5 1", east: "0 2 6, 0 6 4", south: "2 3 6", west: "1 5 3", top: "4 6 5, 5 6 3");
}

/// <summary>
/// Same corner heights and sides as the half slope with north, but the diagonal starts at the low
/// corner, 1 to 6, which folds the top into a valley.
/// </summary>
public sealed class ShapeMeshConcaveWithNorth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 1", east: "0 2 6, 0 6 4", south: "2 3 7, 2 7 6", west: "1 7 3", top: "4 6 1, 1 6 7");
}

public sealed class ShapeMeshConcaveWithEast() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 5 1", east: "0 2 6", south: "2 3 7, 2 7 6", west: "1 5 7, 1 7 3", top: "0 6 7, 0 7 5");
}

public sealed class ShapeMeshConcaveWithSouth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 5, 0 5 1", east: "0 2 4", south: "2 3 7", west: "1 5 7, 1 7 3", top: "2 7 5, 2 5 4");
}

public sealed class ShapeMeshConcaveWithWest() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 5, 0 5 1", east: "0 2 6, 0 6 4", south: "2 3 6", west: "1 5 3", top: "3 5 4, 3 4 6");
}

/// <summary>
/// Only the south-east corner (6) is raised, and the diagonal 1 to 6 climbs to it as a ridge.
/// </summary>
public sealed class ShapeMeshSingleConvexWithNorth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, east: "0 2 6", south: "2 3 6", top: "0 6 1, 1 6 3");
}

public sealed class ShapeMeshSingleConvexWithEast() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, south: "2 3 7", west: "1 7 3", top: "0 2 7, 0 7 1");
}

public sealed class ShapeMeshSingleConvexWithSouth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 5 1", west: "1 5 3", top: "3 5 2, 2 5 0");
}

public sealed class ShapeMeshSingleConvexWithWest() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 1", east: "0 2 4", top: "3 1 4, 3 4 2");
}

/// <summary>
/// Again only corner 6 is raised, but the diagonal 0 to 3 stays on the floor, so 0 3 1 is level and
/// just the other half slopes.
/// </summary>
public sealed class ShapeMeshLooseHillWithNorth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, east: "0 2 6", south: "2 3 6", top: "0 6 3, 0 3 1");
}

public sealed class ShapeMeshLooseHillWithEast() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, south: "2 3 7", west: "1 7 3", top: "2 1 0, 2 7 1");
}

public sealed class ShapeMeshLooseHillWithSouth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 5 1", west: "1 5 3", top: "2 3 0, 3 5 0");
}

public sealed class ShapeMeshLooseHillWithWest() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 1", east: "0 2 4", top: "2 3 1, 4 2 1");
}

/// <summary>
/// Corner 10 stands two levels up, 4 and 7 one, and 1 on the floor; the top is therefore a single
/// plane and its diagonal Flat. The limit is step 2, where 10 becomes 18; step 3 would give 26,
/// past the last vertex.
/// </summary>
public sealed class ShapeMeshSteepHillWithNorth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(2, north: "0 4 1", east: "0 2 10, 0 10 4", south: "2 3 7, 2 7 10", west: "1 7 3", top: "4 10 7, 4 7 1");
}

public sealed class ShapeMeshSteepHillWithEast() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(2, north: "0 5 1", east: "0 2 6", south: "2 3 11, 2 11 6", west: "1 5 11, 1 11 3", top: "6 11 5, 6 5 0");
}

public sealed class ShapeMeshSteepHillWithSouth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(2, north: "0 4 9, 0 9 1", east: "0 2 4", south: "2 3 7", west: "1 9 7, 1 7 3", top: "2 7 4, 4 7 9");
}

public sealed class ShapeMeshSteepHillWithWest() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(2, north: "0 8 5, 0 5 1", east: "0 2 6, 0 6 8", south: "2 3 6", west: "1 5 3", top: "8 6 5, 5 6 3");
}

/// <summary>
/// Two opposite corners, 5 and 6, are raised and joined by a level ridge, from which each half
/// falls to a floor corner, 0 or 3.
/// </summary>
public sealed class ShapeMeshConvexWithNorth() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 5 1", east: "0 2 6", south: "2 3 6", west: "1 5 3", top: "0 6 5, 3 5 6");
}

/// <summary>
/// Here the ridge joins 4 and 7, and the halves fall to 1 and 2.
/// </summary>
public sealed class ShapeMeshConvexWithEast() : ShapeMesh(kTable)
{
    static readonly Table kTable = new(4, north: "0 4 1", east: "0 2 4", south: "2 3 7", west: "1 7 3", top: "1 4 7, 2 7 4");
}
