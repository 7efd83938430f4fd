using com.tessarunvald.game;
using kx.core.math;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>The courses as they look in the game: as a whole, and from the tee.</summary>
static class CourseScenes
{
    public static IEnumerable<Scene> All =>
    [
        .. Courses.All.Select(course => new Scene("course " + course.Name, () => Circle(course), PictureStep: 20)),
        .. Courses.All.Select(course => new Scene("tee " + course.Name, () => FromTee(course), PictureStep: 20)),
    ];

    static void FromTee(CourseProgram course)
    {
        var ground = Showground.Open(CourseFiles.Read(course.Name), course.Motif);
        ground.Play = step =>
        {
            if (step > 0) return;
            // Every course begins in the south and looks north.
            var tee = ground.TargetPlaces.MinBy(place => place.Z);
            World.Add(Toys.Friend(0, tee - Vec3.Up * 0.5f, 0)).SetLayer(gpu.Layers.game, all: true);
            var view = AimView.Find((Vector3)tee, next: null, Vector3.front, lens: 0.28, near: 42, far: 42, is_between: (_, _) => false);
            ground.Look(view.target.ToEngine(), (float)view.distance);
        };
    }

    static void Circle(CourseProgram course)
    {
        var ground = Showground.Open(CourseFiles.Read(course.Name), course.Motif);
        Vec3[]? land = null;
        ground.Play = step => Frame(ground.Camera, step,
            land ??= [.. World.Find("land")!.All<MeshDrawer>().SelectMany(drawer => drawer.Mesh!.Positions.ToArray()).Distinct()]);
    }

    /// <summary>Moves the camera around the course, as near as it can be while all of the course is visible.</summary>
    static void Frame(Camera camera, int step, Vec3[] ground)
    {
        var node = camera.Node;
        node.Angles = new(35, step * 0.15f + 16, 0);
        Vec3 right = node.Right, up = node.Up, ahead = node.Forward;
        float high = MathF.Tan(camera.FieldOfView * MathF.PI / 360) * 0.94f, wide = high * camera.Aspect;
        // The planes of the view that touch the course from each side cross where the camera has to stand.
        float west = float.MinValue, east = west, north = west, south = west;
        foreach (var point in ground)
        {
            float x = Vec3.Dot(point, right), y = Vec3.Dot(point, up), z = Vec3.Dot(point, ahead);
            west = MathF.Max(west, -x - z * wide);
            east = MathF.Max(east, x - z * wide);
            north = MathF.Max(north, y - z * high);
            south = MathF.Max(south, -y - z * high);
        }
        var depth = -MathF.Max((west + east) / (2 * wide), (north + south) / (2 * high));
        node.Position = right * ((east - west) / 2) + up * ((north - south) / 2) + ahead * depth;
    }
}
