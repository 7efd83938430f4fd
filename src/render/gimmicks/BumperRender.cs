/*
 * Keeps a rail mesh and a band mesh for each bumper id and rebuilds their vertices on every
 * attach. The initialize phases create the root, then the material, then the empty slots, because
 * a model made later needs all three. Level events and direct callers share the same methods for
 * attaching, detaching, filtering and clearing. Detaching only hides the meshes so that the next
 * attach can reuse them; Shutdown disposes them.
 */
using com.tessarunvald.level;
using dna.tessarunvald.level;
using kx.core.math;
using Zarvo.Engine;
using Level = com.tessarunvald.level.System;
using Mesh = kx.lowlevelrender.Mesh;

namespace com.tessarunvald.renderer.level;

using Material = Zarvo.Engine.Material;

/// <summary>
/// Draws the bumpers of a course: roof-shaped rails with a band above them, striped segment by segment in white and the colour of the motif.
/// </summary>
public sealed class BumperRender() : LevelRender<BumperRender.Resources>("bumper")
{
    const float kRidgeHeight = 0.1f, kEdgeHeight = 0.05f, kHalfWidth = 0.1f;
    const int kSegmentVertexCount = 12;

    public enum Resources { MaterialBumper, Max }

    /// <param name="band">A child of the rail.</param>
    sealed record BumperModel(Mesh rail, Mesh band);

    /// <summary>The meshes of each bumper, by its id. A slot gets them when it is first used.</summary>
    BumperModel?[] bumper_models_ = [];
    FilterMaterials? material_;

    /// <summary>
    /// A bumper's place in the array is its id. A null array or a different length fails, and the
    /// first bumper that fails ends the run, leaving those after it unattached.
    /// </summary>
    public bool AttachDocumentBumpers(int bumper_count, DocumentBumper[]? document_bumpers) =>
        document_bumpers?.Length == bumper_count && document_bumpers.Index().All(bumper => AttachDocumentBumper(bumper.Index, bumper.Item));

    /// <summary>
    /// SetFilter goes first because it also creates the model of an unused slot; an id out of range
    /// ends here, before the segments are read.
    /// </summary>
    public bool AttachMesh(int id, Bumper bumper) =>
        SetFilter(id, bumper.filter) && DoAttachMesh(id, bumper.GetSegmentCount(), bumper.segments!);

    public bool DetachMesh(int id)
    {
        // Hiding the rail hides its child, the band, as well. An unused slot or an id out of range
        // has nothing to hide and still succeeds.
        if (bumper_models_.ElementAtOrDefault(id) is { } model) model.rail.gameobject!.Active = false;
        return true;
    }

    public bool Clear()
    {
        for (var id = 0; id < bumper_models_.Length; id++) DetachMesh(id);
        return IsInitialized();
    }

    public bool SetFilter(int id, Filters filter)
    {
        if (!TryGetModel(id, out var model)) return false;
        model.rail.SetMaterial(material_!.Get(filter));
        model.band.SetMaterial(material_.Get(filter));
        return true;
    }

    public bool GetMaterial(Filters filter, out Material? material)
    {
        material = material_?.Get(filter);
        return true;
    }

    protected override bool SetupPhase() => AddLoadPhases() && AddInitializePhases(CreateRootPhase, CreateMaterialPhase, CreateBumpersPhase);

    protected override bool RequestResources() => Load<Material>(Resources.MaterialBumper, "Material/tessarunvald/gimmick_for_edit");

    protected override void Shutdown()
    {
        foreach (var model in bumper_models_)
        {
            model?.band.Dispose();
            model?.rail.Dispose();
        }
        material_?.Destroy();
        bumper_models_ = [];
        material_ = null;
        base.Shutdown();
    }

    protected override void Subscribe(Level level)
    {
        level.ClearBumperEvent += OnClearBumper;
        level.FilterBumperEvent += OnFilterBumper;
        level.AttachBumperEvent += OnAttachBumper;
        level.DetachBumperEvent += OnDetachBumper;
    }

    protected override void Unsubscribe(Level level)
    {
        level.ClearBumperEvent -= OnClearBumper;
        level.FilterBumperEvent -= OnFilterBumper;
        level.AttachBumperEvent -= OnAttachBumper;
        level.DetachBumperEvent -= OnDetachBumper;
    }

    void OnClearBumper() => Clear();
    void OnFilterBumper(int bumper_id, Filters filter) => SetFilter(bumper_id, filter);
    void OnAttachBumper(int bumper_id, Bumper bumper) => AttachMesh(bumper_id, bumper);
    void OnDetachBumper(int bumper_id) => DetachMesh(bumper_id);

    /// <summary>
    /// The assigned value serves as both flag and result, so a missing material fails the phase
    /// instead of making it wait.
    /// </summary>
    bool CreateMaterialPhase(double time_step, out bool completed) =>
        completed = (material_ = FilterMaterials.Tint(GetAsset<Material>(Resources.MaterialBumper))) != null;

    bool CreateBumpersPhase(double time_step, out bool completed)
    {
        // A negative capacity gives an empty table, in which no id is valid.
        bumper_models_ = new BumperModel?[Math.Max(gameplay_parameter.level.capacity_bumper, 0)];
        return completed = true;
    }

    bool TryGetModel(int id, [NotNullWhen(true)] out BumperModel? model)
    {
        model = null;
        // The cast turns a negative id into a very large number, so one comparison checks both
        // ends of the range.
        if ((uint)id >= (uint)bumper_models_.Length) return false;
        model = bumper_models_[id];
        if (model != null) return true;
        var rail = Create("bumper", level_root);
        model = bumper_models_[id] = new(rail, Create("bumper_band", rail.gameobject));
        return true;

        Mesh Create(string name, Node? parent)
        {
            var mesh = new Mesh();
            mesh.Create(name, gpu.Layers.game, material_!.unknown);
            mesh.gameobject!.SetParent(parent, keepWorld: false);
            return mesh;
        }
    }

    /// <summary>
    /// The stated count must match the array, and a null array fails even with a count of 0. An
    /// empty bumper succeeds without touching its slot. No filter is set here, so a new model keeps
    /// the material it was created with.
    /// </summary>
    bool AttachDocumentBumper(int id, DocumentBumper bumper) =>
        bumper.segments?.Length == bumper.segment_count && (bumper.segment_count < 1 || DoAttachMesh(id, bumper.segment_count, bumper.segments));

    bool DoAttachMesh(int id, int segment_count, Segment[] segments)
    {
        // A bumper that has lost its segments is hidden; its old vertices stay in the mesh until
        // the next attach.
        if (segment_count < 1) return DetachMesh(id);
        if (!TryGetModel(id, out var model)) return false;
        var vertices = new Vec3[kSegmentVertexCount * segment_count];
        var colors = new Colour[vertices.Length];
        // Rail and band get the same stripe colour and both start with it at segment 0, so their
        // stripes line up.
        var stripe = GetStripeColor(gameplay_parameter.level.motif.GetValue());
        for (var k = 0; k < segment_count; k++)
        {
            Vec3 a = segments[k].start.ToEngine(), b = segments[k].end.ToEngine(), side = Vec3.Cross(Vec3.Up, b - a).Normalized * kHalfWidth;
            Vec3 ra = a + Vec3.Up * kRidgeHeight, rb = b + Vec3.Up * kRidgeHeight, ea = a + Vec3.Up * kEdgeHeight, eb = b + Vec3.Up * kEdgeHeight;
            // Four triangles, two for each slope, from the ridge at 0.1 down to the edges at 0.05.
            // Segments share no vertices, so each keeps one flat colour and the index list is
            // simply 0, 1, 2 and so on.
            ReadOnlySpan<Vec3> roof = [ra, ea - side, eb - side, ra, eb - side, rb, ea + side, ra, rb, ea + side, rb, eb + side];
            roof.CopyTo(vertices.AsSpan(kSegmentVertexCount * k));
            colors.AsSpan(kSegmentVertexCount * k, kSegmentVertexCount).Fill(k % 2 == 0 ? stripe : Colour.White);
        }
        model.rail.SetVertices(vertices, [], colors, [.. Enumerable.Range(0, vertices.Length)], MeshShape.Triangles);
        BumperBand.Fill(model.band, segments.AsSpan(0, segment_count), stripe);
        model.rail.gameobject!.Active = true;
        return true;
    }

    static Colour GetStripeColor(int motif) => motif switch { 2 => "#1399EF", 3 => "#FFAA1F", 20001 => "#14A1FF", _ => "#F03A2E" };
}
