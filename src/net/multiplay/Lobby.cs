using kx.multiplay.matchmake;

namespace kx.multiplay.gamemanagement.lobby;

public delegate void OnLoginedLobby();
public delegate void OnFailedToLoginLobby();
public delegate void OnLogoutLobby();

/// <summary>The session in which a room is created or joined. Requests are answered by notices in later frames.</summary>
public interface ILobby
{
    // One handler each; a new one replaces the old.
    OnLoginedLobby? logined_lobby_event { set; }
    OnFailedToLoginLobby? failed_to_login_lobby_event { set; }
    OnLogoutLobby? logout_lobby_event { set; }

    bool Init();
    bool Term();
    bool RequestLogin();
    bool RequestLogout();
    bool CreateRoom(int user_count, string? roomname);
    bool JoinRoom(int user_count, string? roomname);
    /// <summary>Returns to the room after a lost connection; false when no attempt has begun.</summary>
    bool Reconnect();
    bool DisposeRoom();
    IMatchMaker? GetMatchMaker();
}

/// <summary>What all lobbies share: their handlers, their one room and the step that they are in.</summary>
public abstract class Lobby : ILobby
{
    public OnLoginedLobby? logined_lobby_event { private get; set; }
    public OnFailedToLoginLobby? failed_to_login_lobby_event { private get; set; }
    public OnLogoutLobby? logout_lobby_event { private get; set; }

    /// <summary>Whether a connection to the relay stands.</summary>
    public virtual bool connected => false;

    protected IMatchMaker? matchmaker_ { get; private set; }
    /// <summary>What the next frame does.</summary>
    protected Action? phase_ { get; set; }
    protected bool login_ { get; private set; }

    public virtual bool Init() => true;
    public virtual bool Term() => true;
    public abstract bool RequestLogin();
    public abstract bool RequestLogout();
    public abstract bool CreateRoom(int user_count, string? roomname);
    public abstract bool JoinRoom(int user_count, string? roomname);
    public abstract bool Reconnect();
    public abstract bool DisposeRoom();

    public IMatchMaker? GetMatchMaker() => matchmaker_;

    /// <summary>Runs the room's step, then the lobby's own.</summary>
    public void Process()
    {
        matchmaker_?.Process();
        phase_?.Invoke();
    }

    protected void SetMatchMaker(IMatchMaker matchmaker) => matchmaker_ = matchmaker;
    protected void ResetMatchMaker() => matchmaker_ = null;

    // Each ends the step first, so that its handler may make the next request.

    protected void NotifyLoginedLobby()
    {
        phase_ = null;
        login_ = true;
        logined_lobby_event?.Invoke();
    }

    protected void NotifyFailedToLoginLobby()
    {
        phase_ = null;
        failed_to_login_lobby_event?.Invoke();
    }

    protected void NotifyLogoutLobby()
    {
        phase_ = null;
        login_ = false;
        logout_lobby_event?.Invoke();
    }
}
