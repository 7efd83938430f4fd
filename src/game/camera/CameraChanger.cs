using kx.core.math;
using Camera = Zarvo.Engine.Camera;
using Modes = rna.tessarunvald.GameplayParameter.Modes;
using Vec3 = Zarvo.Engine.Vec3;

namespace com.tessarunvald.game;

/// <summary>Lets one camera work at a time drive the game's camera and the HUD's, and applies its latest pose in every frame.</summary>
public class CameraChanger : COM
{
    const float kFieldOfView = 30, kNear = 5, kFar = 200;

    readonly CameraWork?[] camera_works_ = new CameraWork?[(int)CameraWorks.Max];
    Camera? camera_;
    CameraWorks active_camera_;
    Vector3 camera_position_, camera_target_, target_position_, target_target_, target_direction_;

    public enum CameraWorks { Aim, Edit, Replay, Max }

    /// <summary>Raised when a mode is to be played for which there is no camera work.</summary>
    public event Action<Modes>? FailedToPlayModeEvent;
    /// <summary>The position and the direction that were applied.</summary>
    public event Action<Vector3, Vector3>? UpdateTransformEvent;

    CameraWorkReplay? replay => camera_works_[(int)CameraWorks.Replay] as CameraWorkReplay;

    public bool GetCamera([NotNullWhen(true)] out Camera? camera) => (camera = camera_) != null;

    public bool SetCamera(Camera? camera)
    {
        if (camera == null) return false;
        camera_ = camera;
        foreach (var lens in (Camera?[])[camera, hud_camera])
        {
            if (lens != null)
            {
                lens.FieldOfView = kFieldOfView;
                lens.IsParallel = false;
                lens.Near = kNear;
                lens.Far = kFar;
            }
        }
        return true;
    }

    public bool PlayMode(Modes mode)
    {
        if (!IsInitialized()) return false;
        if (mode.HasFlag(Modes.Game) ? SetActiveCameraWork(CameraWorks.Aim) : mode.HasFlag(Modes.Edit) && SetActiveCameraWork(CameraWorks.Edit))
            return true;
        FailedToPlayModeEvent?.Invoke(mode);
        return false;
    }

    /// <summary>Puts one camera work in charge. For one that this game does not have, nothing changes and the answer is false.</summary>
    public bool SetActiveCameraWork(CameraWorks active_camera)
    {
        if (!IsInitialized() || camera_works_.ElementAtOrDefault((int)active_camera) == null) return false;
        for (var work = CameraWorks.Aim; work < CameraWorks.Max; work++) SetCameraActive(work, work == active_camera);
        // Else its gestures would go on moving a camera that nobody sees, instead of asking for it again.
        if (active_camera != CameraWorks.Replay) replay?.SetEnabled(false);
        active_camera_ = active_camera;
        return true;
    }

    public bool SetCameraActive(CameraWorks camera, bool active)
    {
        if (!IsInitialized() || camera_works_[(int)camera] is not { } work) return false;
        work.SetCallbackUpdateTransform(active ? NotifyCameraTransformUpdate : null);
        if (active) work.Play(camera_position_, camera_target_);
        else work.Stop();
        return true;
    }

    public void NotifyCameraTransformUpdate(Vector3 update_position, Vector3 update_target, Vector3 update_direction)
    {
        target_position_ = update_position;
        target_target_ = update_target;
        target_direction_ = update_direction;
    }

    /// <summary>From the first aim of a replay on, its viewer may take the camera.</summary>
    public void NotifyStartAiming() => replay?.SetActive(true);

    public void NotifyRequestPlayReplayCamera()
    {
        if (active_camera_ == CameraWorks.Aim && SetActiveCameraWork(CameraWorks.Replay)) replay!.NotifyPlay();
    }

    public void NotifyRequestResetReplayCamera() => NotifyResetReplay();

    /// <summary>Gives the camera back to the play.</summary>
    public bool NotifyResetReplay() => SetActiveCameraWork(CameraWorks.Aim);

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SetupCameraWorksPhase) && AddPhase(PhaseCategories.TurnbaseIndependentLateUpdate, UpdateTransformPhase);

    protected override void Shutdown()
    {
        FailedToPlayModeEvent = null;
        UpdateTransformEvent = null;
        camera_ = null;
        Array.Clear(camera_works_);
    }

    bool SetupCameraWorksPhase(double time_step, out bool completed)
    {
        coms.TryGet(COMs.GameCameraWorkReplay, out camera_works_[(int)CameraWorks.Replay]);
        completed = camera_ != null && coms.TryGet(COMs.GameCameraWorkAim, out camera_works_[(int)CameraWorks.Aim]) &&
            (!gameplay_parameter.IsEditMode() || coms.TryGet(COMs.GameCameraWorkEdit, out camera_works_[(int)CameraWorks.Edit]));
        return true;
    }

    bool UpdateTransformPhase(double time_step, out bool completed)
    {
        camera_position_ = target_position_;
        camera_target_ = target_target_;
        Vector3.Copy(camera_position_, out Vec3 position);
        Vector3.Copy(camera_target_, out Vec3 target);
        foreach (var camera in (ReadOnlySpan<Camera?>)[camera_, hud_camera])
        {
            camera?.Node.WorldPosition = position;
            camera?.Node.LookAt(target);
        }
        UpdateTransformEvent?.Invoke(target_position_, target_direction_);
        return completed = true;
    }
}
