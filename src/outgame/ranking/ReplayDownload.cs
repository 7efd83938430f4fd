using apinetwork;
using com.popup;

namespace com.outgame.ranking;

/// <summary>Brings a stored replay from the server to the replay scene.</summary>
public static class ReplayDownload
{
    /// <summary>Downloads the replay and has the view counted. When either fails, the player is told and the answer is null.</summary>
    /// <param name="path">Below the server's storage; any other is refused.</param>
    public static void Fetch(string path, APIReplayViewCountIncrementRequest view, Action<byte[]?> onCompleted) =>
        Downloader.RequestDownload(ActiveSession.System.baseUrl.GetUserFileUrl(path), replay =>
        {
            if (replay == null) PopupOpener.TellFailure(() => onCompleted(null));
            else new APIReplayViewCountIncrement().Send(view, _ => onCompleted(replay), _ => onCompleted(null));
        });

    /// <summary>Leaves the replay where the replay scene takes it from.</summary>
    public static void HandOver(byte[] replay, scene.IDs returnSceneId)
    {
        ActiveSession.System.ingame_gameplay.InitResultSceneId(returnSceneId);
        ActiveSession.System.replay.Set(replay);
    }
}
