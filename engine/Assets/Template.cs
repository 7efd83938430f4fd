namespace Zarvo.Engine;

/// <summary>A tree that stands outside the world and is copied into it.</summary>
public sealed class Template(Node root) : Asset
{
    /// <summary>The unplaced tree, to be read.</summary>
    public Node Root => root;

    /// <summary>A copy of the tree, placed below <paramref name="parent"/> or as a root.</summary>
    public Node Create(Node? parent = null) => throw new NotImplementedException();
}
