using kx.multiplay.relay;
using static kx.multiplay.relay.RelayCodes;
using Kinds = kx.multiplay.relay.RelayFrame.Kinds;

namespace Zarvo.Server;

/// <summary>All rooms of a server and the connections to them. Rooms exist only in memory. Any thread may call it.</summary>
/// <param name="settle">Stores the result of a battle. It is called once for each battle and must not block.</param>
sealed class Relay(TimeProvider time, Func<Room, Task> settle)
{
    /// <summary>How long, in seconds, a player who has found no ranked room may take to create one, while others wait for it.</summary>
    const int CreatingSeconds = 5;
    /// <summary>After so many seconds nobody waits any longer for the rooms of others, who may never create any.</summary>
    const int WaitingSeconds = 10;

    readonly Lock gate = new();
    readonly Random random = new();
    readonly Dictionary<int, Peer> peers = [];
    /// <summary>The rooms that the game server has planned and that do not exist yet, by the player who may create them.</summary>
    readonly Dictionary<int, RoomPlan> plans = [];
    /// <summary>All rooms by their names, the oldest first.</summary>
    readonly OrderedDictionary<string, Room> rooms = [];
    readonly Dictionary<int, Room> roomOfPlayer = [];
    readonly Dictionary<Room, TaskCompletionSource> settlements = [];
    // Two players who ask at the same time would each create a ranked room and wait for ever. So the second one waits for the room of the first.
    (int Player, long Until) creator;
    readonly List<(Peer Peer, RelayFrame Request, long Until)> waitingForCreator = [];

    /// <summary>Seconds that only run forwards, so that a change of the machine's clock cannot decide a battle.</summary>
    long Now => time.GetTimestamp() / time.TimestampFrequency;

    /// <summary>Adds a player's connection, and ends any older one of the same player.</summary>
    public void Connect(Peer peer)
    {
        lock (gate)
        {
            EndConnection(peer.PlayerId);
            peers[peer.PlayerId] = peer;
            peer.Send(new() { kind = Kinds.Connected });
        }
    }

    /// <summary>Closes the player's connection, if there is one. Their place is kept.</summary>
    public void EndConnection(int playerId)
    {
        lock (gate)
        {
            if (!peers.TryGetValue(playerId, out var peer)) return;
            Disconnect(peer);
            peer.Close();
        }
    }

    public void Disconnect(Peer peer)
    {
        lock (gate)
        {
            if (peers.GetValueOrDefault(peer.PlayerId) != peer) return;
            peers.Remove(peer.PlayerId);
            waitingForCreator.RemoveAll(waiting => waiting.Peer == peer);
            Change(peer, (room, seat) => room.Lose(seat, Now));
        }
    }

    public void Take(Peer peer, RelayFrame frame)
    {
        lock (gate)
        {
            if (peers.GetValueOrDefault(peer.PlayerId) != peer) return;
            switch (frame.kind)
            {
                case Kinds.JoinLobby:
                    peer.Lobby = frame.name;
                    peer.Send(new() { kind = Kinds.JoinedLobby });
                    break;
                case Kinds.Create:
                    Create(peer, frame);
                    break;
                case Kinds.Join:
                    Join(peer, frame);
                    break;
                case Kinds.JoinRandom:
                    waitingForCreator.RemoveAll(waiting => waiting.Peer == peer);
                    JoinRandom(peer, frame, Now + WaitingSeconds);
                    break;
                case Kinds.Leave:
                    waitingForCreator.RemoveAll(waiting => waiting.Peer == peer);
                    Change(peer, (room, seat) => room.Leave(seat, Now));
                    peer.Send(new() { kind = Kinds.Left });
                    break;
                case Kinds.FindFriends:
                    peer.Send(new() { kind = Kinds.FindFriends, values = [.. (frame.values ?? []).Where(peers.ContainsKey)] });
                    break;
                case Kinds.SetVisible or Kinds.CustomEvent:
                    Change(peer, (room, seat) => room.Take(seat, frame, Now));
                    break;
            }
        }
    }

    /// <summary>Checks all deadlines. It has to be called about once a second.</summary>
    public void Tick()
    {
        lock (gate)
        {
            foreach (var room in rooms.Values.ToList()) Change(room, () => room.CheckDeadlines(Now));
            RetryWaiting();
        }
    }

    /// <summary>Plans a room that only this player may create.</summary>
    public RoomPlan Plan(int owner, BattleModeRow mode, MatchingType type, int stageId)
    {
        lock (gate)
        {
            var passcode = 0;
            while (type == MatchingType.eFriend && (passcode == 0 || plans.Values.Concat(rooms.Values.Select(room => room.Plan)).Any(HasPasscode)))
                passcode = System.Security.Cryptography.RandomNumberGenerator.GetInt32(10_000, 100_000);
            return plans[owner] = new(Secret.New(), mode, type, passcode, stageId);

            bool HasPasscode(RoomPlan plan) => plan.Passcode == passcode;
        }
    }

    /// <summary>The room with this passcode; null when there is none that the player can join.</summary>
    public RoomPlan? Search(int passcode, int playerId)
    {
        lock (gate)
            return rooms.Values.FirstOrDefault(room => passcode != 0 && room.Plan.Passcode == passcode && room.ObstacleTo(playerId) == 0)?.Plan;
    }

    /// <summary>
    /// Reads something from the player's room and place while the battle is undecided. The default when the player has no such room.
    /// </summary>
    public T? Inspect<T>(int playerId, Func<Room, Seat, T> look)
    {
        lock (gate) return roomOfPlayer.GetValueOrDefault(playerId) is { Outcome: null } room ? look(room, room.SeatOf(playerId)!) : default;
    }

    /// <summary>Notes that the player gives up the running battle; false when there is none.</summary>
    public bool NoteGivingUp(int playerId) => Inspect(playerId, (room, seat) => seat.HasGivenUp = room.HasBegun);

    /// <summary>Removes the player from their room, and drops the room planned for them.</summary>
    public void Forget(int playerId)
    {
        lock (gate)
        {
            plans.Remove(playerId);
            GiveUpPlace(playerId);
        }
    }

    /// <summary>Ends when the player's battle is settled, which may never happen, or at once when there is none.</summary>
    public Task WaitForSettlement(int playerId)
    {
        lock (gate) return roomOfPlayer.GetValueOrDefault(playerId) is { HasBegun: true } room ? settlements[room].Task : Task.CompletedTask;
    }

    void Create(Peer peer, RelayFrame request)
    {
        if (plans.GetValueOrDefault(peer.PlayerId) is not { } plan || plan.Name != request.name)
        {
            Refuse(peer, kCreateRoom, kNotAllowed);
            return;
        }
        plans.Remove(peer.PlayerId);
        var room = rooms[plan.Name] = new(plan, peer.Lobby, random) { IsListed = request.visible };
        settlements[room] = new(TaskCreationOptions.RunContinuationsAsynchronously);
        Admit(room, peer, kCreateRoom);
        if (peer.Lobby == Battles.RankLobby) creator = default;
        RetryWaiting();
    }

    void Join(Peer peer, RelayFrame request)
    {
        var room = rooms.GetValueOrDefault(request.name ?? "");
        var seat = room?.SeatOf(peer.PlayerId);
        if (room == null || request.actor > 0 && seat == null && !room.HasBegun) Refuse(peer, kJoinRoom, kRoomDoesNotExist);
        else if (seat is { Peer: null, HasLeft: false } && roomOfPlayer.GetValueOrDefault(peer.PlayerId) == room && request.actor == seat.Actor
            && (room.Outcome == null || request.continues))
            Change(room, () => room.Readmit(seat, peer, request));
        else if (room.ObstacleTo(peer.PlayerId) is > 0 and var why) Refuse(peer, kJoinRoom, why);
        else if (request.actor > 0 || seat != null) Refuse(peer, kJoinRoom, kNotAllowed);
        else Admit(room, peer, kJoinRoom);
    }

    void JoinRandom(Peer peer, RelayFrame request, long until)
    {
        // Who already waits in a room moves only to an older one. So two who both search do not miss each other, and nobody can draw others
        // from one new room into the next.
        var own = RoomOf(peer);
        if (own is not { IsSearch: false }
            && rooms.Values.TakeWhile(room => room != own).FirstOrDefault(room => room.SuitsRandomJoin(peer, request.properties)) is { } found)
        {
            Admit(found, peer, kJoinRandomRoom);
            return;
        }
        if (own == null && peer.Lobby == Battles.RankLobby)
        {
            waitingForCreator.Add((peer, request, until));
            if (creator.Player != peer.PlayerId && Now < creator.Until && Now < until) return;
            // Whoever was to create a room and asks again instead now waits behind all others. Else one client could keep them waiting for ever.
            peer = waitingForCreator[0].Peer;
            waitingForCreator.RemoveAt(0);
            creator = (peer.PlayerId, Now + CreatingSeconds);
        }
        Refuse(peer, kJoinRandomRoom, kNoRandomMatch);
    }

    void RetryWaiting()
    {
        var waiting = waitingForCreator.ToList();
        waitingForCreator.Clear();
        foreach (var (peer, request, until) in waiting) JoinRandom(peer, request, until);
    }

    void Admit(Room room, Peer peer, byte operation)
    {
        GiveUpPlace(peer.PlayerId);
        roomOfPlayer[peer.PlayerId] = room;
        Change(room, () => room.Admit(peer, operation));
    }

    void GiveUpPlace(int playerId)
    {
        if (roomOfPlayer.Remove(playerId, out var room)) Change(room, () => room.Leave(room.SeatOf(playerId)!, Now));
    }

    /// <summary>The room that this connection is in; null when there is none.</summary>
    Room? RoomOf(Peer peer) =>
        roomOfPlayer.GetValueOrDefault(peer.PlayerId) is { } room && room.SeatOf(peer.PlayerId)?.Peer == peer ? room : null;

    void Change(Peer peer, Action<Room, Seat> change)
    {
        if (RoomOf(peer) is { } room) Change(room, () => change(room, room.SeatOf(peer.PlayerId)!));
    }

    /// <summary>Changes a room and handles what follows from that: players who have left, a decided battle, a room that is over.</summary>
    void Change(Room room, Action change)
    {
        var members = room.Seats.ToList();
        var wasDecided = room.Outcome != null;
        change();
        if (!wasDecided && room.Outcome != null)
        {
            var settled = settlements[room];
            settle(room).ContinueWith(_ => settled.SetResult(), TaskScheduler.Default);
        }
        foreach (var seat in room.IsOver ? members.Union(room.Seats) : members.Except(room.Seats))
            if (roomOfPlayer.GetValueOrDefault(seat.PlayerId) == room) roomOfPlayer.Remove(seat.PlayerId);
        if (!room.IsOver) return;
        rooms.Remove(room.Plan.Name);
        settlements.Remove(room);
        foreach (var seat in room.Seats) seat.Peer?.Close();
    }

    static void Refuse(Peer peer, byte operation, int error) => peer.Send(new() { kind = Kinds.Answer, code = operation, error = error });
}
