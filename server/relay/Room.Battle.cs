using com.ingame.command;
using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using multiplay.turnmanager.fix.turnbased;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;
using TurnCommand = multiplay.matchmake.replication.network.simulation.Command;

namespace Zarvo.Server;

// The relay does not simulate the game. It grants the turns, passes the active player's batches of commands to the others, and keeps both
// as a history, from which a restarted program catches up. A game that receives a grant skips all turns that it has not run. So none is
// sent before every running game has reported that it has seen the end of the shot.
//
// The battle is decided at once when the batches of a player hold a shot and then the ball in the cup. So nobody wins without a shot, and
// nobody can deny or delay a defeat, not even by ending the program. Whether the ball would really have rolled there, only the games know.
// The room stays until everybody has left it, for the others see the end a little later.

/// <summary>How a battle ended.</summary>
/// <param name="Winner">The player's id; null when the battle does not count.</param>
/// <param name="IsCutShort">Whether it was not played to its end, so that the games that are still running cannot go on.</param>
sealed record Outcome(int? Winner, bool IsCutShort);

sealed partial class Room
{
    public const int LongestAbsence = 90, LongestWait = 180;
    const int LargestPiece = 60 << 10, LargestCommands = 56 << 10;
    /// <summary>How many turns are added after the last batch of a finished game. This is enough for all that is shown after the cup.</summary>
    const uint ClosingTurns = 3600;

    static readonly Generator generator = new();

    /// <summary>All grants and batches of the battle, as they were sent. The first is the first grant.</summary>
    readonly List<byte[]> history = [];
    bool endsHistoryWithBatch;
    /// <summary>The players in playing order; empty before the battle.</summary>
    Seat[] order = [];
    Seat? active;
    /// <summary>The last turn that any batch or grant has reached.</summary>
    uint lastTurn;
    long? lastCheck;
    long waitingSince;

    public bool HasBegun => order.Length > 0;

    /// <summary>The result; null until the battle is decided.</summary>
    public Outcome? Outcome { get; private set; }

    /// <summary>Whether the room is no longer needed.</summary>
    public bool IsOver =>
        seats.Count == 0 || isOverloaded || Outcome != null && (Outcome.IsCutShort || seats.TrueForAll(seat => seat.HasLeft));

    /// <summary>Removes players who have been away for too long, and decides a battle that has waited for too long.</summary>
    public void CheckDeadlines(long now)
    {
        foreach (var gone in seats.FindAll(seat => seat.Peer == null && now - seat.AwaySince >= LongestAbsence)) Leave(gone, now);
        if (!HasBegun) ExpelUnready(now);
        if (!HasBegun || now - waitingSince < LongestWait) return;
        if (Outcome == null && FindLate() is { } late) Forfeit(late);
        else Outcome = new(Outcome?.Winner, IsCutShort: true);
    }

    /// <summary>
    /// Removes a player whose game does not report itself ready in a full room. Games do so by themselves, so this one would block
    /// the others for ever.
    /// </summary>
    void ExpelUnready(long now)
    {
        var seconds = now - (lastCheck ?? now);
        lastCheck = now;
        if (seats.Count < plan.Mode.players) return;
        if ((seats.Find(seat => seat.Profile == null) ?? seats.Find(seat => !seat.IsReady)) is not { } idle) return;
        // Whoever has lost the connection must be able to come back later: otherwise the two might wait for each other in rooms of their own.
        idle.Visitor.IdleSeconds += idle.Peer == null ? seconds / 2.0 : seconds;
        PutOutIfUnwelcome(idle, now);
    }

    /// <summary>
    /// The player who holds the battle up. Null when the active player reports the turn as finished and a running game disagrees, since
    /// either of them may be lying.
    /// </summary>
    Seat? FindLate()
    {
        if (active == null) return seats.Find(seat => !seat.HasLoaded);
        if (!active.HasEndedTurn) return active;
        return seats.Find(seat => seat != active && (seat.Peer == null || seat.CatchUp != CatchUp.None));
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
                && batch.end_turn >= LowestEnd && batch.end_turn <= lastTurn + Manager.kCommandDelayTurn
                && ReadCommands(batch) is { } commands:
                Pass(batch);
                FollowShot(seat, commands, now);
                break;
            case EndATurn when seat == active && IsAwaited(seat) && !IsShotOver:
                // A game sends its batches first. The others could not follow one that was refused or never came, and would wait for nothing.
                Forfeit(seat);
                break;
            case EndATurn when active != null && seat.CatchUp == CatchUp.None:
                // The others are some turns behind, so the time that they may take begins only now.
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

    /// <summary>The earliest turn at which the next batch may end. For the first batch after a grant that is just before the granted turn.</summary>
    uint LowestEnd => endsHistoryWithBatch ? lastTurn : lastTurn - 1;

    /// <summary>Whether the others see the end of the active player's shot: they run only the turns below the end of the last batch.</summary>
    bool IsShotOver => active!.EndOfShot < lastTurn;

    void Begin(long now)
    {
        order = [.. seats];
        waitingSince = now;
        random.Shuffle(order);
        SendMembers();
        foreach (var seat in seats) Send(seat, MakeSetup());
    }

    GameSetup MakeSetup() => new() { order = [.. order.Select(seat => (long)seat.Actor)] };

    /// <summary>Whether the player's game is running the present turn and has not finished it.</summary>
    static bool IsAwaited(Seat seat) => seat is { HasEndedTurn: false, CatchUp: CatchUp.None };

    void GoOn(long now)
    {
        if (active!.HasEndedTurn && !seats.Exists(IsAwaited)) Grant(order[(Array.IndexOf(order, active) + 1) % order.Length], lastTurn + 1, now);
        // A restarted game has to continue as the active one, so it only gets the history when its own turn comes.
        if (active is { CatchUp: CatchUp.WaitsForOwnTurn, HasEndedTurn: false }) SendHistory(active);
    }

    void Grant(Seat seat, uint turn, long now)
    {
        active = seat;
        lastTurn = turn;
        waitingSince = now;
        foreach (var one in seats)
        {
            one.HasEndedTurn = one.HasShot = false;
            one.EndOfShot = null;
        }
        Publish(new StartATurn { clientid = seat.Actor, turn = turn }, except: null);
    }

    void Pass(Batch batch)
    {
        lastTurn = Math.Max(lastTurn, batch.end_turn);
        Publish(batch, except: active);
    }

    /// <summary>
    /// The commands of a batch; null when the other games would refuse them. Such a batch must not get into the history, from which nobody could
    /// catch up any more.
    /// </summary>
    static TurnCommand[]? ReadCommands(Batch batch) =>
        Read(() => generator.CreateCommands(batch.command_binary, batch.command_binary_length)) is { } commands
        && Array.TrueForAll(commands, batch.Fits) ? commands : null;

    /// <summary>Notes the player's shot and its end, and decides the battle when that ball is in the cup.</summary>
    void FollowShot(Seat seat, TurnCommand[] commands, long now)
    {
        foreach (var command in commands)
            if (command.type == (int)Commands.StartUserShot) seat.HasShot = true;
            else if (command.type == (int)Commands.EndUserShot && seat.HasShot) seat.EndOfShot ??= command.turn;
            else if (command is CompletedUserShot { completed_game: true } && seat.HasShot) LetWin(seat, now);
    }

    void LetWin(Seat winner, long now)
    {
        Outcome ??= new(winner.PlayerId, IsCutShort: false);
        waitingSince = now;
        // These games would get the history with their own turn, which never comes. Without their place they ask for the result.
        foreach (var late in seats.Where(seat => seat.CatchUp != CatchUp.None))
        {
            late.HasLeft = true;
            late.Peer?.Close();
        }
    }

    /// <summary>Sends the others an empty batch, with enough turns to finish, when the active player leaves after the end of the game.</summary>
    void LetOthersFinish(Seat gone)
    {
        if (gone == active && Outcome != null)
            Pass(new() { clientid = gone.Actor, userid = gone.PlayerId, turn = lastTurn, end_turn = lastTurn + ClosingTurns });
    }

    void Publish(Message message, Seat? except)
    {
        var bytes = message.ToBinary();
        history.Add(bytes);
        endsHistoryWithBatch = message is Batch;
        foreach (var seat in seats.Where(seat => seat != except && seat.CatchUp == CatchUp.None)) Send(seat, bytes);
    }

    void SendHistory(Seat seat)
    {
        // During a shot the others already have the commands for the last turn of the latest batch. An empty batch lets that turn run here too.
        // After the shot that turn must not run. So the end of the shot comes last, and the game ends its turn anew.
        var end = endsHistoryWithBatch && !IsShotOver ? lastTurn + 1 : lastTurn;
        List<byte[]> past = [.. history.Skip(1)];
        if (end > lastTurn) past.Add(new Batch { clientid = seat.Actor, userid = seat.PlayerId, turn = end, end_turn = end }.ToBinary());

        Send(seat, new StartRejoinSimulation { start_turn = 1, end_turn = end });
        List<byte> piece = [];
        foreach (var bytes in past)
        {
            if (piece.Count + bytes.Length > LargestPiece) SendPiece();
            piece.AddRange(bytes);
        }
        SendPiece();
        // The first grant is sent last and on its own, because it starts the catching up.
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

    /// <summary>Lets a player lose who has left or taken too long, unless the battle is decided.</summary>
    void Forfeit(Seat loser) => Outcome ??= new(seats.Find(seat => seat != loser)!.PlayerId, IsCutShort: true);
}
