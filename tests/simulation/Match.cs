/*
 * Sets up the simulation of shots for tests and drives it by hand. The constructor fills Game with
 * settings and database rows, composes the components, steps the app until they are initialised,
 * and lays the ground. A test then calls StartTurn, Shoot, and one of Steps, Until, Rest or Trace,
 * and reads the balls through Has, Position and Velocity. Stops connects these: an event raises
 * it, StartTurn clears it and Rest waits for it. Dispose has to run at the end, because the app
 * and the loading are started here.
 */
using com.tessarunvald.simulation;
using kx.core.math;
using rna.ingame.database.ability;
using Zarvo.Engine;
using Row = rna.ingame.database.gimmick.Target;
using Obstacles = rna.UniqueObjectList<rna.ingame.database.gimmick.Obstacle>;
using States = rna.tessarunvald.simulation.Ball.States;
using Targets = rna.UniqueObjectList<rna.ingame.database.gimmick.Target>;

namespace Zarvo.Tests.simulation;

/// <summary>
/// Everything that computes a shot, on a course that the test builds, without drawing and without the flow of the game. The users have the
/// ids 100, 101 and so on. Their character rolls with ability 1, flies with 2 and rolls out with 3.
/// </summary>
class Match : Fixtures.SimulationRig, IDisposable
{
    /// <summary>
    /// The constructor and Steps repeat this number as a literal, and Ground.Step has it too, so
    /// all of them have to change together.
    /// </summary>
    public const double Step = 0.033333335f;
    /// <summary>
    /// Ids of rows in the ability table. AddCharacter refers to them, so the rows and the character
    /// must agree.
    /// </summary>
    public const uint Roll = 1, Fly = 2, Cancel = 3;

    readonly App app = App.WithoutWindow();
    readonly Loading loading = Loading.Start();
    /// <summary>
    /// Counts how often EveryoneStoppedEvent was raised since the last StartTurn. Tests may also
    /// reset it themselves before they wait.
    /// </summary>
    public int Stops;

    /// <param name="build">Builds the course. Without it the ground is flat and at height 0.</param>
    public Match(Action<com.tessarunvald.level.System>? build = null, int users = 1, double speed = 1, Action<Match>? prepare = null)
    {
        // Comes first because the out parameter replaces the whole of Game.level, including min.y
        // from the next line.
        Assert.True(rna.tessarunvald.level.SystemParameter.SetupDefault(out Game.level));
        Game.level.min.y = -10;
        Game.capacity_ball = 6;
        Game.capacity_target = 128;
        Game.capacity_territory = 128;
        Game.capacity_obstacle = 160;
        // User i has the user id 100 + i and the client id 7 + i, so user 1 is 101 and 8.
        // StartTurn passes the client id and Shoot the user id, and mixing them up would address
        // nobody.
        var indices = Enumerable.Range(0, users).ToArray();
        Game.user = new()
        {
            user_count = users, capacity_life = 4, character_ids = [.. indices.Select(_ => 1001u)], orders = indices,
            user_ids = [.. indices.Select(i => 100 + i)], client_ids = [.. indices.Select(i => 7 + i)],
        };
        Game.cup.radius = 0.65f;
        Game.process.time_step = 0.033333335f;
        Game.simulation = new() { speed = (float)speed, wind_id = 1 };
        Game.rna_rule = new();
        Game.database = new()
        {
            physical = new(), ability = new(), character = new(), gameplay = new(), wind = new(),
            yale = new(), obstacle = new Obstacles(), target = new Targets(),
        };
        Game.database.physical.Init();
        Game.database.ability.Init();
        Game.database.character.Init();
        Game.database.gameplay.Init();
        Game.database.wind.Init();
        Game.database.yale.Init();
        Game.database.obstacle.Init();
        Game.database.target.Init();
        AddAbility(Roll, horizontal: 10, vertical: 0);
        AddAbility(Fly, horizontal: 6, vertical: 6);
        AddAbility(Cancel, horizontal: 0, vertical: 0);
        AddObstacle(1, rna.ingame.database.gimmick.ObstacleTypes.Conveyor).horizontal_power = 3;
        AddCharacter();
        // Runs after the tables are initialised and before the components are composed, which
        // makes it the place for further rows. Targets on the course are added after the
        // constructor, through Target.
        prepare?.Invoke(this);

        Compose();
        // The simulation takes the cup's place from its model, so the model has to be loaded.
        Zarvo.Content.GameContent.Add();
        // Gives the components at most ten rounds to initialise and leaves early when they are
        // done.
        for (var i = 0; i < 10 && !Set.IsAllInitialized(); i++)
        {
            app.Step();
            Set.Process(Step);
        }
        // Asked before the next assertion, so that a failed start reports its reason and not just
        // that it is unfinished.
        Assert.False(Set.IsFailed(out var reason), reason);
        Assert.True(Set.IsAllInitialized());

        if (build != null) Assert.True(Level.NotifyUpdateLandCollisionWithBinary(Ground.Collision(build)));
        else SetGround((_, _) => 0);
        Ball.EveryoneStoppedEvent += () => Stops++;
    }

    /// <summary>
    /// Builds the same 24 × 24 tiles as Ground.World, but hands them to the level of the full
    /// simulation.
    /// </summary>
    public void SetGround(Func<double, double, double> height)
    {
        var triangles = Ground.Triangles(height);
        Assert.True(Level.UpdateCollision(triangles.Count, [triangles]));
    }

    /// <summary>
    /// Ends the components first, then releases the loading and the app in the reverse order of
    /// their creation.
    /// </summary>
    public void Dispose()
    {
        Set.Terminate();
        loading.Dispose();
        app.Dispose();
    }

    /// <summary>
    /// Adds a row that a shot can name by its id. The row is returned so that a test can set
    /// further fields.
    /// </summary>
    public Parameter AddAbility(uint id, float horizontal, float vertical, Motions motion = 0, Activation activation = 0)
    {
        Parameter row = new();
        row.Init();
        row.id = id;
        row.name = $"{id}";
        row.physical_horizontal_power = horizontal;
        row.physical_vertical_power = vertical;
        row.physical_motion = motion;
        row.physical_activation = activation;
        row.physical_external_power = false;
        Game.database.ability!.parameters!.AddObject(row);
        return row;
    }

    /// <summary>
    /// The constructor sets horizontal_power on the returned row after it was added, so this relies
    /// on the table holding the same object and not a copy.
    /// </summary>
    public rna.ingame.database.gimmick.Obstacle AddObstacle(uint id, rna.ingame.database.gimmick.ObstacleTypes type)
    {
        rna.ingame.database.gimmick.Obstacle row = new();
        row.Init();
        row.id = id;
        row.type = type;
        row.name = $"{id}";
        Game.database.obstacle!.AddObject(row);
        return row;
    }

    /// <summary>
    /// Describes a kind of target and places none. Target.AddTarget puts one on the course and
    /// names this row by its id. Without an ability the row carries the invalid id.
    /// </summary>
    public Row AddTarget(uint id, rna.ingame.database.gimmick.TargetTypes type, uint ability = rna.UniqueObject.kInvalidID)
    {
        Row row = new();
        row.Init();
        row.id = id;
        row.type = type;
        row.name = $"{id}";
        row.ability = ability;
        Game.database.target!.AddObject(row);
        return row;
    }

    /// <summary>
    /// The id 1001 is the one that Game.user.character_ids gives to the users, so the two have to
    /// match.
    /// </summary>
    void AddCharacter() => Game.database.character!.character!.AddObject(new()
    {
        id = 1001, server_id = 1001, name = "one", radius = 0.5f, weight = 1, base_ability_1 = Roll, base_ability_2 = Fly, cancel_ability = Cancel,
        ability = rna.UniqueObject.kInvalidID, yale = rna.UniqueObject.kInvalidID,
    });

    /// <summary>Begins the turn of a user and runs it up to the aim.</summary>
    public void StartTurn(int user = 0)
    {
        // Cleared here so that a stop from the previous turn does not satisfy Rest at once.
        Stops = 0;
        Assert.True(Turn.PlayStartATurn());
        Assert.True(Ball.PlayStartATurn(new(7 + user, false)));
        Simulator.NotifyStartATurn();
        // Lets 110 × 0.0333, about 3.7 seconds, pass for the components before aiming starts. The
        // simulator does not step meanwhile, and the speed setting has no influence.
        for (var i = 0; i < 110; i++) Set.RealtimeUpdate(Step);
        Assert.True(Ball.PlayStartAiming());
        Simulator.NotifyAiming();
    }

    /// <summary>Runs what happens once for each picture, independently of turns.</summary>
    public void Frame() => Set.TurnbaseIndependentLateUpdate(Step);

    /// <summary>Starts a shot in the same way as the game does when the command for it arrives.</summary>
    public void Shoot(uint ability, Vector3 position, Vector3 direction, double power = 1, sbyte side = 0, sbyte top = 0, int user = 0)
    {
        // The simulator and the balls are told that a simulation starts before the ability is
        // played. Each call reports refusal by its result, so a wrong order shows up here.
        Assert.True(Simulator.NotifyStartSimulate());
        Assert.True(Ball.NotifyStartSimulation());
        Assert.True(Ball.PlayStartAbility(100 + user, ability, position, direction, side, top, power));
    }

    public void Steps(int count)
    {
        for (var i = 0; i < count; i++)
        {
            // Speed stretches the time of a step and not the number of steps: at speed 2 one step
            // covers 0.0667. The literal is a float while Step is a double, so using Step would
            // turn this into a double product with other rounding.
            Simulator.Simulate(Game.simulation.speed * 0.033333335f);
            Set.RealtimeUpdate(Game.simulation.speed * 0.033333335f);
        }
    }

    /// <summary>Runs some steps and records each, in the given trace or in a new one.</summary>
    public StateTrace Trace(int steps, StateTrace? trace = null)
    {
        // A given trace is continued, which lets RecordTests add one step per call.
        trace ??= new();
        for (var step = 0; step < steps; step++)
        {
            Steps(1);
            trace.NextStep();
            for (var i = 0; i < Game.user.user_count; i++)
            {
                Ball.GetLife(i, out var life);
                Ball.GetBallCurrentAbilityId(i, out var ability);
                Ball.GetBallCurrentAbilityTime(i, out var time);
                // Lists the single flags that the ball has. IsPow2 drops zero and named
                // combinations of flags, which would repeat their parts.
                var state = Enum.GetValues<States>().Where(one => uint.IsPow2((uint)one) && Has(one, i));
                trace.AddBody($"ball {i}", Physics.world!, (int)PhysicsWorld.Roles.Ball + i)
                    .Add($"ball {i} state", string.Join(" | ", state))
                    .Add($"ball {i} life", life).Add($"ball {i} ability", ability).Add($"ball {i} ability time", time);
            }
            // The named values above show where two runs part, and the hash catches differences in
            // what is not listed.
            trace.Add("the hash of all other fields", Ball.CalcHash());
        }
        return trace;
    }

    /// <summary>
    /// Takes one flag or several combined, up to uint.MaxValue to ask for the whole range of
    /// states.
    /// </summary>
    public bool Has(States any, int ball = 0)
    {
        Ball.IsNowPhysicalState(ball, any, out var has);
        return has;
    }

    /// <summary>Steps until the condition holds. Returns the number of steps.</summary>
    public int Until(Func<bool> reached)
    {
        // Steps before it asks, so the result is at least 1 even if the condition held already.
        // The assertion allows 1999 steps, about 67 seconds at speed 1, so that a ball that never
        // rests fails the test and does not hang it.
        for (var step = 1; ; step++)
        {
            Assert.True(step < 2000, "It never comes");
            Steps(1);
            if (reached()) return step;
        }
    }

    /// <summary>Steps until all balls rest. Returns the number of steps.</summary>
    public int Rest() => Until(() => Stops > 0);

    public Vector3 Position(int ball = 0)
    {
        Ball.GetPosition(ball, out Vector3 position);
        return position;
    }

    public Vector3 Velocity(int ball = 0)
    {
        // Bodies of balls follow one another from Roles.Ball, so ball 1 is found one place later.
        Physics.GetRigidBodyLinearVelocity((int)PhysicsWorld.Roles.Ball + ball, out var velocity);
        return velocity;
    }
}
