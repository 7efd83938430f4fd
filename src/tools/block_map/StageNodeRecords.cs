namespace dna.stage.node;

/// <summary>A block on a node.</summary>
public sealed class Block
{
    public const int kMaxCount = 8;

    public int node_index, block_id;
    public bool get_used_to_cup;
}

/// <summary>An enemy on a node.</summary>
public sealed class Enemy
{
    public const int kMaxCount = 10;

    public int node_index, enemy_id;
}

/// <summary>An obstacle on a node.</summary>
public sealed class Obstacle
{
    public int node_index, obstacle_id;
}

/// <summary>The node at which a play starts.</summary>
public sealed class StartBlock
{
    public int node_index;
}
