using apinetwork;

namespace kx.multiplay.relay;

/// <summary>
/// One message on the socket between a client and the relay. Shared with the server; the order of the fields is the form on the wire.
/// </summary>
/// <remarks>
/// What happens inside a room is numbered, and kept until the other side has confirmed it. So a new connection goes on exactly
/// where a lost one ended.
/// </remarks>
public sealed class RelayFrame
{
    public const string kPath = "/relay", kUserHeader = "Zarvo-User", kSessionHeader = "Zarvo-Session";
    public const int kLargest = 64 << 10;

    public Kinds kind;
    /// <summary>The place of the frame in the traffic of its room, counted from 1; 0 for a frame outside of a room.</summary>
    public int number;
    /// <summary>The highest number that the sender has received.</summary>
    public int confirmed;
    /// <summary>The operation that is answered, or the code of an event.</summary>
    public byte code;
    public int error, actor, places;
    /// <summary>The name of a lobby or a room.</summary>
    public string? name;
    public bool visible;
    /// <summary>In a join: the client's game is still running. In its answer: the client has turns to catch up on.</summary>
    public bool continues;
    /// <summary>In a request for a room: battle, rule, teams and stage. From the relay: the actor numbers of the members.</summary>
    public int[]? values;
    public List<MatchingProperty>? properties;
    public byte[]? data;

    public enum Kinds
    {
        Unknown,
        // From a client.
        JoinLobby, Create, Join, JoinRandom, SetVisible, Leave,
        // Both ways.
        CustomEvent,
        // From the relay.
        Connected, JoinedLobby, Answer, RoomEvent, Left,
        // Both ways: user ids, and in the answer those of them who are connected.
        FindFriends,
    }
}

/// <summary>The numbers of the relay's operations, events and errors.</summary>
public static class RelayCodes
{
    public const byte kJoinRandomRoom = 225, kJoinRoom = 226, kCreateRoom = 227;
    public const byte kPropertiesChanged = 253, kMemberLeft = 254, kMemberJoined = 255;
    public const int kRoomDoesNotExist = 32758, kNoRandomMatch = 32760, kRoomClosed = 32764, kRoomFull = 32765, kNotAllowed = 32766;

    /// <summary>The most users that one search may name.</summary>
    public const int kMostFriends = 100;

    /// <summary>Bits of a member's state.</summary>
    public const byte kStatePlaying = 0x10, kStateDisconnected = 0x80;
}

/// <summary>One side's count of a room's traffic, and what it has sent that is not confirmed yet.</summary>
public sealed class RelayLedger
{
    readonly Queue<RelayFrame> unconfirmed_ = [];
    int sent_;

    public int received { get; private set; }
    public IReadOnlyCollection<RelayFrame> unconfirmed => unconfirmed_;

    /// <summary>Numbers a frame that is about to be sent, and keeps it.</summary>
    public RelayFrame Enter(RelayFrame frame)
    {
        frame.number = ++sent_;
        frame.confirmed = received;
        unconfirmed_.Enqueue(frame);
        return frame;
    }

    public void Confirm(int number)
    {
        while (unconfirmed_.TryPeek(out var first) && first.number <= number) unconfirmed_.Dequeue();
    }

    /// <summary>Counts a frame that has arrived; false when it is not the next one.</summary>
    public bool Accept(RelayFrame frame)
    {
        if (frame.number != received + 1) return false;
        received++;
        Confirm(frame.confirmed);
        return true;
    }
}
