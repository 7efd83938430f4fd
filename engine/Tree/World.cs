namespace Zarvo.Engine;

/// <summary>The one tree of the running program.</summary>
public static class World
{
    static List<Camera> cameras = [];
    static int camerasVersion = -1;

    public static IReadOnlyList<Node> Roots => App.Current.Tree.Roots;

    /// <summary>Every existing camera, in tree order.</summary>
    public static IReadOnlyList<Camera> Cameras
    {
        get
        {
            if (camerasVersion != Tree.Version)
            {
                cameras = All<Camera>();
                camerasVersion = Tree.Version;
            }
            return cameras;
        }
    }

    /// <summary>Adds a root. Its hooks are called once the whole tree below it is in place.</summary>
    public static T Add<T>(T root) where T : Node
    {
        if (root.Parent is not null) throw new ArgumentException($"{root.Path} has a parent.", nameof(root));
        root.Place();
        return root;
    }

    /// <summary>The first active node with this name, anywhere in the world.</summary>
    public static Node? Find(string name)
    {
        foreach (var root in App.Current.Tree.Roots)
            if (root.FirstActive(name) is { } found) return found;
        return null;
    }

    /// <summary>Every T in the world, in tree order, on inactive nodes too unless <paramref name="activeOnly"/>.</summary>
    public static List<T> All<T>(bool activeOnly = false) where T : class
    {
        List<T> found = [];
        foreach (var root in App.Current.Tree.Roots)
            if (!root.IsDoomed && (root.Active || !activeOnly)) root.Collect(found, activeOnly);
        return found;
    }
}
