using kx.core.math;
using Zarvo.Engine;
using Quaternion = Zarvo.Engine.Quaternion;

namespace Zarvo.Gallery;

/// <summary>What the game computes in double precision is drawn in single.</summary>
static class Precision
{
    public static Vec3 ToEngine(this Vector3 wide)
    {
        Vector3.Copy(wide, out Vec3 narrow);
        return narrow;
    }

    public static Quaternion ToEngine(this Quat wide)
    {
        Quat.Copy(wide, out Quaternion narrow);
        return narrow;
    }
}
