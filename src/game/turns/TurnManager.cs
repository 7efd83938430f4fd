using kx.core;
using multiplay.debug;
using multiplay.matchmake.replication.network.message;
using multiplay.matchmake.replication.network.message.fix;
using multiplay.matchmake.replication.network.simulation;
using Batch = multiplay.matchmake.replication.network.message.fix.SimulationMessage;

namespace multiplay.turnmanager.fix.turnbased;

// A turn is one step of the game. Three rules keep the active client, the other clients and a replay on the same turn:
//  - A command posted while the counter is T runs in turn T + 1, never at once.
//  - The active client advances its counter before it hands out a turn; everybody else does so after the step. Between two turns
//    the counters agree, so the grant of "counter + 1" passes over the same number everywhere.
//  - Whoever receives a batch runs only the turns below its end turn.

/// <summary>Numbers the turns of a game and hands every command to the game in the turn for which it was stamped.</summary>
public abstract partial class Manager
{
    /// <summary>Own commands leave as a batch after this many turns at the latest.</summary>
    public const uint kCommandDelayTurn = 60;

    readonly SortedDictionary<uint, List<Command>> queued_active_client_commands_ = [];
    readonly Dictionary<uint, List<Command>> queued_commands_ = [];
    ISystem? simulation_;
    Updates update_;
    uint turn_length_, ready_turn_ = 1, command_delay_turn_ = kCommandDelayTurn, delay_start_turn_, post_active_client_command_turn_;
    uint? takeover_last_turn_;
    float delta_sim_time_;

    enum Updates { None, ActiveClient, DeactiveClient, Rejoin }

    /// <summary>A turn was granted: the active client, and whether it passes without a shot.</summary>
    public event Action<long, bool>? StartATurnEvent;
    public event Action? TakeoverEvent;
    /// <summary>The commands of the turn that is about to run; null when it has none.</summary>
    public event Action<List<Command>?>? UpdateNextStepEvent;

    public long clientid { get; private set; }
    public long userid { get; set; }
    public long active_clientid { get; private set; }
    /// <summary>The next turn to run.</summary>
    public uint current_turn { get; private set; }
    /// <summary>The turn that runs now or ran last. Unlike the counter, it reads the same for every client in the middle of a turn.</summary>
    public uint running_turn { get; private set; }
    /// <summary>This client's own commands drive the game.</summary>
    public bool active { get; private set; }
    /// <summary>This client is the active one and has not ended its turn yet.</summary>
    public bool is_playing => update_ == Updates.ActiveClient;
    /// <summary>Another client's turns have arrived that have not run here yet.</summary>
    public bool has_more_to_watch => update_ == Updates.DeactiveClient && current_turn < ready_turn_;
    /// <summary>A setting only: the queues grow as they need.</summary>
    public int capacity_command_buffer { get; private set; } = 1024;

    protected IGenerator? command_generator { get; private set; }

    /// <param name="default_turn_length">Milliseconds; passed on to the game with every turn.</param>
    public virtual bool Init(ISystem? simulation, IGenerator? command_generator, uint default_turn_length, long clientid)
    {
        Debug.Assert(simulation_ == null, "Do already initialized");
        Debug.Assert(simulation != null && command_generator != null, "Invalid variables");
        simulation_ = simulation;
        this.command_generator = command_generator;
        turn_length_ = default_turn_length;
        this.clientid = clientid;
        if (ResetState(0, 1)) return true;
        Term();
        return false;
    }

    public bool InitCommandGenerator(IGenerator? generator)
    {
        command_generator = generator ?? command_generator;
        return generator != null;
    }

    public bool InitCapacityCommandBuffer(int capacity)
    {
        if (capacity >= 1) capacity_command_buffer = capacity;
        return capacity >= 1;
    }

    public virtual void Term()
    {
        ClearQueues();
        StartATurnEvent = null;
        TakeoverEvent = null;
        UpdateNextStepEvent = null;
    }

    public virtual bool ResetState(uint new_current_turn, uint new_ready_turn)
    {
        current_turn = new_current_turn;
        running_turn = new_current_turn;
        ready_turn_ = new_ready_turn;
        delta_sim_time_ = 0;
        command_delay_turn_ = new_current_turn + kCommandDelayTurn;
        return true;
    }

    /// <summary>Goes back to before the first turn, for another attempt.</summary>
    public bool Retry()
    {
        if (simulation_ == null) return false;
        NotifyRetry();
        ClearQueues();
        active = false;
        update_ = Updates.None;
        takeover_last_turn_ = null;
        delta_sim_time_ = 0;
        ready_turn_ = 1;
        current_turn = running_turn = delay_start_turn_ = post_active_client_command_turn_ = rejoin_end_turn_ = rejoin_ready_turn_ = 0;
        return true;
    }

    /// <summary>Runs up to <paramref name="max_turns"/> turns. An inactive client waits while commands are missing.</summary>
    public virtual bool Update(float sim_frame_length, uint max_turns)
    {
        if (update_ == Updates.None) return true;
        if (UpdateNextStepEvent == null) return false;
        if (update_ == Updates.DeactiveClient && CheckStartTakeover()) return false;
        delta_sim_time_ += sim_frame_length;
        if (update_ == Updates.ActiveClient) ActiveClientUpdate(max_turns);
        else if (update_ == Updates.DeactiveClient) DeactiveClientUpdate(max_turns);
        else RejoinUpdate(max_turns);
        return true;
    }

    /// <summary>Queues a command of this client. False when it is dropped.</summary>
    public abstract bool PostCommand(Command command);
    /// <summary>Asks for the first turn.</summary>
    public abstract bool PostSetGameMessage();
    /// <summary>Ends a player's turn and asks for the next.</summary>
    public abstract bool PostEndATurnMessage();
    public virtual bool PostStartARejoinMessage() => false;

    /// <summary>Lets a client play from the given turn on. Turns before it that have not run are passed over.</summary>
    public void StartATurn(uint turn, long clientid, bool skip, bool force_deactive)
    {
        Debug.Assert(turn >= current_turn, $"fatal!!!!!!!!!: {current_turn} / {turn}");
        current_turn = turn;
        active_clientid = clientid;
        if (rejoin)
        {
            update_ = Updates.Rejoin;
            queued_active_client_commands_.Clear();
            last_run_rejoin_simulation_message_ = null;
        }
        else if (clientid != this.clientid || force_deactive)
        {
            active = false;
            update_ = Updates.DeactiveClient;
        }
        else
        {
            ForceDispatchActiveClientCommands();
            queued_active_client_commands_.Clear();
            Activate();
        }
        StartATurnEvent?.Invoke(clientid, skip);
    }

    /// <summary>Stops the turns until the next grant.</summary>
    public void NotifyEndATurn()
    {
        if (!rejoin) update_ = Updates.None;
    }

    public bool NotifyTakeover(Takeover? takeover)
    {
        if (takeover == null) return false;
        Debug.Assert(takeover_last_turn_ == null, "fatal!!!!!!!!!: already takeover");
        Debug.Assert(takeover.last_turn >= current_turn, $"turn {takeover.last_turn} is past and cannot be taken over");
        takeover_last_turn_ = takeover.last_turn;
        TakeoverEvent?.Invoke();
        return true;
    }

    /// <summary>Sends the own commands of all turns that have been handed out, as one batch.</summary>
    public bool ForceDispatchActiveClientCommands()
    {
        PostActiveClientCommands(delay_start_turn_, current_turn - 1);
        StartBatch();
        return true;
    }

    /// <summary>Queues the commands of a received batch and lets the turns below its end run.</summary>
    public bool AddReadySimulationMessage(Batch message)
    {
        Debug.Assert(message.end_turn >= ready_turn_, $"AddReadySimulationMessage: fatal!!!!!!!!!: ready = {ready_turn_} / end = {message.end_turn}");
        if (AddSimulationMessage(message)) ready_turn_ = message.end_turn;
        return true;
    }

    public void FinishedAllCommands(uint turn, uint turn_length)
    {
        ready_turn_ = turn;
        turn_length_ = turn_length;
    }

    protected virtual void NotifyRetry() { }
    /// <summary>Called with every batch of own commands, and with every notice for the relay.</summary>
    protected virtual bool SendMessage(Message message) => false;
    /// <summary>Whether the batch with this command is sent as soon as its turn has run.</summary>
    protected virtual bool LeavesAtOnce(Command command) => false;

    protected bool PostActiveClientCommand(Command command)
    {
        // While a turn runs, the counter of a client that catches up is one behind that of the active one.
        var turn = current_turn + (rejoin ? 2u : 1u);
        // The history has the commands of its own turns already. What its last ones lead to, such as the end of a shot, is still to come.
        if (rejoin ? active_clientid != clientid || turn < rejoin_end_turn_ : !active) return false;
        command.userid = userid;
        command.clientid = clientid;
        command.turn = turn;
        Queue(queued_active_client_commands_, command);
        return true;
    }

    /// <summary>Sends what is left at the end of a player's turn.</summary>
    protected bool PostActiveClientCommandRemaining() => PostActiveClientCommands(post_active_client_command_turn_, current_turn);

    /// <summary>An empty batch is sent too: it tells the others how far they may run.</summary>
    bool PostActiveClientCommands(uint start_turn, uint end_turn)
    {
        if (!active) return false;
        var turns = queued_active_client_commands_.Where(entry => entry.Key <= end_turn).ToList();
        var binary = new byte[turns.Sum(entry => entry.Value.Sum(command => command.GetBinaryLength()))];
        var writer = new BinaryStream();
        writer.SetBinary(binary);
        // The lists stay as they are: the game may be walking one of them right now.
        foreach (var (turn, commands) in turns)
        {
            foreach (var command in commands) command.WriteBinary(writer);
            queued_active_client_commands_.Remove(turn);
        }
        SendMessage(new Batch { clientid = clientid, userid = userid, turn = start_turn, end_turn = end_turn, command_binary = binary });
        return true;
    }

    bool AddSimulationMessage(Batch message)
    {
        if (command_generator == null) return false;
        foreach (var command in command_generator.CreateCommands(message.command_binary, message.command_binary_length) ?? [])
            Queue(queued_commands_, command);
        return true;
    }

    void ActiveClientUpdate(uint max_turns)
    {
        for (var i = 0; i < max_turns && delta_sim_time_ >= 0; i++)
        {
            running_turn = current_turn++;
            var commands = queued_active_client_commands_.GetValueOrDefault(running_turn);
            RunTurn(commands);
            if (current_turn == command_delay_turn_ || commands?.Exists(LeavesAtOnce) == true) ForceDispatchActiveClientCommands();
        }
    }

    void DeactiveClientUpdate(uint max_turns)
    {
        for (var i = 0; i < max_turns && delta_sim_time_ >= 0 && current_turn < ready_turn_; i++)
        {
            RunReceivedTurn();
            if (CheckStartTakeover()) return;
        }
    }

    void RunReceivedTurn()
    {
        running_turn = current_turn;
        RunTurn(queued_commands_.GetValueOrDefault(current_turn));
        current_turn++;
        // Whole seconds, so the usual turn of 200 ms costs nothing and the frames alone set the pace.
        delta_sim_time_ -= turn_length_ / 1000;
    }

    void RunTurn(List<Command>? commands)
    {
        UpdateNextStepEvent?.Invoke(commands);
        simulation_!.Update(turn_length_);
    }

    bool CheckStartTakeover()
    {
        if (!(current_turn >= takeover_last_turn_)) return false;
        takeover_last_turn_ = null;
        active_clientid = clientid;
        queued_active_client_commands_.Clear();
        StartBatch();
        Activate();
        return true;
    }

    void StartBatch()
    {
        delay_start_turn_ = current_turn;
        post_active_client_command_turn_ = current_turn - 1;
        command_delay_turn_ = current_turn + kCommandDelayTurn;
    }

    void Activate()
    {
        active = true;
        update_ = Updates.ActiveClient;
    }

    void ClearQueues()
    {
        queued_rejoin_message_.Clear();
        queued_active_client_commands_.Clear();
        queued_commands_.Clear();
    }

    static void Queue(IDictionary<uint, List<Command>> queue, Command command)
    {
        if (!queue.TryGetValue(command.turn, out var commands)) queue[command.turn] = commands = [];
        commands.Add(command);
    }
}
