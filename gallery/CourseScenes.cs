using com.tessarunvald.level;
using kx.resource;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>The courses as their files bring them into play. "course" shows one after the other; a tap goes on.</summary>
static class CourseScenes
{
    public static IEnumerable<Scene> All =>
    [
        new("course", () => Show(0, goesOn: true), PictureStep: 60),
        .. Courses.All.Index().Select(course => new Scene("course " + course.Item.Name, () => Show(course.Index, goesOn: false), PictureStep: 60)),
    ];

    static void Show(int index, bool goesOn)
    {
        GameContent.Add();
        gpu.Layers.Init();
        World.Add(new Node("courses")).Add(new Turntable(index, goesOn));
    }

    /// <summary>Goes around a course, from the first tee on.</summary>
    sealed class Turntable(int index, bool goesOn) : Behaviour
    {
        const int Stay = 300;

        readonly GameplayParameter game = new();
        Preview preview = null!;
        Camera camera = null!;
        int step;

        protected override void OnCreated()
        {
            Manager.CreateResourceManager(64);
            camera = World.Add(new Node("camera") { Layer = gpu.Layers.game }).Add(new Camera { FieldOfView = 30, Far = 900, Near = 1 });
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
            if (goesOn && (++step == Stay || Touches.All.Any(touch => touch.Phase == TouchPhase.Ended)))
            {
                preview.Terminate();
                index = (index + 1) % Courses.All.Count;
                Open();
            }
            Manager.GetInstance()!.Process();
            preview.Process(Time.Step);
            preview.RealtimeUpdate(Time.Step);
            if (preview.created) Aim();
        }

        void Open()
        {
            step = 0;
            SystemParameter.SetupDefault(out game.level);
            preview = new();
            preview.RequestCreateLevelWithBundle("level/" + Courses.All[index].Name, 1);
            preview.EnableAutoRequestCreateRenderer();
            preview.Initialize(null, game, null, null, null);
        }

        void Aim()
        {
            Vec3 min = new((float)game.level.min.x, 0, (float)game.level.min.z), max = new((float)game.level.max.x, 0, (float)game.level.max.z);
            var middle = (min + max) * 0.5f + new Vec3(0, 2, 0);
            var reach = (max - min).Length;
            var turn = -0.5f + step * 0.002f;
            var away = reach * 2.3f;
            camera.Node.Position = middle + new Vec3(MathF.Sin(turn), 0.85f, -MathF.Cos(turn)) * away;
            camera.Node.LookAt(middle);
        }
    }
}
