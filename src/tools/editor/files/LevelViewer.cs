using hid.touch;
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>Shows the level files as a row of previews, of which a tap chooses one to be opened. Only those near the camera exist.</summary>
public sealed class LevelViewer() : EditPanel("level_viewer")
{
    public const string kRootCloud = "level";
    /// <summary>World units from one preview to the next, along z.</summary>
    public const double kPlaceInterval = 50;
    /// <summary>Previews on each side of the one that the camera looks at.</summary>
    const int kReach = 2;
    const double kRayLength = 1000;

    public enum Resources { PrefabInfoLevel, Max }

    readonly resource.Set<Resources> resources_ = new();
    /// <summary>The previews by the key of their file, in the order of the row; null for those that do not exist at the moment.</summary>
    readonly OrderedDictionary<string, ViewedLevel?> levels_ = [];
    readonly com.file.CloudStrage update_file_ = new();
    com.directory.CloudStrage? directory_cloud_;
    Node? root_preview_;
    Node refusal_ = null!;
    Slider slider_ = null!;
    string? selected_level_;
    bool request_sync_cloud_, is_updating_;

    public event Action? CloseEvent;
    public event Action<Vector3>? RequestCameraTargetEvent;
    /// <summary>Asks for the file with this key to be opened.</summary>
    public event Action<string>? RequestCraftEvent;

    /// <summary>The keys of the previews that exist now.</summary>
    public IEnumerable<string> shown_levels => levels_.Where(level => level.Value != null).Select(level => level.Key);

    /// <summary>The place of the last preview. The first one stands at the origin.</summary>
    public Vector3 end => new(0, 0, Math.Max(levels_.Count - 1, 0) * kPlaceInterval);

    public string[] GetFilenames() => [.. levels_.Keys];

    public override bool In()
    {
        if (!IsInitialized()) return false;
        // The row is made anew each time, since files are saved while the editor runs.
        DeletePreviews();
        levels_.Clear();
        foreach (var key in LevelFolder.List()) levels_.Add(key, null);
        selected_level_ = null;
        slider_.Value = 0;
        refusal_.Active = false;

        directory_cloud_?.Term();
        directory_cloud_ = new();
        directory_cloud_.InitializedEvent += _ => request_sync_cloud_ = directory_cloud_.Open(kRootCloud);
        directory_cloud_.Init(kRootCloud);
        return base.In();
    }

    public override bool Out()
    {
        DeletePreviews();
        return base.Out();
    }

    /// <summary>Adds the cloud's files to the row, under the keys that their copies on the device have or will have.</summary>
    public void MergeCloudPaths(IEnumerable<string> paths)
    {
        foreach (var path in paths)
            if (path.StartsWith(LevelFolder.kName, StringComparison.Ordinal) && path[LevelFolder.kName.Length..] is var key && LevelFolder.IsKey(key))
                levels_.TryAdd(key, null);
    }

    protected override bool SetupPhase() => base.SetupPhase()
        && AddLoad(resources_, () => Request<Resources, Node>(resources_, Resources.PrefabInfoLevel, Edit.kTemplateFolder + "info_level"))
        && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => Step());

    protected override bool Connect()
    {
        root_preview_ = CreateNode("viewer", root);
        hid.RecognizedTapEvent += Choose;
        if (!GetWidget("slider", out slider_) || !GetWidget("refusal", out refusal_)) return false;
        slider_.Changed += value =>
        {
            if (is_open) RequestCameraTargetEvent?.Invoke(end * value);
        };
        return OnClose(() => CloseEvent?.Invoke()) && OnClick("craft", Craft) && OnClick("update", UpdateFromCloud);
    }

    protected override void Shutdown()
    {
        DeletePreviews();
        directory_cloud_?.Term();
        DisposeGameObject(root_preview_);
        resources_.Term();
        base.Shutdown();
    }

    void Step()
    {
        if (request_sync_cloud_) MergeCloudPaths(directory_cloud_!.paths ?? []);
        request_sync_cloud_ = false;
        if (!is_open) return;
        camera_work.GetActiveTarget(out var target);
        var middle = (int)(target.z / kPlaceInterval);
        for (var i = 0; i < levels_.Count; i++)
        {
            var (key, level) = levels_.GetAt(i);
            var is_near = Math.Abs(i - middle) <= kReach;
            if (level == null && is_near && Instantiate(resources_, Resources.PrefabInfoLevel, out Node label))
            {
                level = new(key, new(0, 0, i * kPlaceInterval), CreateNode("preview-level", root_preview_), label);
                levels_.SetAt(i, level);
            }
            level?.Step(camera_work, key == selected_level_);
            if (!is_near && level is { is_building: false }) DeletePreview(i);
        }
    }

    void DeletePreview(int index)
    {
        levels_.GetAt(index).Value?.Delete();
        levels_.SetAt(index, null);
    }

    void DeletePreviews()
    {
        for (var i = 0; i < levels_.Count; i++) DeletePreview(i);
    }

    void Choose(GestureTap tap)
    {
        if (is_open && camera_work.ScreenToRay(tap.position, out Vector3 start, out var direction))
            selected_level_ = levels_.FirstOrDefault(level => level.Value?.IsHit(start, direction * kRayLength) == true).Key ?? selected_level_;
    }

    void Craft()
    {
        if (selected_level_ is { } key && Out()) RequestCraftEvent?.Invoke(key);
    }

    /// <summary>Fetches the cloud's copy of the chosen file over the one on the device.</summary>
    void UpdateFromCloud()
    {
        if (is_updating_) return;
        is_updating_ = selected_level_ is { } key && update_file_.ReadAsync(LevelFolder.kName + key, binary =>
        {
            is_updating_ = false;
            if (binary is { Length: > 0 }) LevelFolder.Write(key, binary);
        });
        refusal_.Active = !is_updating_;
    }
}
