using kx.core.math;

namespace kx.physics;

/// <summary>A hash of many numbers, which depends on all their bits and on their order.</summary>
struct StateHash()
{
    public ulong value = 0xcbf29ce484222325;

    public void Mix(double number)
    {
        value = (value ^ BitConverter.DoubleToUInt64Bits(number)) * 0x9e3779b97f4a7c15;
        value ^= value >> 32;
    }

    public void Mix(Vector3 v)
    {
        Mix(v.x);
        Mix(v.y);
        Mix(v.z);
    }
}
