namespace Zarvo.Engine;

/// <param name="Direction">Has length 1.</param>
public readonly record struct Ray(Vec3 Origin, Vec3 Direction)
{
    public Vec3 At(float distance) => Origin + Direction * distance;
}
