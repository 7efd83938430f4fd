/*
 * Builds the triangles of one column, its walls and the ground on top. For each side,
 * CreateWallMeshVertices finds the tiles where the visible wall starts and ends, takes the left
 * and right corners from their triangles and hands these to CreateWallVertices, which stacks the
 * bands. The vertices collect in three lists shared by walls and ground; TakeMesh copies them into
 * a LandMesh and empties them, so one mesh has to be taken before the next is begun.
 */
using com.tessarunvald.level;
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

// The wall of a column, from the top down: a lip that bulges out, then bands whose borders lie at fixed heights above the
// sea, so that they run around the whole course. The texture holds one below the other.
public sealed partial class LandMeshCreator
{
    public enum Walls { A, B, C, D, Max }

    public const float kTexelHeight = 512;
    // How much world one repeat of each band covers.
    public const float kSizeA = 0.375f, kSizeB = 1, kSizeC = 1, kSizeD = 0.625f;
    /// <summary>
    /// Each band's size in the world is four times its height in V, which gives the texture one
    /// scale along the whole wall: A is 0.09375 * 4 = 0.375, D is 0.15625 * 4 = 0.625. Change a
    /// border and its size together.
    /// </summary>
    public const float kTopVA = 1, kBottomVA = 0.90625f;
    public const float kTopVB = kBottomVA, kBottomVB = 0.65625f;
    public const float kTopVC = kBottomVB, kBottomVC = 0.40625f;
    public const float kTopVD = kBottomVC, kBottomVD = 0.25f;
    public const float kVHeightA = kTopVA - kBottomVA, kVHeightB = kTopVB - kBottomVB, kVHeightC = kTopVC - kBottomVC, kVHeightD = kTopVD - kBottomVD;
    public const float kLeftU = 0, kRightU = 1;

    /// <summary>
    /// C and D each fit once: from 1.625 down to 0.625 is kSizeC, from there down to 0 is kSizeD.
    /// </summary>
    const float kTopOfC = 1.625f, kTopOfD = 0.625f;
    /// <summary>
    /// kCap is a length in the world and a share of U at once; the two agree on a wall one unit
    /// wide.
    /// </summary>
    const float kBulge = 0.1f, kCap = 0.15f;
    const float kEpsilon = 1e-4f;

    // Towards the right hand of somebody who stands in the tile and looks out.
    static readonly Vec3[] kRights = [new(1, 0, 0), new(0, 0, -1), new(-1, 0, 0), new(0, 0, 1)];
    static readonly Vec3 kLight = new Vec3(0, 1, 1).Normalized;

    // The vertices of the mesh that is being built.
    readonly List<Vec3> vertices_ = [];
    readonly List<Vec2> uvs_ = [];
    readonly List<Colour> colors_ = [];

    readonly record struct Corner(Vec3 At, float U, float V)
    {
        public static Corner Lerp(Corner a, Corner b, float t) => new(Vec3.Lerp(a.At, b.At, t), a.U + (b.U - a.U) * t, a.V + (b.V - a.V) * t);
    }

    public bool CreateLoosedMesh() => true;

    /// <summary>
    /// Takes only the height of local, as a share of the way from top to max_height, and moves top
    /// by that share of the slope. With top at 1, max_height 3 and local at 2, the share is 0.5. A
    /// point at or below top stays as it is.
    /// </summary>
    public void CalcVertexSlope(Vec3 local, Vec3 top, float max_height, Vec3 slope, bool reverse_slope, out Vec3 dst)
    {
        dst = local;
        if (top.Y >= local.Y)
            return;
        // Where top is already at max_height, the full slope applies, which avoids a division by
        // zero.
        var t = MathF.Abs(max_height - top.Y) < kEpsilon ? 1 : (local.Y - top.Y) / (max_height - top.Y);
        dst = top + slope * t * (reverse_slope ? -1 : 1);
    }

    /// <summary>
    /// A height up to 1 comes back undivided. A greater one is counted in splits, less whole ones
    /// until at most 1 is left: with split 1, 2.5 gives 0.5 and 2 gives 1, not 0.
    /// </summary>
    public float CalcV(float split, float top, float bottom)
    {
        var height = top - bottom;
        if (height <= 1)
            return height;
        for (height /= split; height > 1;)
            height--;
        return height;
    }

    /// <summary>Builds the walls of a column. A side that has no wall, or none that can be made, is left out.</summary>
    bool CreateWallMeshVertices(Tile[]? tiles, int height, out LandMesh mesh)
    {
        ClearLandMesh(out mesh);
        // The array needs at least height entries. A column without any wall still gives true,
        // with exist left false.
        if (tiles == null || height < 1)
            return false;
        for (var side = Directions.North; side <= Directions.West; side++)
        {
            if (!TilesToHeights(tiles, height, side, out var top, out var bottom) || top < bottom
                || !TileTriangleToTopLeftRight(tiles, top, side, out var left_top, out var right_top)
                || !TileTriangleToBottomLeftRight(tiles[bottom], side, out var left_bottom, out var right_bottom))
                continue;
            CreateWallVertices(left_top, right_top, left_bottom, right_bottom);
            mesh.top = Vec3.Max(mesh.top, Vec3.Max(left_top, right_top));
            mesh.bottom = Vec3.Min(mesh.bottom, Vec3.Min(left_bottom, right_bottom));
        }
        TakeMesh(ref mesh);
        return true;
    }

    bool CreateGroundMeshVertices(in Tile tile, out LandMesh mesh)
    {
        ClearLandMesh(out mesh);
        if (!tile.use || ((int)tile.type & (int)ElementTypes.Land) == 0)
            return false;
        for (var side = Directions.Top; side <= Directions.Bottom; side++)
            for (var i = 0; !tile.IsOmit(side) && i < tile.GetTriangleCount(side); i++)
            {
                tile.GetMeshTriangle(side, i, out var triangle);
                Vec3 a = ToWorld(triangle.p0, tile), b = ToWorld(triangle.p1, tile), c = ToWorld(triangle.p2, tile);
                var color = TriangleToWallColor(a, b, c, a);
                foreach (var point in (ReadOnlySpan<Vec3>)[a, b, c])
                    Add(new(point, 0, 0), color);
            }
        TakeMesh(ref mesh);
        // Ground has no bounds of its own; this replaces the 65535 from ClearLandMesh, and top is
        // still zero.
        if (mesh.exist)
            mesh.bottom = Vec3.Zero;
        return true;
    }

    void TakeMesh(ref LandMesh mesh)
    {
        if (vertices_.Count == 0)
            return;
        mesh.exist = true;
        mesh.vertices = [.. vertices_];
        mesh.uvs = [.. uvs_];
        mesh.colors = [.. colors_];
        mesh.triangles = new int[vertices_.Count];
        for (var i = 0; i < mesh.triangles.Length; i++)
            mesh.triangles[i] = i;
        vertices_.Clear();
        uvs_.Clear();
        colors_.Clear();
    }

    /// <summary>Finds the highest and the lowest tile whose side can be seen; the bottom one where none can.</summary>
    static bool TilesToHeights(Tile[] tiles, int height, Directions side, out int top, out int bottom)
    {
        // An unused tile ends the search too, and then the side gets no wall. With 4 used tiles
        // whose side is omitted on 0 and 3, top is 2 and bottom 1.
        bool Ends(Tile tile) => !tile.use || !tile.IsOmit(side);
        top = Math.Max(Array.FindLastIndex(tiles, height - 1, height, Ends), 0);
        bottom = Math.Max(Array.FindIndex(tiles, 0, height, Ends), 0);
        return tiles[top].use && tiles[bottom].use;
    }

    static bool TileTriangleToTopLeftRight(Tile[] tiles, int top, Directions side, out Vec3 left, out Vec3 right)
    {
        left = right = Vec3.Zero;
        // Tiles without triangles on this side are passed over, so the corners may come from below
        // top.
        for (var i = top; i >= 0; i--)
        {
            if (!tiles[i].use)
                return true;
            if (tiles[i].GetTriangleCount(side) == 0)
                continue;
            ToLeftRight(tiles[i], side, MathF.Max, ref left, ref right);
            return true;
        }
        kx.Log.Error(dna.LogChannel.kCOM, "not found top tiles");
        return false;
    }

    static bool TileTriangleToBottomLeftRight(in Tile tile, Directions side, out Vec3 left, out Vec3 right)
    {
        left = right = new(0, 65535, 0);
        ToLeftRight(tile, side, MathF.Min, ref left, ref right);
        return tile.GetTriangleCount(side) > 0;
    }

    static void ToLeftRight(in Tile tile, Directions side, Func<float, float, float> pick, ref Vec3 left, ref Vec3 right)
    {
        var middle = ToWorld(Vector3.zero, tile);
        for (var i = 0; i < tile.GetTriangleCount(side); i++)
        {
            tile.GetMeshTriangle(side, i, out var triangle);
            foreach (var point in (ReadOnlySpan<Vector3>)[triangle.p0, triangle.p1, triangle.p2])
            {
                var world = ToWorld(point, tile);
                // A point in line with the middle counts as left. The corner keeps the highest or
                // lowest Y so far, but x and z of the last point read, so the points of one end
                // should stand above each other.
                ref var corner = ref Vec3.Dot(world - middle, kRights[(int)side]) > 0 ? ref right : ref left;
                corner = world with { Y = pick(corner.Y, world.Y) };
            }
        }
    }

    /// <summary>
    /// With a flat top at 3 and the bottom at 0, the lip reaches down to 2.625, B to 1.625, C to
    /// 0.625 and D to 0, one row each. Each band hangs from the foot of the one above, and the
    /// method stops once a foot has reached the bottom.
    /// </summary>
    void CreateWallVertices(Vec3 left_top, Vec3 right_top, Vec3 left_bottom, Vec3 right_bottom)
    {
        Vec3 left = left_top - Vec3.Up * kSizeA, right = right_top - Vec3.Up * kSizeA;
        WallToVerticesWithA(left_top, right_top, left, right);

        var foot = MathF.Max(kTopOfC, left_bottom.Y);
        Vec3 left_b = left with { Y = MathF.Min(foot, left.Y) }, right_b = right with { Y = MathF.Min(foot, right.Y) };
        WallToVerticesForPyramid(left_b, right_b, left, right, kTopVB, kBottomVB, kSizeB);
        if (left_b.Y <= left_bottom.Y || right_b.Y <= right_bottom.Y)
            return;

        // Where the wall is lower than this band, the band stands on its head.
        foot = MathF.Max(kTopOfD, left_bottom.Y);
        Vec3 left_c = left_b with { Y = foot }, right_c = right_b with { Y = foot };
        AddRenderWallVerticesForSplit(left_c, right_c, left_b, right_b, kTopVC, kBottomVC, kSizeC);
        if (foot <= left_bottom.Y)
            return;

        // D stops at height 0 even if the tiles reach further down.
        foot = MathF.Max(0, left_bottom.Y);
        AddRenderWallVerticesForSplit(left_c with { Y = foot }, right_c with { Y = foot }, left_c, right_c, kTopVD, kBottomVD, kSizeD);
    }

    /// <summary>Builds the lip: four rows that go out, down and back in, and run into the wall at both ends.</summary>
    void WallToVerticesWithA(Vec3 left_top, Vec3 right_top, Vec3 left_bottom, Vec3 right_bottom)
    {
        // Right before left makes the normal point out of the wall; the other order would turn the
        // bulge into a dent.
        var normal = TriangleToNormal(right_top, left_top, left_bottom, right_bottom);
        var inwards = (right_top - left_top).Normalized * kCap;
        Corner left_end_top = new(left_top, kLeftU, kTopVA), left_end_bottom = new(left_bottom, kLeftU, kBottomVA);
        Corner right_end_top = new(right_top, kRightU, kTopVA), right_end_bottom = new(right_bottom, kRightU, kBottomVA);
        Corner left_in_top = new(left_top + inwards, kLeftU + kCap, kTopVA), left_in_bottom = new(left_bottom + inwards, kLeftU + kCap, kBottomVA);
        Corner right_in_top = new(right_top - inwards, kRightU - kCap, kTopVA),
            right_in_bottom = new(right_bottom - inwards, kRightU - kCap, kBottomVA);
        for (var i = 0; i < 4; i++)
        {
            float from = 0.25f * i, to = 0.25f * (i + 1);
            // Row 0 slopes out, row 1 stands out by the full 0.1, row 2 slopes back and row 3 lies
            // flat on the wall.
            Vec3 out_top = i is 1 or 2 ? normal * kBulge : Vec3.Zero, out_bottom = i is 0 or 1 ? normal * kBulge : Vec3.Zero;
            Corner tl = Between(left_in_top, left_in_bottom, from, out_top), tr = Between(right_in_top, right_in_bottom, from, out_top);
            Corner bl = Between(left_in_top, left_in_bottom, to, out_bottom), br = Between(right_in_top, right_in_bottom, to, out_bottom);
            SubAttachWallVertices(tl, tr, bl, br, false);
            // The outer edges get no offset, which closes the lip at both ends. In rows 0 and 2
            // one corner of each end piece bulges, and the last argument puts the diagonal through
            // it: bl of the right piece in row 0, tr of the left piece in row 2. So the two ends
            // mirror each other.
            SubAttachWallVertices(Between(left_end_top, left_end_bottom, from), tl, Between(left_end_top, left_end_bottom, to), bl, i == 2);
            SubAttachWallVertices(tr, Between(right_end_top, right_end_bottom, from), br, Between(right_end_top, right_end_bottom, to), i == 0);
        }

        static Corner Between(Corner top, Corner bottom, float t, Vec3 offset = default)
        {
            var corner = Corner.Lerp(top, bottom, t);
            return corner with { At = corner.At + offset };
        }
    }

    /// <summary>Fills a band under a sloped edge: rows up to the edge's lower end, and one triangle above them.</summary>
    void WallToVerticesForPyramid(Vec3 bl, Vec3 br, Vec3 tl, Vec3 tr, float top_v, float bottom_v, float split)
    {
        float left = tl.Y - bl.Y, right = tr.Y - br.Y;
        if (MathF.Abs(left - right) < kEpsilon)
        {
            AddRenderWallVerticesForSplit(bl, br, tl, tr, top_v, bottom_v, split);
            return;
        }
        // The lower end of the upper edge. With tl at 3, tr at 2 and both feet at 1.625, rows fill
        // 1.625 to 2 and the triangle covers 2 to 3 on the left.
        var cut = left < right ? tl.Y : tr.Y;
        Vec3 left_cut = tl with { Y = cut }, right_cut = tr with { Y = cut };
        if (bl.Y < cut || br.Y < cut)
            AddRenderWallVerticesForSplit(bl, br, left_cut, right_cut, top_v, bottom_v, split);
        AttachWallVertices(new(tl, kLeftU, top_v), new(tr, kRightU, top_v), new(left_cut, kLeftU, bottom_v), new(right_cut, kRightU, bottom_v));
    }

    /// <summary>Repeats the band from the bottom up. The last row is cut, not squeezed; a band without height still gets one.</summary>
    void AddRenderWallVerticesForSplit(Vec3 bl, Vec3 br, Vec3 tl, Vec3 tr, float top_v, float bottom_v, float split)
    {
        float left = bl.Y, right = br.Y;
        for (var row = 1; ; row++)
        {
            float next_left = left + split, next_right = right + split, v = top_v;
            if (tl.Y < next_left)
            {
                // Band B over a height of 2.5 gets two full rows, then one of 0.5 whose V ends at
                // 0.65625 + 0.25 * 0.5 = 0.78125. With tl below bl the share is negative and V
                // runs on below the band.
                v = bottom_v + (top_v - bottom_v) * (tl.Y - left) / split;
                next_left = next_right = tl.Y;
            }
            AttachWallVertices(new(tl with { Y = next_left }, kLeftU, v), new(tr with { Y = next_right }, kRightU, v),
                new(bl with { Y = left }, kLeftU, bottom_v), new(br with { Y = right }, kRightU, bottom_v));
            // Measured from the whole height, with a tolerance, so that rounding doesn't add a
            // sliver when the rows fit exactly.
            if (tl.Y - bl.Y - row * split <= kEpsilon)
                return;
            left = next_left;
            right = next_right;
        }
    }

    void AttachWallVertices(Corner tl, Corner tr, Corner bl, Corner br) => AddQuad(tl, tr, bl, br, [bl, br, tr, bl, tr, tl]);

    /// <summary>
    /// The flag picks the diagonal, bl to tr instead of tl to br. The triangles go round the same
    /// way in both cases, as in AttachWallVertices; reversing one would turn its face over.
    /// </summary>
    void SubAttachWallVertices(Corner tl, Corner tr, Corner bl, Corner br, bool wise) =>
        AddQuad(tl, tr, bl, br, wise ? [bl, tr, tl, br, tr, bl] : [tl, br, tr, tl, bl, br]);

    void AddQuad(Corner tl, Corner tr, Corner bl, Corner br, ReadOnlySpan<Corner> triangles)
    {
        var color = TriangleToWallColor(tl.At, tr.At, bl.At, br.At);
        foreach (var corner in triangles)
            Add(corner, color);
    }

    void Add(Corner corner, Colour color)
    {
        vertices_.Add(corner.At);
        uvs_.Add(new(corner.U, corner.V));
        colors_.Add(color);
    }

    /// <summary>The normal of a quad, or of what is left of it when some of its corners coincide.</summary>
    static Vec3 TriangleToNormal(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3)
    {
        Vector3 a = new(p0), b = new(p1), c = new(p2), d = new(p3);
        Vector3.Cross(b - a, c - a, out var normal);
        // The first three points span nothing when the left edge has no length, as in the triangle
        // over an edge that rises to the right; the fourth point then helps out.
        if (normal.Length() < kEpsilon)
            Vector3.Cross(d - a, b - a, out normal);
        // A band without height ends here: no plane is left, and a zero vector can't be
        // normalised.
        if (normal.Length() < kEpsilon)
            return Vec3.Forward;
        Vector3.Normalize(normal, out normal);
        Vector3.Copy(normal, out Vec3 unit);
        return unit;
    }

    static Colour TriangleToWallColor(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3)
    {
        // The dot product runs from -1 to 1, so grey runs from 0.25 to 0.75; a normal at right
        // angles to the light gives 0.5.
        var grey = Vec3.Dot(TriangleToNormal(p0, p1, p2, p3), kLight) * 0.5f * 0.5f + 0.5f;
        return new(grey, grey, grey);
    }

    static Vec3 ToWorld(Vector3 point, in Tile tile)
    {
        Vector3.Copy(point + tile.world_point, out Vec3 world);
        return world;
    }
}
