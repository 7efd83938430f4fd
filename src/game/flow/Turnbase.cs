using com.ingame.command;
using multiplay.turnmanager.fix.turnbased;
using Header = multiplay.matchmake.replication.network.simulation.Command;
using MatchmakeModes = rna.tessarunvald.GameplayParameter.MatchmakeModes;
using Record = rna.tessarunvald.game.Turnbase;

namespace com.tessarunvald.game;

/// <summary>
/// Puts a game on turns. It posts the game's requests to the turn manager, and in every turn hands out that turn's commands and
/// then advances the simulation and all other components by one step.
/// </summary>
public partial class Turnbase : COM
{
    /// <summary>The length of a turn in milliseconds. Only the relay looks at it: for the game a turn is always one step.</summary>
    const uint kDefaultTurnLength = 200;
    const int kCapacityLocalCommandBuffer = 10240;
    /// <summary>How many updates the turns wait for chosen items at most, since a choice that was refused never starts.</summary>
    const int kItemPatience = 450;

    DispatchCommandsDelegate? dispatch_commands_;
    UpdateProcessDelegate? update_process_;
    PostRequests post_;
    int item_wait_;
    Shoot? game_shoot_;
    simulation.Ball? simulation_ball_;
    Record rna_turnbase_;

    /// <summary>Whose turn starts, and whether it passes without a shot.</summary>
    public readonly record struct StartATurnUser(long clientid, bool skip);

    [Flags]
    public enum PostRequests : byte { Unknown = 0, SetGame = 1, EndATurn = 2 }

    public delegate void DispatchCommandsDelegate(Header command);
    public delegate void UpdateProcessDelegate(double time_step);

    public event Action<StartATurnUser>? StartATurnEvent;
    /// <summary>This client is going to play on for one that has left.</summary>
    public event Action? TakeoverEvent;
    /// <summary>The game cannot go on: the connection of a battle is lost for good, or a retry has nowhere to send its result.</summary>
    public event Action? FatalErrorEvent;
    /// <summary>Asks for a number of steps. While a player aims, the game runs no others.</summary>
    public event Action<int>? RequestAdvaceGameStepEvent;

    public Generator commandgen { get; } = new();
    public Manager? manager { get; private set; }
    public Logger? logger { get; private set; }

    /// <param name="callback">Applies one turn command.</param>
    public void SetDispatchCommandsCallback(DispatchCommandsDelegate? callback) => dispatch_commands_ = callback;
    /// <param name="callback">Runs in every turn, between its commands and its step.</param>
    public void SetUpdateProcess(UpdateProcessDelegate? callback) => update_process_ = callback;

    public bool NotifyReallyStartGame()
    {
        if (IsInitialized()) PostRequestSetGame();
        return IsInitialized();
    }

    public bool NotifyCompletedGame() => IsInitialized();

    /// <summary>Lets the turns go on, which have waited for the first of the chosen items.</summary>
    public void NotifyStartedItem() => item_wait_ = 0;

    // Both are asked for in the middle of a turn, and posted before the next one.
    public void PostRequestSetGame() => post_ |= PostRequests.SetGame;
    public void PostRequestEndATurn() => post_ |= PostRequests.EndATurn;

    /// <summary>Writes the replay file of the game so far.</summary>
    public bool CreatePlayData(out byte[]? binary)
    {
        binary = null;
        return IsInitialized() && game_shoot_!.ToDNA(out var shots) && manager!.ForceDispatchActiveClientCommands() &&
            new ingame.replay.Exporter().ToBinary(logger!, gameplay_parameter, shots, 0, out binary);
    }

    public bool CreateTurnbaseBinary(out byte[]? binary)
    {
        binary = null;
        return IsInitialized() && new Record { current_turn = (int)manager!.current_turn }.ToBinary(Record.kVersion, out binary);
    }

    /// <summary>Posts what is pending, then runs one turn, unless the manager has to wait.</summary>
    public bool UpdateTurnbase(double step_time)
    {
        if (manager == null) return false;
        if (TakePostRequest(PostRequests.SetGame)) manager.PostSetGameMessage();
        if (TakePostRequest(PostRequests.EndATurn)) manager.PostEndATurnMessage();
        if (item_wait_ == 0) return step_time != 0 && manager.Update((float)step_time, 1);
        item_wait_--;
        return true;
    }

    public override bool InitialState() => Retry();

    public override bool Retry()
    {
        post_ = PostRequests.Unknown;
        item_wait_ = 0;
        manager?.Retry();
        manager?.ResetState(0, 1);
        return true;
    }

    public override bool InitialLatestTurnState()
    {
        if (!Record.FromBinary(gameplay_parameter.dna_rajoin?.latest_turn.turnbase, ref rna_turnbase_)) return false;
        // The opening has asked for a first turn, which a resumed game has had long ago.
        post_ = PostRequests.Unknown;
        return rna_turnbase_.current_turn >= 0;
    }

    public override bool ResetLatestTurnState() =>
        manager?.ResetState((uint)rna_turnbase_.current_turn, (uint)rna_turnbase_.current_turn) ?? false;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, WaitForInitializationPhase) && AddPhase(PhaseCategories.Initialize, CreateTurnbasePhase) &&
        AddPhase(PhaseCategories.RealtimeUpdate, UpdateTurnbasePhase);

    protected override void Shutdown()
    {
        StartATurnEvent = null;
        TakeoverEvent = null;
        FatalErrorEvent = null;
        RequestAdvaceGameStepEvent = null;
        dispatch_commands_ = null;
        update_process_ = null;
        game_shoot_ = null;
        simulation_ball_ = null;
        LeaveNetwork();
        manager?.Term();
        logger?.Term();
        manager = null;
        logger = null;
        post_ = PostRequests.Unknown;
    }

    bool WaitForInitializationPhase(double time_step, out bool completed)
    {
        completed = coms.TryGet(COMs.GameShoot, out game_shoot_) && coms.TryGet(COMs.SimulationBall, out simulation_ball_);
        return true;
    }

    bool CreateTurnbasePhase(double time_step, out bool completed)
    {
        var created = gameplay_parameter.matchmake.mode switch
        {
            MatchmakeModes.Local => CreateTurnbaseForLocal(),
            MatchmakeModes.Online => CreateTurnbaseForOnline(),
            _ => false,
        };
        var simulation = new TurnbaseSimulationSystem(UpdateTurn);
        completed = created && manager!.Init(simulation, commandgen, kDefaultTurnLength, gameplay_parameter.matchmake.mine_client_id);
        if (!completed) return false;
        manager!.userid = gameplay_parameter.user.mine_user_id;
        manager.StartATurnEvent += (clientid, skip) => StartATurnEvent?.Invoke(new(clientid, skip));
        manager.TakeoverEvent += () => TakeoverEvent?.Invoke();
        manager.UpdateNextStepEvent += DoUpdateNextStep;
        return true;
    }

    bool CreateTurnbaseForLocal()
    {
        if (!OpenOfflineRoom()) return false;
        if (gameplay_parameter.IsReplay())
        {
            logger = new();
            if (!logger.Init() || !logger.ImportBinary(gameplay_parameter.dna_replay?.logger_binary)) return false;
            manager = new Replay(logger);
            return true;
        }
        var local = new Local();
        manager = local;
        logger = local.logger;
        return local.InitCapacityCommandBuffer(kCapacityLocalCommandBuffer);
    }

    bool UpdateTurnbasePhase(double time_step, out bool completed) => completed = UpdateTurnbase(time_step);

    bool TakePostRequest(PostRequests request)
    {
        var pending = (post_ & request) != 0;
        post_ &= ~request;
        return pending;
    }

    void DoUpdateNextStep(List<Header>? commands)
    {
        for (var i = 0; i < commands?.Count; i++)
        {
            // Chosen items start after a show that runs in real time. The turns stand still until then, so that the items
            // start in the same turn in a replay, whatever its play rate.
            if (commands[i] is PlaySelectedItemsCommand { item_count: > 0 }) item_wait_ = kItemPatience;
            dispatch_commands_?.Invoke(commands[i]);
        }
        update_process_?.Invoke(gameplay_parameter.process.time_step);
    }

    void UpdateTurn()
    {
        // Multiplied in single precision: recorded games depend on these bits.
        double time_step = gameplay_parameter.simulation.speed * Zarvo.Engine.Time.Step;
        if (coms.TryGet(COMs.SimulationShootSimulator, out simulation.ShootSimulator? simulator) && simulator.IsInitialized())
            simulator.Simulate(time_step);
        coms.RealtimeUpdateTurn(time_step, COMs.GameTurnbase);
    }
}

/// <summary>The game as its turn manager sees it: one call for each turn.</summary>
public sealed class TurnbaseSimulationSystem(Action process) : multiplay.matchmake.replication.network.simulation.ISystem
{
    public void Update(uint turn_length) => process();
}
