using kx.multiplay.matchmake;

namespace kx.multiplay.gamemanagement.lobby;

/// <summary>The lobby of a game played alone. It needs no network, but answers like one: in the second frame after a request.</summary>
public sealed class OfflineLobby : Lobby
{
    public override bool RequestLogin()
    {
        Morsk.Assert(!login_, "already logged in");
        phase_ = () => phase_ = NotifyLoginedLobby;
        return true;
    }

    public override bool RequestLogout()
    {
        Morsk.Assert(login_, "not logged in");
        phase_ = () => phase_ = NotifyLogoutLobby;
        return true;
    }

    public override bool CreateRoom(int user_count, string? roomname)
    {
        Morsk.Assert(matchmaker_ == null, "already in a room");
        var room = new OfflineMatchMaker();
        SetMatchMaker(room);
        return room.Init() && room.CreateRoom(user_count, null);
    }

    public override bool JoinRoom(int user_count, string? roomname) => throw new NotSupportedException("An offline lobby has no rooms to join.");
    public override bool Reconnect() => false;
    public override bool DisposeRoom() => false;
}
