namespace com.tessarunvald.level.collision;

public enum ShapeTypes
{
    Unknown,
    Wall,
    Flat,
    Slope,
    HalfSlope,
    Concave,
    SingleConvex,
    LooseHill,
    SteepHill,
    Convex,
    Gimmick,
    Max,
}

/// <summary>What stands on a tile: its kind, how far it rises and which way its low side faces.</summary>
public struct Shape(ShapeTypes _type, int _step, Directions _direction)
{
    public static readonly int[] kMinSteps = [0, 1, 1, 1, 1, 1, 1, 1, 1, 1, 0];
    public static readonly int[] kMaxSteps = [0, 1, 1, 4, 4, 4, 4, 4, 2, 4, 0];

    /// <summary>The triangles of each shape, by type and facing. A ridge looks the same from both of its ends, so it needs two tables only.</summary>
    public static readonly ShapeMesh?[][] kMeshes =
    [
        new ShapeMesh?[6],
        [new ShapeMeshWall(), new ShapeMeshWall(), new ShapeMeshWall(), new ShapeMeshWall(), null, null],
        [new ShapeMeshFlat(), new ShapeMeshFlat(), new ShapeMeshFlat(), new ShapeMeshFlat(), null, null],
        [new ShapeMeshSlopeWithNorth(), new ShapeMeshSlopeWithEast(), new ShapeMeshSlopeWithSouth(), new ShapeMeshSlopeWithWest(), null, null],
        [new ShapeMeshHalfSlopeWithNorth(), new ShapeMeshHalfSlopeWithEast(), new ShapeMeshHalfSlopeWithSouth(),
            new ShapeMeshHalfSlopeWithWest(), null, null],
        [new ShapeMeshConcaveWithNorth(), new ShapeMeshConcaveWithEast(), new ShapeMeshConcaveWithSouth(),
            new ShapeMeshConcaveWithWest(), null, null],
        [new ShapeMeshSingleConvexWithNorth(), new ShapeMeshSingleConvexWithEast(), new ShapeMeshSingleConvexWithSouth(),
            new ShapeMeshSingleConvexWithWest(), null, null],
        [new ShapeMeshLooseHillWithNorth(), new ShapeMeshLooseHillWithEast(), new ShapeMeshLooseHillWithSouth(),
            new ShapeMeshLooseHillWithWest(), null, null],
        [new ShapeMeshSteepHillWithNorth(), new ShapeMeshSteepHillWithEast(), new ShapeMeshSteepHillWithSouth(),
            new ShapeMeshSteepHillWithWest(), null, null],
        [new ShapeMeshConvexWithNorth(), new ShapeMeshConvexWithEast(), new ShapeMeshConvexWithNorth(), new ShapeMeshConvexWithEast(), null, null],
        new ShapeMesh?[6],
    ];

    public ShapeTypes type = _type;
    public int step = _step;
    public Directions direction = _direction;

    public static int GetMinStep(ShapeTypes type) => kMinSteps[(int)type];
    public static int GetMaxStep(ShapeTypes type) => kMaxSteps[(int)type];

    public readonly int GetMinStep() => GetMinStep(type);
    public readonly int GetMaxStep() => GetMaxStep(type);
    public readonly bool IsValidStep() => GetMinStep() <= step && step <= GetMaxStep();

    /// <summary>The triangles of the shape. A gimmick, or a shape facing up or down, has none: then the mesh is null, but the result true.</summary>
    public readonly bool GetMesh(out ShapeMesh? mesh)
    {
        mesh = type == ShapeTypes.Unknown ? null : kMeshes[(int)type][(int)direction];
        return type != ShapeTypes.Unknown;
    }
}
