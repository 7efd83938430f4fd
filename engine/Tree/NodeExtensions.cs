namespace Zarvo.Engine;

public static class NodeExtensions
{
    /// <summary>False for "never set" and for "gone".</summary>
    public static bool Exists([NotNullWhen(true)] this Node? node) => node is { IsGone: false };

    /// <summary>
    /// Copies the subtree: whatever an object initialiser can set. References into the subtree point into the copy;
    /// listeners and private state stay behind. The copy becomes a sibling, unless a parent is given; that of a template's
    /// root becomes a root of the world. "(Clone)" is added to its name.
    /// </summary>
    public static T Copy<T>(this T node, Node? parent = null) where T : Node =>
        (T)node.Copy(parent ?? node.Parent, node.IsInWorld || node.Template is not null, "(Clone)");

    // For trees written as one expression.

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
