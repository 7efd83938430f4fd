using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.game;
using com.tessarunvald.game.result;
using kx.core.math;
using Zarvo.Tests.journeys;
using Ball = com.tessarunvald.simulation.Ball;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;
using DatabaseType = state.ingame.Database.DatabaseType;
using Command = com.tessarunvald.command.Command;

namespace Zarvo.Tests.game;

/// <summary>
/// Plays or watches the next game of the real program, with the commands that the HUD would send. It records the ball and the score
/// in every turn of a shot.
/// </summary>
sealed class Golfer
{
    readonly Journey player;
    readonly cinematic.Tessarunvald root;
    int aims, shots;

    public Golfer(Journey player)
    {
        this.player = player;
        player.Until(() => Running() != null, "a game to start");
        root = Running()!;
        var ball = Ball;
        var score = Get<Score>(COMs.GameScore);
        var fsm = Get<FSM>(COMs.GameFSM);
        var manager = Get<Turnbase>(COMs.GameTurnbase).manager!;
        manager.UpdateNextStepEvent += _ =>
        {
            // During an aim the ball is used for the preview of the guide line, which a replay does not show.
            if (fsm.state != FSM.States.Simulate || !ball.GetPosition(0, out Vector3 at) || !score.GetScore(0, out var points)) return;
            ball.GetStrokeCount(0, out var strokes);
            Trace.NextStep().Add("turn", manager.running_turn).Add("position", at).Add("score", points).Add("strokes", strokes);
        };
        fsm.StartAimingEvent += () => aims++;
        fsm.RequestSaveGameEvent += _ => Result = kernel.Global.statesystem!.ingame_result.GetData();
        if (ball.gameplay_parameter.dna_rajoin != null) aims++;
    }

    public StateTrace Trace { get; } = new();
    /// <summary>The result; null until the game has ended.</summary>
    public dna.ingame.Result? Result { get; private set; }
    public Ball Ball => Get<Ball>(COMs.SimulationBall);
    public FSM.States? State => root.Find<FSM>(COMs.GameFSM)?.state;

    public static global::State.System Session => kernel.Global.statesystem!;
    /// <summary>The table row of the wind that blows in a windy game.</summary>
    public static rna.ingame.database.wind.Parameter ChangingWind =>
        Session.ingame_database.GetDatabase<rna.ingame.database.Wind>(DatabaseType.Wind)!.parameters!.table![2];

    static cinematic.Tessarunvald? Running()
    {
        var active = kernel.Global.scenemanager?.active_scene;
        var root = active is scene.TessarunvaldForEdit editor ? editor.game.root : (active as scene.HostScene)?.game.root;
        return root?.IsInitialized() == true && root.subject != null ? root : null;
    }

    public T Get<T>(COMs key) where T : COM => root.Find<T>(key)!;
    public void Do(Command command) => root.subject!.OnDispatchCommand(command);

    /// <summary>Waits until the player may aim. False when the game ends or asks something first.</summary>
    public bool Aims()
    {
        player.Until(() => aims > shots || State is FSM.States.Cupin or FSM.States.Continue || Result != null, "the next aim");
        player.Step(12);
        return aims > shots;
    }

    public void UseItems(params int[] slots)
    {
        var done = false;
        Get<Item>(COMs.GameItem).FinishedUseAllItemEvent += () => done = true;
        Do(new SimulationItemRequestPlaySelectedItem(slots.Length, slots));
        player.Until(() => done);
    }

    public void Shoot(Vector3 direction, double power)
    {
        shots = aims;
        direction.Normalize();
        Do(new UIGameHUD00PreStartShoot());
        Do(new SimulationBallRequestUpdateAimingDirection(direction, power));
        player.Step(4);
        Do(new SimulationBallShootPowerRatio(power));
        player.Until(() => State == FSM.States.Simulate);
    }

    /// <summary>Plays a stroke of a solution, with its ability if it has one.</summary>
    public void Shoot(Zarvo.Content.PlannedStroke stroke)
    {
        Do(new SimulationBallSelectedAimingAbility(stroke.Flies ? BaseAbility.Ability2 : BaseAbility.Ability1));
        Do(new SimulationBallUpdateSpinPower(stroke.Top, stroke.Side));
        var steps = 0;
        Action<int> count = _ => steps++;
        Ball.AfterSimulateEvent += count;
        com.tessarunvald.simulation.Math.RadiansToDirection(Scalar.Radians(stroke.Degrees), out Vector3 direction);
        Shoot(direction, stroke.Power);
        if (stroke.AbilityStep > 0)
        {
            player.Until(() => steps >= stroke.AbilityStep, "the moment for the ability");
            Ball.GetAbilities(0, out var ids, out var orders);
            var slot = Array.FindIndex(ids!, id => id != rna.UniqueObject.kInvalidID);
            Do(new SimulationBallSelectedAbility(ids![slot], orders![slot]));
        }
        Ball.AfterSimulateEvent -= count;
    }

    /// <summary>Rolls the ball straight at the nearest ring, or at the cup.</summary>
    /// <param name="share">The fraction of the power that would reach it.</param>
    public void ShootAtNextTarget(int ballIndex = 0, double share = 1)
    {
        var (way, power) = FindNextTarget(ballIndex);
        Shoot(way, share * power);
    }

    /// <summary>The direction to the nearest ring or to the cup, and the power that reaches it.</summary>
    public (Vector3 Way, double Power) FindNextTarget(int ballIndex)
    {
        Ball.GetAimingPosition(ballIndex, out Vector3 from);
        var cup = Get<com.tessarunvald.renderer.game.RenderCup>(COMs.RenderCup);
        if (!cup.appeared || !cup.GetCupPosition(out var to))
            Assert.True(Get<com.tessarunvald.simulation.Target>(COMs.SimulationTarget).FindNearestTargetPosition(from, out to));
        var way = (to - from) with { y = 0 };
        return (way, Math.Min(1, Math.Sqrt((way.Length() + 1) / 7.3)));
    }

    public dna.ingame.Result PlayToTheCup()
    {
        while (Aims()) ShootAtNextTarget();
        Assert.Equal(FSM.States.Cupin, State);
        return Ends();
    }

    public dna.ingame.Result Ends()
    {
        player.Until(() => Result != null, "the end of the game");
        return Result!;
    }

    /// <summary>Requests the first stage.</summary>
    public static void Open(int[] items, bool windy = false)
    {
        StageLauncher.Open(1, items);
        if (!windy) return;
        // The wind is drawn again in every turn, but this table always gives the same, so the following shots are sure to reach the cup.
        var wind = ChangingWind;
        wind.probability_direction = [0, 1];
        wind.probability_power = [0, 0, 0, 0, 0, 1];
        wind.max_power = [0, 0, 0, 0, 0, 4];
        Session.ingame_gameplay.InitWind(wind.id);
    }

    public static bool Enter(scene.IDs host) => kernel.SceneManager.RequestReplaceScene(host);

    /// <summary>Restarts the program, and plays the replay of a result to its end.</summary>
    public static Golfer Watch(Journey player, dna.ingame.Result result, int rate)
    {
        player.StartAgain(() =>
        {
            Session.replay.Set(result.replayData);
            Session.ingame_gameplay.InitResultSceneId(scene.IDs.kTitle);
            Enter(scene.IDs.kTessarunvaldForReplay);
        });
        var viewer = new Golfer(player);
        viewer.Get<Player>(COMs.GamePlayer).SetSpeedRate(rate);
        player.Patience = 120;
        viewer.Ends();
        return viewer;
    }

    public void AssertSameAs(Golfer replay)
    {
        Trace.AssertSameAs(replay.Trace);
        if (Result!.clearFlg) Assert.Equal(Summary(Result), Summary(replay.Result!));
    }

    public static string Summary(dna.ingame.Result result, PlayIDs without = PlayIDs.Unknown)
    {
        var counters = result.inGamePlayInfos!.Select(one => (id: (PlayIDs)Plain(one.inGameDetailId), count: Plain(one.achieveNum)));
        return $"{result.resultType}, {result.shotCount} strokes, {result.technicalPoint.GetComposite()} points, " +
            $"items {string.Join(' ', result.usedItemIds ?? [])}, {string.Join(' ', counters.Where(counter => counter.id != without))}";

        // Masking a masked number again gives the original.
        static int Plain(int masked) => new Integer(masked).GetRaw();
    }
}
