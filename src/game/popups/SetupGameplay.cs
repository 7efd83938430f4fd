namespace com.tessarunvald.ui.game.hud;

/// <summary>Settles which items the player takes into a retry.</summary>
public class SetupGameplay : RetryStep
{
    const int kItemCapacity = 3;

    int[]? _bringItemIds;

    /// <summary>Raised when the choice is made, with the ids of the items or null for none.</summary>
    public Action<int[]?>? PlayRetryEvent { get; set; }

    public void NotifyRequestOpenSetupGameplay() => Start();

    protected override void Begin()
    {
        if (!gameplay_parameter.user.use_items)
        {
            Bring(null);
            return;
        }
        com.popup.item.ItemSelection selection = new()
        {
            CompletedClosedWithSelectingItemEvent = Bring, CompletedClosedWithCancelingEvent = () => SetRetryState(RetryStates.Canceled),
        };
        Borrow(selection, () =>
        {
            // The server does not know yet what this play has used up.
            if (coms.TryGet(COMs.SimulationBall, out simulation.Ball? ball) && ball.CreateMineUsedItemIds(out var used))
                selection.SetUsedItemIds(used);
            if (!selection.RequestOpen(withAutoClose: true, gameplay_parameter.level.obstacle.moves_ball)) Bring(null);
        });
    }

    protected override void ReportGo() => PlayRetryEvent?.Invoke(_bringItemIds);

    protected override void Shutdown()
    {
        PlayRetryEvent = null;
        base.Shutdown();
    }

    /// <summary>Takes over the chosen items. More than there are slots count as none.</summary>
    void Bring(List<int>? item_ids)
    {
        _bringItemIds = item_ids is { Count: >= 1 and <= kItemCapacity } ? [.. item_ids] : null;
        var slots = gameplay_parameter.user.retry_taken_item_ids = new int[kItemCapacity];
        _bringItemIds?.CopyTo(slots, 0);
        SetRetryState(RetryStates.Go);
    }
}
