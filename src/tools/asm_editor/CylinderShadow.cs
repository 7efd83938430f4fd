/*
 * Keeps a stencil shadow per id, all built from the same cylinder and gathered under one root
 * node. InitMesh must run before AddMesh, which registers an id; the setters then reach that
 * shadow's node through Find and report whether it was there. Term disposes the meshes and the
 * root, after which InitMesh can be called again.
 */
using kx.core.math;
using Zarvo.Engine;
using ShadowVolume = com.tessarunvald.renderer.ShadowVolume;

namespace com.ingame;

/// <summary>Round shadows that fall straight down, one for each id.</summary>
public sealed class CylinderShadow : Component
{
    const int kSides = 20;

    /// <summary>
    /// With a radius of 0.5 the cylinder is 1 wide, so the scale given to SetTransform is the
    /// shadow's diameter: 3 gives a radius of 1.5.
    /// </summary>
    static readonly Vec3[] kPositions = ShadowVolume.MakePositions(kSides, radius: 0.5f, height: 10);
    static readonly int[] kTriangles = ShadowVolume.MakeTriangles(kSides);

    Node? root_;
    Material[] shadow_materials_ = [];
    Dictionary<int, gpu.StencilShadow>? shadow_meshes_;

    /// <param name="shadow_materials">One for each pass.</param>
    public bool InitMesh(Material[] shadow_materials, Node? parent)
    {
        Morsk.Assert(shadow_meshes_ == null, "do already initialized");
        Morsk.Assert(shadow_materials != null, "invalid variables");
        root_ = World.Add(new Node("cylinder_shadow"));
        root_.SetParent(parent);
        shadow_materials_ = shadow_materials;
        shadow_meshes_ = [];
        return true;
    }

    public bool AddMesh(int id)
    {
        Morsk.Assert(shadow_meshes_ != null, "not initialized");
        var shadow = new gpu.StencilShadow();
        // On failure the id stays unregistered, so later calls for it return false.
        if (!shadow.CreateMesh("shadow_cylinder", gpu.Layers.game, kPositions, kTriangles, shadow_materials_)) return false;
        shadow.shadow_mesh!.gameobject!.SetParent(root_, keepWorld: false);
        // An id may be added once; the dictionary throws on a duplicate.
        shadow_meshes_.Add(id, shadow);
        return true;
    }

    // All of these are false for an id that was never added.

    /// <param name="scale">Widens the shadow; its reach stays the same.</param>
    public bool SetTransform(int id, Vec3 position, double scale)
    {
        Find(id)?.Scale = new((float)scale, 1, (float)scale);
        return SetPosition(id, position);
    }

    public bool SetTransform(int id, Vector3 position, double scale) => SetTransform(id, position.ToEngine(), scale);
    public bool SetPosition(int id, Vector3 position) => SetPosition(id, position.ToEngine());

    public bool SetPosition(int id, Vec3 position)
    {
        var node = Find(id);
        // Relative to the root node, so the position matches world space just as long as the root
        // and its parents are unmoved.
        node?.Position = position;
        return node != null;
    }

    public bool SetVisible(int id, bool visible)
    {
        var node = Find(id);
        node?.Active = visible;
        return node != null;
    }

    protected override void Term()
    {
        // Also runs without InitMesh: a missing dictionary counts as empty.
        foreach (var (_, shadow) in shadow_meshes_ ?? []) shadow.DisposeMesh();
        kx.resource.Api.BehaviourDestroy(root_);
        shadow_meshes_ = null;
        root_ = null;
    }

    /// <summary>
    /// Null before InitMesh, after Term and for an unknown id, which makes the setters skip their
    /// change instead of throwing.
    /// </summary>
    Node? Find(int id) => shadow_meshes_?.GetValueOrDefault(id)?.shadow_mesh?.gameobject;
}
