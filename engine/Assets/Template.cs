namespace Zarvo.Engine;

/// <summary>A tree of nodes that is not part of the world, but is copied into it.</summary>
public sealed class Template : Asset
{
    public Template(Node root)
    {
        if (root.Parent is not null || root.IsInWorld) throw new ArgumentException($"{root.Path} has its place already.", nameof(root));
        Root = root;
        root.Template = this;
    }

    /// <summary>The tree itself, which is only read and never shown.</summary>
    public Node Root { get; }

    /// <summary>A copy of the tree, placed below <paramref name="parent"/> or as a root.</summary>
    public Node Create(Node? parent = null) => Root.Copy(parent);

    /// <summary>A copy with the same name for use in another template.</summary>
    public Node Part() => Root.Copy(null, inWorld: false, suffix: "");
}
