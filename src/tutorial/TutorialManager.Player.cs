using dna.database;
using static com.tutorial.TutorialLog;

namespace com.tutorial;

// The script of the active tutorial: building its player and guides, routing its generic events, and deleting it all again.
public partial class Manager
{
    static readonly COMType[] kPlayerParts = [COMType.Cutin, COMType.CanvasObject, COMType.Arrow, COMType.Balloon, COMType.Finger, COMType.Player];

    readonly Dictionary<string, GenericHandler> generic_handlers_ = [];
    bool is_loading_;
    /// <summary>The saved current tutorial from before this one began; a script that fails to load puts it back.</summary>
    int former_tutorial_id_;

    /// <summary>Serves one function of the scripts. After a "LockGeneric" it, or its owner, must resume the player.</summary>
    /// <param name="arguments">Null when the event has no ":".</param>
    public delegate void GenericHandler(Player player, string[]? arguments);

    /// <summary>The script of the active tutorial could not be loaded. The tutorial is over, and has not been seen.</summary>
    public event Action? FailedEvent;

    /// <summary>Splits "Name" or "Name:first,second".</summary>
    public static bool ParseGenericValue(string value, out string function_name, out string[]? arguments)
    {
        var parts = value.Split(':', 2);
        function_name = parts[0];
        arguments = parts is [_, var rest] ? rest.Split(',') : null;
        return !parts.Contains("") || Fail("failed to parse value:" + value);
    }

    /// <summary>The player of the script; null while no tutorial is active, and the answer is still true.</summary>
    public bool GetActivePlayer(out Player? player)
    {
        player = Find<Player>(COMType.Player);
        return IsInitialized();
    }

    public bool GetActiveCutin([NotNullWhen(true)] out hud.Cutin? cutin) => (cutin = Find<hud.Cutin>(COMType.Cutin)) != null;

    public bool GetActiveBalloon([NotNullWhen(true)] out Balloon? balloon)
    {
        balloon = null;
        return Find<hud.Balloon>(COMType.Balloon)?.GetBalloon(out balloon) ?? false;
    }

    public bool AddGenericEventHandler(string function_name, GenericHandler? handler) =>
        IsInitialized() && function_name != "" && handler != null
        && (generic_handlers_.TryAdd(function_name, handler) || Fail("handler already set"));

    public bool RemoveGenericEventHandler(string function_name) =>
        ExistGenericEventHandler(function_name, out _) && (generic_handlers_.Remove(function_name) || Fail("such handler not found"));

    public bool RemoveGenericEventHandlerIfExists(string function_name) =>
        ExistGenericEventHandler(function_name, out var exists) && (!exists || generic_handlers_.Remove(function_name));

    public bool ExistGenericEventHandler(string function_name, out bool exists)
    {
        exists = generic_handlers_.ContainsKey(function_name);
        return IsInitialized() && function_name != "";
    }

    T? Find<T>(COMType key) where T : Component => coms_.coms.GetValueOrDefault(key) as T;

    bool RequestPlay(MTutorial tutorial)
    {
        if (active_tutorial_ != null) return Fail("active tutorial exists");
        former_tutorial_id_ = user_save_.current_tutorial_id;
        if (InitializeActivePlayer(tutorial.resourcePath) && user_save_.ModifyCurrentTutorial(tutorial))
        {
            active_tutorial_ = tutorial;
            is_loading_ = true;
            return true;
        }
        request_deleting_ = true;
        return Fail("failed to init active player");
    }

    // The guides are only bound here. They register with the player in their first phase, while it loads.
    bool InitializeActivePlayer(string path)
    {
        if (coms_.Add<Player>(COMType.Player, true) is not { } player) return false;
        player.SetGenericCallback(OnGenericEvent);
        player.SetLockGenericCallback(OnGenericEvent);
        player.CanResumeGeneric = CanResumeGeneric;
        player.StartEvent = OnStartTutorialEvent;
        player.CompletedEvent = () => CompletedEvent?.Invoke();
        player.CompletedInDetailEvent = (names, ids) => CompletedInDetailEvent?.Invoke(names, ids);
        return player.InitializeWithFilename(path)
            && coms_.Add<hud.Balloon>(COMType.Balloon, true)!.InitializeBalloon(player)
            && coms_.Add<hud.CanvasObject>(COMType.CanvasObject, true)!.InitializeCanvas(player)
            && coms_.Add<hud.Arrow>(COMType.Arrow, true)!.InitializeArrow(player)
            && coms_.Add<hud.Finger>(COMType.Finger, true)!.InitializeFinger(player)
            && coms_.Add<hud.Cutin>(COMType.Cutin, true)!.InitializeCutin(player);
    }

    void WaitPlayer()
    {
        if (coms_.IsFailed(out var reason))
        {
            Fail($"The tutorial {active_tutorial_!.tutorialId} is left out: {reason}");
            user_save_.SaveCurrentTutorialId(former_tutorial_id_);
            DeleteActivePlayer();
            FailedEvent?.Invoke();
        }
        else if (coms_.IsAllComponentsInitialized()) is_loading_ = !Find<Player>(COMType.Player)!.Play();
    }

    // A game registers its functions only when the script begins, so they are checked by name.
    bool CanResumeGeneric(string value) => ParseGenericValue(value, out var name, out var arguments) && (generic_handlers_.ContainsKey(name)
        || receivers_.ContainsKey(BeforePlayReceiverType.Tessarunvald) && tessarunvald.game.Tutorial.IsValidStep(name, arguments));

    void OnStartTutorialEvent()
    {
        foreach (var receiver in receivers_.Values.ToArray()) receiver.BeforeTutorialPlay();
    }

    void OnGenericEvent(string value)
    {
        if (Find<Player>(COMType.Player) is not { } player) Fail("tutorial not playing");
        else if (ParseGenericValue(value, out var name, out var arguments)) generic_handlers_.GetValueOrDefault(name)?.Invoke(player, arguments);
    }

    void DeleteActivePlayer()
    {
        foreach (var part in kPlayerParts) coms_.Delete(part);
        var onCompleted = onCompletedSaveProgressEvent;
        request_deleting_ = false;
        is_loading_ = false;
        active_tutorial_ = null;
        onCompletedSaveProgressEvent = null;
        onCompleted?.Invoke();
    }
}
