using kx.multiplay.relay;

namespace kx.multiplay.matchmake;

/// <summary>A room of the relay: the way into it, its events, and the game's messages through it.</summary>
public sealed class RealtimeMatchMaker(RelayClient client_) : MatchMaker
{
    int max_user_count_;
    string? roomname_;

    public RelayClient client => client_;

    // Set before a room is created or joined.
    public Dictionary<string, string>? properties { private get; set; }
    public int battle_id { private get; set; } = 10;
    public int battle_rule { private get; set; } = 5;
    public int teamcnt { private get; set; } = 4;
    public int stageid { private get; set; }
    public bool visible { private get; set; } = true;
    public int actorid { private get; set; }

    public int GetMaxUserCount() => client_.room?.places ?? max_user_count_;
    /// <summary>The actor numbers of the members; null outside a room.</summary>
    public int[]? GetPlayerList() => client_.room?.members;
    public RelayRoom? GetMyRoom() => client_.room;
    public int GetMyActorID() => actorid;
    public string? GetRoomName() => roomname_;
    public override bool IsRejoin() => client_.is_rejoin;

    public override bool CreateRoom(int user_count, string? roomname)
    {
        max_user_count_ = user_count;
        return Begin(roomname, () => client_.CreateRoom(roomname, user_count, visible, properties, [battle_id, battle_rule, teamcnt, stageid]));
    }

    /// <param name="roomname">Null joins any room that has the properties.</param>
    public override bool JoinRoom(string? roomname) =>
        Begin(roomname, () => roomname == null ? client_.JoinRandomRoom(properties) : client_.JoinRoom(roomname, actorid));

    public override bool DisposeRoom()
    {
        client_.LeaveRoom();
        client_.on_custom_event = null;
        client_.on_answer = null;
        client_.on_room_event = null;
        phase_ = null;
        return true;
    }

    public void SearchAgain() => client_.SearchAgain(properties);

    public bool SetRoomVisible(bool visible) => client_.SetRoomVisible(visible);

    public override bool SendBinary(byte[]? binary, int binary_length) =>
        binary != null && binary_length > 0 && client_.RaiseEvent((byte)AppEventCode.DEFAULT_CODE, binary[..binary_length]);

    /// <summary>Feeds in a message as if the room had sent it.</summary>
    public bool OnNotifyRecvPacket(byte[]? binary, int binary_length) => NotifyRecvPacket(binary, binary_length);

    /// <param name="request">Tried in every frame until the client accepts it.</param>
    bool Begin(string? roomname, Func<bool> request)
    {
        roomname_ = roomname;
        client_.on_custom_event = OnRecvEvent;
        client_.on_answer = OnCreateJoinEvent;
        client_.on_room_event = OnRoomEvent;
        phase_ = () =>
        {
            if (request()) phase_ = null;
        };
        return true;
    }

    void OnCreateJoinEvent(byte code, string? roomname, int errorcode)
    {
        if (errorcode != 0) NotifyFailedToLoginRoom(errorcode);
        else
        {
            roomname_ = roomname;
            actorid = client_.room!.actor;
            NotifyCreatedRoom();
        }
    }

    void OnRoomEvent(byte code, int actorid)
    {
        if (code is RelayCodes.kPropertiesChanged or RelayCodes.kMemberLeft || code == RelayCodes.kMemberJoined && !IsRejoin())
            onroomevent_?.Invoke(code, actorid);
    }

    void OnRecvEvent(byte code, int actorid, byte[]? data)
    {
        if (code == (byte)AppEventCode.REJOIN_CODE) onroomevent_?.Invoke(code, actorid);
        else if (code == (byte)AppEventCode.DEFAULT_CODE && data is { Length: > 0 }) NotifyRecvPacket(data, data.Length);
    }
}
