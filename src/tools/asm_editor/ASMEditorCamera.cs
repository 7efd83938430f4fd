/*
 * Drives a scene camera that it borrows for the animation editor. SetCamera keeps the camera and
 * the sequence, remembers the camera's layer mask and applies the editor's view settings;
 * ChangeCamera then toggles between a fixed world pose and the sequence's camera node. Term
 * detaches the camera and gives the old mask back, but the background and lens settings stay as
 * the editor set them.
 */
using kx.frontend.asm;
using Zarvo.Engine;

namespace com.asmeditor;

/// <summary>Switches the scene's camera between a fixed view and the camera node of a sequence.</summary>
public sealed class Camera : Component
{
    public const int kMaxMode = 2;

    const int kASMCameraMode = 1;

    static readonly Colour kBackground = "#4AB67C";
    static readonly Vec3 kFixedPosition = new(0, 0, 10);

    Zarvo.Engine.Camera? camera_;
    ASM? asm_;
    int mode_, former_layer_mask_;

    public bool IsASMCameraMode => mode_ == kASMCameraMode;

    /// <summary>Starts in the fixed view.</summary>
    public bool SetCamera(Zarvo.Engine.Camera camera, ASM? asm)
    {
        if (asm == null) return false;
        InitCamera(camera);
        asm_ = asm;
        return true;
    }

    public bool ChangeCamera()
    {
        if (camera_ == null) return false;
        // Goes 0, 1, 0: (0 + 1) % 2 = 1 is the sequence's node, (1 + 1) % 2 = 0 the fixed view.
        mode_ = (mode_ + 1) % kMaxMode;
        if (IsASMCameraMode) ChangeASMCameraMode(camera_.Node);
        else ChangeInGameCameraMode(camera_.Node);
        return true;
    }

    // The camera serves all scenes: it must not be destroyed with the sequence.
    protected override void Term()
    {
        if (camera_.Exists())
        {
            ChangeInGameCameraMode(camera_.Node);
            camera_.LayerMask = former_layer_mask_;
        }
        camera_ = null;
        asm_ = null;
    }

    static void ChangeInGameCameraMode(Node eye)
    {
        eye.SetParent(null);
        eye.WorldPosition = kFixedPosition;
        eye.LookAt(Vec3.Zero);
    }

    void ChangeASMCameraMode(Node eye)
    {
        // The last node source of that name wins. Without a match the parent stays as it is, and
        // the zero pose below is relative to that.
        if (asm_!.sources?[SourceType.kNode].FindLast(source => source.GetName() == asm.Defines.GetGimmickCameraNodeName()) is { } found)
            eye.SetParent(found.GetRoot(), keepWorld: false);
        eye.Position = Vec3.Zero;
        eye.Rotation = Quaternion.Identity;
    }

    void InitCamera(Zarvo.Engine.Camera camera)
    {
        Morsk.Assert(camera != null, "invalid variables");
        camera_ = camera;
        // Must be read before the overlay bit is added below, or Term would restore a mask that
        // still has it.
        former_layer_mask_ = camera.LayerMask;
        camera.Background = kBackground;
        camera.IsParallel = false;
        camera.FieldOfView = 30;
        camera.Near = 5;
        camera.Far = 1000;
        camera.LayerMask |= 1 << gpu.Layers.overlay;
        ChangeInGameCameraMode(camera.Node);
    }
}
