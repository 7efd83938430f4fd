/*
 * Sets up a playable course from level bytes, or from a build action that is turned into such
 * bytes, and steps its simulation and renderers. Open puts the component on a new node, the
 * constructor fills Game, and OnCreated makes the managers, which must exist before anything is
 * added to Set. With bytes the components are added at once; with a build action Update first
 * waits for the builder. The level preview then reports targets, obstacles and land through
 * events, which feed the simulation and the renderers alike. When everything in Set is
 * initialized, IsReady turns true and Play runs in each step.
 */
using com.tessarunvald;
using com.tessarunvald.renderer.game;
using com.tessarunvald.renderer.level;
using kx.resource;
using rna.tessarunvald;
using rna.tessarunvald.level;
using Zarvo.Content;
using Zarvo.Engine;
using Preview = com.tessarunvald.level.Preview;
using Simulation = com.tessarunvald.simulation;

namespace Zarvo.Gallery;

/// <summary>A course with the renderers of a game, but without ball, flow and HUD. Scenes, tests and benchmarks use it.</summary>
public sealed class Showground : Behaviour
{
    /// <summary>
    /// Null when the course comes from bytes. Then File is set from the start, so Update never
    /// reaches the builder.
    /// </summary>
    readonly Action<Ground>? build;
    readonly Action<Showground>? prepare;
    CourseBuilder? builder;
    com.render.Material materials = null!;

    Showground(byte[]? file, Action<Ground>? build, int motif, Action<Showground>? prepare)
    {
        File = file;
        this.build = build;
        this.prepare = prepare;
        // This fills the whole level through an out parameter, so the motif has to be set after
        // it.
        SystemParameter.SetupDefault(out Game.level);
        Game.mode = GameplayParameter.Modes.Game;
        Game.level.motif = (ID)motif;
        Game.rna_rule = new();
        Game.capacity_ball = 1;
        Game.capacity_target = 128;
        Game.capacity_obstacle = 160;
        Game.cup.radius = 0.8f;
        Game.database.physical = new();
        Game.database.gameplay = new();
        Game.database.physical.Init();
        Game.database.gameplay.Init();
        IngameTables.ReferGimmicks(ref Game.database);
    }

    public GameplayParameter Game { get; } = new();
    public Set Set { get; } = new();
    public Camera Camera { get; private set; } = null!;
    public byte[]? File { get; private set; }
    public bool IsReady { get; private set; }
    /// <summary>The tile indices of the obstacles, in the order of the level file. The simulation numbers them in the same order.</summary>
    public List<int> ObstacleTiles { get; } = [];
    public List<Vec3> TargetPlaces { get; } = [];
    /// <summary>Called in each step once everything has been loaded. It gets the number of the step.</summary>
    public Action<int>? Play { get; set; }

    /// <summary>
    /// Counts calls of Play, not steps of the program: while Play is null, its argument is not
    /// evaluated and the number stands still. The first call gets 0.
    /// </summary>
    int step;

    /// <param name="prepare">May change the game or add components before they start.</param>
    public static Showground Open(Action<Ground> build, int motif = 1, Action<Showground>? prepare = null) =>
        World.Add(new Node("showground")).Add(new Showground(null, build, motif, prepare));

    public static Showground Open(byte[] file, int motif = 1, Action<Showground>? prepare = null) =>
        World.Add(new Node("showground")).Add(new Showground(file, null, motif, prepare));

    public T Get<T>(COMs key) where T : COM => Set.TryGet<T>(key, out var component) ? component : throw new KeyNotFoundException($"{key}");

    /// <summary>Points the camera at a place. In a game it looks down by 28 degrees, from a distance of 15 to 50.</summary>
    public Showground Look(Vec3 at, float distance, float yaw = 0, float pitch = 28)
    {
        Camera.Node.Angles = new(pitch, yaw, 0);
        // The angles must be set first, because Forward follows from them. With pitch 28 and
        // distance 50 the camera ends up about 23.5 above the place.
        Camera.Node.Position = at - Camera.Node.Forward * distance;
        return this;
    }

    protected override void OnCreated()
    {
        Manager.CreateResourceManager(512);
        var session = kernel.Global.statesystem = new State.System();
        session.Init();
        materials = kernel.COM.Add<com.render.Material>(rna.GlobalCOM.Type.RenderMaterial, process: false)!;
        (kernel.Global.asmmanager = new()).Init();
        Camera = Node.Add(new Camera { FieldOfView = 31.3f, Near = 1, Far = 900, LayerMask = 1 << gpu.Layers.game });
        if (File == null) builder = new();
        else AddComponents();
    }

    protected override void OnDestroyed()
    {
        // The components end while their managers still exist; the managers then go in the reverse
        // order of their creation.
        Set.Terminate();
        kernel.ASM.DisposeActiveManager();
        kernel.State.DisposeActiveSystem();
        Manager.DisposeResourceManager();
    }

    protected override void Update()
    {
        // Runs before the wait for the builder below, so loading goes on while there is no course
        // yet.
        Manager.GetInstance()!.Process();
        materials.Process(Time.Step);
        if (File == null)
        {
            // Until the builder is prepared, the step ends here. Afterwards File is set, so the
            // components are added only once.
            if (!builder!.Prepare()) return;
            File = builder.Build(build!);
            AddComponents();
        }
        Set.Process(Time.Step);
        Set.TurnbaseIndependentUpdate(Time.Step);
        Set.RealtimeUpdate(Time.Step);
        kernel.ASM.FixedProcess();
        // InitialState is asked only when all is initialized, and again in the next step if it
        // returns false.
        if (!IsReady && Set.IsAllInitialized()) IsReady = Set.InitialState();
        if (IsReady) Play?.Invoke(step++);
    }

    protected override void LateStep()
    {
        Set.TurnbaseIndependentLateUpdate(Time.Step);
        Set.LateUpdate(Time.Step);
        kernel.ASM.LateProcess();
    }

    void AddComponents()
    {
        Set.Initialize(Game, null, null, null, null);
        Set.Add<com.tessarunvald.renderer.Material>(COMs.RenderMaterial);
        Set.Add<Simulation.PhysicsWorld>(COMs.SimulationPhysicsWorld);
        var land = Set.Add<Simulation.Level>(COMs.SimulationLevel)!;
        var targets = Set.Add<Simulation.Target>(COMs.SimulationTarget)!;
        var obstacles = Set.Add<Simulation.Obstacle>(COMs.SimulationObstacle)!;
        var targetRender = Set.Add<TargetRender>(COMs.RendererLevelTarget)!;
        var obstacleRender = Set.Add<ObstacleRender>(COMs.RendererLevelObstacle)!;
        Set.Add<RenderCup>(COMs.RenderCup);
        Set.Add<Wind>(COMs.RendererGameWind);
        Set.Add<Background>(COMs.RenderBackground);
        Set.Add<WaterHazard>(COMs.RenderWaterHazard);
        Set.Add<AudienceSeat>(COMs.RenderAudienceSeat);
        Set.Add<Audience>(COMs.RenderAudience);

        var preview = Set.Add<Preview>(COMs.LevelPreview)!;
        // The handlers are attached before the level is requested, so that none of its events is
        // missed. Simulation and renderer get the same tile and id for a target, which keeps the
        // two in step.
        preview.AddTargetEvent += (tile, id, attribute, position, front, up) =>
        {
            TargetPlaces.Add(new((float)position.x, (float)position.y, (float)position.z));
            targets.AddTarget(tile, id, attribute, position);
            targetRender.AddTarget(tile, id, position, front, up);
        };
        preview.AddObstacleEvent += (tile, id, position, front, up, scale) =>
        {
            ObstacleTiles.Add(tile);
            obstacles.AddObstacle(tile, id, position, front, up, scale);
            obstacleRender.AddObstacle(tile, id, position, front, up, scale);
        };
        preview.UpdateLandCollisionEvent += collision => land.NotifyUpdateLandCollisionWithBinary(collision);
        preview.RequestCreateLevelWithBinary(File, Game.level.motif.GetValue());
        preview.EnableAutoRequestCreateRenderer();
        // Comes last, so that Get already finds the components above, though IsReady is still
        // false.
        prepare?.Invoke(this);
    }
}
