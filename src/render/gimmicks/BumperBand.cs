/*
 * Fill gathers vertices, colours and triangles in the lists of a fresh instance and hands them to
 * the mesh in one call. Rods for the band and posts alike go through AddRod, which counts its
 * indices from the vertices already present, so one mesh can hold them all.
 */
using dna.tessarunvald.level;
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.renderer.level;

/// <summary>Builds the elastic band of a bumper, stretched between posts at the height of a ball's middle.</summary>
sealed class BumperBand
{
    const int kSides = 8, kSegmentsBetweenPosts = 4;
    const float kHeight = 0.48f, kRadius = 0.15f, kPostHeight = 0.8f, kPostRadius = 0.2f;

    static readonly Colour kPostColour = "#FFC233";

    readonly List<Vec3> vertices_ = [];
    readonly List<Colour> colors_ = [];
    readonly List<int> triangles_ = [];

    public static void Fill(kx.lowlevelrender.Mesh mesh, ReadOnlySpan<Segment> segments, Colour stripe)
    {
        var band = new BumperBand();
        for (var k = 0; k < segments.Length; k++)
        {
            Vec3 start = segments[k].start.ToEngine(), end = segments[k].end.ToEngine(), lift = Vec3.Up * kHeight;
            band.AddRod(start + lift, end + lift, kRadius, k % 2 == 0 ? stripe : Colour.White);
            // Six segments get posts at the starts of segments 0 and 4 and at the end of segment
            // 5.
            if (k % kSegmentsBetweenPosts == 0) band.AddPost(start);
            if (k == segments.Length - 1) band.AddPost(end);
        }
        mesh.SetVertices([.. band.vertices_], [], [.. band.colors_], [.. band.triangles_], MeshShape.Triangles);
    }

    void AddPost(Vec3 foot) => AddRod(foot, foot + Vec3.Up * kPostHeight, kPostRadius, kPostColour);

    /// <summary>A cylinder with a blunt tip at each end.</summary>
    void AddRod(Vec3 from, Vec3 to, float radius, Colour colour)
    {
        if (Vec3.Distance(from, to) < 1e-4f) return;
        var along = (to - from).Normalized;
        // The cross product with up vanishes for an upright rod such as a post, so steep rods use
        // right instead.
        var side = Vec3.Cross(along, MathF.Abs(along.Y) < 0.9f ? Vec3.Up : Vec3.Right).Normalized;
        var tip = along * (radius * 0.6f);
        var first = vertices_.Count;
        // The outer rings have radius 0 and form the tips. Four rings of eight make 32 vertices.
        ReadOnlySpan<(Vec3 middle, float radius)> rings = [(from - tip, 0), (from, radius), (to, radius), (to + tip, 0)];
        for (var ring = 0; ring < rings.Length; ring++)
            for (var i = 0; i < kSides; i++)
            {
                vertices_.Add(rings[ring].middle + Quaternion.About(along, i * 360f / kSides) * side * rings[ring].radius);
                colors_.Add(colour);
                if (ring == 0) continue;
                // The modulo closes the ring: for i = 7, next is the ring's vertex 0.
                int here = first + ring * kSides + i, next = first + ring * kSides + (i + 1) % kSides;
                triangles_.AddRange(here - kSides, next, here, here - kSides, next - kSides, next);
            }
    }
}
