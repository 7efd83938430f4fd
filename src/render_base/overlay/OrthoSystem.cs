using Zarvo.Engine;

namespace com.ortho;

/// <summary>Draws a layer of its own without perspective over the picture of the main camera, and looks the same way.</summary>
public sealed class System : Component
{
    public const string LayerName = gpu.Layers.kLayerNameUIOrtho;
    public const string GameObjectName = "OrthoRenderSystem";

    Camera? main_camera_, ortho_camera_;
    Node? body_;
    int layer_ = -1;

    /// <summary>The camera that draws the overlay. Enabling or disabling it shows or hides the overlay.</summary>
    public Camera? ortho_camera => ortho_camera_;

    /// <summary>Creates the camera. All present cameras stop showing its layer.</summary>
    public bool Init(Node? parent)
    {
        Term();
        body_ = World.Add(new Node(GameObjectName));
        body_.SetParent(parent);
        ortho_camera_ = body_.Add<Camera>();
        Follow();
        layer_ = Layers.Find(LayerName);
        if (layer_ < 0) return false;
        foreach (var camera in World.Cameras)
            if (camera.Node.Name != GameObjectName) camera.LayerMask &= ~(1 << layer_);
        ortho_camera_.IsParallel = true;
        ortho_camera_.LayerMask = 1 << layer_;
        ortho_camera_.Clear = CameraClear.Nothing;
        return true;
    }

    public bool SetMainCamera(Camera? main)
    {
        if (!main.Exists()) return false;
        main_camera_ = main;
        Follow();
        return true;
    }

    public bool IsMainCamera() => main_camera_.Exists();

    /// <summary>Turns and moves the overlay's camera like the main one. The owner calls it every frame.</summary>
    public void UpdateCamera()
    {
        if (!main_camera_.Exists() || !body_.Exists()) return;
        body_.WorldPosition = main_camera_.Node.WorldPosition;
        body_.WorldRotation = Quaternion.Look(main_camera_.Node.Forward);
    }

    public bool AddGameObject(Node? obj)
    {
        if (layer_ < 0 || !obj.Exists()) return false;
        obj.SetLayer(layer_, all: true);
        return true;
    }

    protected override void Term()
    {
        body_?.Destroy();
        body_ = null;
        ortho_camera_ = null;
    }

    void Follow()
    {
        if (main_camera_.Exists() && ortho_camera_ != null)
        {
            ortho_camera_.FieldOfView = main_camera_.FieldOfView;
            ortho_camera_.Depth = main_camera_.Depth + 1;
        }
    }
}
