using com.tessarunvald.level;
using kx.core.math;
using Screen = Zarvo.Engine.Screen;
using Vec2 = Zarvo.Engine.Vec2;
using Vec3 = Zarvo.Engine.Vec3;

namespace com.tessarunvald.game;

// Conversions between the screen, in pixels, and the world, whose ground is the plane y = 0. All answer false without a camera.

public abstract partial class CameraWork
{
    /// <summary>Where the camera faces, seen from above. False when it looks straight down.</summary>
    public bool GetFront(out Vector3 front)
    {
        front = camera_ == null ? Vector3.zero : new Vector3(camera_.Node.Forward) with { y = 0 };
        if (front.Length2() >= Scalar.kEpsilon) return front.SafeNormalize();
        front = Vector3.front;
        return false;
    }

    public bool GetFront(out Vec3 front) => Narrow(GetFront(out Vector3 wide), wide, out front);

    public bool ScreenToRay(Vec2 screen, out Vector3 start, out Vector3 direction)
    {
        start = Vector3.zero;
        direction = Vector3.front;
        if (camera_?.RayThrough(screen) is not { } ray) return false;
        start = new(ray.Origin);
        direction = new(ray.Direction);
        return true;
    }

    public bool ScreenToRay(Vec2 screen, out Vec3 start, out Vec3 direction)
    {
        var ray = camera_?.RayThrough(screen);
        start = ray?.Origin ?? default;
        direction = ray?.Direction ?? default;
        return ray != null;
    }

    /// <summary>The point of the ground that lies under a point of the screen. False for a point on or above the horizon.</summary>
    public bool ScreenToWorldPoint(Vec2 screen, out Vector3 world_point)
    {
        world_point = Vector3.zero;
        return ScreenToRay(screen, out Vector3 start, out var direction) && IntersectGround(start, direction, out world_point);
    }

    public bool ScreenToWorldPoint(Vec2 screen, out Vec3 world_point) => Narrow(ScreenToWorldPoint(screen, out Vector3 wide), wide, out world_point);

    public bool ScreenToTilePoint(Vec2 screen, out TilePoint tile_point) =>
        ScreenToTilePoint(screen, gameplay_parameter.level.tile_scale, out tile_point);

    public bool ScreenToTilePoint(Vec2 screen, Vector3 tile_scale, out TilePoint tile_point) =>
        ScreenToTilePoint(screen, tile_scale, Vector3.zero, out tile_point);

    /// <summary>The nearest corner of a half tile.</summary>
    public bool ScreenToHalfTilePoint(Vec2 screen, out TilePoint tile_point)
    {
        var half = gameplay_parameter.level.half_tile_scale;
        return ScreenToTilePoint(screen, half, new(half.x / 2, 0, half.z / 2), out tile_point);
    }

    public bool WorldToScreen(Vec3 world, out Vec2 screen)
    {
        var point = camera_?.WorldToScreen(world) ?? default;
        screen = new(point.X, point.Y);
        return camera_ != null;
    }

    public bool WorldToScreen(Vector3 world, out Vector2 screen)
    {
        Vector3.Copy(world, out Vec3 narrow);
        var found = WorldToScreen(narrow, out var point);
        screen = new(point.X, point.Y);
        return found;
    }

    /// <summary>The size of the screen in pixels, as the device is held.</summary>
    public static void GetScreenOrientationSize(out int width, out int height)
    {
        width = Screen.Width;
        height = Screen.Height;
    }

    public static void GetAspect(out double aspect) => aspect = (double)Screen.Width / Screen.Height;

    /// <summary>How far from the look-at point the camera must be to see the whole course. NaN when that cannot be told.</summary>
    public bool GetMaxDistance(out double max_distance)
    {
        var min = gameplay_parameter.level.min;
        var max = gameplay_parameter.level.max;
        Span<Vector3> corners = stackalloc Vector3[8];
        for (var i = 0; i < corners.Length; i++)
            corners[i] = new((i & 1) == 0 ? min.x : max.x, (i & 2) == 0 ? min.y : max.y, (i & 4) == 0 ? min.z : max.z);
        var found = CalculateCameraPositionForActiveCamera(corners, out var position);
        max_distance = found ? Vector3.Distance(active_.target, position) : double.NaN;
        return found;
    }

    /// <summary>The nearest place from which the camera, turned as it is, sees all the points.</summary>
    public bool CalculateCameraPositionForActiveCamera(ReadOnlySpan<Vector3> targets, out Vector3 position)
    {
        position = Vector3.zero;
        if (camera_ == null || targets.IsEmpty) return false;
        GetAspect(out var aspect);
        var orientation = (Quat)camera_.Node.WorldRotation;
        var vertical = Scalar.Radians(camera_.FieldOfView) / 2;
        var horizontal = Scalar.Atan(aspect * Scalar.Tan(vertical));
        var sv = Scalar.Sin(vertical);
        var cv = Scalar.Cos(vertical);
        var sh = Scalar.Sin(horizontal);
        var ch = Scalar.Cos(horizontal);

        // Each side of the view is pushed out until it touches the outermost point; the camera stands where the sides meet.
        var bottom = MaxDot(targets, orientation * new Vector3(0, -cv, -sv));
        var top = MaxDot(targets, orientation * new Vector3(0, cv, -sv));
        var left = MaxDot(targets, orientation * new Vector3(-ch, 0, -sh));
        var right = MaxDot(targets, orientation * new Vector3(ch, 0, -sh));
        var near = MaxDot(targets, orientation * new Vector3(0, 0, -1)) + camera_.Near;
        var depth = Math.Max(Math.Max((left + right) / 2 / sh, (bottom + top) / 2 / sv), near);
        position = orientation * new Vector3((right - left) / 2 / ch, (top - bottom) / 2 / cv, -depth);
        return true;
    }

    /// <summary>Moves the look-at point so that the ground follows a finger that has moved by the given pixels.</summary>
    protected void DragGround(Vec2 start_position, Vec2 delta_translation, double time)
    {
        if (ScreenToWorldPoint(start_position, out Vector3 from) && ScreenToWorldPoint(start_position - delta_translation, out Vector3 to) &&
            Vector3.Distance(from, to) > Scalar.kEpsilon)
            PlayLevelClampTranslationTarget(to - from, time);
    }

    /// <summary>Finds where a ray meets the ground. False for a ray that is level or leads away from it.</summary>
    protected static bool IntersectGround(Vector3 start, Vector3 direction, out Vector3 point)
    {
        var meets = Math.Abs(direction.y) >= Scalar.kEpsilon && start.y * direction.y <= 0;
        point = meets ? (start - direction * (start.y / direction.y)) with { y = 0 } : Vector3.zero;
        return meets;
    }

    bool ScreenToTilePoint(Vec2 screen, Vector3 tile_scale, Vector3 offset, out TilePoint tile_point)
    {
        tile_point = TilePoint.zero;
        return ScreenToWorldPoint(screen, out Vector3 point) && level.System.WorldPointToTilePoint(point + offset, tile_scale, out tile_point);
    }

    static double MaxDot(ReadOnlySpan<Vector3> points, Vector3 normal)
    {
        var max = double.NegativeInfinity;
        foreach (var point in points) max = Math.Max(max, Vector3.Dot(point, normal));
        return max;
    }

    static bool Narrow(bool found, Vector3 wide, out Vec3 narrow)
    {
        Vector3.Copy(wide, out narrow);
        return found;
    }
}
