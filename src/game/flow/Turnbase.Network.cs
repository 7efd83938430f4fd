using kx.multiplay.gamemanagement;
using kx.multiplay.gamemanagement.lobby;
using kx.multiplay.matchmake;
using multiplay.turnmanager.fix;

namespace com.tessarunvald.game;

// A game alone opens a room of its own. A battle is already in one, and takes over the watch of its connection.

public partial class Turnbase
{
    Multiplayer? multiplayer_;
    ILobby? lobby_;
    MatchMaker? matchmaker_;
    ClientWorker? clientworker_;

    static bool OpenOfflineRoom()
    {
        if (kernel.Global.multiplayer is not { } multiplayer || !multiplayer.Init(Multiplayer.TNetworkMode.kOffline)) return false;
        var lobby = multiplayer.CreateLobby(null);
        return lobby.RequestLogin() && lobby.CreateRoom(1, null);
    }

    bool CreateTurnbaseForOnline()
    {
        multiplayer_ = kernel.Global.multiplayer;
        clientworker_ = kernel.Global.clientworker;
        lobby_ = multiplayer_?.GetLobby();
        matchmaker_ = lobby_?.GetMatchMaker() as MatchMaker;
        if (clientworker_?.client_turnmanager == null || matchmaker_ == null || !multiplayer_!.IsRealtimeConnected())
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to connected network");
            return false;
        }

        manager = clientworker_.client_turnmanager;
        logger = clientworker_.logger;
        multiplayer_.onerrorevent_ = OnRealtimeError;
        lobby_!.failed_to_login_lobby_event = NotifyFatalError;
        // The way back into the room needs no answer: the relay's notice follows.
        matchmaker_.logined_room_event = null;
        matchmaker_.failed_to_login_room_event = _ => NotifyFatalError();
        matchmaker_.onroomevent_ += OnRoom;
        if (matchmaker_.IsRejoin()) clientworker_.OnGameStart += CheckStartARejoinTurnBase;
        return true;
    }

    void LeaveNetwork()
    {
        multiplayer_?.onerrorevent_ = null;
        matchmaker_?.onroomevent_ -= OnRoom;
        clientworker_?.OnGameStart -= CheckStartARejoinTurnBase;
        multiplayer_ = null;
        lobby_ = null;
        matchmaker_ = null;
        clientworker_ = null;
    }

    void OnRealtimeError()
    {
        if (!lobby_!.Reconnect()) NotifyFatalError();
    }

    internal void NotifyFatalError()
    {
        // A lost connection is reported in every frame; the player is told once.
        multiplayer_?.onerrorevent_ = null;
        FatalErrorEvent?.Invoke();
    }

    /// <summary>Only the client that returns starts again from the first turn; the others play on.</summary>
    void OnRoom(byte code, int actorid)
    {
        if (code != (byte)AppEventCode.REJOIN_CODE || !matchmaker_!.IsRejoin()) return;
        manager!.Retry();
        CheckStartARejoinTurnBase();
    }

    void CheckStartARejoinTurnBase()
    {
        if (matchmaker_!.IsRejoin()) manager!.PostStartARejoinMessage();
    }
}
