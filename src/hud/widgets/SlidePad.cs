/*
 * Shows a floating pad for one slide at a time and keeps the way the finger has gone since the
 * slide began. The owner passes in a camera and feeds points to NotifyBeganPan, where flow_
 * decides whether a point places the pad or moves its stick. The ring is a mesh hung in front of
 * the camera, and each later point bends it afresh from raw_vertices_. NotifyEndedPan sets flow_
 * back to Begin, so that the next point places the pad again.
 */
using com.tessarunvald;
using com.tessarunvald.ui;
using kx.core.math;
using Zarvo.Engine;
using HudBody = com.tessarunvald.ui.game.hud.Body;

namespace com.ui;

/// <summary>A stick that appears where a finger slides, and tells in which direction the finger has gone from there.</summary>
public sealed class SlidePad : HudCOM
{
    /// <summary>How far in front of the camera the ring lies, in world units.</summary>
    const float kDistance = 10;
    const int kRimCount = 32;

    readonly resource.Set<Resources> resources_ = new();
    readonly kx.lowlevelrender.Mesh mesh_ = new();
    // The rim, and last the centre.
    readonly Vec3[] raw_vertices_ = new Vec3[kRimCount + 1], vertices_ = new Vec3[kRimCount + 1];
    Camera? camera_;
    Material? material_;
    RectNode background_ = null!, stick_ = null!;
    Animator animator_ = null!;
    Flows flow_;
    Vec2 center_;
    bool enabled_;

    public enum Resources { MaterialSlidePad, Max }
    public enum Flows { Begin, Recognizing }

    /// <summary>The way from the first point of the slide to the latest, in pixels.</summary>
    public Vec2 direction { get; private set; }

    public static float GetRadiusPixels() => kx.core.Display.GetCentimetersToPixels(0.5f);

    /// <summary>
    /// True from the second point of a slide until its end. Ask this before reading direction,
    /// which keeps its last value after the slide.
    /// </summary>
    public bool IsEnableDirection() => enabled_;

    public void SetCamera(Camera? camera)
    {
        // Kept even while there is no ring yet; CreateRing calls this method again to hang the
        // ring under the camera.
        camera_ = camera;
        if (camera == null || mesh_.gameobject is not { } ring) return;
        ring.SetParent(camera.Node, keepWorld: false);
        ring.Position = new(0, 0, kDistance);
        ring.Rotation = Quaternion.Identity;
        // The vertices are measured in pixels, so a radius of 50 pixels becomes 0.5 units under
        // the camera.
        ring.Scale = Vec3.One * 0.01f;
    }

    /// <summary>The first point places the pad; later ones move its stick.</summary>
    public void NotifyBeganPan(double screen_x, double screen_y)
    {
        if (!IsInitialized() || camera_ == null) return;
        Vec2 point = new((float)screen_x, (float)screen_y);
        var world = camera_.RayThrough(point).At(kDistance);
        if (flow_ == Flows.Begin)
        {
            animator_.Trigger("slidepad_in");
            PutAt(background_, point);
            mesh_.gameobject!.WorldPosition = world;
            center_ = point;
            flow_ = Flows.Recognizing;
        }
        else
        {
            enabled_ = true;
            Bend(mesh_.gameobject!.WorldPosition - world);
        }
        direction = point - center_;
        // Only the stick is held back: with a background 200 wide, a slide of 150 puts the stick
        // 100 from the centre, while direction stays 150 long.
        PutAt(stick_, center_ + direction.Normalized * MathF.Min(direction.Length, background_.Area.Width / 2));
    }

    public void NotifyEndedPan()
    {
        // The check lets a cancel come at any time, even before setup has found the animator.
        if (flow_ == Flows.Recognizing) animator_.Trigger("slidepad_out");
        enabled_ = false;
        flow_ = Flows.Begin;
    }

    public void ForceCancel() => NotifyEndedPan();

    protected override bool SetupPhase() =>
        AddWait(() => Ready<HudBody>(COMs.UIGameHUDBody) != null) &&
        AddLoad(resources_, () => Request<Resources, Material>(resources_, Resources.MaterialSlidePad, "Material/ingame/zarvo_ingame_slidepad")) &&
        AddSetup(CreateRing, FindNodes);

    protected override void Shutdown()
    {
        mesh_.Dispose();
        material_?.Destroy();
        resources_.Term();
    }

    bool CreateRing()
    {
        for (var i = 0; i < kRimCount; i++)
            raw_vertices_[i] = new Vec3(MathF.Cos(i * MathF.Tau / kRimCount), MathF.Sin(i * MathF.Tau / kRimCount), 0) * GetRadiusPixels();
        // One wedge for each rim point, closed at the centre; the last one wraps round to 31, 0,
        // 32.
        int[] triangles = [.. Enumerable.Range(0, kRimCount).SelectMany(i => new[] { i, (i + 1) % kRimCount, kRimCount })];
        if (!Instantiate<Resources, Material>(resources_, Resources.MaterialSlidePad, out material_) ||
            !mesh_.Create("slidepad", gpu.Layers.defaultlayer, material_, raw_vertices_, triangles, MeshShape.Triangles)) return false;
        mesh_.mesh!.Uvs = Array.ConvertAll(raw_vertices_, vertex => vertex.Xy / (2 * GetRadiusPixels()) + new Vec2(0.5f, 0.5f));
        // The loop above leaves the last vertex at zero, so the centre is clear and the rim
        // opaque.
        mesh_.mesh.Colours = Array.ConvertAll(raw_vertices_, vertex => Colour.White.WithAlpha(vertex == Vec3.Zero ? 0 : 1));
        mesh_.gameobject!.Active = false;
        SetCamera(camera_);
        return true;
    }

    bool FindNodes() => Ready<HudBody>(COMs.UIGameHUDBody)!.GetBody(HudBody.Bodies.Body, out var main) && Find(main, "", out animator_) &&
        Find(main, "slidepad/slidepad_bg", out background_) && Find(background_, "slidepad_icon", out stick_);

    void PutAt(RectNode node, Vec2 point)
    {
        if (background_.ScreenToWorld(point, camera_, out var world)) node.WorldPosition = world;
    }

    /// <summary>Pulls the rim out to a tip on the side of the drag.</summary>
    void Bend(Vec3 from_finger)
    {
        Vec3 drag = new(from_finger.X, -from_finger.Y, 0);
        // A drag of up to 0.21 units gives the least stretch, 0.5; one of 0.4 gives 10, and from
        // 0.6 on it stays at 20.
        var stretch = Math.Clamp((drag.Length - 0.2f) * 50, 0.5f, 20);
        for (var i = 0; i < kRimCount; i++)
        {
            var outward = raw_vertices_[i].Normalized;
            var facing = Vec3.Dot(outward, drag.Normalized);
            // Starts from the unbent rim, so that bends do not add up from point to point. Points
            // that face away from the drag keep their place.
            vertices_[i] = raw_vertices_[i] + outward * (facing > 0 ? (float)Scalar.EaseInExponential(0, 1, facing) * stretch : 0);
        }
        mesh_.mesh!.Positions = vertices_;
    }
}
