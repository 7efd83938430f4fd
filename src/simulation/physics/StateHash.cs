using kx.core.math;

namespace kx.physics;

/// <summary>Many numbers in one, by all their bits and their order.</summary>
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
