namespace com.tessarunvald.level;

/// <summary>Records of pieces of all six kinds. They share nothing with a level, and nobody writes to them.</summary>
public sealed record PieceSet
{
    public static readonly PieceSet kEmpty = new();

    public Land[] lands { get; init; } = [];
    public Obstacle[] obstacles { get; init; } = [];
    public Target[] targets { get; init; } = [];
    public Bumper[] bumpers { get; init; } = [];
    public Conveyor[] conveyors { get; init; } = [];
    public Way[] ways { get; init; } = [];

    public int count => lands.Length + obstacles.Length + targets.Length + bumpers.Length + conveyors.Length + ways.Length;
    public IEnumerable<Chain> chains => [.. bumpers, .. conveyors, .. ways];

    /// <summary>The pieces whose slots are free in the other set.</summary>
    public PieceSet Without(PieceSet other) => new()
    {
        lands = [.. lands.ExceptBy(other.lands.Select(land => land.id), land => land.id)],
        obstacles = [.. obstacles.ExceptBy(other.obstacles.Select(obstacle => obstacle.id), obstacle => obstacle.id)],
        targets = [.. targets.ExceptBy(other.targets.Select(target => target.id), target => target.id)],
        bumpers = Without(bumpers, other.bumpers), conveyors = Without(conveyors, other.conveyors), ways = Without(ways, other.ways),
    };

    static T[] Without<T>(T[] chains, T[] others) where T : Chain => [.. chains.ExceptBy(others.Select(chain => chain.id), chain => chain.id)];
}
