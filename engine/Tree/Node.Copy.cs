namespace Zarvo.Engine;

public partial class Node
{
    /// <summary>The template of which this node is the root. This reference keeps it in memory while somebody uses only a part of the tree.</summary>
    internal Template? Template { get; set; }

    /// <param name="inWorld">Whether a copy without a parent becomes a root of the world.</param>
    internal Node Copy(Node? parent, bool inWorld, string suffix)
    {
        var copier = new Copier();
        var copy = Build(copier);
        copier.Fill();
        copy.Name += suffix;
        if (parent is not null) copy.SetParent(parent, keepWorld: false);
        else if (inWorld) copy.Place();
        return copy;
    }

    Node Build(Copier copier)
    {
        var copy = copier.New(this);
        copy.Name = Name;
        copy.Layer = Layer;
        copy.isActive = isActive;
        copy.TakePlace(this);
        foreach (var behaviour in behaviours)
        {
            if (behaviour.IsDoomed) continue;
            var twin = copier.New(behaviour);
            twin.CopySwitch(behaviour);
            twin.PlaceOn(copy);
            copy.behaviours.Add(twin);
        }
        foreach (var child in children)
        {
            if (child.IsDoomed) continue;
            var twin = child.Build(copier);
            twin.parent = copy;
            copy.children.Add(twin);
        }
        return copy;
    }
}
