using kx.core.math;
using rna.tessarunvald;
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>One preview in the viewer's row, with the label that names its file.</summary>
sealed class ViewedLevel
{
    const float kSelectedScale = 1.5f;
    /// <summary>The smallest radius in which a tap hits a preview, in world units, however small the course is.</summary>
    const double kLeastRadius = 6;

    readonly GameplayParameter gameplay_parameter_ = new();
    readonly level.Preview preview_ = new() { error_action = kx.resource.ResourceErrorAction.Nothing };
    readonly Vector3 place_;
    readonly Node root_, offset_, info_;
    readonly Node? info_trans_;
    double radius_ = kLeastRadius;

    /// <param name="key">A file that is not on the device is fetched from the cloud.</param>
    /// <param name="root">An empty node at the origin. It and the label are owned from now on.</param>
    public ViewedLevel(string key, Vector3 place, Node root, Node info)
    {
        place_ = place;
        root_ = root;
        info_ = info;
        // A preview builds its lands around the world's origin, so it is shown and moved only when it is complete.
        offset_ = new("offset") { Active = false };
        root.WithChildren(offset_);
        if (Edit.GetComponent(info, "bg", out Node label) && Edit.GetComponent(label, "name", out Text name))
        {
            info_trans_ = label;
            name.Content = Path.GetFileNameWithoutExtension(key);
        }

        gameplay_parameter_.Initialize();
        rna.tessarunvald.level.SystemParameter.SetupDefault(out gameplay_parameter_.level);
        gameplay_parameter_.database.Refer(kernel.Global.statesystem!.ingame_database!);
        var motif = gameplay_parameter_.level.motif.value;
        preview_.RequestCreateRenderer();
        preview_.EnableAutoRequestCreateRenderer();
        is_building = preview_.Initialize(null, gameplay_parameter_, offset_, null, null) && (LevelFolder.Read(key) is { } binary
            ? preview_.RequestCreateLevelWithBinary(binary, motif) : preview_.RequestCreateLevelWithCloud(LevelFolder.kName + key, motif));
    }

    public bool is_building { get; private set; }

    public void Step(tessarunvald.game.CameraWork camera_work, bool is_selected)
    {
        if (is_building) Build();
        else root_.Scale = Vec3.One * (is_selected ? kSelectedScale : 1);
        if (camera_work.WorldToScreen(place_.ToEngine(), out var screen)) info_trans_?.WorldPosition = screen;
        info_trans_?.Scale = Vec3.One * (is_selected ? kSelectedScale : 1);
    }

    public bool IsHit(Vector3 start, Vector3 segment)
    {
        var t = 0.0;
        var contact = Vector3.zero;
        return kx.physics.baselevel.collision.IntersectRaySphere.Detect(start, segment, place_, radius_, ref t, ref contact);
    }

    public void Delete()
    {
        preview_.Terminate();
        root_.Destroy();
        info_.Destroy();
    }

    void Build()
    {
        preview_.Process(0);
        preview_.RealtimeUpdate(0);
        preview_.TurnbaseIndependentUpdate(0);
        is_building = !preview_.created && !preview_.failed && !preview_.IsFailed();
        if (!preview_.created) return;
        var bounds = gameplay_parameter_.level;
        root_.Position = place_.ToEngine();
        offset_.Position = -bounds.center.ToEngine();
        offset_.Active = true;
        radius_ = Math.Max(Vector3.Distance(bounds.min, bounds.max) / 2, kLeastRadius);
    }
}
