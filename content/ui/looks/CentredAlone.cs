using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Moves a button into the middle of its row while the one beside it is hidden.</summary>
public sealed class CentredAlone : Behaviour
{
    Node? beside;
    bool isAlone;

    /// <summary>The name of the other button, somewhere in the same popup.</summary>
    public string Partner { get; set; } = "";

    /// <summary>From the usual place to the middle, to the right.</summary>
    public float Way { get; set; }

    protected override void OnEnabled() => LateStep();

    protected override void LateStep()
    {
        for (var above = Node.Parent; above != null && beside == null; above = above.Parent) above.TryFindAny(Partner, out beside);
        if (isAlone != beside?.Active) return;
        isAlone = !isAlone;
        ((RectNode)Node).Anchored += new Vec2(isAlone ? Way : -Way, 0);
    }
}
