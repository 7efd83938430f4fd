namespace dna.stage;

// A stage as nodes on a grid, with things placed on them. The session keeps a list of dna.stage.Block, which lies with the data.

public enum Categories { kSingle, kMulti, kTour, kLeague, kEdit }

public enum NodeTypes { kUnknown, kBlock, kStartBlock, kObstacle, kEnemy, kMax }

/// <summary>The version of a stage's format.</summary>
public sealed class Header
{
    public string version = "";
}

/// <summary>A place on the grid.</summary>
public sealed class Node
{
    public int x, y, z;
    public float angle;
}

/// <summary>The nodes of a stage and what stands on them.</summary>
public sealed class Nodes
{
    public List<Node>? nodes;
    public List<node.StartBlock>? startblocks;
    public List<node.Block>? blocks;
    public List<node.Obstacle>? obstacles;
    public List<node.Enemy>? enemies;
}
