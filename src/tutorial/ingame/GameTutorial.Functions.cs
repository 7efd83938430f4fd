/*
 * Registers the functions of a script with the scene manager and turns each call into a step or a
 * lock. A step has its arguments read by ParseArguments and goes to the state machine, where the
 * script waits until the game reports the matching end. A lock raises its events for each name in
 * turn and resumes the script itself. IsValidStep uses the same tables but changes nothing, so a
 * call can be judged before it is made.
 */
using System.Globalization;
using static com.tessarunvald.ui.game.hud00.Controller;
using static com.tessarunvald.ui.game.hud00.Piece;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace com.tessarunvald.game;

// The functions that a script can call, such as "select_pull:0,15" or "lock_ui:pause,spin".
public partial class Tutorial
{
    public const string kWaitStartEvent = "wait_start", kSelectAbility = "select_ability", kLockUi = "lock_ui", kUnlockUi = "unlock_ui",
        kLockGadgets = "lock_gadgets", kUnlockGadgets = "unlock_gadgets";
    const string kPullFinger = "pull_finger";

    /// <summary>The steps that wait for the game, with the count of their arguments. Those that need none ignore any.</summary>
    static readonly OrderedDictionary<string, (Events step, int arguments)> kSteps = new()
    {
        [kWaitStartEvent] = (Events.EventWaitStart, 0),
        [kSelectAbility] = (Events.EventSelectAbility, 1),
        ["select_angle"] = (Events.EventSelectAngle, 1),
        ["select_power"] = (Events.EventSelectPower, 1),
        ["select_pull"] = (Events.EventSelectPull, 2),
        ["start_simulate_for_stopped"] = (Events.EventStartSimulateForStopped, 0),
        ["start_simulate_for_appear_cup"] = (Events.EventStartSimulateForAppearCup, 0),
        ["start_simulate_for_free"] = (Events.EventStartSimulateForFree, 0),
        ["resume_simulate"] = (Events.EventResumeSimulate, 0),
        ["look_at_obstacle_hint"] = (Events.EventLookAtObstacleHint, 1),
        ["look_at_target_hint"] = (Events.EventLookAtTargetHint, 1),
    };

    static readonly Dictionary<string, int> kAbilities = new() { ["ground"] = (int)BaseAbility.Ability1, ["fly"] = (int)BaseAbility.Ability2 };

    /// <summary>
    /// An entry with only a component is a GUI lock. The pieces name a pizza instead, and the yale
    /// and the slidepad need no more than their type.
    /// </summary>
    static readonly Dictionary<string, Lock> kLocks = new()
    {
        ["camera"] = new(Components.Camera), ["horizontal_spin"] = new(Components.SideSpin), ["vertical_spin"] = new(Components.FrontSpin),
        ["select_abilities"] = new(Components.SelectAbilities), ["spin"] = new(Components.Spin), ["handle"] = new(Components.Handle),
        ["piece"] = new(Components.Piece), ["ability"] = new(Components.Ability), ["pause"] = new(Components.Pause),
        ["item"] = new(Components.Item), ["pull"] = new(Components.Pull),
        ["piece_fly"] = new(type: LockTypes.Pizza, pizza: Pizzas.Fly),
        ["piece_ground"] = new(type: LockTypes.Pizza, pizza: Pizzas.Grounder),
        ["piece_shoot"] = new(type: LockTypes.Pizza, pizza: Pizzas.Shoot),
        ["yale"] = new(type: LockTypes.Yale), ["slidepad"] = new(type: LockTypes.SlidePad),
    };

    public enum LockTypes { Unknown, GUI, Pizza, Yale, SlidePad }

    /// <summary>
    /// Max stands in the field that the type does not use: LockPart reads the component only for
    /// GUI and the pizza only for Pizza.
    /// </summary>
    sealed record Lock(Components component = Components.Max, LockTypes type = LockTypes.GUI, Pizzas pizza = Pizzas.Max);

    /// <summary>Whether a game takes this call, and so will resume the script that made it.</summary>
    public static bool IsValidStep(string function_name, string[]? arguments) => function_name switch
    {
        kLockUi or kUnlockUi => arguments?.All(kLocks.ContainsKey) ?? false,
        kLockGadgets or kUnlockGadgets => arguments != null,
        _ => kSteps.ContainsKey(function_name) && ParseArguments(function_name, arguments) != null,
    };

    /// <summary>Reads the arguments of a step; null when their count is wrong, or one cannot be read.</summary>
    static int[]? ParseArguments(string function_name, string[]? arguments)
    {
        // The name must be a key of kSteps, or the lookup throws; both callers check that first.
        var values = new int[kSteps[function_name].arguments];
        // "select_pull:0" gives null, as two values are needed, while "select_pull:0,15" gives 0
        // and 15. A step without arguments skips this test, so even a null array yields an empty
        // result, which differs from the null of a failure.
        if (values.Length > 0 && arguments?.Length != values.Length) return null;
        for (var i = 0; i < values.Length; i++)
        {
            // An ability is given by name, such as "fly", and the other steps take whole numbers,
            // read the same way in every locale.
            var is_read = function_name == kSelectAbility
                ? kAbilities.TryGetValue(arguments![i], out values[i]) : int.TryParse(arguments![i], CultureInfo.InvariantCulture, out values[i]);
            if (!is_read) return null;
        }
        return values;
    }

    /// <summary>Registers all functions, or none.</summary>
    bool AttachFunctions()
    {
        // The handler captures the name of its own turn of the loop, so Call knows which function
        // was used.
        foreach (var name in (string[])[.. kSteps.Keys, kLockUi, kUnlockUi, kLockGadgets, kUnlockGadgets])
        {
            if (!kernel.SceneManager.AddTutorialGenericEventHandler(name, (_, arguments) => Call(name, arguments)))
            {
                // Takes back the names registered before the failure, so that no half set stays
                // behind.
                DetachFunctions();
                return false;
            }
            // Noted only after success, so DetachFunctions removes just what was registered here.
            _attached_functions.Add(name);
        }
        return true;
    }

    void DetachFunctions()
    {
        foreach (var name in _attached_functions) kernel.SceneManager.RemoveTutorialGenericEventHandler(name);
        _attached_functions.Clear();
    }

    void Call(string function_name, string[]? arguments)
    {
        if (kSteps.TryGetValue(function_name, out var row))
        {
            // The values travel as the parameter of the event, and the transition casts them back
            // to an array. Unreadable arguments raise no event.
            if (ParseArguments(function_name, arguments) is { } values) UpdateFSM((int)row.step, values);
            return;
        }
        if (arguments == null) return;
        var locks = function_name is kLockUi or kLockGadgets;
        foreach (var name in arguments)
        {
            // For "lock_ui:pause,spin" both parts are locked and then the script resumes. An
            // unknown part ends the call without resuming, and the names before it keep their new
            // state. An unknown gadget is only logged, and the loop goes on.
            if (function_name is kLockGadgets or kUnlockGadgets) LockGadget(name, locks);
            else if (kLocks.TryGetValue(name, out var part)) LockPart(part, locks);
            else return;
        }
        // No report from the game follows a lock, so the script has to be resumed here.
        ResumeTutorialPlayer();
    }

    void LockPart(Lock part, bool locks)
    {
        switch (part.type)
        {
            case LockTypes.GUI: (locks ? LockUiEvent : UnlockUiEvent)?.Invoke(part.component); break;
            case LockTypes.Pizza: (locks ? LockPizzaUiEvent : UnlockPizzaUiEvent)?.Invoke(part.pizza); break;
            case LockTypes.Yale: (locks ? LockYaleEvent : UnlockYaleEvent)?.Invoke(); break;
            case LockTypes.SlidePad: (locks ? LockSlidePadEvent : UnlockSlidePadEvent)?.Invoke(); break;
        }
    }

    void LockGadget(string name, bool locks)
    {
        if (name == kPullFinger) (locks ? LockSupportGadgetPullFingerEvent : UnlockSupportGadgetPullFingerEvent)?.Invoke();
        else com.tutorial.TutorialLog.Fail("not support");
    }
}
