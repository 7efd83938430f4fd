using kx.multiplay.gamemanagement.lobby;

namespace kx.multiplay.gamemanagement;

/// <summary>The program's one owner of the multiplayer network: its mode and the current lobby.</summary>
public sealed partial class Multiplayer
{
    TNetworkMode networkmode_;
    Lobby? lobby_;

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

    public bool Term() => DisposeLobby();

    /// <summary>Ends the current lobby and opens one of the current mode.</summary>
    public ILobby CreateLobby(string? lobbyname)
    {
        Morsk.Assert(networkmode_ == TNetworkMode.kOffline, $"no lobby for {networkmode_}");
        lobby_?.Term();
        return lobby_ = new OfflineLobby();
    }

    public ILobby? GetLobby() => lobby_;

    public bool DisposeLobby()
    {
        lobby_?.Term();
        lobby_ = null;
        return true;
    }

    public bool IsRealtimeConnected() => lobby_ is { connected: true };

    /// <summary>Runs once a frame.</summary>
    public void Process() => DoLobbyProcess();

    public void DoLobbyProcess() => lobby_?.Process();
}
