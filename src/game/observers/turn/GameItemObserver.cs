using com.ingame.command;
using com.tessarunvald.command;
using TurnCommand = multiplay.matchmake.replication.network.simulation.Command;

namespace com.tessarunvald.observer;

/// <summary>Carries the chosen items through the turns, one after the other.</summary>
public sealed class GameItem() : TableObserver(COMs.SimulationBall, COMs.GameTurnbase), IDispatchTurnbaseCommand
{
    protected override void Subscribe()
    {
        On<FinishedUseItem>(item => turnbase?.PushFinishedUseItem(item.item_id));
        On<FinishedUseAllItem>(_ => hud?.NotifyFinishedUseAllItem());
        On<SimulationItemPlay>(item =>
        {
            item_appearance?.Play(item.ball_index, item.item_id);
            ball?.NotifyActiveItem(item.ball_index, item.item_id, item.turn);
            turnbase?.NotifyPlayItem();
        });
        Always<FinishedAppearItem>(item =>
        {
            equipment?.Arm(item.user_index, item.item_id);
            item_executor?.InvokeItem(item.user_index, item.item_id);
            ball?.NotifyUsedItem(item.user_index, item.item_id);
        });
        Always<StartAppearCup>(_ => equipment?.NotifyStartAppearCup());
        Always<FinishedPlayBigCup>(_ => item_executor?.NotifyFinishedPlayBigCup());
        Always<FinishedPlayVacuumCup>(_ => item_executor?.NotifyFinishedPlayVacuumCup());
        Always<CompletedGameHintGoalTarget>(_ => camera?.NotifyCompletedCheatGoalTarget());
    }

    public void OnDispatchCommands(TurnCommand command)
    {
        if (!IsReadyFor(command)) return;
        switch ((Commands)command.type)
        {
            case Commands.StartUserShot:
                equipment?.NotifyStartUserShot();
                break;
            case Commands.PlaySelectedItems when command is PlaySelectedItemsCommand chosen && MayUse(chosen):
                hud_items?.NotifyPlaySelectedItem(chosen.item_count, chosen.item_ids);
                break;
            case Commands.PlayItem:
                items?.NotifyFinishedUseItem();
                score?.NotifyPlayItem((int)command.userid);
                break;
        }
    }

    /// <summary>A peer or a replay may name only slots whose items its user has brought and not yet used.</summary>
    bool MayUse(PlaySelectedItemsCommand chosen)
    {
        var user = IndexOfUser((int)chosen.userid);
        var slots = chosen.item_ids.Take(chosen.item_count).ToHashSet();
        if (slots.Count == chosen.item_count && slots.All(slot => items?.CanUse(user, slot, turn?.turn ?? 0) == true)) return true;
        kx.Log.Error(dna.LogChannel.kCOM, $"User {chosen.userid} has not got the items of a turn command, which was refused");
        return false;
    }
}
