namespace Zarvo.Engine;

/// <summary>The one tree, for the whole run.</summary>
public static class World
{
    public static IReadOnlyList<Node> Roots => throw new NotImplementedException();

    /// <summary>Every existing camera, in tree order.</summary>
    public static IReadOnlyList<Camera> Cameras => throw new NotImplementedException();

    /// <summary>Places a root. Its hooks run once the whole subtree stands.</summary>
    public static T Add<T>(T root) where T : Node => throw new NotImplementedException();

    /// <summary>The first active node of this name, anywhere.</summary>
    public static Node? Find(string name) => throw new NotImplementedException();

    /// <summary>In tree order, inactive ones included.</summary>
    public static List<T> All<T>(bool activeOnly = false) where T : class => throw new NotImplementedException();
}
