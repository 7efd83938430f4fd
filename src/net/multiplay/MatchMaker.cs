namespace kx.multiplay.matchmake;

public delegate void OnLoginedRoom();
public delegate void OnFailedToLoginRoom(int errorcode);
public delegate void OnRecvPacket(byte[] binary, int binary_length);
public delegate void RoomEvent(byte code, int actorid);

/// <summary>The codes of the game's own events in a room.</summary>
public enum AppEventCode : byte { DEFAULT_CODE, REJOIN_CODE }

/// <summary>One room, and the way into it.</summary>
public interface IMatchMaker
{
    // One handler each; a new one replaces the old.
    OnLoginedRoom? logined_room_event { set; }
    OnFailedToLoginRoom? failed_to_login_room_event { set; }

    bool Init();
    bool Term();
    void Process();
    bool CreateRoom(int user_count, string? roomname);
    bool DisposeRoom();
    bool JoinRoom(string? roomname);
    bool SendBinary(byte[]? binary, int binary_length);
    /// <summary>Whether this client is returning to a room that it had lost.</summary>
    bool IsRejoin();
}

/// <summary>What all rooms share: their handlers and the step that they are in.</summary>
public abstract class MatchMaker : IMatchMaker
{
    public event OnRecvPacket? recv_packet_event;

    /// <summary>Hears of members who come, go or return, and of changed properties.</summary>
    public RoomEvent? onroomevent_ { get; set; }
    public OnLoginedRoom? logined_room_event { private get; set; }
    public OnFailedToLoginRoom? failed_to_login_room_event { private get; set; }

    /// <summary>What the next frame does.</summary>
    protected Action? phase_ { get; set; }

    public virtual bool Init() => true;
    public virtual bool Term() => true;
    public abstract bool CreateRoom(int user_count, string? roomname);
    public abstract bool DisposeRoom();
    public abstract bool JoinRoom(string? roomname);
    public abstract bool SendBinary(byte[]? binary, int binary_length);
    public virtual bool IsRejoin() => false;

    public void Process() => phase_?.Invoke();

    // These two end the step first, so that their handlers may make the next request.

    protected void NotifyCreatedRoom()
    {
        phase_ = null;
        logined_room_event?.Invoke();
    }

    protected void NotifyFailedToLoginRoom(int errorcode)
    {
        phase_ = null;
        failed_to_login_room_event?.Invoke(errorcode);
    }

    protected bool NotifyRecvPacket(byte[]? binary, int binary_length)
    {
        Morsk.Assert(binary != null && binary_length > 0, "Invalid variables");
        recv_packet_event?.Invoke(binary, binary_length);
        return true;
    }
}
