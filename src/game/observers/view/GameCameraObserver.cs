/*
 * Translates camera gestures into calls on camera, and tells finger when each gesture is
 * recognized or over. Commands from the ball, such as a return or a strong velocity, go to the
 * same camera. For a replay, two mirrored handlers switch the camera changer, the scenes and the
 * replay controls over to the viewer and back, so a component added to one belongs in the other
 * too.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Moves the camera by gestures and by what happens to the ball, and hands it to the viewer of a replay and back.</summary>
public sealed class GameCamera() : TableObserver(COMs.GameCameraWorkAim)
{
    protected override void Subscribe()
    {
        Always<CameraUpdateTransform>(view => hud_pull?.NotifyUpdateCameraTransform(view.position, view.direction));
        Always<UIUpdateTranslationCamera>(pan =>
        {
            // The last argument is a flag made from a number: began 0 gives true, any other value
            // false.
            camera?.PlayUIUpdateTranslationCamera(pan.start_x, pan.start_y, pan.delta_x, pan.delta_y, pan.began == 0);
            finger?.NotifyBeganTranslationCamera();
        });
        Always<UIEndedTranslationCamera>(pan =>
        {
            // The end of a pan still carries a movement, so the camera is moved once more before
            // the finger is released. The ends of a pinch and a rotation carry none that is used.
            camera?.PlayUIUpdateTranslationCamera(pan.start_x, pan.start_y, pan.delta_x, pan.delta_y, pan.began == 0);
            finger?.NotifyEndedTranslationCamera();
        });
        Always<UIUpdatePinchCamera>(pinch =>
        {
            camera?.PlayUIUpdatePinchCamera(pinch.pinch_scale);
            finger?.NotifyBeganPinchCamera();
        });
        Always<UIEndedPinchCamera>(_ => finger?.NotifyEndedPinchCamera());
        // A swipe passes a direction and has no ending here, unlike the drag below, which passes
        // an amount and is ended by its own command.
        Always<UIUpdateRotationCamera>(swipe => camera?.PlayUIUpdateRotationCamera(swipe.direction));
        Always<UIUpdateRotateCamera>(drag =>
        {
            camera?.PlayUIUpdateRotateCamera(drag.rotate);
            finger?.NotifyRecognizedRotateCamera();
        });
        Always<UIEndedRotateCamera>(_ => finger?.NotifyEndedRotateCamera());
        Always<SimulationBallOBReturn>(back => camera?.PlayOBReturn(back.ball_index));
        Always<SimulationBallOccurredStrongVelocity>(fast => camera?.NotifyOccurredStrongVelocityBall(fast.ball_id));
        Always<GameRequestPlayReplayCamera>(_ =>
        {
            camera_changer?.NotifyRequestPlayReplayCamera();
            scenes?.NotifyRequestPlayReplayCamera();
            replay_controls?.NotifyRequestPlayReplayCamera();
        });
        Always<GameReplayResetCamera>(_ =>
        {
            camera_changer?.NotifyRequestResetReplayCamera();
            scenes?.NotifyRequestResetReplayCamera();
            replay_controls?.NotifyRequestResetReplayCamera();
        });
        Always<RequestTranslateCamera>(move => camera?.NotifyTranslateCamera(move.direction));
    }
}
