using kx.multiplay.matchmake;
using kx.multiplay.relay;
using States = kx.multiplay.relay.RelayClient.States;

namespace kx.multiplay.gamemanagement.lobby;

/// <summary>A session with the relay. It owns one room at a time, and connects that room to the client worker of the battle.</summary>
public sealed class RealtimeLobby : Lobby
{
    readonly RelayClient client_;

    public RealtimeLobby(RelayClient client)
    {
        client_ = client;
        client.on_friend_list = OnFindFriend;
    }

    public delegate void FindFriendEvent(bool ok);

    public FindFriendEvent? onfindfriendevent_ { private get; set; }

    /// <summary>The lobby in which random joins look for rooms; null for none.</summary>
    public string? LobbyName { private get; set; }

    public override bool connected => client_.connected;

    RealtimeMatchMaker? room => (RealtimeMatchMaker?)matchmaker_;

    public override bool Term()
    {
        ForgetRoom();
        client_.Disconnect();
        phase_ = null;
        return true;
    }

    public override bool RequestLogin()
    {
        Morsk.Assert(!login_, "already logged in");
        return Connect(() =>
        {
            if (LobbyName == null) phase_ = NotifyLoginedLobby;
            else if (client_.JoinLobby(LobbyName)) WaitFor(States.JoinedLobby, () => phase_ = NotifyLoginedLobby);
        });
    }

    public override bool RequestLogout()
    {
        Morsk.Assert(login_, "not logged in");
        DisposeRoom();
        return true;
    }

    public override bool CreateRoom(int user_count, string? roomname) => Open(new(client_), room => room.CreateRoom(user_count, roomname));

    public bool CreateRoom(
        int user_count, string? roomname, int battleid, int battlerule, int teamcnt, int stageid,
            bool visible, Dictionary<string, string>? properties)
    {
        var room = new RealtimeMatchMaker(client_)
        {
            battle_id = battleid, battle_rule = battlerule, teamcnt = teamcnt, stageid = stageid, visible = visible, properties = properties,
        };
        return Open(room, room => room.CreateRoom(user_count, roomname));
    }

    public override bool JoinRoom(int user_count, string? roomname) => JoinRoom(roomname, 0);
    /// <summary>Joins any room of this lobby that has the properties.</summary>
    public bool JoinRoom(Dictionary<string, string>? properties) => Open(new(client_) { properties = properties }, room => room.JoinRoom(null));
    public bool JoinRoom(string? roomname, int actorid) => Open(new(client_) { actorid = actorid }, room => room.JoinRoom(roomname));

    /// <summary>Connects again and asks for a place that the player had. The room's handlers tell the outcome.</summary>
    public bool Rejoin(string? roomname, int actorid) => room is { } lost && !connected && Connect(() =>
    {
        phase_ = null;
        lost.actorid = actorid;
        lost.JoinRoom(roomname);
    });

    public override bool Reconnect() => room?.GetMyRoom() is { } lost && Rejoin(lost.name, lost.actor);

    /// <summary>Leaves the room and logs out. Always false: the outcome is the logout notice.</summary>
    public override bool DisposeRoom()
    {
        ForgetRoom();
        phase_ = () =>
        {
            // The relay confirms that the place is free, so that the game server, which is asked next, knows it too.
            if (client_.state == States.Leaving) return;
            client_.Disconnect();
            NotifyLogoutLobby();
        };
        return false;
    }

    public void SendBinary(byte[] binary, int binary_length) => matchmaker_?.SendBinary(binary, binary_length);

    /// <summary>Asks which of these users are connected; the event follows, and then <see cref="GetFrinedList"/> has the answer.</summary>
    public bool FindFriends(int[] userid) => login_ && client_.FindFriends(userid);
    public IReadOnlyList<int> GetFrinedList() => client_.friend_list;

    void OnFindFriend(int code) => onfindfriendevent_?.Invoke(code == 0);

    bool Connect(Action then)
    {
        WaitFor(States.Connected, then);
        return client_.Connect();
    }

    void WaitFor(States state, Action then) => phase_ = () =>
    {
        if (client_.state == States.Disconnected) NotifyFailedToLoginLobby();
        else if (client_.state == state) then();
    };

    bool Open(RealtimeMatchMaker room, Func<RealtimeMatchMaker, bool> request)
    {
        if (matchmaker_ != null || !room.Init() || !request(room)) return false;
        SetMatchMaker(room);
        if (kernel.Global.clientworker?.networkhost is not { } host) return true;
        room.recv_packet_event += host.NotifyRecvPacket;
        host.SendBinary = SendBinary;
        return true;
    }

    void ForgetRoom()
    {
        if (room == null) return;
        room.DisposeRoom();
        if (kernel.Global.clientworker?.networkhost is { } host)
        {
            room.recv_packet_event -= host.NotifyRecvPacket;
            host.SendBinary = null;
        }
        ResetMatchMaker();
    }
}
