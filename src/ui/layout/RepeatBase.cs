using Zarvo.Engine;

/// <summary>The base of behaviours that cover the design size of their canvas with copies of one node.</summary>
public abstract class RepeatBase : Behaviour
{
    /// <summary>The node to copy. Unless set, it is the only child.</summary>
    public RectNode? target_;

    protected readonly List<RectNode> clone_list_ = [];

    protected RectNode? Target => target_ ??= Node.Children is [RectNode only] ? only : null;

    /// <summary>The design size of the nearest canvas; null without one.</summary>
    protected Vec2? GetCanvasScale()
    {
        for (var node = Node; node != null; node = node.Parent)
            if (node.TryGet<Canvas>(out var canvas)) return canvas.Reference;
        return null;
    }

    protected void AddCopy(Vec2 offset)
    {
        clone_list_.Add(target_!.Copy(Node));
        clone_list_[^1].Anchored += offset;
    }

    protected override void OnDestroyed() => clone_list_.ForEach(copy => copy.Destroy());
}
