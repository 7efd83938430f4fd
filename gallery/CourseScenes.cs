/*
 * Plays golf courses through the level loader for the gallery, either one course that stays or a
 * tour that moves on by itself. Show adds a Turntable, whose Open starts a Preview and subscribes
 * to its events before Initialize. Those events fill the props and the ground points while Update
 * keeps the resource manager and the preview running. Aim places the camera only once ground
 * points exist. The resource manager has to be created before the first Open, and a running
 * preview is terminated before Open replaces it.
 */
using com.tessarunvald.level;
using kx.core.math;
using kx.resource;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>The courses as their files bring them into play. "course" and "tee" show one after the other; a tap goes on.</summary>
static class CourseScenes
{
    /// <summary>
    /// The tour called "course" begins with the last course and wraps to the first, while "tee"
    /// begins with the first. Pictures are taken at step 60, well before a tour moves on at step
    /// 300.
    /// </summary>
    public static IEnumerable<Scene> All =>
    [
        new("course", () => Show(Courses.All.Count - 1, goesOn: true), PictureStep: 60),
        new("tee", () => Show(0, goesOn: true, fromTee: true), PictureStep: 60),
        .. Courses.All.Select((course, i) => new Scene("tee " + course.Name, () => Show(i, goesOn: false, fromTee: true), PictureStep: 60)),
        .. Courses.All.Select((course, i) => new Scene("course " + course.Name, () => Show(i, goesOn: false), PictureStep: 60)),
    ];

    static void Show(int index, bool goesOn, bool fromTee = false) => World.Add(new Node("courses")).Add(new Turntable(index, goesOn, fromTee));

    /// <summary>Goes around a course, from the first tee on.</summary>
    sealed class Turntable(int index, bool goesOn, bool fromTee) : Behaviour
    {
        const int Stay = 300;

        readonly GameplayParameter game = new();
        Preview preview = null!;
        Camera camera = null!;
        readonly List<Node> props = [];
        /// <summary>
        /// Empty until a level reports that it is complete, which keeps Aim from running with
        /// nothing to frame.
        /// </summary>
        Vec3[] ground = [];
        int step;

        protected override void OnCreated()
        {
            Manager.CreateResourceManager(64);
            camera = World.Add(new Node("camera") { Layer = gpu.Layers.game }).Add(new Camera { FieldOfView = 28, Far = 900, Near = 1 });
            Surroundings.Place();
            Open();
        }

        protected override void OnDestroyed()
        {
            preview.Terminate();
            Manager.DisposeResourceManager();
        }

        protected override void Update()
        {
            // Open sets the count back to 0, so a tour gives each course the same time. It also
            // drives the turning of the camera in Aim.
            step++;
            // In the first step it may be the finger that opened the scene.
            if (goesOn && step > 1 && (step == Stay || Touches.All.Any(touch => touch.Phase == TouchPhase.Ended)))
            {
                preview.Terminate();
                index = (index + 1) % Courses.All.Count;
                Open();
            }
            Manager.GetInstance()!.Process();
            preview.Process(Time.Step);
            preview.RealtimeUpdate(Time.Step);
            if (ground.Length > 0) Aim();
        }

        void Open()
        {
            step = 0;
            // The props were placed by the handler below, not by the preview, so they are
            // destroyed here before the next level adds its own.
            foreach (var prop in props) prop.Destroy();
            props.Clear();
            SystemParameter.SetupDefault(out game.level);
            IngameTables.ReferGimmicks(ref game.database);
            preview = new();
            preview.RequestCreateLevelWithBundle("level/" + Courses.All[index].Name, 1);
            preview.EnableAutoRequestCreateRenderer();
            preview.AddTargetEvent += (_, id, attribute, position, _, _) =>
                props.Add(Props.Place(ID.ScrambleID(id), attribute, position.ToEngine(), index));
            preview.CompletedCreateEvent += () =>
                ground = [.. World.Find("land")!.All<MeshDrawer>().SelectMany(drawer => drawer.Mesh!.Positions.ToArray()).Distinct()];
            preview.Initialize(null, game, null, null, null);
        }

        /// <summary>As near as the whole course allows.</summary>
        void Aim()
        {
            var node = camera.Node;
            if (fromTee)
            {
                // Over the player's shoulder to the flag.
                camera.FieldOfView = 46;
                // Relies on the order in which the level reports its targets: the first prop is
                // taken as the tee and the last as the flag. The height difference is dropped, so
                // the camera stands 8.5 behind the tee on the level and 4.4 above it.
                var tee = props[0].Position;
                var way = (props[^1].Position - tee) with { Y = 0 };
                node.Position = tee - way.Normalized * 8.5f + new Vec3(0, 4.4f, 0);
                node.LookAt(tee + way * 0.42f);
                return;
            }
            // The camera looks down at 35 degrees and turns by 0.15 degrees a step, which is 45
            // degrees in the 300 steps of a tour stop.
            node.Angles = new(35, step * 0.15f + 16, 0);
            Vec3 right = node.Right, up = node.Up, ahead = node.Forward;
            // Dividing by 360 instead of 180 gives half the field of view in radians. The factor
            // 0.94 narrows the view a little, which leaves a margin around the course.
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
            // Each sum gives the distance at which the course just fits in one direction, and the
            // larger distance fits both. With points at x = -10 and 10, z = 0 and wide = 0.25,
            // west and east are both 10, so depth is -40, where the half width of the view is 40 *
            // 0.25 = 10. Half the differences centre the camera.
            var depth = -MathF.Max((west + east) / (2 * wide), (north + south) / (2 * high));
            node.Position = right * ((east - west) / 2) + up * ((north - south) / 2) + ahead * depth;
        }
    }
}
