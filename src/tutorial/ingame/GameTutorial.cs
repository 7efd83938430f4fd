/*
 * Runs a script and a game by turns through one state machine. NotifyBeforePlayTutorial fetches
 * the active player, registers the functions and moves the machine to WaitRequestEvent. A step
 * called by the script raises a request to the game and enters the waiting state of that step; the
 * matching Notify method leads back and resumes the player. The setup has to come first, since it
 * adds the transitions. Reports from the game pass only while _enabled is set, which Shutdown
 * clears along with the player and the functions.
 */
using static com.tessarunvald.ui.game.hud00.Controller;
using static com.tessarunvald.ui.game.hud00.Piece;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace com.tessarunvald.game;

/// <summary>
/// Lets the script of a tutorial steer a game. Each step of the script asks the game for something and waits; when an observer reports
/// that it has happened, the script is resumed. Every game has this component, and it rests until a script begins.
/// </summary>
public partial class Tutorial : COM
{
    /// <summary>
    /// The names now registered with the scene manager, filled and emptied by AttachFunctions and
    /// DetachFunctions.
    /// </summary>
    readonly List<string> _attached_functions = [];
    com.tutorial.Player? _active_tutorial_player;
    BaseAbility _target_select_ability;
    /// <summary>
    /// Kept after the request so that NotifyStartAiming can repeat it with the same values.
    /// </summary>
    PullData _pull_data;
    bool _enabled;
    /// <summary>The game has started while no step waited for that.</summary>
    bool _has_unheard_start;
    /// <summary>
    /// True while the talk on screen is the one NotifyShortPull opened, so that NotifyReadyShoot
    /// closes no other.
    /// </summary>
    bool _explains_short_pull;

    /// <summary>
    /// From WaitStart on, each state belongs to one step in the table of SetupProcedurePhase.
    /// </summary>
    public enum States
    {
        WaitPlayTutorial, WaitRequestEvent, WaitStart, WaitSelectedAbility, WaitSelectedAngle, WaitSelectedPower, WaitSelectedPull,
        WaitSimulatedForStopped, WaitSimulatedForAppearCup, WaitSimulatedForFree, WaitResumeSimulate, WaitLookAtObstacleHint, WaitLookAtTargetHint,
    }

    /// <summary>
    /// Names that begin with Event are raised by script functions and carry an int array; those
    /// that begin with Notify come from the game and carry nothing.
    /// </summary>
    public enum Events
    {
        PlayTutorial, EventWaitStart, EventSelectAbility, EventSelectAngle, EventSelectPower, EventSelectPull, EventStartSimulateForStopped,
        EventStartSimulateForAppearCup, EventStartSimulateForFree, EventResumeSimulate, EventLookAtObstacleHint, EventLookAtTargetHint,
        NotifyGameStart, NotifySelectedAbility, NotifySelectedAngle, NotifySelectedPull, NotifyLockGauge, NotifyWaitedStopped,
        NotifyWaitedAppearCup, NotifyWaitedFree, NotifyCupIn, NotifyClosedObstacleHint, NotifyClosedTargetHint,
    }

    /// <param name="angle">In degrees.</param>
    /// <param name="power">In tiles of the power gauge.</param>
    public readonly record struct PullData(int angle, int power);

    /// <summary>
    /// A request without a listener is skipped, yet the machine still waits for the report that
    /// ends the step.
    /// </summary>
    public Action? RequestWaitStartEvent, ResumeSimulateEvent;
    public Action? StartSimulateForStoppedEvent, StartSimulateForAppearCupEvent, StartSimulateForFreeEvent;
    public Action<BaseAbility>? RequestSelectAbilityEvent;
    public Action<int>? RequestSelectAngleEvent, RequestSelectPowerGaugeEvent, RequestLookAtObstacleHintEvent, RequestLookAtTargetHintEvent;
    public Action<int, int>? RequestSelectPullEvent;
    public Action<Components>? LockUiEvent, UnlockUiEvent;
    public Action<Pizzas>? LockPizzaUiEvent, UnlockPizzaUiEvent;
    public Action? LockYaleEvent, UnlockYaleEvent, LockSlidePadEvent, UnlockSlidePadEvent;
    public Action? LockSupportGadgetPullFingerEvent, UnlockSupportGadgetPullFingerEvent;

    public bool IsEnabled() => _enabled;
    public void SetEnabled(bool enabled) => _enabled = enabled;
    /// <summary>
    /// False as well when no player is active.
    /// </summary>
    public bool ResumeTutorialPlayer() => _active_tutorial_player?.Resume() ?? false;

    public void NotifyBeforePlayTutorial()
    {
        // The checks stop at the first that fails: without an active player no function is
        // registered, and without the functions the machine stays in WaitPlayTutorial.
        if (!IsInitialized() || !kernel.SceneManager.GetTutorialActivePlayer(out _active_tutorial_player) || !AttachFunctions()) return;
        UpdateFSM((int)Events.PlayTutorial);
        if (coms.TryGet(COMs.GameTurnbase, out Turnbase? turnbase)) turnbase.NotifyPlayTutorial();
        // From here on IsIn and Notify react to reports from the game.
        _enabled = true;
    }

    public void NotifyGameStart()
    {
        // IsIn is also false while the component is disabled, so a start that comes before the
        // script begins is remembered and answers a later "wait_start".
        _has_unheard_start = !IsIn(States.WaitStart);
        Notify(Events.NotifyGameStart);
    }

    /// <summary>The pull control forgets what it was asked for when aiming begins, so it is asked again.</summary>
    public void NotifyStartAiming()
    {
        if (IsIn(States.WaitSelectedPull)) RequestPull();
    }

    /// <summary>Tells how far to pull, in lessons that have a line for that. It stays until the player pulls far enough.</summary>
    public void NotifyShortPull()
    {
        // Needs a running script whose data names a line above 0; otherwise a short pull goes
        // without a talk.
        if (!_enabled || tutorial.FreePlayData.Current is not { ShortPullTextId: > 0 and var text }) return;
        // Becomes true only if the player accepts the talk, and false when there is no player.
        _explains_short_pull = _active_tutorial_player?.RequestPlayTalk(
            kx.gameplay.language.MessageDefine.TypeDefine.e_Tutorial, text, com.tutorial.Player.TalkLocales.Top) ?? false;
    }

    public void NotifyReadyShoot()
    {
        // A script that waits for the pull closes its talk itself.
        if (_explains_short_pull && !IsIn(States.WaitSelectedPull)) kernel.tutorial.Talk.RequestClose();
        _explains_short_pull = false;
    }

    public void NotifySelectedAimingAbility(BaseAbility ability)
    {
        // Another ability leaves the script waiting: after "select_ability:ground", choosing the
        // fly ability raises no event.
        if (ability == _target_select_ability) Notify(Events.NotifySelectedAbility);
    }

    public void NotifySelectedAngle() => Notify(Events.NotifySelectedAngle);
    public void NotifyLockGauge() => Notify(Events.NotifyLockGauge);
    public void NotifySelectedPull() => Notify(Events.NotifySelectedPull);
    /// <summary>
    /// Ends two different steps, the simulation until the ball has stopped and the resumed one; the
    /// current state decides which.
    /// </summary>
    public void NotifyWaitedStopped() => Notify(Events.NotifyWaitedStopped);
    public void NotifyWaitedAppearCup() => Notify(Events.NotifyWaitedAppearCup);
    public void NotifyCupIn() => Notify(Events.NotifyCupIn);
    public void NotifyClosedObstacleHint() => Notify(Events.NotifyClosedObstacleHint);
    public void NotifyClosedTargetHint() => Notify(Events.NotifyClosedTargetHint);

    protected override bool WithFSM() => true;
    protected override bool SetupPhase() => AddPhase(PhaseCategories.Initialize, SetupProcedurePhase);

    protected override void Shutdown()
    {
        // The scene manager holds handlers that lead to this object, so they must go before the
        // player is dropped.
        DetachFunctions();
        _active_tutorial_player = null;
        _enabled = false;
    }

    bool SetupProcedurePhase(double time_step, out bool completed)
    {
        // A free shot has no end here. The script stays paused until the game is left, since the messages of the free play are its own.
        (Events step, States wait, Action<int[]> request, Events[] ends)[] steps =
        [
            (Events.EventWaitStart, States.WaitStart, _ => WaitStart(), [Events.NotifyGameStart]),
            (Events.EventSelectAbility, States.WaitSelectedAbility, values => SelectAbility((BaseAbility)values[0]), [Events.NotifySelectedAbility]),
            (Events.EventSelectAngle, States.WaitSelectedAngle, values => RequestSelectAngleEvent?.Invoke(values[0]), [Events.NotifySelectedAngle]),
            (Events.EventSelectPower, States.WaitSelectedPower, values => RequestSelectPowerGaugeEvent?.Invoke(values[0]), [Events.NotifyLockGauge]),
            (Events.EventSelectPull, States.WaitSelectedPull, values => SelectPull(new(values[0], values[1])), [Events.NotifySelectedPull]),
            (Events.EventStartSimulateForStopped, States.WaitSimulatedForStopped,
                _ => StartSimulateForStoppedEvent?.Invoke(), [Events.NotifyWaitedStopped]),
            (Events.EventStartSimulateForAppearCup, States.WaitSimulatedForAppearCup,
                _ => StartSimulateForAppearCupEvent?.Invoke(), [Events.NotifyWaitedAppearCup]),
            (Events.EventStartSimulateForFree, States.WaitSimulatedForFree, _ => StartSimulateForFreeEvent?.Invoke(), []),
            (Events.EventResumeSimulate, States.WaitResumeSimulate,
                _ => ResumeSimulateEvent?.Invoke(), [Events.NotifyCupIn, Events.NotifyWaitedStopped]),
            (Events.EventLookAtObstacleHint, States.WaitLookAtObstacleHint,
                values => RequestLookAtObstacleHintEvent?.Invoke(values[0]), [Events.NotifyClosedObstacleHint]),
            (Events.EventLookAtTargetHint, States.WaitLookAtTargetHint,
                values => RequestLookAtTargetHintEvent?.Invoke(values[0]), [Events.NotifyClosedTargetHint]),
        ];
        // Steps start only from this state, so one that is called while another still waits finds
        // no transition.
        const int kIdle = (int)States.WaitRequestEvent;
        AddFSMTransition((int)States.WaitPlayTutorial, (int)Events.PlayTutorial, kIdle, null);
        // A start that comes between two steps resumes the script too.
        AddFSMTransition(kIdle, (int)Events.NotifyGameStart, kIdle, (_, _) => ResumeTutorialPlayer());
        foreach (var (step, wait, request, ends) in steps)
        {
            AddFSMTransition(kIdle, (int)step, (int)wait, (_, taken) =>
            {
                // The cast relies on Call passing the array from ParseArguments. A step raised in
                // any other way needs an array of the same length, as the requests index it
                // without a check.
                request((int[])taken.param!);
                return true;
            });
            // After "select_pull:0,15" the machine sits in WaitSelectedPull until
            // NotifySelectedPull brings it back here and resumes the script. A step with two ends,
            // such as "resume_simulate", takes whichever comes first.
            foreach (var end in ends) AddFSMTransition((int)wait, (int)end, kIdle, (_, _) => ResumeTutorialPlayer());
        }
        // The first state is set last, when the transitions are in place.
        return completed = SetupFirstFSMState((int)States.WaitPlayTutorial);
    }

    bool IsIn(States state) => _enabled && GetFSMCurrentState() == (int)state;

    void Notify(Events happened)
    {
        // The game sends its reports whether or not a script runs, so without one they stop here.
        if (_enabled) UpdateFSM((int)happened);
    }

    void WaitStart()
    {
        RequestWaitStartEvent?.Invoke();
        // The start came before this step, so it is replayed now instead of leaving the script to
        // wait for another.
        if (_has_unheard_start) Notify(Events.NotifyGameStart);
        // Used up by this step, so a second "wait_start" waits for a new start.
        _has_unheard_start = false;
    }

    void SelectAbility(BaseAbility ability)
    {
        // Stored before the request goes out, so that a selection made in answer to it is compared
        // with the new ability.
        _target_select_ability = ability;
        RequestSelectAbilityEvent?.Invoke(ability);
    }

    void SelectPull(PullData pull)
    {
        // Stored first, because RequestPull reads the values from the field.
        _pull_data = pull;
        RequestPull();
    }

    void RequestPull() => RequestSelectPullEvent?.Invoke(_pull_data.angle, _pull_data.power);
}
