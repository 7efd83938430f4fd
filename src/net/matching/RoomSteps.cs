using kx.multiplay.gamemanagement;
using kx.multiplay.gamemanagement.lobby;
using static kx.multiplay.relay.RelayCodes;
using Protocol = kx.multiplay.gamemanagement.Multiplayer.RealtimeSetting.ConnectionProtocol;

namespace multiplay;

/// <summary>
/// Logs the player into the relay and a room there, and out again. It survives one lost connection. After a failure it
/// leaves room and lobby before it reports.
/// </summary>
public abstract class LoginLobby
{
    const int RECONNECT_MAX = 1, kLoginFailed = 2;

    int retrycnt_, reconnectcnt_;
    NotificationType notification_;

    public enum NotificationType { NONE, OK, ERROR, ERROR_EXTERNAL, LOGOUT, RANDOMMATCH_NOTFOUND, ROOMFULL, ROOMCLOSE }

    /// <summary>How often the login is tried; 0 also means once.</summary>
    public int RetryMax { private get; set; }
    public string? LobbyName { private get; set; }
    public string? RoomName { protected get; set; }
    /// <summary>The player's number in the room. Without it a lost connection is given up.</summary>
    public int ActorID { protected get; set; }
    public int Error { get; private set; }

    /// <summary>What has happened; reading it clears it.</summary>
    public NotificationType Notification
    {
        get
        {
            var taken = notification_;
            notification_ = NotificationType.NONE;
            return taken;
        }
    }

    static Multiplayer Network => kernel.Global.multiplayer!;
    static RealtimeLobby? Lobby => Network.GetLobby() as RealtimeLobby;

    /// <param name="address">Host and port.</param>
    public bool Login(string? address, bool tcp)
    {
        Network.onerrorevent_ = ErrorEvent;
        reconnectcnt_ = 0;
        Error = 0;
        if (address != null)
            Network.SetRealtimeSetting(new() { address_ = address, id_ = $"{state.User.GetUserId()}", protocol = tcp ? Protocol.TCP : Protocol.UDP });
        Network.Init(Multiplayer.TNetworkMode.kRealtime);
        Network.CreateLobby(LobbyName);
        if (LobbyLoginStart()) return true;
        Finish(NotificationType.ERROR);
        return false;
    }

    public void Leave() => ClearMultiplayer(NotificationType.LOGOUT);

    /// <summary>Leaves because of a failure elsewhere. True when there was no room, so that all is done already.</summary>
    public bool ErrorLogout() => ClearMultiplayer(NotificationType.ERROR_EXTERNAL);

    /// <summary>Stops watching the connection. Lobby and room stay, for the game.</summary>
    public virtual void Term()
    {
        if (kernel.Global.multiplayer?.onerrorevent_ == ErrorEvent) Network.onerrorevent_ = null;
    }

    /// <summary>Asks the lobby for the room.</summary>
    protected abstract bool RequestRoom(RealtimeLobby lobby);

    protected virtual NotificationType JoinError(int errorcode) => NotificationType.ERROR;

    bool LobbyLoginStart()
    {
        if (Lobby is not { } lobby || !lobby.RequestLogin()) return false;
        lobby.logined_lobby_event = LoginedLobby;
        lobby.failed_to_login_lobby_event = LoginLobbyError;
        return true;
    }

    void LoginedLobby()
    {
        var lobby = Lobby!;
        lobby.logined_lobby_event = null;
        lobby.failed_to_login_lobby_event = null;
        if (!RequestRoom(lobby))
        {
            ClearMultiplayer(NotificationType.ERROR);
            return;
        }
        lobby.GetMatchMaker()!.logined_room_event = () => notification_ = NotificationType.OK;
        lobby.GetMatchMaker()!.failed_to_login_room_event = errorcode => ClearMultiplayer(JoinError(Error = errorcode));
    }

    void LoginLobbyError()
    {
        Error = kLoginFailed;
        if (++retrycnt_ >= RetryMax || !LobbyLoginStart()) ClearMultiplayer(NotificationType.ERROR);
    }

    void ErrorEvent()
    {
        // Before there is a room, the lobby reports the failed login itself.
        if (Lobby?.GetMatchMaker() == null) return;
        kx.Log.Debug(kx.Log.kMultiplayChannel, "ErrorEvent Dissconect");
        if (!Reconnect()) ClearMultiplayer(NotificationType.ERROR);
    }

    bool Reconnect()
    {
        if (reconnectcnt_++ >= RECONNECT_MAX || ActorID <= 0 || RoomName == null) return false;
        var lobby = Lobby!;
        var room = Lobby!.GetMatchMaker()!;
        lobby.failed_to_login_lobby_event = () => ClearMultiplayer(NotificationType.ERROR);
        room.failed_to_login_room_event = _ => ClearMultiplayer(NotificationType.ERROR);
        room.logined_room_event = null;
        return lobby.Reconnect();
    }

    /// <summary>Leaves room and lobby, then reports. True when that is done at once.</summary>
    bool ClearMultiplayer(NotificationType outcome)
    {
        if (Lobby is not { } lobby || lobby.GetMatchMaker() == null)
        {
            Finish(outcome);
            return true;
        }
        lobby.logout_lobby_event = () => Finish(outcome);
        lobby.DisposeRoom();
        return false;
    }

    void Finish(NotificationType outcome)
    {
        notification_ = outcome;
        Network.DisposeLobby();
    }
}

/// <summary>Creates the room that the game server has named.</summary>
public class CreateRoom : LoginLobby
{
    public int PlayerMax { private get; set; } = 2;
    public int TeamMax { private get; set; }
    public int BattleID { private get; set; }
    public int BattleRule { private get; set; }
    public int StageID { private get; set; }
    public bool Visible { private get; set; }
    public Dictionary<string, string>? MatchingProperty { private get; set; }

    protected override bool RequestRoom(RealtimeLobby lobby) =>
        lobby.CreateRoom(PlayerMax, RoomName, BattleID, BattleRule, TeamMax, StageID, Visible, MatchingProperty);
}

/// <summary>Joins a room by its name, or without a name any room of the lobby.</summary>
public class JoinRoom : LoginLobby
{
    protected override bool RequestRoom(RealtimeLobby lobby) => lobby.JoinRoom(RoomName, ActorID);

    protected override NotificationType JoinError(int errorcode) => errorcode switch
    {
        kRoomDoesNotExist or kNoRandomMatch => NotificationType.ROOMCLOSE,
        kRoomClosed or kRoomFull => NotificationType.ROOMFULL,
        _ => NotificationType.ERROR,
    };
}

/// <summary>Joins any room that has the given properties.</summary>
public class AutoMatch : JoinRoom
{
    public Dictionary<string, string>? MatchingProperty { private get; set; }

    protected override bool RequestRoom(RealtimeLobby lobby) => lobby.JoinRoom(MatchingProperty);

    protected override NotificationType JoinError(int errorcode) =>
        errorcode == kNoRandomMatch ? NotificationType.RANDOMMATCH_NOTFOUND : NotificationType.ERROR;
}
