using Zarvo.Engine;

namespace kx.core.math;

/// <summary>Narrows the double-precision state of a game to what the engine draws with.</summary>
public static class Precision
{
    public static Vec3 ToEngine(this Vector3 wide) => new((float)wide.x, (float)wide.y, (float)wide.z);
    public static Quaternion ToEngine(this Quat wide) => new((float)wide.x, (float)wide.y, (float)wide.z, (float)wide.w);
}
