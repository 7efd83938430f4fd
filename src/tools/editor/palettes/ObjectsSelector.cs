using com.tessarunvald.level;
using hid.touch;
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>A strip of sample models along the lower edge of the screen. A drag slides it; a sample is held, dragged and dropped on a tile.</summary>
public abstract class ObjectsSelector() : TemplatePanel("selector_bg")
{
    /// <summary>World units behind the camera's near plane.</summary>
    public const float kLocalDepth = 0.5f;
    public const int kInvalidIndex = -1;

    // Centimetres on the screen: a unit of a sample, the strip's margins, how near a hold must be, how far above the finger it aims.
    const float kUnit = 0.3f, kLeftMargin = 1, kBottomMargin = 0.35f, kObjectScreenRadius = 0.7f, kTargetScreenOffset = 1;
    /// <summary>Units of a sample from one to the next, and the most that one may take.</summary>
    const float kPitch = 5, kLargest = 3.6f;
    /// <summary>World units from the camera; the shelf stands clear behind the samples.</summary>
    const float kBackgroundDistance = 7;
    const float kFollowRate = 0.7f;

    Node? root_;
    Canvas? shelf_;
    Node[] objects_ = [];
    float[] scales_ = [];
    float slide_;
    int selected_object_index_ = kInvalidIndex;
    TilePoint selected_tile_;

    /// <summary>The close button was pressed. A drop closes the palette without it.</summary>
    public event Action? ClosedEvent;

    /// <summary>The slot of each sample.</summary>
    public IReadOnlyList<Node> objects => objects_;

    bool is_holding => selected_object_index_ != kInvalidIndex;

    public override bool In()
    {
        if (!IsInitialized() || !base.In()) return false;
        LayOut();
        ShowShelf(true);
        return true;
    }

    public override bool Out()
    {
        if (is_holding) objects_[selected_object_index_].SetParent(root_);
        selected_object_index_ = kInvalidIndex;
        root_?.Active = false;
        return base.Out();
    }

    /// <summary>Adds the starting phases that make the samples.</summary>
    protected abstract bool SetupObjectPhase();
    protected abstract void ShutdownObject();
    /// <summary>A sample was dropped on a tile, whose row is 0.</summary>
    protected abstract void NotifySelectedObject(int selected_object_index, TilePoint tile_point);
    protected virtual float GetObjectScale() => 1;
    /// <summary>Whether a dragged sample sits on the land below it.</summary>
    protected virtual bool IsRequestTestGround() => false;

    protected bool CreateObjects(int object_count)
    {
        objects_ = [.. Enumerable.Range(0, object_count).Select(_ => CreateNode("object", root_))];
        return object_count > 0;
    }

    protected sealed override bool SetupPhase() => AddWait(() => Ready<Root>(COMs.UIRoot) != null) && base.SetupPhase() && SetupObjectPhase()
        && AddSetup(MeasureSamples) && AddUpdate(PhaseCategories.TurnbaseIndependentUpdate, _ => Step());

    protected sealed override bool Connect()
    {
        Get<Root>(COMs.UIRoot).GetRootUI(out var parent);
        root_ = CreateNode("objects_selector", parent);
        root_.Active = false;
        if (!panel!.TryGet<Canvas>(out var canvas))
        {
            kx.Log.Error(dna.LogChannel.kCOM, "failed to GetComponent() bg canvas");
            return false;
        }
        shelf_ = canvas;
        canvas.Mode = CanvasMode.Camera;
        canvas.Camera = hud_camera;
        canvas.Distance = kBackgroundDistance;
        panel.SetLayer(gpu.Layers.ui, all: true);
        hid.RecognizingPanEvent += Slide;
        hid.BeganWaitPanEvent += Pick;
        hid.RecognizingWaitPanEvent += Aim;
        hid.EndedWaitPanEvent += Drop;
        return OnClose(() => ClosedEvent?.Invoke());
    }

    protected sealed override void Shutdown()
    {
        ShutdownObject();
        foreach (var node in objects_.Append(root_)) DisposeGameObject(node);
        objects_ = [];
        root_ = null;
        shelf_ = null;
        selected_object_index_ = kInvalidIndex;
        base.Shutdown();
    }

    /// <summary>It is away while a sample is dragged, since it covers a part of the course, in a wide window half of it.</summary>
    void ShowShelf(bool visible)
    {
        root_!.Active = visible;
        shelf_!.Enabled = visible;
    }

    /// <summary>A sample that would cover its neighbours is shown smaller. They still stand at the origin, at their natural size.</summary>
    bool MeasureSamples()
    {
        scales_ = Array.ConvertAll(objects_, slot => slot.All<MeshDrawer>(activeOnly: true).Select(part => part.WorldBounds)
            .Select(box => kLargest / MathF.Max(box.Max.Y, MathF.Max(box.Max.X - box.Min.X, box.Max.Z - box.Min.Z))).Append(GetObjectScale()).Min());
        return true;
    }

    /// <summary>The point of the strip's depth behind a point of the screen's lower margin.</summary>
    Vec3 BehindEdge(float x) => hud_camera.RayThrough(new(x, Centimeters(kBottomMargin))).At(kLocalDepth);

    void Step()
    {
        if (is_holding) Follow(objects_[selected_object_index_]);
        else if (is_open) LayOut();
    }

    void LayOut()
    {
        var unit = Vec3.Distance(BehindEdge(0), BehindEdge(Centimeters(kUnit)));
        root_!.WorldPosition = BehindEdge(Centimeters(kLeftMargin));
        root_.WorldRotation = hud_camera.Node.WorldRotation;
        // The strip slides no further than until its last sample is seen.
        float ScreenAt(float x) => hud_camera.WorldToScreen(root_.PointToWorld(new(x, 0, kLocalDepth))).X;
        var room = (Screen.Width - Centimeters(kLeftMargin) - ScreenAt(0)) / (ScreenAt(1) - ScreenAt(0));
        slide_ = Math.Clamp(slide_, Math.Min(0, room - kPitch * unit * (objects_.Length - 1)), 0);
        for (var i = 0; i < objects_.Length; i++)
        {
            objects_[i].Position = new(kPitch * unit * i + slide_, 0, kLocalDepth);
            objects_[i].WorldRotation = Quaternion.Identity;
            objects_[i].Scale = Vec3.One * (unit * scales_[i]);
        }
    }

    void Follow(Node sample)
    {
        level.System.TilePointToWorldPoint(selected_tile_, gameplay_parameter.level.tile_scale, out var target);
        var position = new Vector3(Vec3.Lerp(sample.WorldPosition, target.ToEngine(), kFollowRate));
        if (IsRequestTestGround() && course.GetGroundTransform(position, out var ground, out _, out var contact) && contact) position = ground;
        sample.WorldPosition = position.ToEngine();
    }

    void Slide(GesturePan pan)
    {
        if (!is_open || is_holding) return;
        var from = pan.start_position.X;
        var way = pan.delta_translation.X;
        slide_ += MathF.Sign(way) * Vec3.Distance(BehindEdge(from), BehindEdge(from + way));
    }

    void Pick(GestureWaitPan pan)
    {
        if (!is_open || !pan.is_still) return;
        selected_object_index_ = Array.FindIndex(objects_, slot =>
            Vec2.Distance(hud_camera.WorldToScreen(slot.WorldPosition).Xy, pan.start_position) <= Centimeters(kObjectScreenRadius));
        if (!is_holding) return;
        objects_[selected_object_index_].SetParent(null);
        objects_[selected_object_index_].Scale = Vec3.One;
        ShowShelf(false);
        Aim(pan);
    }

    void Aim(GestureWaitPan pan)
    {
        if (is_holding && FindTile(pan.start_position, out var tile)) selected_tile_ = tile;
    }

    /// <summary>Finds the tile to which a finger points from below, or the one under the pointer of a mouse.</summary>
    bool FindTile(Vec2 screen, out TilePoint tile)
    {
        if (is_finger_in_the_way) return camera_work.ScreenToTilePoint(screen + new Vec2(0, Centimeters(kTargetScreenOffset)), out tile);
        tile = TilePoint.zero;
        return PickGround(screen, out var point, out _)
            && course.WorldPointToTilePoint(point with { y = 0 } + gameplay_parameter.level.half_tile_scale, out tile);
    }

    void Drop(GestureWaitPan pan)
    {
        if (!is_holding) return;
        var index = selected_object_index_;
        Out();
        NotifySelectedObject(index, selected_tile_);
    }
}
