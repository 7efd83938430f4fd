using kx.core.math;
using kx.resource;
using Zarvo.Content;
using Zarvo.Engine;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using Quaternion = Zarvo.Engine.Quaternion;

namespace Zarvo.Gallery;

/// <summary>
/// One shot after the other on a course: white dots where the ball will go, yellow ones where it went. Both lie on each other until
/// something acts that the player cannot see ahead. A tap, or the space bar, changes the kind of shot.
/// </summary>
static class ShotScenes
{
    readonly record struct Kind(string Name, BaseAbility Type, double Degrees, double Power, sbyte Side = 0, sbyte Top = 0);

    static readonly Kind[] kinds =
    [
        new("Rolling", BaseAbility.Ability1, 0, 0.55),
        new("With side spin", BaseAbility.Ability1, -14, 0.5, Side: 6),
        new("Against the wall", BaseAbility.Ability1, 35, 0.6),
        new("Flying", BaseAbility.Ability2, 0, 0.4),
        new("With back spin", BaseAbility.Ability2, 0, 0.6, Top: -6),
        new("To the side", BaseAbility.Ability2, 8, 0.5, Side: -6),
    ];

    public static IEnumerable<Scene> All =>
    [
        .. Courses.All.Select(course => new Scene("shot " + course.Name, () => Show(course.Name), PictureStep: 75)),
    ];

    static void Show(string course)
    {
        GameContent.Add();
        gpu.Layers.Init();
        World.Add(new Node("shots")).Add(new Shots(course));
    }

    sealed class Shots(string course) : Behaviour
    {
        const int Rest = 45, Dots = 80, Every = 4;

        DrivingRange range = null!;
        Camera camera = null!;
        Node? ball, shadow;
        readonly List<Node> ahead = [], behind = [];
        int kind, step, wait;
        bool isAiming;

        protected override void OnCreated()
        {
            Manager.CreateResourceManager(64);
            camera = World.Add(new Node("camera") { Layer = gpu.Layers.game }).Add(new Camera { FieldOfView = 46, Far = 900, Near = 0.5f });
            Surroundings.Place();
            range = new(course, prepare: preview => preview.AddTargetEvent += (_, id, attribute, position, _, _) =>
            {
                if (ID.ScrambleID(id) != Ground.Start) Props.Place(ID.ScrambleID(id), attribute, ToEngine(position));
            });
        }

        protected override void OnDestroyed()
        {
            range.Close();
            Manager.DisposeResourceManager();
        }

        protected override void Update()
        {
            range.Process();
            if (!range.IsReady) return;
            if (ball == null) Begin();
            if (Keys.Pressed(KeyCode.Space) || Touches.All.Any(touch => touch.Phase == TouchPhase.Ended))
            {
                kind = (kind + 1) % kinds.Length;
                range.Tee();
                Aim();
            }
            if (wait > 0 && --wait == 0)
            {
                if (isAiming)
                {
                    step = 0;
                    isAiming = false;
                    range.Shoot();
                }
                else
                {
                    range.Tee();
                    Aim();
                }
            }
            if (!range.IsOver)
            {
                range.Turn();
                if (step++ % Every == 0) Drop(behind, step / Every, 0.11f, "#FFC233");
                if (range.IsOver) wait = Rest;
            }
            Follow();
        }

        void Begin()
        {
            range.Ball.GetRadius(0, out var radius);
            ball = World.Add(Toys.Hero("hero", Toys.Heroes[0], (float)radius));
            shadow = World.Add(Toys.Shadow((float)radius * 1.2f));
            foreach (var node in (Node[])[ball, shadow]) node.SetLayer(gpu.Layers.game, all: true);
            range.Ball.EndShootSimulateEvent += _ =>
            {
                if (isAiming && step++ % Every == 0) Drop(ahead, step / Every, 0.09f, "#FFFFFF");
            };
            Aim();
        }

        /// <summary>Towards the next target, and looks ahead as far as the game does.</summary>
        void Aim()
        {
            foreach (var dot in ahead.Concat(behind)) dot.Active = false;
            var shot = kinds[kind];
            range.Ball.GetAimingDirectionForActiveUser(out Vector3 direction);
            isAiming = true;
            range.Aim(shot.Type, Scalar.Degrees(com.tessarunvald.simulation.Math.DirectionToRadians(direction)) + shot.Degrees, shot.Power, shot.Side, shot.Top);
            step = 0;
            range.Simulator.Simulate(range.Step);
            wait = Rest;
        }

        void Drop(List<Node> dots, int index, float radius, Colour colour)
        {
            if (index >= Dots) return;
            while (dots.Count <= index)
            {
                var dot = World.Add(Toys.Ball("dot", radius, colour));
                dot.SetLayer(gpu.Layers.game, all: true);
                dots.Add(dot);
            }
            range.Ball.GetPosition(0, out Vec3 place);
            (dots[index].Position, dots[index].Active) = (place, true);
        }

        void Follow()
        {
            Vec3 place;
            if (isAiming) range.Ball.GetAimingPosition(0, out place);
            else range.Ball.GetPosition(0, out place);
            range.Ball.GetOrientation(0, out Quaternion turned);
            range.Ball.GetAimingDirection(0, out Vec3 direction);
            // The face looks back.
            (ball!.Position, ball.Rotation) = (place, (isAiming ? Quaternion.Look(direction) : turned) * Quaternion.About(Vec3.Up, 180));
            shadow!.Active = range.Ball.IsNowPhysicalState(0, rna.tessarunvald.simulation.Ball.States.OB, out var isLost) && !isLost;
            if (shadow.Active && FindGround(place, out var ground)) shadow.Position = ground + new Vec3(0, 0.02f, 0);

            var eye = place - direction * 9 + new Vec3(0, 5.5f, 0);
            var node = camera.Node;
            node.Position = step == 0 && isAiming ? eye : Vec3.Lerp(node.Position, eye, 0.15f);
            node.LookAt(place + direction * 3);
        }

        bool FindGround(Vec3 place, out Vec3 ground)
        {
            var found = range.Level.IntersectRayToLand(new(place), -Vector3.up, out _, out var point, out _);
            ground = ToEngine(point);
            return found;
        }

        static Vec3 ToEngine(Vector3 wide)
        {
            Vector3.Copy(wide, out Vec3 narrow);
            return narrow;
        }
    }
}
