using kx.multiplay.matchmake;
using kx.multiplay.relay;
using multiplay.matchmake.replication.network.message;
using static kx.multiplay.relay.RelayCodes;
using Kinds = kx.multiplay.relay.RelayFrame.Kinds;

namespace Zarvo.Server;

/// <summary>What the game server has decided about a room before a player creates it.</summary>
/// <param name="Passcode">The code for joining; 0 for a ranked room.</param>
sealed record RoomPlan(string Name, BattleModeRow Mode, MatchingType Type, int Passcode, int StageId);

/// <summary>
/// A room of the relay: who is in it, and what they are told about each other. It does not know about sockets or clocks, so a test can step
/// it by hand. Times are in seconds.
/// </summary>
sealed partial class Room(RoomPlan plan, string? lobby, Random random)
{
    public const int MostBytesOfVisitor = MostBytes / 16;
    const int MostBytes = 4 << 20, FrameOverhead = 256, EntryOverhead = 16 << 10;

    readonly List<Seat> seats = [];
    /// <summary>All who have been here before the battle, by their ids. Who is unwelcome stays out.</summary>
    readonly Dictionary<int, Visitor> visitors = [];
    readonly List<MatchingProperty> properties = Battles.PropertiesOf(plan.Mode);
    readonly int seed = random.Next();
    int lastActor, bytesBeforeBattle;
    bool isOverloaded;

    public RoomPlan Plan => plan;
    public IReadOnlyList<Seat> Seats => seats;
    public bool IsListed { get; set; }

    public Seat? SeatOf(int playerId) => seats.Find(seat => seat.PlayerId == playerId);

    /// <summary>The reason why this player cannot join; 0 when they can.</summary>
    public int ObstacleTo(int playerId) => HasBegun || visitors.GetValueOrDefault(playerId) is { IsUnwelcome: true } ? kRoomClosed
        : seats.Count >= plan.Mode.players ? kRoomFull : 0;

    /// <summary>Whether a single player waits for whoever comes.</summary>
    public bool IsSearch => !HasBegun && plan.Type == MatchingType.eRank && seats.Count == 1;

    public bool SuitsRandomJoin(Peer asker, List<MatchingProperty>? wanted) =>
        IsListed && lobby == asker.Lobby && ObstacleTo(asker.PlayerId) == 0 && seats.TrueForAll(seat => seat.Peer != null)
        && plan.Type == (lobby == Battles.RankLobby ? MatchingType.eRank : MatchingType.eFriend)
        && (wanted == null || HasAll(wanted));

    /// <summary>A search is compared with every room, so one that names more than a room has must not cost much.</summary>
    bool HasAll(List<MatchingProperty> wanted) => wanted.Count <= properties.Count && wanted.TrueForAll(one => properties.Exists(own =>
        (own.matchingPropertyKey, own.matchingPropertyValue) == (one.matchingPropertyKey, one.matchingPropertyValue)));

    /// <param name="operation">The request that is answered: creating or joining a room.</param>
    public void Admit(Peer peer, byte operation)
    {
        var team = Enumerable.Range(0, plan.Mode.teams).MinBy(team => seats.Count(seat => seat.Team == team));
        if (!visitors.TryGetValue(peer.PlayerId, out var visitor)) visitor = visitors[peer.PlayerId] = new();
        Seat seat = new(++lastActor, peer.PlayerId, team, visitor) { Peer = peer };
        seats.Add(seat);
        Answer(seat, operation);
        Announce(kMemberJoined, seat);
        Charge(seat, EntryOverhead);
    }

    /// <summary>Gives a player their place back.</summary>
    /// <param name="request">Tells whether the player's game is still running, and which frames it has received.</param>
    public void Readmit(Seat seat, Peer peer, RelayFrame request)
    {
        seat.Peer = peer;
        peer.Lobby = lobby;
        Charge(seat, EntryOverhead);
        if (request.continues)
        {
            Answer(seat, kJoinRoom);
            seat.Ledger.Confirm(request.confirmed);
            foreach (var frame in seat.Ledger.unconfirmed) peer.Send(frame);
            SendMembers();
            return;
        }

        seat.Ledger = new();
        seat.HasLoaded = seat.HasGivenUp = false;
        seat.CatchUp = history.Count > 0 ? CatchUp.Loading : CatchUp.None;
        Answer(seat, kJoinRoom);
        SendMembers();
        foreach (var member in seats.Where(member => member.Profile != null)) Send(seat, member.Profile!);
        seat.Send(new() { kind = Kinds.CustomEvent, code = (byte)AppEventCode.REJOIN_CODE, actor = seat.Actor });
        if (HasBegun) Send(seat, MakeSetup());
    }

    /// <summary>Notes that the player's connection is lost. The place is kept.</summary>
    public void Lose(Seat seat, long now)
    {
        seat.Peer = null;
        seat.AwaySince = now;
        LetOthersFinish(seat);
        SendMembers();
    }

    /// <summary>Takes the place of a player who has left on purpose or was away for too long. An undecided battle is lost by that.</summary>
    public void Leave(Seat seat, long now)
    {
        if (!HasBegun)
        {
            seats.Remove(seat);
            Announce(kMemberLeft, seat);
            SendMembers();
            return;
        }
        seat.HasLeft = true;
        Lose(seat, now);
        Forfeit(seat);
    }

    /// <summary>Handles a frame that a player sends to the room.</summary>
    public void Take(Seat seat, RelayFrame frame, long now)
    {
        if (!seat.Ledger.Accept(frame)) return;
        Charge(seat, FrameOverhead + (frame.data?.Length ?? 0));
        if (isOverloaded || !HasBegun && PutOutIfUnwelcome(seat, now)) return;
        if (frame.kind == Kinds.SetVisible)
        {
            // Nobody can hide a room: a guest who did that and left would leave its owner waiting for ever.
            if (!frame.visible) return;
            IsListed = true;
            Announce(kPropertiesChanged, seat);
        }
        else if (frame.code == (byte)AppEventCode.DEFAULT_CODE && Read(frame.data) is { } message) Take(seat, message, now);
    }

    /// <summary>
    /// Counts the memory that a frame or an entry takes, and ends a room that takes too much. Each player has a share of their own, so nobody
    /// can use up the other's. Who exceeds it is put out before a battle, and loses during it.
    /// </summary>
    void Charge(Seat seat, int bytes)
    {
        if (HasBegun) seat.BytesInBattle += bytes;
        else
        {
            seat.Visitor.Bytes += bytes;
            bytesBeforeBattle += bytes;
        }
        isOverloaded |= HasBegun ? seat.BytesInBattle > MostBytes / seats.Count : bytesBeforeBattle > MostBytes;
        if (isOverloaded && HasBegun) Forfeit(seat);
    }

    bool PutOutIfUnwelcome(Seat seat, long now)
    {
        if (!seat.Visitor.IsUnwelcome) return false;
        seat.Peer?.Close();
        Leave(seat, now);
        return true;
    }

    void Introduce(Seat seat, UserAssignment profile)
    {
        if (seat.Profile != null || seat.Peer is not { } peer) return;
        profile.clientid = seat.Actor;
        profile.teamid = seat.Team;
        profile.userid = seat.PlayerId;
        // The others look up the real name by the user's id.
        profile.name = $"Name {seat.Actor}";
        profile.rating = (short)peer.Rating;
        profile.grade = (byte)apinetwork.BattleGreadType.eEGrade;
        if (!peer.Characters.Contains(profile.characterid)) profile.characterid = peer.FavouriteCharacter;
        // Clients only check whether all are ready when a profile arrives, so the list of members has to come first.
        SendMembers();
        foreach (var other in seats.Where(other => other.Profile != null)) Send(seat, other.Profile!);
        seat.Profile = profile.ToBinary();
        foreach (var member in seats) Send(member, seat.Profile);
    }

    void Answer(Seat seat, byte operation) => seat.Peer!.Send(new()
    {
        kind = Kinds.Answer, code = operation, name = plan.Name, actor = seat.Actor, places = plan.Mode.players, visible = IsListed,
        values = Actors(), confirmed = seat.Ledger.received, continues = seat.CatchUp != CatchUp.None,
    });

    void Announce(byte code, Seat about)
    {
        foreach (var seat in seats)
            seat.Send(new() { kind = Kinds.RoomEvent, code = code, actor = about.Actor, visible = IsListed, values = Actors() });
    }

    void SendMembers()
    {
        var members = new RoomInformation
        {
            playermax = plan.Mode.players, playercnt = seats.Count, battleid = plan.Mode.battleModeId, stage = plan.StageId, seed = seed,
            clientidlist = [.. seats.Select(seat => (long)seat.Actor)],
            userstate = [.. seats.Select(seat => (byte)((HasBegun ? kStatePlaying : 0) | (seat.Peer == null ? kStateDisconnected : 0)))],
        }.ToBinary();
        foreach (var seat in seats) Send(seat, members);
    }

    int[] Actors() => [.. seats.Select(seat => seat.Actor)];

    static void Send(Seat seat, byte[] message) => seat.Send(new() { kind = Kinds.CustomEvent, data = message });
    static void Send(Seat seat, Message message) => Send(seat, message.ToBinary());

    static Message? Read(byte[]? bytes)
    {
        if (bytes is not { Length: > 0 }) return null;
        var reader = new kx.core.BinaryStream();
        reader.SetBinary(bytes);
        return Read(() => Message.CreateMessage(reader));
    }

    /// <summary>The result of one of the game's own readers; null for bad bytes, for which they throw many kinds of exceptions.</summary>
    static T? Read<T>(Func<T?> read) where T : class
    {
        try { return read(); }
        catch (Exception) { return null; }
    }
}
