using System.Diagnostics;
using apinetwork;
using kx.core;
using Zarvo.Engine;
using Kinds = kx.multiplay.relay.RelayFrame.Kinds;

namespace kx.multiplay.relay;

/// <summary>The room that a client is in.</summary>
public sealed class RelayRoom(string name, int actor, int places)
{
    public string name { get; } = name;
    /// <summary>This client's number in the room.</summary>
    public int actor { get; } = actor;
    public int places { get; } = places;
    /// <summary>Random joins may find it.</summary>
    public bool visible { get; internal set; }
    /// <summary>The actor numbers of all members, the oldest first.</summary>
    public int[] members { get; internal set; } = [];

    internal RelayLedger ledger { get; } = new();
}

/// <summary>The game's connection to the relay. Its callbacks run only inside <see cref="Service"/>.</summary>
public sealed class RelayClient
{
    /// <summary>A client that has lost its room tries for this long to reach the relay again.</summary>
    const double kReturnSeconds = 30, kSecondsBetweenTries = 1;

    MessageSocket? socket_;
    long first_try_, last_try_;

    public enum States { Connecting = 1, Connected = 2, JoiningLobby = 4, JoinedLobby = 5, Joining = 9, Joined = 10, Leaving = 11, Disconnected = 16 }

    /// <summary>The relay's host and port.</summary>
    public string? address { get; set; }
    public string user_id { get; set; } = "";
    /// <summary>The time from one ping to the next, in milliseconds.</summary>
    public int ping_interval { get; set; } = 1000;

    public States state { get; private set; } = States.Disconnected;
    public bool connected => state is not (States.Disconnected or States.Connecting);
    /// <summary>The connection ended without being asked to.</summary>
    public bool was_dropped { get; private set; }
    /// <summary>The room that the client is in. It stays while the connection is lost, for as long as a return is possible.</summary>
    public RelayRoom? room { get; private set; }
    /// <summary>This client is asking for its old place, or has got it in a battle on which it must catch up.</summary>
    public bool is_rejoin { get; private set; }

    /// <summary>Gets an event of the game: its code, the sender's actor number and the content.</summary>
    public Action<byte, int, byte[]?>? on_custom_event { get; set; }
    /// <summary>Gets the answer to a request: the operation, the room's name and an error code, which is 0 for success.</summary>
    public Action<byte, string?, int>? on_answer { get; set; }
    /// <summary>Gets an event of the room: its code and the actor number of the member.</summary>
    public Action<byte, int>? on_room_event { get; set; }

    /// <summary>Called when a search for friends has ended, with an error code, which is 0 for success.</summary>
    public Action<int>? on_friend_list { get; set; }
    /// <summary>The users of the latest search who were connected to the relay.</summary>
    public IReadOnlyList<int> friend_list { get; private set; } = [];

    public bool Connect()
    {
        if (state != States.Disconnected || string.IsNullOrEmpty(address)) return false;
        state = States.Connecting;
        was_dropped = false;
        first_try_ = Stopwatch.GetTimestamp();
        OpenSocket();
        return true;
    }

    /// <summary>Gives up the place in the room, if any, and ends the connection.</summary>
    public void Disconnect()
    {
        LeaveRoom();
        socket_?.Close();
        socket_ = null;
        state = States.Disconnected;
        was_dropped = false;
    }

    /// <summary>Cuts the connection without a word. The relay keeps the place for a while, as after a crash.</summary>
    public void Abort() => socket_?.Dispose();

    public bool JoinLobby(string name) => state == States.Connected && Ask(States.JoiningLobby, new() { kind = Kinds.JoinLobby, name = name });

    /// <param name="values">Battle, rule, teams and stage.</param>
    public bool CreateRoom(string? name, int places, bool visible, Dictionary<string, string>? properties, int[] values) =>
        AskForRoom(new() { kind = Kinds.Create, name = name, places = places, visible = visible, properties = ToList(properties), values = values });

    public bool JoinRandomRoom(Dictionary<string, string>? properties) =>
        AskForRoom(new() { kind = Kinds.JoinRandom, properties = ToList(properties) });

    /// <summary>
    /// Searches while this client already waits in a room. It stays there until the relay finds somebody who has waited for longer, and moves it.
    /// </summary>
    public void SearchAgain(Dictionary<string, string>? properties)
    {
        if (state == States.Joined) Send(new() { kind = Kinds.JoinRandom, properties = ToList(properties) });
    }

    /// <param name="actor">The number that this player had in the room; 0 for a new member.</param>
    public bool JoinRoom(string name, int actor)
    {
        if (room?.name != name || room.actor != actor) room = null;
        is_rejoin |= actor > 0 && room == null;
        return AskForRoom(new() { kind = Kinds.Join, name = name, actor = actor, continues = room != null, confirmed = room?.ledger.received ?? 0 });
    }

    public void LeaveRoom()
    {
        if (state is States.Joined or States.Joining) Ask(States.Leaving, new() { kind = Kinds.Leave });
        room = null;
        is_rejoin = false;
    }

    public bool FindFriends(int[] user_ids) =>
        connected && user_ids.Length <= RelayCodes.kMostFriends && Ask(state, new() { kind = Kinds.FindFriends, values = user_ids });

    public bool SetRoomVisible(bool visible) => SendInRoom(new() { kind = Kinds.SetVisible, visible = visible });
    public bool RaiseEvent(byte code, byte[] data) => SendInRoom(new() { kind = Kinds.CustomEvent, code = code, data = data });

    /// <summary>Hands out what has arrived.</summary>
    public void Service()
    {
        while (socket_ != null && socket_.TryReceive(out var bytes))
        {
            if (SerializeIF<RelayFrame>.Deserialize(bytes) is not { } frame)
            {
                // All later frames would be out of turn. The next connection gets this one again.
                Abort();
                continue;
            }
            Take(frame);
            // Whoever hears the answer needs the rest of this frame to subscribe to the room's events.
            if (frame.kind == Kinds.Answer) return;
        }
        if (socket_ is { HasEnded: true }) OnLost();
    }

    void Take(RelayFrame frame)
    {
        switch (frame.kind)
        {
            case Kinds.Connected when state == States.Connecting:
            case Kinds.Left when state == States.Leaving:
                state = States.Connected;
                break;
            case Kinds.JoinedLobby when state == States.JoiningLobby:
                state = States.JoinedLobby;
                break;
            case Kinds.FindFriends:
                friend_list = frame.values ?? [];
                on_friend_list?.Invoke(frame.error);
                break;
            case Kinds.Answer when state == States.Joining || state == States.Joined && frame.error == 0:
                TakeAnswer(frame);
                break;
            case Kinds.RoomEvent when room?.ledger.Accept(frame) == true:
                room.visible = frame.visible;
                room.members = frame.values ?? [];
                on_room_event?.Invoke(frame.code, frame.actor);
                break;
            case Kinds.CustomEvent when room?.ledger.Accept(frame) == true:
                on_custom_event?.Invoke(frame.code, frame.actor, frame.data);
                break;
        }
    }

    void TakeAnswer(RelayFrame answer)
    {
        if (answer.error != 0)
        {
            state = States.Connected;
            room = null;
            is_rejoin = false;
        }
        else
        {
            // In a room, the answer is that to another search, and leads into the next one.
            if (room == null || state == States.Joined)
            {
                room = new(answer.name ?? "", answer.actor, answer.places);
                is_rejoin = answer.continues;
            }
            state = States.Joined;
            room.visible = answer.visible;
            room.members = answer.values ?? [];
            room.ledger.Confirm(answer.confirmed);
            foreach (var frame in room.ledger.unconfirmed) Send(frame);
        }
        on_answer?.Invoke(answer.code, answer.name, answer.error);
    }

    void OnLost()
    {
        var is_returning = state == States.Connecting && room != null;
        if (is_returning && socket_!.RefusedWith == 0 && Stopwatch.GetElapsedTime(first_try_).TotalSeconds < kReturnSeconds)
        {
            if (Stopwatch.GetElapsedTime(last_try_).TotalSeconds >= kSecondsBetweenTries) OpenSocket();
            return;
        }
        if (is_returning) room = null;
        socket_ = null;
        state = States.Disconnected;
        was_dropped = true;
    }

    void OpenSocket()
    {
        var scheme = Define.ServerAddress?.StartsWith("http://") == true ? "ws" : "wss";
        var headers = new Dictionary<string, string>
        {
            [RelayFrame.kUserHeader] = user_id,
            [RelayFrame.kSessionHeader] = ActiveSession.Auth.GetData().sessionId,
        };
        socket_ = new($"{scheme}://{address}{RelayFrame.kPath}", headers, TimeSpan.FromMilliseconds(ping_interval));
        last_try_ = Stopwatch.GetTimestamp();
    }

    bool AskForRoom(RelayFrame request) => state is States.Connected or States.JoinedLobby && Ask(States.Joining, request);

    bool Ask(States next, RelayFrame request)
    {
        state = next;
        Send(request);
        return true;
    }

    /// <summary>Sends a frame inside the room. While the connection is lost, the frame waits for the next one.</summary>
    bool SendInRoom(RelayFrame frame)
    {
        room?.ledger.Enter(frame);
        if (state == States.Joined) Send(frame);
        return room != null;
    }

    void Send(RelayFrame frame) => socket_?.Send(SerializeIF<RelayFrame>.Serialize(frame)!);

    static List<MatchingProperty>? ToList(Dictionary<string, string>? properties) =>
        properties?.Select(pair => new MatchingProperty { matchingPropertyKey = pair.Key, matchingPropertyValue = pair.Value }).ToList();
}
