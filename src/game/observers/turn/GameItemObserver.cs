/*
 * Leads chosen items through their turn: an item appears, is armed, invoked and marked as used,
 * while OnDispatchCommands reacts to the turn commands. The flag needs_saving_ joins the two:
 * FinishedUseAllItem sets it, and SaveWhenSettled clears it when it notifies turnbase, unless a
 * new shot or selection has cleared it before. RestoreItems arms used items again after a rejoin.
 */
using com.ingame.command;
using com.tessarunvald.command;
using TurnCommand = multiplay.matchmake.replication.network.simulation.Command;

namespace com.tessarunvald.observer;

/// <summary>Carries the chosen items through the turns, one after the other.</summary>
public sealed class GameItem() : TableObserver(COMs.SimulationBall, COMs.GameTurnbase), IDispatchTurnbaseCommand
{
    /// <summary>The chosen items are used up, and the game has not been saved since.</summary>
    bool needs_saving_;

    protected override void Subscribe()
    {
        On<FinishedUseItem>(item => turnbase?.PushFinishedUseItem(item.item_id));
        On<FinishedUseAllItem>(_ =>
        {
            hud?.NotifyFinishedUseAllItem();
            // Only marks the need. The notice to turnbase waits for a PlayItem command or the end
            // of a cup's animation, whichever first finds both cups idle.
            needs_saving_ = true;
        });
        On<SimulationItemPlay>(item =>
        {
            item_appearance?.Play(item.ball_index, item.item_id);
            ball?.NotifyActiveItem(item.ball_index, item.item_id, item.turn);
            turnbase?.NotifyStartedItem();
        });
        Always<FinishedAppearItem>(item =>
        {
            equipment?.Arm(item.user_index, item.item_id);
            item_executor?.InvokeItem(item.user_index, item.item_id);
            ball?.NotifyUsedItem(item.user_index, item.item_id);
        });
        Always<StartAppearCup>(_ => equipment?.NotifyStartAppearCup());
        Always<FinishedPlayBigCup>(_ =>
        {
            item_executor?.NotifyFinishedPlayBigCup();
            SaveWhenSettled();
        });
        Always<FinishedPlayVacuumCup>(_ =>
        {
            item_executor?.NotifyFinishedPlayVacuumCup();
            SaveWhenSettled();
        });
        Always<CompletedGameHintGoalTarget>(_ => camera?.NotifyCompletedCheatGoalTarget());
        On<GameRejoinStartAiming>(_ => RestoreItems(gameplay_parameter.user.mine_user_index));
    }

    public void OnDispatchCommands(TurnCommand command)
    {
        if (!IsReadyFor(command)) return;
        switch ((Commands)command.type)
        {
            case Commands.StartUserShot:
                equipment?.NotifyStartUserShot();
                needs_saving_ = false;
                break;
            // MayUse runs as part of the case guard, so a refused selection matches no case and
            // leaves both the HUD and the flag as they were.
            case Commands.PlaySelectedItems when command is PlaySelectedItemsCommand chosen && MayUse(chosen):
                hud_items?.NotifyPlaySelectedItem(chosen.item_count, chosen.item_ids);
                needs_saving_ = false;
                break;
            case Commands.PlayItem:
                items?.NotifyFinishedUseItem();
                score?.NotifyPlayItem((int)command.userid);
                SaveWhenSettled();
                break;
        }
    }

    /// <summary>A game that was saved before its items had taken effect would go on without them, while its replay applied them.</summary>
    void SaveWhenSettled()
    {
        // While a cup plays, the flag stays set, and the handler for that cup's end tries again. A
        // missing cup gives null and counts as idle.
        if (!needs_saving_ || big_cup?.playing == true || vacuum_cup?.playing == true) return;
        // Lowered before the call, so that a command handled during NotifyPlayItem cannot send the
        // notice twice.
        needs_saving_ = false;
        turnbase?.NotifyPlayItem();
    }

    void RestoreItems(int user)
    {
        if (ball is not { } balls || !balls.GetUsedItemIds(user, out var used) || !balls.GetActiveItemIds(user, out var of_this_turn)) return;
        var has_cup = render_cup?.appeared == true;
        // Used ids 5, 5 and 7 restore 5 and 7 once each; only items for which RestoreItem returns
        // true are armed.
        foreach (var id in (used ?? []).Distinct())
            if (item_executor?.RestoreItem(user, id, of_this_turn?.Contains(id) == true, has_cup) == true) equipment?.Arm(user, id);
        if (has_cup) equipment?.NotifyStartAppearCup();
    }

    /// <summary>A peer or a replay may name only slots whose items its user has brought and not yet used.</summary>
    bool MayUse(PlaySelectedItemsCommand chosen)
    {
        var user = IndexOfUser((int)chosen.userid);
        // The set drops repeats, so slots 2 and 2 with an item_count of 2 leave one entry, and the
        // counts differ. An item_count beyond the array fails likewise, since Take stops at its
        // end. An empty selection with a count of 0 passes.
        var slots = chosen.item_ids.Take(chosen.item_count).ToHashSet();
        if (slots.Count == chosen.item_count && slots.All(slot => items?.CanUse(user, slot, turn?.turn ?? 0) == true)) return true;
        kx.Log.Error(dna.LogChannel.kCOM, $"User {chosen.userid} has not got the items of a turn command, which was refused");
        return false;
    }
}
