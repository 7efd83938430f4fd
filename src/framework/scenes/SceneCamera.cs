/*
 * Sets up one node that carries the camera, restores its settings between scenes, and switches its
 * clearing and its layer mask. Create comes first; before it and after Dispose, the setters find
 * no camera and do nothing. The clear mode is kept in a field while clearing is off, so that it
 * can be put back.
 */
using Zarvo.Engine;

namespace kx.gameplay.scene;

/// <summary>The one camera that every scene looks through.</summary>
public class Camera
{
    public const string kCameraRootName = "Unique Camera";

    Node? root_;
    Zarvo.Engine.Camera? camera_;
    CameraClear clear_flags_ = CameraClear.Colour;

    public Node? root => root_;
    public Zarvo.Engine.Camera? camera => camera_;

    public bool Create()
    {
        Morsk.Assert(root_ == null, "Do already initialized");
        root_ = World.Add(new Node(kCameraRootName));
        camera_ = root_.Add<Zarvo.Engine.Camera>();
        clear_flags_ = camera_.Clear;
        DefaultSettings();
        return true;
    }

    public void Dispose()
    {
        root_?.Destroy();
        root_ = null;
        camera_ = null;
    }

    /// <summary>Restores the defaults. Every new scene starts with them.</summary>
    public void DefaultSettings()
    {
        if (camera_ == null || root_ == null) return;
        camera_.Clear = CameraClear.Colour;
        camera_.Background = Colour.Black;
        camera_.IsParallel = false;
        camera_.Near = 0.1f;
        camera_.Far = 1000;
        camera_.FieldOfView = 45;
        root_.Position = Vec3.Zero;
        root_.Rotation = Quaternion.Identity;
    }

    /// <summary>Stops clearing the picture until <see cref="ValidateClearScreen"/>.</summary>
    public void InvalidateClearScreen()
    {
        if (camera_ == null) return;
        clear_flags_ = camera_.Clear;
        camera_.Clear = CameraClear.Nothing;
    }

    public void ValidateClearScreen()
    {
        if (camera_ != null) camera_.Clear = clear_flags_;
    }

    /// <summary>
    /// Replaces the whole mask. DefaultSettings does not touch it, so a mask outlives a change of
    /// scene.
    /// </summary>
    public void SetFilter(int filter)
    {
        if (camera_ != null) camera_.LayerMask = filter;
    }

    // C# takes a shift modulo 32.
    public void ActiveFilter(int layer_index) => SetFilter((camera_?.LayerMask ?? 0) | 1 << layer_index);
    /// <summary>
    /// Clears one bit and keeps the others: with a mask of 7, layer 1 gives 7 &amp; ~2 = 5.
    /// </summary>
    public void DeactiveFilter(int layer_index) => SetFilter((camera_?.LayerMask ?? 0) & ~(1 << layer_index));
}
