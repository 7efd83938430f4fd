/*
 * Lists the components that a replay adds, each as a row of its id and its type. Other code
 * fetches them by id and expects that type, as the replay's Player does with
 * UIReplayShotInfoBalloon, so change both together.
 */
using static com.tessarunvald.COMs;

namespace com.tessarunvald;

// What a replay adds to a play.
public static partial class Composition
{
    internal static readonly Row[] Replay =
    [
        new(UIReplayPlayer, typeof(ui.replay.Player)),
        new(UIReplayShotInfoBalloon, typeof(com.ingame.replay.hud.ShotInfoBallon)),
        new(CommandStreamUIReplayPlayer, typeof(command.stream.UIReplayPlayer)),
        new(ObserverSimulationPlayer, typeof(observer.SimulationPlayer)),
        new(GameCameraWorkReplay, typeof(game.CameraWorkReplay)),
        new(CommandStreamCameraWorkReplay, typeof(command.stream.CameraWorkReplay)),
        new(UIReplayShare, typeof(ui.replay.ReplayShare)),
        new(GameDeleteCapture, typeof(game.DeleteCapture)),
        new(CommandStreamUIReplayShare, typeof(command.stream.UIReplayShare)),
    ];
}
