namespace com.tutorial.hud;

/// <summary>Shows the arrows of a script, two at most. Each stays taken until the "OutArrow" with its names.</summary>
public class Arrow : Guide
{
    readonly (com.Arrow? arrow, (string, string)? target)[] arrows_ = new (com.Arrow?, (string, string)?)[2];

    public bool InitializeArrow(Player? player) => Bind(player);

    protected override int GetCapacityChild() => arrows_.Length;
    protected override void Finish() => Array.Clear(arrows_);

    protected override bool AddChildPhase()
    {
        for (var i = 0; i < arrows_.Length; i++) arrows_[i].arrow = AddWidget<com.Arrow>(i, Orders.Arrow);
        return Array.TrueForAll(arrows_, slot => slot.arrow != null);
    }

    protected override void Register(Player player)
    {
        player.SetInArrowCallback((canvas, target) => Retarget(null, (canvas, target))?.RequestPlayIn(canvas, target));
        player.SetOutArrowCallback((canvas, target) => Retarget((canvas, target), null)?.Out());
    }

    /// <summary>Gives the first slot with one target another; null is a free slot.</summary>
    com.Arrow? Retarget((string, string)? from, (string, string)? to)
    {
        foreach (ref var slot in arrows_.AsSpan())
        {
            if (slot.target != from) continue;
            slot.target = to;
            return slot.arrow;
        }
        return null;
    }
}
