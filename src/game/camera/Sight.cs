/*
 * Tests the line from eye to point against simulated land, or against rendered obstacles and
 * bumpers; a component absent from the set blocks nothing.
 */
using kx.core.math;
using Vec3 = Zarvo.Engine.Vec3;

namespace com.tessarunvald.game;

/// <summary>Whether something on a course stands between the camera and a point.</summary>
static class Sight
{
    /// <summary>
    /// The ray is given no length, so only a hit nearer than the point counts: with the point 10
    /// away, land met at 12 gives false.
    /// </summary>
    public static bool IsLandBetween(Set coms, Vec3 eye, Vec3 point) =>
        coms.TryGet(COMs.SimulationLevel, out simulation.Level? land)
            && land.IntersectRayToLand((Vector3)eye, (Vector3)(point - eye).Normalized, out _, out var met, out _)
            && Vec3.Distance(eye, met.ToEngine()) < Vec3.Distance(eye, point);

    public static bool IsObstacleBetween(Set coms, Vec3 eye, Vec3 point) =>
        coms.TryGet(COMs.RendererLevelObstacle, out renderer.level.ObstacleRender? obstacles) && obstacles.IsAnyBetween(eye, point)
            || coms.TryGet(COMs.RendererLevelBumper, out renderer.level.BumperRender? bumpers) && bumpers.IsAnyBetween(eye, point);
}
