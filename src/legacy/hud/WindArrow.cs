/*
 * Loads a wind arrow model with its material, draws it through a second camera, and shows the
 * wind's strength as a text and as a scrolling texture. Init finds the text; LoadRequest,
 * WaitLoading and AfterLoad then build the arrow, and InitialState needs the camera made there.
 * SetPower and SetDirection set what is to be seen, while Process places the arrow and scrolls it
 * as long as that camera is enabled. Term drops what loading has built.
 */
using kx.resource;

namespace com.ingame.hud;

/// <summary>
/// The wind, as a figure and as an arrow near the upper right corner. The arrow keeps its rotation in the world and is drawn by a second
/// camera that looks the same way as the main one, so it turns with the view.
/// </summary>
public sealed class Wind : Component
{
    public const int kWindMaxPower = 8;
    /// <summary>How many powers share one column of the texture.</summary>
    const int kWindTextureStep = 2;
    const string kWindUnit = "M", kWindRootName = "wind_root", kWindPowerTextName = "wind_raw_txt";
    const string kWindModelPath = "ui/ortho/wind", kWindModelName = "ingame_ui_wind", kWindMaterialPath = "ui/ortho/wind";
    const string kWindTextureName = "_MainTex";
    /// <summary>
    /// Each column moves the texture offset by an eighth, and the scrolling reaches its full speed
    /// at kWindMaxPower.
    /// </summary>
    const float kWindTextureUV = 0.125f, kWindTextureRepeat = 2, kWindTextureMaxScrollSpeed = 0.1f;
    /// <summary>
    /// Shares of the screen's width and height: at 1920 by 1080 the arrow sits at 1785.6, 961.2.
    /// </summary>
    const float kWindScreenPositionX = 0.93f, kWindScreenPositionY = 0.89f;

    float scroll_speed_, texture_offset_x_, texture_offset_y_;
    Camera? camera_;
    Text? power_text_;
    resource.Resource<Node>? wind_object_instance_;
    resource.Resource<Material>? wind_material_instance_;
    Node? wind_object_;
    MeshDrawer? wind_renderer_;
    ortho.System? ortho_system_;
    Canvas? com_hud_;

    /// <param name="camera">The one that draws the course.</param>
    public bool Init(Canvas? com_hud, Camera? camera)
    {
        if (com_hud == null || camera == null || com_hud_ != null) return false;
        com_hud_ = com_hud;
        camera_ = camera;
        power_text_ = com_hud.canvas?.root_canvas?.GetText(kWindPowerTextName);
        return power_text_ != null && World.Find(kWindRootName) is RectNode;
    }

    public override bool InitialState() => SetActive(false) && SetPower(0);

    /// <summary>Shows or hides the arrow, but not the figure.</summary>
    public bool SetActive(bool enabled)
    {
        if (ortho_system_?.ortho_camera is not { } camera) return false;
        camera.Enabled = enabled;
        return true;
    }

    public bool SetPower(int power)
    {
        if (power_text_ == null || power is < 0 or > kWindMaxPower) return false;
        // Integer division puts two powers in a column: 1 and 2 give 0, 3 and 4 give 0.125, 7 and
        // 8 give 0.375. Max keeps power 0 in the first column.
        texture_offset_x_ = Math.Max(power - 1, 0) / kWindTextureStep * kWindTextureUV;
        power_text_.Content = power + kWindUnit;
        // The product is a float before it is divided, so low powers are not cut to zero: power 4
        // gives 0.05.
        scroll_speed_ = kWindTextureMaxScrollSpeed * power / kWindMaxPower;
        return true;
    }

    public bool SetDirection(Vec3 direction)
    {
        // Without an arrow nothing is stored and the result is false, so a direction given before
        // loading is lost.
        wind_object_?.WorldRotation = Quaternion.Look(direction);
        return wind_object_ != null;
    }

    protected override bool LoadRequest()
    {
        wind_object_instance_ = new();
        if (!wind_object_instance_.LoadRequest(kWindModelPath, ResourceErrorAction.Title)) return false;
        wind_material_instance_ = new();
        return wind_material_instance_.LoadRequest(kWindMaterialPath, ResourceErrorAction.Title);
    }

    /// <summary>
    /// Comparing with false makes a request that does not exist count as unfinished.
    /// </summary>
    protected override bool WaitLoading() => wind_object_instance_?.IsLoading() == false && wind_material_instance_?.IsLoading() == false;

    protected override bool AfterLoad()
    {
        if (CreateArrow()) return true;
        // CreateArrow can stop half way, with the model already made, so the remains are cleared
        // before the failure is reported.
        Term();
        return FailLoading();
    }

    protected override void Process()
    {
        // A hidden arrow is neither moved nor scrolled. An enabled camera also means that
        // CreateArrow has succeeded, so the fields below are set.
        if (ortho_system_?.ortho_camera is not { Enabled: true } camera) return;
        // The second camera has to follow the main one first, because ScreenToWorld depends on
        // where it looks.
        ortho_system_.UpdateCamera();
        wind_object_!.WorldPosition = camera.ScreenToWorld(new(kWindScreenPositionX * Screen.Width, kWindScreenPositionY * Screen.Height, 1));
        wind_renderer_!.OwnMaterial!.SetOffset(kWindTextureName, new(texture_offset_x_, texture_offset_y_));
        texture_offset_y_ = TextureScroll.Advance(texture_offset_y_, -scroll_speed_);
    }

    protected override void Term()
    {
        wind_object_instance_?.Term();
        wind_material_instance_?.Term();
        Api.BehaviourDestroy(wind_object_);
        ortho_system_?.Shutdown();
        wind_object_instance_ = null;
        wind_material_instance_ = null;
        wind_object_ = null;
        wind_renderer_ = null;
        ortho_system_ = null;
    }

    bool CreateArrow()
    {
        wind_object_ = wind_object_instance_?.CreateGenericInstance();
        // The model needs at least one MeshDrawer; the first one gets the material.
        if (wind_object_?.All<MeshDrawer>() is not [var renderer, ..] || wind_material_instance_?.GetAsset() is not { } material) return false;
        wind_object_.Scale *= 0.5f;
        wind_object_.Name = kWindModelName;
        ortho_system_ = new();
        if (!ortho_system_.Init(null)) return false;
        // SetActive fails without the system's camera, so it both hides the arrow and checks that
        // there is a camera.
        if (!ortho_system_.SetMainCamera(camera_) || !SetActive(false)) return Error("failed to set camera");
        ortho_system_.AddGameObject(wind_object_);
        (wind_renderer_ = renderer).Material = material;
        // This has to follow the assignment of the material, or the scale would go to the one
        // before it.
        renderer.OwnMaterial!.SetScale(kWindTextureName, Vec2.One * kWindTextureRepeat);
        return true;
    }
}
