using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;

namespace multiplay.turnmanager.fix.turnbased;

// A client that returns to a battle plays the game's history from the start, as a replay would, and then goes on itself.

public abstract partial class Manager
{
    readonly Queue<Message> queued_rejoin_message_ = [];
    Batch? last_run_rejoin_simulation_message_;
    uint rejoin_end_turn_, rejoin_ready_turn_;

    /// <summary>The manager is catching up.</summary>
    public bool rejoin { get; private set; }
    /// <summary>The turns that are left to catch up on.</summary>
    public uint turns_behind => rejoin && current_turn < rejoin_end_turn_ ? rejoin_end_turn_ - current_turn : 0;

    /// <summary>Begins to catch up with the next grant, or ends that at once and makes this client the active one.</summary>
    protected void SetRejoinUpdate(bool rejoin, uint end_turn)
    {
        this.rejoin = rejoin;
        if (rejoin) rejoin_end_turn_ = end_turn;
        else Activate();
    }

    /// <param name="message">The start of a turn or a batch.</param>
    protected void QueingRejoinMessage(Message message) => queued_rejoin_message_.Enqueue(message);

    void RejoinUpdate(uint max_turns)
    {
        if (queued_rejoin_message_.TryPeek(out var head) && head is StartATurn start &&
            !(current_turn < last_run_rejoin_simulation_message_?.end_turn))
        {
            queued_rejoin_message_.Dequeue();
            StartATurn(Math.Max(start.turn, current_turn), start.clientid, start.skip, false);
            return;
        }

        while (queued_rejoin_message_.TryPeek(out head) && head is Batch batch)
        {
            queued_rejoin_message_.Dequeue();
            last_run_rejoin_simulation_message_ = batch;
            if (AddSimulationMessage(batch)) rejoin_ready_turn_ = Math.Max(rejoin_ready_turn_, batch.end_turn);
        }

        // The history comes in pieces; a turn whose commands are still on their way must not run.
        for (var i = 0; i < max_turns && delta_sim_time_ >= 0 && current_turn < Math.Min(rejoin_ready_turn_, rejoin_end_turn_); i++)
            RunReceivedTurn();

        if (current_turn < rejoin_end_turn_) return;
        SendMessage(new EndARejoin());
        StartBatch();
        SetRejoinUpdate(false, 0);
    }
}
