namespace Zarvo.Engine;

/// <summary>
/// The space that a camera sees, in the coordinates of a mesh. It has no near and no far end, because shaders may change the depth of a
/// point, as that of the sky does.
/// </summary>
/// <param name="toClip">Leads from the mesh to clip space.</param>
readonly struct ViewVolume(in Matrix toClip)
{
    // Each gives the distance of a point from one side of the volume, in no particular unit; it is negative outside.
    readonly Vec4 ahead = toClip.Row(3),
        left = toClip.Row(3) + toClip.Row(0), right = toClip.Row(3) - toClip.Row(0),
        below = toClip.Row(3) + toClip.Row(1), above = toClip.Row(3) - toClip.Row(1);

    /// <summary>Whether a box lies wholly outside. Of a few others near the corners of the view that is not found out.</summary>
    public bool Misses((Vec3 Min, Vec3 Max) box) =>
        IsOutside(left, box) || IsOutside(right, box) || IsOutside(below, box) || IsOutside(above, box) || IsOutside(ahead, box);

    // The corner that lies farthest inside decides.
    static bool IsOutside(Vec4 side, (Vec3 Min, Vec3 Max) box) =>
        MathF.Max(side.X * box.Min.X, side.X * box.Max.X) + MathF.Max(side.Y * box.Min.Y, side.Y * box.Max.Y)
        + MathF.Max(side.Z * box.Min.Z, side.Z * box.Max.Z) + side.W < 0;
}
