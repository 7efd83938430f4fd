namespace com.tessarunvald.level.collision;

/// <summary>The tiles that an obstacle covers, relative to its ground tile, and the shape of each.</summary>
public sealed class ShapeObstacle(TilePoint[]? local_points, Shape[]? shapes)
{
    public const int kInvalidCollisionId = -1;

    /// <summary>The covered tiles, by collision id and stage scale. With scale 0 there are none.</summary>
    public static readonly ShapeObstacle[][] kShapeObstacles = Create();

    public bool has_shape;
    public TilePoint[]? local_points = local_points;
    public Shape[]? shapes = shapes;

    /// <summary>A copy of one record. An id outside the table covers no tiles; a size that the id doesn't have is a failure.</summary>
    public static bool AttachShapeMesh(int collision_id, int scale, out ShapeObstacle dst_shape)
    {
        dst_shape = new(null, null);
        if (collision_id < 0 || collision_id >= kShapeObstacles.Length)
            return true;
        var sizes = kShapeObstacles[collision_id];
        if (scale < 0 || scale >= sizes.Length)
            return false;
        if (sizes[scale] is { local_points: { } points, shapes: { } shapes })
            dst_shape = new([.. points], [.. shapes]) { has_shape = true };
        return true;
    }

    /// <summary>A column of walls with a shaped piece on top.</summary>
    readonly record struct Column(int X, int Z, int Walls, ShapeTypes Type, int Step, Directions Direction);

    static ShapeObstacle[][] Create()
    {
        var none = new ShapeObstacle(null, null);
        var gable = Record(Columns(2, 2, (x, _) => (4, ShapeTypes.Slope, 3, x < 0 ? Directions.West : Directions.East)));
        ShapeObstacle[] Sizes(params ShapeObstacle[] sizes) => [none, .. sizes];

        // Ramps rise towards the south by their own step on every tile; a size multiplies the tiles, not the step.
        ShapeObstacle[] Ramp(int step, int width, int depth) => Sizes([.. Enumerable.Range(1, 3).Select(size =>
            Record(Columns(width * size, depth * size, (_, z) => (step * -z, ShapeTypes.Slope, step, Directions.North))))]);

        return
        [
            Ramp(1, 1, 1), Ramp(1, 2, 1), Ramp(1, 1, 2),
            Ramp(2, 1, 1), Ramp(2, 2, 1), Ramp(2, 1, 2),
            Ramp(4, 1, 1), Ramp(4, 2, 1), Ramp(4, 1, 2),
            Ramp(3, 1, 1), Ramp(3, 2, 1), Ramp(3, 1, 2),
            Sizes(Record(Hill())),
            Sizes(Record(Block(2, 1, 1)), Record(Block(2, 2, 2)), Record(Block(2, 3, 3))),
            Sizes(Record(Block(4, 1, 1)), gable, gable),
            Sizes(Record(Block(4, 1, 1)), gable, gable),
            Sizes(Record(Block(8, 2, 1)), gable, gable),
            Sizes(Record(Block(4, 1, 1)), gable, gable),
            Sizes(Record(Block(4, 1, 1)), Record(Block(7, 2, 2)), gable),
            // Three records list their columns in another order, and the order of cells is the order of placing.
            Sizes(Record(Block(8, 1, 1)), Record(Block(16, 2, 2).Reverse()), gable),
            Sizes(Record(Block(4, 1, 2).Reverse()),
                Record(Block(8, 2, 4).OrderByDescending(column => column.X).ThenByDescending(column => column.Z)), gable),
        ];
    }

    /// <summary>Columns from the ground tile towards −x and −z.</summary>
    static IEnumerable<Column> Columns(int width, int depth, Func<int, int, (int Walls, ShapeTypes Type, int Step, Directions Direction)> top) =>
        from z in Enumerable.Range(1 - depth, depth)
        from x in Enumerable.Range(1 - width, width)
        let cap = top(x, z)
        select new Column(x, z, cap.Walls, cap.Type, cap.Step, cap.Direction);

    static IEnumerable<Column> Block(int walls, int width, int depth) =>
        Columns(width, depth, (_, _) => (walls, ShapeTypes.Flat, 1, Directions.North));

    static IEnumerable<Column> Hill() =>
    [
        new(-1, -1, 0, ShapeTypes.LooseHill, 3, Directions.West), new(0, -1, 0, ShapeTypes.Slope, 3, Directions.South),
        new(1, -1, 0, ShapeTypes.LooseHill, 3, Directions.South),
        new(-1, 0, 0, ShapeTypes.Slope, 3, Directions.West), new(0, 0, 3, ShapeTypes.Flat, 1, Directions.North),
        new(1, 0, 0, ShapeTypes.Slope, 3, Directions.East),
        new(-1, 1, 0, ShapeTypes.LooseHill, 3, Directions.North), new(0, 1, 0, ShapeTypes.Slope, 3, Directions.North),
        new(1, 1, 0, ShapeTypes.LooseHill, 3, Directions.East),
    ];

    static ShapeObstacle Record(IEnumerable<Column> columns)
    {
        var points = new List<TilePoint>();
        var shapes = new List<Shape>();
        foreach (var column in columns)
            for (var y = 0; y <= column.Walls; y++)
            {
                points.Add(new(column.X, y, column.Z));
                shapes.Add(y < column.Walls ? new(ShapeTypes.Wall, 1, Directions.North) : new(column.Type, column.Step, column.Direction));
            }
        return new([.. points], [.. shapes]);
    }
}
