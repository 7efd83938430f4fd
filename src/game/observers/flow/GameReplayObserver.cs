using com.tessarunvald.command;
using static kx.gameplay.language.MessageDefine;

namespace com.tessarunvald.observer;

/// <summary>Ends a replay when the viewer confirms it, and shares its capture.</summary>
public sealed class GameReplay : TableObserver
{
    protected override void Subscribe()
    {
        On<GameReplayRequestPlayEnd>(_ => ConfirmEnd());
        On<GameReplayShareScreen>(_ =>
        {
            // First, so that the share gets the picture and the frames of this moment.
            capture?.NotifyPlayShare();
            replay_share?.Open();
        });
        On<GameReplayPlayAfterShare>(_ =>
        {
            capture?.NotifyCompletedShare();
            player?.ResumeGame();
        });
        Always<GameReplayShareScreenClose>(_ => capture?.NotifyCancelShare());
    }

    static void ConfirmEnd() => kernel.Popup.RequestPlayInDialogTextMessage(
        TypeDefine.e_Single, (int)TypeSingle.e_SingleReplayTitle, TypeDefine.e_Single, (int)TypeSingle.e_ReplayExitText,
        default, Leave, null, null, null);

    static void Leave() => kernel.SceneManager.RequestRewindScene(kernel.Global.statesystem!.ingame_gameplay!.result_scene_id);
}
