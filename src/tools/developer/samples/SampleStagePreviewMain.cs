/*
 * Steps through PathList, one path a click, with one Preview for each index. OnSceneButtonClick
 * finds or creates the preview and requests its map; OnUpdate drives all previews, shows the
 * current one when it is completed and sets the camera before it. Previews and camera places are
 * both looked up by the position in the list. The clear button shuts the previews down and empties
 * the resource cache.
 */
using act.map;
using Zarvo.Engine;

namespace sample.stagepreview;

/// <summary>Shows one course after the other as a model, and keeps those it has built.</summary>
public sealed class SampleStagePreviewMain : DebugBehaviourBase
{
    public const string kPrefabName = "work/sample/StagePreview/stage_preview";

    /// <summary>The previews by the index of their path, as are the places of the camera.</summary>
    readonly Dictionary<int, Preview> info_ = [];
    readonly Dictionary<int, Vec3> camera_yz_ = [];
    /// <summary>
    /// The index that the next click takes, while current_pos_ is the index of the course on show.
    /// </summary>
    int list_pos_;
    Preview? current_;
    int current_pos_;
    Text? now_loading_;

    /// <summary>How far the camera looks down, in degrees.</summary>
    public float CameraAngleX { get; set; } = 45;
    /// <summary>How far the course stands above the middle of the screen.</summary>
    public float StageOffsetHeightRate { get; set; }
    /// <summary>Level files; at first those of all stages.</summary>
    public List<string> PathList { get; set; } =
        [.. database.table.MStageData.GetMStageData().GetDNAInfoDict().Values.Select(row => row.resourcePath)];

    public override string GetPrefabName() => kPrefabName;

    public void OnSceneButtonClick()
    {
        // Starts again after the last path: with three paths the clicks take 0, 1, 2 and 0.
        if (list_pos_ >= PathList.Count) list_pos_ = 0;
        // An empty list gives null here, so the click changes nothing on the screen.
        if (PathList.ElementAtOrDefault(list_pos_) is not { Length: > 0 } path) return;
        if (!info_.TryGetValue(list_pos_, out current_))
        {
            current_ = info_[list_pos_] = new();
            current_.InitializeComponent();
        }
        // A preview that has left Unknown was requested before and is shown without a new load. If
        // a request is refused, list_pos_ stays, and the next click tries the same path again.
        if (current_.preview_state != Preview.States.Unknown || current_.RequestLoadMap(path)) current_pos_ = list_pos_++;
    }

    public void OnOnSceneClearButtonClick()
    {
        // The previews are shut down before the cache is emptied, so that they are done with its
        // resources by then.
        OnTerm();
        if (kernel.COM.TryGetCOM<com.cache.Resource>(rna.GlobalCOM.Type.CacheResource, out var cache)) cache.AllDelete();
        Assets.Collect();
    }

    protected override void OnAwake()
    {
        Create();
        testInstance_!.BindButtons(OnSceneButtonClick, OnOnSceneClearButtonClick);
        now_loading_ = GetTextComponent("now_loading");
    }

    protected override void OnUpdate()
    {
        foreach (var (index, preview) in info_)
        {
            preview.UpdateCOM();
            // Completed previews stay in memory, so those that are not current have to be hidden.
            if (preview.preview_state == Preview.States.Completed) preview.SetVisible(index == current_pos_);
        }
        now_loading_?.Enabled = current_ is { created_map: false };
        if (current_ is not { preview_state: Preview.States.Completed } || ToolSupport.MainCamera is not { } camera) return;
        // The place is worked out once, when the preview is completed and can tell its radius;
        // later frames take it from the dictionary.
        if (!camera_yz_.TryGetValue(current_pos_, out var place) && current_.GetMapRadius(out var radius))
            place = camera_yz_[current_pos_] = Frame(camera, (float)radius);
        camera.Node.Position = place;
        camera.Node.Rotation = Quaternion.About(Vec3.Right, CameraAngleX);
    }

    protected override void OnTerm()
    {
        foreach (var preview in info_.Values) preview.Shutdown();
        info_.Clear();
        current_ = null;
    }

    /// <summary>
    /// The calculation is given the diameter: a radius of 10 is passed as 20.
    /// </summary>
    Vec3 Frame(Camera camera, float radius) =>
        com.outgame.stagepreview.PreviewCamera.CalculateCameraTransform(camera, 2 * radius, CameraAngleX, StageOffsetHeightRate);
}
