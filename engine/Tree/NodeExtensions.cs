namespace Zarvo.Engine;

public static class NodeExtensions
{
    /// <summary>False for null, and for a node that was destroyed and is gone.</summary>
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { IsGone: false };

    /// <summary>
    /// Copies a node with all below it, and adds "(Clone)" to its name. Copied is what an object initialiser can set; listeners and private
    /// state are not. References inside the tree lead to the copies. The copy becomes a sibling unless a parent is given; a copied template
    /// becomes a root of the world.
    /// </summary>
    public static T Copy<T>(this T node, Node? parent = null) where T : Node =>
        (T)node.Copy(parent ?? node.Parent, node.IsInWorld || node.Template is not null, "(Clone)");

    // These return the node itself, so that a tree can be written as one expression.

    public static T With<T>(this T node, params ReadOnlySpan<Behaviour> behaviours) where T : Node
    {
        foreach (var behaviour in behaviours) node.Add(behaviour);
        return node;
    }

    public static T WithChildren<T>(this T node, params ReadOnlySpan<Node> children) where T : Node
    {
        foreach (var child in children) child.SetParent(node, keepWorld: false);
        return node;
    }
}

public static class BehaviourExtensions
{
    public static bool Exists([NotNullWhen(true)] this Behaviour? behaviour) => behaviour is { IsGone: false };

    /// <summary>Copies the behaviour's node and returns the copy's behaviour.</summary>
    public static T Copy<T>(this T behaviour, Node? parent = null) where T : Behaviour
    {
        var node = behaviour.Node;
        var place = node.Behaviours.Where(b => !b.IsDoomed).TakeWhile(b => b != behaviour).Count();
        return (T)node.Copy<Node>(parent).Behaviours[place];
    }
}
