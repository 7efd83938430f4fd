using kx.multiplay.gamemanagement.lobby;
using kx.multiplay.relay;

namespace kx.multiplay.gamemanagement;

/// <summary>The program's one owner of the multiplayer network: its mode, the current lobby and the relay's client.</summary>
public sealed class Multiplayer
{
    TNetworkMode networkmode_;
    Lobby? lobby_;
    RelayClient? client_;

    public enum TNetworkMode { kUnknown, kOffline, kRealtime }

    public delegate void ErrorEvent();

    /// <summary>Called in every frame while the connection to the relay is lost. A new handler replaces the old one.</summary>
    public ErrorEvent? onerrorevent_ { get; set; }

    /// <summary>Chooses the kind of the next lobby.</summary>
    public bool Init(TNetworkMode networkmode)
    {
        networkmode_ = networkmode;
        return true;
    }

    /// <summary>Cuts the connection without leaving the room: the player may start the program again and return to the battle.</summary>
    public bool Term()
    {
        client_?.Abort();
        client_ = null;
        return true;
    }

    public void SetRealtimeSetting(RealtimeSetting setting)
    {
        client_ ??= new();
        client_.address = setting.address_;
        client_.user_id = setting.id_;
        client_.ping_interval = setting.pinginterval_;
    }

    /// <summary>Ends the current lobby and opens one of the current mode.</summary>
    public ILobby CreateLobby(string? lobbyname)
    {
        Morsk.Assert(networkmode_ is TNetworkMode.kOffline or TNetworkMode.kRealtime, $"no lobby for {networkmode_}");
        lobby_?.Term();
        // Without a setting the client knows no address, and its login is refused.
        return lobby_ = networkmode_ == TNetworkMode.kOffline ? new OfflineLobby() : new RealtimeLobby(client_ ??= new()) { LobbyName = lobbyname };
    }

    public ILobby? GetLobby() => lobby_;

    public bool DisposeLobby()
    {
        lobby_?.Term();
        lobby_ = null;
        client_ = null;
        return true;
    }

    public bool IsRealtimeConnected() => lobby_ is { connected: true };

    /// <summary>Runs once a frame.</summary>
    public void Process()
    {
        client_?.Service();
        if (client_ is { was_dropped: true }) onerrorevent_?.Invoke();
        DoLobbyProcess();
    }

    public void DoLobbyProcess() => lobby_?.Process();

    /// <summary>Where the relay is and who connects to it. The proof is the player's session with the game server.</summary>
    public sealed class RealtimeSetting
    {
        public string name_ = "", id_ = "";
        /// <summary>The relay's host and port.</summary>
        public string address_ = "";
        /// <summary>The time from one ping to the next, in milliseconds.</summary>
        public int pinginterval_ = 1000;
        /// <summary>The protocol that the game server has named. The relay speaks only WebSockets, so both mean TCP.</summary>
        public ConnectionProtocol protocol;

        public enum ConnectionProtocol { TCP, UDP }
    }
}
