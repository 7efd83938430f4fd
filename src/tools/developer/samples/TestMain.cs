/*
 * Renders a cube once into a texture of 64 by 64 and shows it in an image. OnStart creates the
 * texture and its camera. OnUpdate then goes through the stages: Space creates the cube,
 * BeginRender is asked until it accepts, the finished picture replaces the cube, and D takes the
 * picture away. The flags and test_cube_ tell which stage has been reached.
 */
using kx.lowlevelrender.offscreen;
using Zarvo.Engine;

/// <summary>Space draws a cube into a picture off the screen and shows that; D releases the picture.</summary>
public sealed class TestMain : sample.DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/Offscreen/offscreen_test", kCubePrefabName = "work/sample/Offscreen/cube";

    const int kSide = 64;

    TextureImage raw_image_ = null!;
    RenderTextureBase? render_texture_;
    Node? test_cube_;
    /// <summary>
    /// The first two flags are never reset, so Space and D each work once on this screen. The third
    /// notes that BeginRender has accepted, and ends the asking.
    /// </summary>
    bool test_trigger_, test_destroy_, is_rendering_;

    public override string GetPrefabName() => kPrefabName;

    protected override void OnAwake() => Create();

    protected override void OnStart()
    {
        raw_image_ = Find<TextureImage>("raw_image")!;
        render_texture_ = RenderTextureBase.Create();
        render_texture_.CreateRenderTexture(kSide, kSide, depthBuffer: 0);
        render_texture_.CreateCamera();
        render_texture_.render_camera!.Node.Position = new(0, 0, -2);
    }

    protected override void OnUpdate()
    {
        if (!test_trigger_)
        {
            test_trigger_ = Keys.Down(KeyCode.Space);
            if (test_trigger_) CreateCube();
        }
        else if (test_cube_ != null && render_texture_ is { render_finish: true })
        {
            // The cube is needed only for the drawing; from here on the texture holds its picture.
            DestroyCube();
            raw_image_.Enabled = true;
            raw_image_.Texture = render_texture_.render_texture;
        }
        else if (!test_destroy_ && Keys.Down(KeyCode.D))
        {
            test_destroy_ = true;
            // The image lets go of the texture before it is released, so it does not draw one that
            // is gone.
            raw_image_.Enabled = false;
            raw_image_.Texture = null;
            RenderTextureBase.Clear(ref render_texture_);
        }
        // Only one picture is drawn at a time, so it may have to ask again.
        if (test_cube_ != null && !is_rendering_) is_rendering_ = render_texture_?.BeginRender() ?? false;
    }

    protected override void OnTerm()
    {
        // The cube is still there if the screen ends before the picture is finished.
        if (test_cube_ != null) DestroyCube();
        RenderTextureBase.Clear(ref render_texture_);
    }

    void CreateCube()
    {
        test_cube_ = Instantiate(kCubePrefabName);
        // Turned about two axes, the cube shows the camera more than one flat face.
        test_cube_.Rotation = Quaternion.About(Vec3.Right, 45) * Quaternion.About(Vec3.Up, 45);
        // The texture cannot have been released by D yet, as that key is read only after Space has
        // set test_trigger_.
        render_texture_!.SetLayerGameObject(test_cube_);
        Log.Info("Create Cube !!!");
    }

    void DestroyCube()
    {
        test_cube_!.Destroy();
        test_cube_ = null;
        Log.Info("Destroy Cube !!!");
    }
}
