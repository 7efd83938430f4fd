using Zarvo.Engine;

namespace debug;

/// <summary>Holds the nodes of a debug menu.</summary>
public sealed class DebugMenuContainer : Behaviour
{
    /// <summary>The child keeps its local position, rotation and scale.</summary>
    public void AddChild(Node child) => child.SetParent(Node, keepWorld: false);

    public void DestroyChildren()
    {
        foreach (var child in Node.Children.ToArray()) child.Destroy();
    }

    /// <summary>Whether this node or one below it, active or not, has such a behaviour.</summary>
    public bool CheckExists<T>() where T : Behaviour => Node.All<T>().Count > 0;
}
