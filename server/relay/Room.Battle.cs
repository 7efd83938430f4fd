using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;

namespace Zarvo.Server;

// The relay does not simulate. It grants the turns, passes the active player's batches of commands to the others, and keeps both as
// the history from which a restarted program catches up. A grant passes over all turns that its receiver has not run, so none is
// sent before every running game has said that it has seen the end of the shot.

/// <summary>How a battle ended.</summary>
/// <param name="Winner">A player's id; null when the battle counts for nobody.</param>
/// <param name="IsCutShort">It was not played to its end, so the games that are still running cannot go on.</param>
sealed record Outcome(int? Winner, bool IsCutShort);

sealed partial class Room
{
    public const int LongestAbsence = 90, LongestWait = 180;
    const int LargestPiece = 60 << 10, LargestCommands = 56 << 10;
    /// <summary>Turns granted beyond the last batch of a finished game: enough for any show after the cup.</summary>
    const uint ClosingTurns = 3600;

    readonly List<Message> history = [];
    /// <summary>The seats in playing order; empty before the battle.</summary>
    Seat[] order = [];
    Seat? active;
    /// <summary>The end of the latest batch, or the turn of the latest grant if that is later.</summary>
    uint lastTurn;
    long? fullSince;
    long waitingSince;

    public bool HasBegun => order.Length > 0;

    /// <summary>Null until the battle is decided.</summary>
    public Outcome? Outcome { get; private set; }

    /// <summary>Nobody needs the room any more.</summary>
    public bool IsOver =>
        seats.Count == 0 || isOverloaded || Outcome != null && (Outcome.IsCutShort || seats.TrueForAll(seat => seat.Peer == null));

    /// <summary>Notes a player's word on the result. Equal reports of all settle it, different ones void it.</summary>
    /// <param name="standings">In playing order; 1 is the winner.</param>
    public void Report(Seat seat, List<int> standings)
    {
        if (history.Count == 0 || seat.ReportedWinner != null || standings.Count != order.Length || !standings.Contains(1)) return;
        seat.ReportedWinner = standings.IndexOf(1);
        if (seats.TrueForAll(one => one.ReportedWinner != null))
            Outcome ??= new(seats.TrueForAll(one => one.ReportedWinner == seat.ReportedWinner) ? WinnerBy(seat) : null, IsCutShort: false);
    }

    /// <summary>Ends the waiting for whoever has taken too long.</summary>
    public void CheckDeadlines(long now)
    {
        foreach (var gone in seats.FindAll(seat => seat.Peer == null && now - seat.AwaySince >= LongestAbsence))
        {
            if (!HasBegun) Leave(gone, now);
            else if (gone.ReportedWinner == null) Forfeit(gone);
        }
        if (!HasBegun) ExpelUnready(now);
        if (!HasBegun || now - waitingSince < LongestWait) return;
        if (FindLate() is { } late) Forfeit(late);
        else Outcome ??= new(Winner: null, IsCutShort: true);
    }

    /// <summary>A game says by itself that it is ready. One that does not would hold everybody who is put into its room.</summary>
    void ExpelUnready(long now)
    {
        fullSince = seats.Count < plan.Mode.players ? null : fullSince ?? now;
        if (!(now - fullSince >= LongestAbsence)) return;
        if ((seats.Find(seat => seat.Profile == null) ?? seats.Find(seat => !seat.IsReady)) is not { } idle) return;
        idle.Peer?.Close();
        Leave(idle, now);
        fullSince = null;
    }

    /// <summary>
    /// Who holds the battle up. Null when the active player calls the turn or the battle finished and a running game disagrees: either
    /// may be lying.
    /// </summary>
    Seat? FindLate()
    {
        if (active == null) return seats.Find(seat => !seat.HasLoaded);
        if (active is { HasEndedTurn: false, ReportedWinner: null }) return active;
        return seats.Find(seat => seat != active && seat.ReportedWinner == null && (seat.Peer == null || seat.CatchUp != CatchUp.None));
    }

    void Take(Seat seat, Message message, long now)
    {
        switch (message)
        {
            case UserAssignment profile when !HasBegun:
                Introduce(seat, profile);
                break;
            case Ready when !HasBegun && seat.Profile != null:
                seat.IsReady = true;
                if (seats.Count == plan.Mode.players && seats.TrueForAll(one => one.IsReady)) Begin(now);
                break;
            case SetGame when HasBegun && !seat.HasLoaded:
                seat.HasLoaded = true;
                Send(seat, new GameStart());
                if (history.Count == 0 && seats.TrueForAll(one => one.HasLoaded)) Grant(order[0], turn: 1, now);
                break;
            case Batch batch when seat == active && IsAwaited(seat)
                && (batch.clientid, batch.userid) == (seat.Actor, seat.PlayerId) && batch.command_binary_length <= LargestCommands
                && batch.end_turn >= LowestEnd && batch.end_turn < int.MaxValue:
                Pass(batch);
                break;
            case EndATurn when active != null && seat.CatchUp == CatchUp.None:
                // The others are some turns behind, so their time begins only now.
                if (seat == active && !seat.HasEndedTurn) waitingSince = now;
                seat.HasEndedTurn = true;
                GoOn(now);
                break;
            case StartARejoin when seat.CatchUp == CatchUp.Loading && seat.HasLoaded:
                seat.CatchUp = CatchUp.WaitsForOwnTurn;
                GoOn(now);
                break;
        }
    }

    /// <summary>The first batch after a grant may end just before the granted turn.</summary>
    uint LowestEnd => history[^1] is Batch ? lastTurn : lastTurn - 1;

    void Begin(long now)
    {
        (order, waitingSince) = ([.. seats], now);
        random.Shuffle(order);
        SendMembers();
        foreach (var seat in seats) Send(seat, MakeSetup());
    }

    GameSetup MakeSetup() => new() { order = [.. order.Select(seat => (long)seat.Actor)] };

    /// <summary>The seat's game runs the present turn and has not finished it.</summary>
    static bool IsAwaited(Seat seat) => seat is { HasEndedTurn: false, CatchUp: CatchUp.None };

    void GoOn(long now)
    {
        if (active!.HasEndedTurn && !seats.Exists(IsAwaited)) Grant(order[(Array.IndexOf(order, active) + 1) % order.Length], lastTurn + 1, now);
        // A game that has caught up always goes on as the active one.
        if (active is { CatchUp: CatchUp.WaitsForOwnTurn, HasEndedTurn: false }) SendHistory(active);
    }

    void Grant(Seat seat, uint turn, long now)
    {
        (active, lastTurn, waitingSince) = (seat, turn, now);
        foreach (var one in seats) one.HasEndedTurn = false;
        Publish(new StartATurn { clientid = seat.Actor, turn = turn }, except: null);
    }

    void Pass(Batch batch)
    {
        lastTurn = Math.Max(lastTurn, batch.end_turn);
        Publish(batch, except: active);
    }

    /// <summary>A game that has ended sends no more batches, while the others are still some turns behind it.</summary>
    void LetOthersFinish(Seat gone)
    {
        if (gone == active && gone.ReportedWinner != null)
            Pass(new() { clientid = gone.Actor, userid = gone.PlayerId, turn = lastTurn, end_turn = lastTurn + ClosingTurns });
    }

    void Publish(Message message, Seat? except)
    {
        history.Add(message);
        var bytes = message.ToBinary();
        foreach (var seat in seats.Where(seat => seat != except && seat.CatchUp == CatchUp.None)) Send(seat, bytes);
    }

    void SendHistory(Seat seat)
    {
        // In the middle of a shot the others already hold the commands of the last batch's end turn. An empty batch lets it run.
        var end = history[^1] is Batch ? lastTurn + 1 : lastTurn;
        List<Message> past = [.. history.Skip(1)];
        if (end > lastTurn) past.Add(new Batch { clientid = seat.Actor, userid = seat.PlayerId, turn = end, end_turn = end });

        Send(seat, new StartRejoinSimulation { start_turn = 1, end_turn = end });
        List<byte> piece = [];
        foreach (var bytes in past.Select(message => message.ToBinary()))
        {
            if (piece.Count + bytes.Length > LargestPiece) SendPiece();
            piece.AddRange(bytes);
        }
        SendPiece();
        // The first grant comes last, as a plain one: it starts the catch-up.
        Send(seat, history[0]);
        seat.CatchUp = CatchUp.None;

        void SendPiece()
        {
            Send(seat, new RejoinSimulationMessage
            {
                start_turn = 1, end_turn = end,
                binary = [.. piece], binary_message_length = (ushort)piece.Count
            });
            piece.Clear();
        }
    }

    /// <summary>The player has lost by leaving or by taking too long. A result that another has reported stands.</summary>
    void Forfeit(Seat loser)
    {
        var other = seats.Find(seat => seat != loser)!;
        var isReported = other.ReportedWinner != null;
        Outcome ??= new(isReported ? WinnerBy(other) : other.PlayerId, IsCutShort: !isReported || loser.Peer != null);
    }

    int WinnerBy(Seat reporter) => order[reporter.ReportedWinner!.Value].PlayerId;
}
