namespace Zarvo.Engine;

// Searches include inactive nodes. They leave out destroyed ones, unless they begin inside of one. T can be the class of a behaviour, an
// interface, or a class of nodes.
public partial class Node
{
    /// <summary>The first T on this node; throws when there is none.</summary>
    public T Get<T>() where T : class => TryGet<T>(out var found) ? found : throw new InvalidOperationException($"{Path} has no {typeof(T).Name}.");

    public bool TryGet<T>([NotNullWhen(true)] out T? found) where T : class
    {
        foreach (var behaviour in behaviours)
        {
            if (behaviour is not T match || behaviour.IsDoomed) continue;
            found = match;
            return true;
        }
        return (found = this as T) is not null;
    }

    /// <summary>The direct child with this name.</summary>
    public Node? Child(string name) => Child(name.AsSpan());

    /// <summary>The node at a path below this one, such as "panel/buttons/yes".</summary>
    public Node? Find(string path)
    {
        var node = this;
        foreach (var part in path.AsSpan().Split('/'))
        {
            node = node.Child(path.AsSpan(part));
            if (node is null) return null;
        }
        return node;
    }

    /// <summary>The first T on a node with this name, here or below, depth first; throws when there is none.</summary>
    public T FindAny<T>(string name) where T : class =>
        TryFindAny<T>(name, out var found) ? found : throw new InvalidOperationException($"{Path} holds no {typeof(T).Name} named \"{name}\".");

    public bool TryFindAny<T>(string name, [NotNullWhen(true)] out T? found) where T : class
    {
        if (Name == name && TryGet(out found)) return true;
        foreach (var child in children)
            if (!child.IsDoomed && child.TryFindAny(name, out found)) return true;
        found = null;
        return false;
    }

    /// <summary>Every T here and below, depth first. <paramref name="activeOnly"/> leaves out what is switched off below this node.</summary>
    public List<T> All<T>(bool activeOnly = false) where T : class
    {
        List<T> found = [];
        Collect(found, activeOnly);
        return found;
    }

    internal void Collect<T>(List<T> found, bool activeOnly) where T : class
    {
        if (this is T self) found.Add(self);
        foreach (var behaviour in behaviours)
            if (behaviour is T match && !behaviour.IsDoomed) found.Add(match);
        foreach (var child in children)
            if (!child.IsDoomed && (child.isActive || !activeOnly)) child.Collect(found, activeOnly);
    }

    internal Node? FirstActive(string name)
    {
        if (!isActive || IsDoomed) return null;
        if (Name == name) return this;
        foreach (var child in children)
            if (child.FirstActive(name) is { } found) return found;
        return null;
    }

    Node? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
            if (!child.IsDoomed && name.SequenceEqual(child.Name)) return child;
        return null;
    }
}
