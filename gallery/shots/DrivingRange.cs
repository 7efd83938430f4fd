using com.tessarunvald;
using com.tessarunvald.renderer.game;
using com.tessarunvald.simulation;
using kx.core.math;
using kx.resource;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Zarvo.Engine;
using Preview = com.tessarunvald.level.Preview;

namespace Zarvo.Gallery;

/// <summary>
/// A course of the game with one ball, the real tables and all that computes a shot, but without the flow of a game: no turns, no
/// display, no players. It is ready some steps after it was made.
/// </summary>
public sealed class DrivingRange
{
    const int User = 1, Client = 1;

    readonly GameplayParameter game = new();
    readonly Set set = new();
    readonly com.ingame.Database loader = new();
    readonly int character;
    readonly string course;
    readonly Action<Preview>? prepare;
    Preview? preview;

    public Ball Ball { get; private set; } = null!;
    public ShootSimulator Simulator { get; private set; } = null!;
    public Target Target { get; private set; } = null!;
    public Obstacle Obstacle { get; private set; } = null!;
    public Level Level { get; private set; } = null!;
    public RenderCup Cup { get; private set; } = null!;
    public bool IsReady { get; private set; }
    /// <summary>The shot is over: the ball rests, is lost or lies in the cup.</summary>
    public bool IsOver { get; private set; } = true;
    /// <summary>From the ball to the cup, or to the nearest ring as long as there is none.</summary>
    public Vector3 ToTarget => Target.FindNearestTargetPosition(Place, out var target) ? target - Place : Vector3.front;
    /// <summary>The same, in degrees from north.</summary>
    public double Heading => Scalar.Degrees(System.Math.Atan2(ToTarget.x, ToTarget.z));
    public double Step => game.process.time_step * game.simulation.speed;

    /// <summary>Of the ball; during an aim, of the one that runs ahead.</summary>
    public Vector3 Place => Ball.GetPosition(0, out Vector3 place) ? place : default;

    /// <param name="course">A level file, such as "first".</param>
    /// <param name="prepare">Listens to what stands on the course.</param>
    public DrivingRange(string course, int character = 1001, Action<Preview>? prepare = null)
    {
        (this.course, this.character, this.prepare) = (course, character, prepare);
        state.ingame.Database tables = new();
        tables.Init();
        loader.FinishLoadingEvent += _ => Open(tables);
        loader.InitializeComponent();
        loader.Init(tables);
        loader.RequestLoading();
    }

    /// <summary>Goes on with loading; once each step of the program, until everything is there.</summary>
    public void Process()
    {
        if (IsReady) return;
        Manager.GetInstance()!.Process();
        loader.UpdateCOM();
        if (preview == null) return;
        set.Process(Time.Step);
        preview.RealtimeUpdate(Time.Step);
        if (!set.IsAllInitialized() || !preview.created) return;
        set.InitialState();
        IsReady = true;
        Tee();
    }

    void Open(state.ingame.Database tables)
    {
        SystemParameter.SetupDefault(out game.level);
        (game.mode, game.capacity_ball, game.capacity_target, game.capacity_obstacle) = (GameplayParameter.Modes.Game, 1, 128, 160);
        game.user = new()
        {
            user_count = 1, capacity_life = 4, character_ids = [(uint)character], user_ids = [User], client_ids = [Client], orders = [0],
        };
        game.process.time_step = 1 / 30f;
        game.simulation = new() { speed = 1, wind_id = rna.UniqueObject.kInvalidID };
        game.rna_rule = new();
        game.database.Refer(tables);
        game.cup.radius = game.database.gameplay!.cup_diameter / 2;
        // The way ahead is that of the shot; a game shows the one with full power.
        game.database.gameplay.GUI_POWER_CONTROL = 1;

        set.Initialize(game, null, null, null, null);
        set.Add<PhysicsWorld>(COMs.SimulationPhysicsWorld);
        Simulator = set.Add<ShootSimulator>(COMs.SimulationShootSimulator)!;
        Ball = set.Add<Ball>(COMs.SimulationBall)!;
        var bumper = set.Add<Bumper>(COMs.SimulationBumper)!;
        var conveyor = set.Add<Conveyor>(COMs.SimulationConveyor)!;
        var cup = set.Add<Cup>(COMs.SimulationCup)!;
        Level = set.Add<Level>(COMs.SimulationLevel)!;
        Obstacle = set.Add<Obstacle>(COMs.SimulationObstacle)!;
        Target = set.Add<Target>(COMs.SimulationTarget)!;
        set.Add<com.tessarunvald.simulation.Wind>(COMs.SimulationWind);
        set.Add<com.tessarunvald.game.Turn>(COMs.GameTurn);
        Cup = set.Add<RenderCup>(COMs.RenderCup)!;

        preview = set.Add<Preview>(COMs.LevelPreview)!;
        preview.AddTargetEvent += (tile, id, attribute, position, _, _) => Target.AddTarget(tile, id, attribute, position);
        preview.AddObstacleEvent += (tile, id, position, front, up, scale) => Obstacle.AddObstacle(tile, id, position, front, up, scale);
        preview.AddBumperEvent += (count, bumpers) => bumper.AddBumper(count, bumpers);
        preview.AddConveyorEvent += (count, conveyors) => conveyor.AddConveyor(count, conveyors);
        preview.UpdateLandCollisionEvent += land => Level.NotifyUpdateLandCollisionWithBinary(land);
        prepare?.Invoke(preview);
        preview.RequestCreateLevelWithBundle("level/" + course, 1);
        preview.EnableAutoRequestCreateRenderer();

        Target.RequestAppearCupEvent += (position, normal) =>
        {
            Cup.AppearCup(position, normal);
            cup.NotifyRequestAppearCup(position, normal);
        };
        Ball.StartShootEvent += (_, ability, position, direction, side, top, power) =>
        {
            IsOver = false;
            Simulator.NotifyStartSimulate();
            Ball.NotifyStartSimulation();
            Ball.PlayStartAbility(User, ability, position, direction, side, top, power);
        };
        // Only for a listener does the ball look how hard it lands, and bounce accordingly.
        Ball.BeganImpactCallback += _ => { };
        Ball.EveryoneStoppedEvent += () => IsOver = true;
        Ball.CupInEvent += _ => IsOver = true;
    }

    /// <summary>A fresh ball at the first start.</summary>
    public void Tee()
    {
        set.InitialState();
        Ball.PlayStartATurn(new(Client, false));
        Aim();
        IsOver = true;
    }

    /// <summary>The next shot, from where the ball is.</summary>
    public void Aim()
    {
        Ball.PlayStartATurn(new(Client, false));
        Simulator.NotifyAiming();
        Ball.PlayStartAiming();
    }

    /// <summary>Changes the aim. The way ahead begins anew.</summary>
    public void Aim(Stroke stroke)
    {
        Ball.SelectedAimingAbilityForActiveUser(stroke.Type);
        Ball.UpdateSpinPowerForActiveUser(stroke.Top, stroke.Side);
        com.tessarunvald.simulation.Math.RadiansToDirection(Scalar.Radians(stroke.Degrees), out Vector3 direction);
        Simulator.ClearCalcSimulate();
        Ball.PlayUpdateAimingDirectionForActiveUser(direction, stroke.Power);
    }

    /// <summary>Follows the way ahead, as far as the game shows it. The ball tells each step.</summary>
    public void LookAhead() => Simulator.Simulate(Step);

    /// <summary>Shoots as aimed.</summary>
    public void Shoot() => Ball.RequestPlayStartShootForActiveUser(1);

    public bool Is(rna.tessarunvald.simulation.Ball.States any) => Ball.IsNowPhysicalState(0, any, out var has) && has;

    /// <summary>One turn of the game.</summary>
    public void Turn()
    {
        Simulator.Simulate(Step);
        Ball.RealtimeUpdate(Step);
    }

    public void Close()
    {
        set.Terminate();
        loader.Shutdown();
    }
}
