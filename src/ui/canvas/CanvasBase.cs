using kx.frontend.gui;
using kx.resource;
using Zarvo.Engine;
using Priority = rna.OutGame.Priority;

namespace com.gui;

/// <summary>A screen part that is one canvas: it loads the template that its subclass names and creates it hidden.</summary>
public class CanvasBase : Component
{
    const float FarPlaneMargin = 0.2f;

    protected Instance<Node>? canvas_base_prefab_;
    protected Node? canvas_base_instance_;
    protected RootCanvasBase? canvas_base_canvas_;
    /// <summary>The canvas itself, which also holds the settings for scaling.</summary>
    protected Canvas? canvas_base_scaler_;
    protected Animator? canvas_base_animator_;
    /// <summary>The path of the template. The subclass sets it in <see cref="CanvasLoadRequest"/> at the latest.</summary>
    protected string canvas_base_prefab_path_ = "";
    protected Camera? camera_;
    protected Priority sorting_order_;
    protected bool is_completed_load_;

    float plane_distance_;
    string sorting_layer_name_ = "";
    bool set_render_mode_screen_space_camera_;

    /// <summary>What happens when the template cannot be loaded.</summary>
    protected virtual ResourceErrorAction ErrorAction => ResourceErrorAction.Title;

    /// <summary>Lets a camera draw the canvas, from the creation of the template or the next update on.</summary>
    public void SetRenderModeScreenSpaceCamera(Camera? camera, Priority sortingOrder, float planeDistance, string sortingLayerName)
    {
        camera_ = camera;
        sorting_order_ = sortingOrder;
        plane_distance_ = planeDistance;
        sorting_layer_name_ = sortingLayerName;
        set_render_mode_screen_space_camera_ = true;
    }

    /// <summary>Puts the canvas just in front of the camera's far plane.</summary>
    public void SetRenderModeScreenSpaceCamera(Camera camera, Priority sortingOrder) =>
        SetRenderModeScreenSpaceCamera(camera, sortingOrder, camera.Far - FarPlaneMargin, "Default");

    /// <summary>Cancels a camera request that is still pending; the canvas itself does not change.</summary>
    public void SetRenderModeScreenSpaceOverlay(Priority sortingOrder)
    {
        camera_ = null;
        sorting_order_ = sortingOrder;
        set_render_mode_screen_space_camera_ = false;
    }

    /// <summary>Releases the tap lock.</summary>
    public void ResetButtonControl() => kernel.SceneManager.ResetButtonControl();

    protected override bool LoadRequest()
    {
        if (!CanvasLoadRequest() || string.IsNullOrEmpty(canvas_base_prefab_path_)) return false;
        canvas_base_prefab_ = Api.LoadRequest<Node>(canvas_base_prefab_path_, ErrorAction, null);
        return canvas_base_prefab_ != null;
    }

    protected override bool WaitLoading()
    {
        if (is_completed_load_) return true;
        if (canvas_base_prefab_ is not { load_finish: true, load_failed: false }) return false;
        SetupCanvas(canvas_base_prefab_.GetInstance());
        is_completed_load_ = CanvasWaitLoading();
        return is_completed_load_;
    }

    protected override void Process()
    {
        ApplyCameraRequest();
        CanvasProcess();
    }

    protected override void Term()
    {
        CanvasTerm();
        canvas_base_instance_ = null;
        canvas_base_canvas_ = null;
        canvas_base_scaler_ = null;
        canvas_base_animator_ = null;
        Api.DisposeInstance(canvas_base_prefab_);
        canvas_base_prefab_ = null;
    }

    protected virtual bool CanvasLoadRequest() => true;
    protected virtual bool CanvasWaitLoading() => true;
    protected virtual void CanvasProcess() { }
    protected virtual void CanvasTerm() { }

    /// <summary>Clears the action and then runs it, so that it may set a new one.</summary>
    private protected static void RunOnce(ref Action? action)
    {
        var taken = action;
        action = null;
        taken?.Invoke();
    }

    void SetupCanvas(Node instance)
    {
        canvas_base_instance_ = instance;
        if (!instance.TryGet(out canvas_base_canvas_)) canvas_base_canvas_ = instance.Add<RootCanvasBase>();
        instance.TryGet(out canvas_base_scaler_);
        canvas_base_animator_ = canvas_base_canvas_.GetAnimator(0);
        ApplyCameraRequest();
        canvas_base_canvas_.SetVisible(false);
    }

    void ApplyCameraRequest()
    {
        if (!set_render_mode_screen_space_camera_ || canvas_base_canvas_ == null) return;
        set_render_mode_screen_space_camera_ = false;
        canvas_base_canvas_.SetRenderModeScreenSpaceCamera(camera_, (int)sorting_order_, plane_distance_, sorting_layer_name_);
    }
}
