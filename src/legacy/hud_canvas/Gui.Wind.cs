/*
 * Shows the wind as a textured model whose colour column and scroll speed follow the power, and
 * shows the zoom slider for a limited time. LoadRequestWind starts the loads, WaitLoadingWind is
 * polled until they finish, SetupWind joins model, material and ortho_system_, and UpdateWind then
 * places and scrolls the arrow each frame until TermWind releases it all. The setters only store
 * values or turn the model; the texture changes in UpdateWind. SetEngineCamera may come before
 * SetupWind, since whichever runs first creates ortho_system_.
 */
using kx.resource;

namespace com.ingame.hud.legacy;

// The wind's arrow near the upper left corner, drawn by a second camera that looks the same way as the main one; and the zoom slider.
public sealed partial class Gui
{
    public const int MaxWindPower = 8;
    public const string WindModelPath = "ui/ortho/wind", WindMaterialPath = "ui/ortho/wind", WindModelName = "ingame_ui_wind";
    public const string WindTextureName = "_MainTex", kCameraZoomSlider = "camera_zoom_slider";
    /// <summary>
    /// The position is a share of the screen: at 1920 by 1080 the arrow stands at (240, 972).
    /// </summary>
    public const float ScreenPositionRateX = 0.125f, ScreenPositionRateY = 0.9f, WindTextureUVUnit = 0.125f, WindTextureRepeatValue = 2;
    /// <summary>How long the zoom slider is shown, in seconds.</summary>
    public const float kCameraZoomSliderDuration = 1;
    public const float kDefaultSliderZoomRatio = 0;
    /// <summary>The power at which the texture runs at its "max" speed; stronger winds run faster still.</summary>
    const int kFullSpeedWindPower = 6;

    ortho.System? ortho_system_;
    Instance<Node>? wind_model_;
    Instance<Material>? wind_material_;
    Node? wind_instance_;
    Material? wind_material_instance_;
    MeshDrawer? wind_renderer_;
    // The offsets of the texture: the column of the power, and the scroll.
    float wind_power_, wind_tex_offset_;
    float wind_texture_max_scroll_speed_ = 0.1f, wind_texture_scroll_speed_ = 0.04f;
    Slider? camera_zoom_slider_;
    double camera_zoom_slider_end_time_;

    /// <summary>Names the camera that draws the course. Without one the arrow is never placed.</summary>
    public bool SetEngineCamera(Camera? camera) => camera != null && InitOrthoSystem() && ortho_system_.SetMainCamera(camera);

    public bool IsEngineCamera() => ortho_system_?.IsMainCamera() ?? false;

    /// <summary>
    /// Switches the second camera rather than the model; false while there is no such camera.
    /// </summary>
    public bool SetWindVisible(bool visible)
    {
        if (ortho_system_?.ortho_camera is not { } camera) return false;
        camera.Enabled = visible;
        return true;
    }

    public bool IsWindVisible() => wind_renderer_ != null && ortho_system_?.ortho_camera is { Enabled: true };

    public bool SetWindPower(int power)
    {
        // A power out of range leaves the former column and speed in force.
        if (power is < 0 or > MaxWindPower) return false;
        Morsk.InfoLog($"power : {power}");
        // Whole-number division pairs the powers: 0 to 2 give column 0, 3 and 4 give 1, 5 and 6
        // give 2, 7 and 8 give 3. Power 5 thus shifts the texture by 2 * 0.125 = 0.25.
        var column = Math.Max(power - 1, 0) / 2;
        if (power > 0) Morsk.InfoLog($"wind power : {column}");
        wind_power_ = column * WindTextureUVUnit;
        // The float comes first, so nothing is cut off by whole-number division. With a maximum of
        // 0.1, power 3 scrolls 0.05 a frame, power 8 about 0.133, and power 0 stands still.
        wind_texture_scroll_speed_ = wind_texture_max_scroll_speed_ * power / kFullSpeedWindPower;
        Morsk.InfoLog($"scroll : {wind_texture_scroll_speed_}");
        return true;
    }

    public bool SetWindDirection(Vec3 direction)
    {
        wind_instance_?.WorldRotation = Quaternion.Look(direction);
        return wind_instance_ != null;
    }

    /// <param name="max_speed">Texture lengths a frame, from the next <see cref="SetWindPower"/> on.</param>
    public bool SetWindTextureMaxScrollSpeed(float max_speed)
    {
        wind_texture_max_scroll_speed_ = max_speed;
        return true;
    }

    /// <param name="value">From 0 to 1.</param>
    /// <param name="visible">Shows the slider for a second from now.</param>
    public void SetCameraZoomSlider(float value, bool visible)
    {
        camera_zoom_slider_?.Value = Math.Clamp(value, 0, 1);
        // Each visible call restarts the second. A call with false leaves a running one to end by
        // itself.
        if (visible) camera_zoom_slider_end_time_ = Time.Now + kCameraZoomSliderDuration;
    }

    bool LoadRequestWind()
    {
        wind_model_ = Api.LoadRequest<Node>(WindModelPath, ResourceErrorAction.Title, null);
        wind_material_ = Api.LoadRequest<Material>(WindMaterialPath, ResourceErrorAction.Title, null);
        return wind_model_ != null && wind_material_ != null;
    }

    bool WaitLoadingWind() => wind_model_ is { load_finish: true } && wind_material_ is { load_finish: true };

    bool SetupWind()
    {
        // A finished load may still have failed, so this is asked before an instance is made.
        if (wind_model_!.load_failed) return false;
        // The arrow gets its own instance, which takes the scale and offsets and which TermWind
        // destroys.
        wind_material_instance_ = wind_material_!.CreateInstance();
        if (wind_material_instance_ == null) return false;
        (wind_instance_ = wind_model_.GetInstance()).Name = WindModelName;
        // Only the first drawer of the model gets the material.
        if (wind_instance_.All<MeshDrawer>() is not [var renderer, ..] || !InitOrthoSystem()) return false;
        (wind_renderer_ = renderer).Material = wind_material_instance_;
        wind_material_instance_.SetScale(WindTextureName, Vec2.One * WindTextureRepeatValue);
        ortho_system_.AddGameObject(wind_instance_);
        return true;
    }

    [MemberNotNull(nameof(ortho_system_))]
    bool InitOrthoSystem()
    {
        // An existing system is kept, along with the main camera that SetEngineCamera may have
        // given it.
        if (ortho_system_ != null) return true;
        ortho_system_ = new();
        // The arrow starts hidden. SetWindVisible also fails when Init left no camera, so success
        // means that there is one.
        return ortho_system_.Init(null) && SetWindVisible(false);
    }

    void UpdateWind()
    {
        // A visible wind implies that SetupWind has set the instance and the material, which the
        // lines below use unchecked. The scroll also rests while the arrow is hidden.
        if (!IsWindVisible() || !IsEngineCamera()) return;
        // Comes before ScreenToWorld, so that the position is worked out from the camera as
        // updated for this frame.
        ortho_system_!.UpdateCamera();
        wind_instance_!.WorldPosition =
            ortho_system_.ortho_camera!.ScreenToWorld(new(Screen.Width * ScreenPositionRateX, Screen.Height * ScreenPositionRateY, 1));
        wind_material_instance_!.SetOffset(WindTextureName, new(wind_power_, wind_tex_offset_));
        // The step is per frame and not scaled by Time.Step, so the speed on screen follows the
        // frame rate. The new offset is shown in the next frame.
        wind_tex_offset_ = TextureScroll.Advance(wind_tex_offset_, -wind_texture_scroll_speed_);
    }

    void TermWind()
    {
        Api.BehaviourDestroy(wind_material_instance_);
        Api.DisposeInstance(wind_model_);
        Api.DisposeInstance(wind_material_);
        ortho_system_?.Shutdown();
        wind_instance_ = null;
        wind_material_instance_ = null;
        wind_renderer_ = null;
        wind_model_ = null;
        wind_material_ = null;
        ortho_system_ = null;
    }

    bool SetupCameraZoomSlider()
    {
        camera_zoom_slider_ = canvas_base_canvas_!.GetSlider(kCameraZoomSlider);
        if (camera_zoom_slider_ is not { } slider) return false;
        slider.Enabled = true;
        // The widget stays enabled and the node alone decides whether the slider is seen;
        // UpdateCameraZoomSlider switches only the node.
        slider.Node.Active = false;
        slider.Value = 0;
        camera_zoom_slider_end_time_ = 0;
        return true;
    }

    /// <summary>
    /// An end time of 0 keeps the slider hidden until SetCameraZoomSlider sets a later one.
    /// </summary>
    void UpdateCameraZoomSlider() => camera_zoom_slider_?.Node.Active = Time.Now < camera_zoom_slider_end_time_;
}
