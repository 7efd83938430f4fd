/*
 * Carries camera gestures and moves, play, pause and rate changes, hint events and replay
 * controls. A running gesture is reported by UIUpdate records and its end by a UIEnded record. The
 * ids of these gesture records start with GameUI, and those of the GameReplay records with Replay,
 * so a log, which prints the id, shows names that differ from the types.
 */
using hid.touch;
using kx.core.math;

namespace com.tessarunvald.command;

// Camera gestures and moves, the hints, and the controls of a replay.

public record RequestTranslateCamera(Vector3 direction) : Command(IDs.RequestTranslateCamera);
public record SimulationChangeRate(double rate) : Command(IDs.SimulationChangeRate);
public record SimulationPause() : Command(IDs.SimulationPause);
public record SimulationPlay() : Command(IDs.SimulationPlay);
public record SimulationResume() : Command(IDs.SimulationResume);
public record CameraUpdateTransform(Vector3 position, Vector3 direction) : Command(IDs.CameraUpdateTransform);
public record GameRequestPlayReplayCamera() : Command(IDs.GameRequestPlayReplayCamera);
/// <summary>
/// Brings no scale: a handler that needs the final one must remember pinch_scale from the last
/// UIUpdatePinchCamera.
/// </summary>
public record UIEndedPinchCamera() : Command(IDs.GameUIEndedPinchCamera);
public record UIEndedRotateCamera() : Command(IDs.GameUIEndedRotateCamera);

/// <summary>
/// Inherits the whole payload, so a type test for UIUpdateTranslationCamera matches this record
/// too. In a type switch, test for the ended type first.
/// </summary>
public record UIEndedTranslationCamera : UIUpdateTranslationCamera
{
    /// <summary>
    /// The base constructor runs first and sets the update id; the body then replaces it. With (10,
    /// 20, 3, 4, 1) the start is 10, 20 and the delta 3, 4, and the id ends as
    /// GameUIEndedTranslationCamera. Without the assignment, callbacks for the update would get the
    /// end of the gesture.
    /// </summary>
    public UIEndedTranslationCamera(double start_x, double start_y, double delta_x, double delta_y, int began)
        : base(start_x, start_y, delta_x, delta_y, began) => id = IDs.GameUIEndedTranslationCamera;
}

public record UIUpdatePinchCamera(double pinch_scale) : Command(IDs.GameUIUpdatePinchCamera);
public record UIUpdateRotateCamera(double rotate) : Command(IDs.GameUIUpdateRotateCamera);
public record UIUpdateRotationCamera(GestureSwipe.Directions direction) : Command(IDs.GameUIUpdateRotationCamera);
public record UIUpdateTranslationCamera(double start_x, double start_y, double delta_x, double delta_y, int began)
    : Command(IDs.GameUIUpdateTranslationCamera);
public record RequestUIGameHintClosed() : Command(IDs.RequestUIGameHintClosed);
public record RequestUIGameHintOpened() : Command(IDs.RequestUIGameHintOpened);
public record UIGameHintClosedObstacle() : Command(IDs.UIGameHintClosedObstacle);
public record UIGameHintClosedTarget() : Command(IDs.UIGameHintClosedTarget);
public record GameReplayRequestPlayEnd() : Command(IDs.ReplayRequestPlayEnd);
public record GameReplayShareScreen() : Command(IDs.ReplayShareScreen);
public record GameReplayShareScreenClose() : Command(IDs.ReplayShareScreenClose);
public record GameReplayPlayAfterShare() : Command(IDs.ReplayPlayAfterShare);
public record GameReplayResetCamera() : Command(IDs.ReplayResetCamera);
public record GameReplayChangeSeekStatus(int index) : Command(IDs.ReplayChangeSeekStatus);
