using kx.resource;
using Mesh = kx.lowlevelrender.Mesh;

namespace com.ingame;

/// <summary>
/// The older aiming guide: a flowing ribbon along predicted points, with a shadow volume below it. Its rows are spread evenly along the
/// path, however the points are spaced.
/// </summary>
public sealed class Guideline : Component
{
    public const int kDrawOnelineVertexCount = 2, kShadowOnelineVertexCount = 4;
    const int kShortPointCapacity = 128;
    const float kHalfWidth = 0.15f;
    /// <summary>The volume begins this far below the ribbon, and ends this far below its first row.</summary>
    const float kShadowGap = 0.25f, kShadowDepth = 20;
    /// <summary>Texture lengths a second.</summary>
    const float kScrollSpeed = -5;

    // The triangles between two rows, counted from the first vertex of the first row. Those of the volume: top, bottom and both walls.
    static readonly int[] kRibbonFace = [0, 2, 1, 1, 2, 3];
    static readonly int[][] kShadowFaces = [[0, 2, 6, 0, 6, 4], [1, 7, 3, 1, 5, 7], [0, 4, 1, 1, 4, 5], [2, 3, 6, 3, 7, 6]];

    readonly KeyFrame keyframe_ = new();
    Node? root_;
    Material? draw_material_;
    DrawVertices draw_vertices_;
    Mesh? draw_mesh_;
    ShadowVertices shadow_vertices_;
    gpu.StencilShadow? shadow_mesh_;
    Vec2 scroll_offset_;
    int point_count_, active_point_capacity_;
    Vector3[]? points_;

    public enum GuideModes { Short, Long, Default = Short }

    readonly record struct DrawVertices(Vec3[] positions, Vec2[] uvs, Colour[] colors, int[] ibo);

    /// <summary>Each vertex of the ribbon has two: one just below it, and one on the floor.</summary>
    readonly record struct ShadowVertices(Vec3[] positions, int[] ibo);

    public bool CreatePointBuffer(int point_capacity)
    {
        Morsk.Assert(point_capacity > 1, "invalid variables");
        points_ = new Vector3[point_capacity];
        active_point_capacity_ = point_capacity;
        return true;
    }

    /// <param name="division_vertex">The number of rows, at least 3.</param>
    /// <param name="shadow_material">One for each pass of the volume.</param>
    public bool CreateMesh(Node? parent, int division_vertex, resource.Resource<Material>? draw_material_resource, Material[]? shadow_material)
    {
        Morsk.Assert(draw_mesh_ == null, "do already initialized");
        Morsk.Assert(draw_material_resource != null && shadow_material != null && division_vertex >= 3, "invalid variables");
        draw_material_ = draw_material_resource.CreateGenericInstance();
        if (draw_material_ == null)
        {
            Term();
            return false;
        }

        var (positions, uvs, colors, ibo) = draw_vertices_ = CreateDrawVertices(division_vertex);
        (draw_mesh_ = new()).Create("draw_guideline", gpu.Layers.defaultlayer, draw_material_, positions, uvs, colors, ibo, MeshShape.Triangles);
        shadow_vertices_ = CreateShadowVertices(division_vertex);
        (shadow_mesh_ = new()).CreateMesh("shadow_guideline", gpu.Layers.game, shadow_vertices_.positions, shadow_vertices_.ibo, shadow_material);
        root_ = World.Add(new Node("guideline")).WithChildren(draw_mesh_.gameobject!, shadow_mesh_.shadow_mesh!.gameobject!);
        root_.SetParent(parent);
        return true;
    }

    /// <summary>The short guide takes 128 points at most, the long one the whole buffer.</summary>
    public bool SetGuideMode(GuideModes guide_mode) => CheckInitialized() && (guide_mode is GuideModes.Short or GuideModes.Long) &&
        SetPointCapacity(guide_mode == GuideModes.Long ? int.MaxValue : kShortPointCapacity);

    /// <summary>Points that were added already stay.</summary>
    public bool SetPointCapacity(int point_capacity)
    {
        if (points_ != null) active_point_capacity_ = Math.Min(points_.Length, point_capacity);
        return points_ != null;
    }

    public void ResetPoint() => point_count_ = 0;

    /// <summary>False, and the point is dropped, when the guide is full.</summary>
    public bool AddPoint(Vector3 point)
    {
        if (points_ == null || point_count_ >= active_point_capacity_) return false;
        points_[point_count_++] = point;
        return true;
    }

    /// <summary>Lays the guide along the points that were added. False with fewer than two.</summary>
    public bool UpdateGuideline() => point_count_ >= 2 && points_ != null && UpdateGuideline(point_count_, points_);

    public bool UpdateGuideline(int point_count, Vector3[] points)
    {
        Morsk.Assert(point_count >= 2, "invalid variables");
        if (draw_mesh_ == null) return false;
        keyframe_.ApplyKeys(point_count, points);
        UpdateDrawVertices();
        UpdateShadowVertices();
        return true;
    }

    public void SetVisible(bool visible) => root_?.Active = visible;

    public override bool InitialState()
    {
        SetVisible(false);
        return true;
    }

    protected override void Process()
    {
        if (draw_material_ == null) return;
        scroll_offset_ = new(0, TextureScroll.Advance(scroll_offset_.Y, Time.Step * kScrollSpeed));
        draw_material_.SetOffset("_MainTex", scroll_offset_);
    }

    protected override void Term()
    {
        shadow_mesh_?.DisposeMesh();
        draw_mesh_?.Dispose();
        Api.BehaviourDestroy(root_);
        Api.BehaviourDestroy(draw_material_);
        shadow_mesh_ = null;
        draw_mesh_ = null;
        root_ = null;
        draw_material_ = null;
        points_ = null;
        draw_vertices_ = default;
        shadow_vertices_ = default;
    }

    static DrawVertices CreateDrawVertices(int rows)
    {
        var count = rows * kDrawOnelineVertexCount;
        Vec2[] uvs = [.. Enumerable.Range(0, count).Select(i => new Vec2(i % 2, 1f / count * (i - i % 2)))];
        return new(new Vec3[count], uvs, [.. Enumerable.Repeat(Colour.White, count)], [.. Strip(kRibbonFace, rows, kDrawOnelineVertexCount)]);
    }

    static ShadowVertices CreateShadowVertices(int rows)
    {
        var count = rows * kShadowOnelineVertexCount;
        int[] caps = [0, 1, 2, 2, 1, 3, count - 4, count - 2, count - 3, count - 2, count - 1, count - 3];
        return new(new Vec3[count], [.. kShadowFaces.SelectMany(face => Strip(face, rows, kShadowOnelineVertexCount)), .. caps]);
    }

    static IEnumerable<int> Strip(int[] face, int rows, int vertices_per_row) =>
        from row in Enumerable.Range(0, rows - 1) from corner in face select row * vertices_per_row + corner;

    // Each row stands across the way to the next one, so the ribbon ends one spacing before the last point.
    void UpdateDrawVertices()
    {
        var (positions, uvs, colors, ibo) = draw_vertices_;
        var rows = positions.Length / kDrawOnelineVertexCount;
        double step = 1.0 / rows, t = 0;
        keyframe_.GetKeyPoint(t, out var start);
        for (var row = 0; row < rows; row++)
        {
            t += step;
            keyframe_.GetKeyPoint(t, out var end);
            Vector3.Cross(end - start, Vector3.up, out var side);
            side.SafeNormalize();
            positions[2 * row] = (start + side * kHalfWidth).ToEngine();
            positions[2 * row + 1] = (start - side * kHalfWidth).ToEngine();
            start = end;
        }
        draw_mesh_!.SetVertices(positions, uvs, colors, ibo, MeshShape.Triangles);
    }

    void UpdateShadowVertices()
    {
        var ribbon = draw_vertices_.positions;
        var shadow = shadow_vertices_.positions;
        for (var i = 0; i < ribbon.Length; i++)
        {
            shadow[2 * i] = ribbon[i] with { Y = ribbon[i].Y - kShadowGap };
            shadow[2 * i + 1] = ribbon[i] with { Y = ribbon[0].Y - kShadowDepth };
        }
        shadow_mesh_!.UpdateMesh(shadow, shadow_vertices_.ibo);
    }

    /// <summary>Finds points on a path by their share of its length. Asked in rising order, it walks the path only once.</summary>
    public sealed class KeyFrame
    {
        Vector3[] keys_ = [];
        int key_count_, segment_;
        double length_before_segment_;

        public double key_length { get; private set; }

        /// <summary>Keeps the array itself, not a copy.</summary>
        public bool ApplyKeys(int key_count, Vector3[]? keys)
        {
            Morsk.Assert(key_count > 1 && keys != null, "Invalid variables");
            keys_ = keys;
            key_count_ = key_count;
            key_length = 0;
            segment_ = 0;
            length_before_segment_ = 0;
            for (var i = 0; i < key_count - 1; i++) key_length += Vector3.Distance(keys[i], keys[i + 1]);
            return true;
        }

        /// <param name="t">From 0 to 1.</param>
        public bool GetKeyPoint(double t, out Vector3 point)
        {
            var along = Math.Clamp(t, 0, 1) * key_length;
            if (along <= length_before_segment_)
            {
                segment_ = 0;
                length_before_segment_ = 0;
            }
            for (; segment_ < key_count_ - 1; segment_++)
            {
                var way = keys_[segment_ + 1] - keys_[segment_];
                var length_after = length_before_segment_ + way.Length();
                if (along <= length_after)
                {
                    way.SafeNormalize();
                    point = keys_[segment_] + way * (along - length_before_segment_);
                    return true;
                }
                length_before_segment_ = length_after;
            }
            point = Vector3.zero;
            return true;
        }
    }
}
