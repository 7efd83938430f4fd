using com.tutorial;
using dna.database;

namespace scene;

// What the manager's components do for the rest of the game: back key, tap lock, tutorials, analytics.
public partial class Manager
{
    public bool NotifyPushBackKey()
    {
        if (is_running_) SendEvent(Events.NotifyPushBackKey);
        return is_running_;
    }

    public bool AddBackkeyHandler(com.backkey.IHandler handler) => IsReady() && backkey_manager_.AddHandler(handler);
    public bool RemoveBackkeyHandler(com.backkey.IHandler handler) => IsReady() && backkey_manager_.RemoveHandler(handler);

    public int GetBackKeyHandlerPriority() => 1;

    /// <summary>Swallows the back key while something is under way that it must not interrupt.</summary>
    public bool HandleBackKey(out bool handled)
    {
        handled = GetBusyReason() != null || GetLoadingReason() != null;
        return GetBusyReason() != null || !handled || FindMessageOverLoading()!.HandleBackKey(out _);
    }

    /// <summary>Names what is under way and keeps the player from acting; null when nothing is.</summary>
    public string? GetBusyReason()
    {
        if (is_running_ && button_manager_.IsControlling(out var isLocked) && isLocked) return "the tap lock is held";
        if (kernel.Global.file is { } file && file.IsWriting(out var isWriting) && isWriting) return "files are being written";
        if (kernel.Popup.IsWaiting(out var isWaiting) && !isWaiting) return "a popup opens or closes";
        return FindMessageOverLoading() == null ? GetLoadingReason() : null;
    }

    static string? GetLoadingReason() =>
        kx.gameplay.apinetwork.Manager.GetInstance().IsRequesting(out var isRequesting) && isRequesting ? "a request is under way"
        : kernel.Global.fademanager?.current_fade != null ? "a fade is shown" : null;

    /// <summary>A popup in front of the loading covers, such as that of a failed request, waits for the player.</summary>
    static com.hud.popup.Content? FindMessageOverLoading() =>
        kernel.Popup.Top is { SortingOrder: > (int)rna.OutGame.Priority.Loading } popup ? popup.Content : null;

    public bool ResetButtonControl() => IsReady() && button_manager_.ResetControl();
    public bool AddButtonTrigger(com.hud.IButtonTrigger trigger) => IsReady() && button_manager_.Add(trigger);
    public bool RemoveButtonTrigger(com.hud.IButtonTrigger trigger) => IsReady() && button_manager_.Remove(trigger);

    public BeforePlayReceiverType GetTutorialType() => BeforePlayReceiverType.SceneManager;
    public bool BeforeTutorialPlay() => filter_.DetachFilter();

    public bool GetTutorialProgress(bool with_current_tutorial, out int progress)
    {
        progress = 0;
        return IsReady() && tutorial_manager_.GetUserProgress(with_current_tutorial, out progress);
    }

    public bool RebuildTutorialStatus(int progress) => IsReady() && tutorial_manager_.RebuildTutorialStatus(progress);
    public bool UpdateTutorialStatus(int tutorial_status) => IsReady() && tutorial_manager_.ForceSaveProgress(tutorial_status);
    public bool NotifyFinishRequestAPI(kx.gameplay.apinetwork.HttpParam? parameter) =>
        IsReady() && tutorial_manager_.NotifyFinishRequestAPI(parameter);
    public bool NotifyUpdateMasterData() => IsReady() && tutorial_manager_.NotifyUpdateMasterData();

    /// <summary>Pings the server; the action runs when that has ended.</summary>
    public bool NotifyUserLogin(Action onCompleted) => IsReady() && ping_sender_.NotifyLogin(onCompleted);

    public bool MarkForDataMining(com.datamining.MarkType mark_type, int[] arguments, string[]? names, string[]? ids) =>
        is_running_ && data_mining_.Mark(mark_type, arguments, names, ids);

    /// <summary>The tutorial of the active scene; null when it has none, and the answer is still true.</summary>
    public bool GetAvailableTutorial(out MTutorial? tutorial)
    {
        tutorial = null;
        return IsReady()
            && (tutorial_manager_.GetAvailableTutorial(Trigger.PlayInScene, active_scene_id, out tutorial) || Fail("failed to get tutorial"));
    }

    public bool GetInterruptedTutorial(out MTutorial? tutorial)
    {
        tutorial = null;
        return IsReady() && tutorial_manager_.GetInterruptedTutorial(out tutorial);
    }

    /// <summary>True only when the active scene has a tutorial.</summary>
    public bool ExistsAvailableTutorial(out bool exists)
    {
        exists = false;
        return is_running_ && tutorial_manager_.ExistsAvailableTutorial(active_scene_id, out exists) && exists;
    }

    /// <summary>The player of the tutorial's script; null while no tutorial plays, and the answer is still true.</summary>
    public bool GetTutorialActivePlayer(out Player? player)
    {
        player = null;
        return IsReady() && tutorial_manager_.GetActivePlayer(out player);
    }

    public bool GetActiveTutorialCutin([NotNullWhen(true)] out com.tutorial.hud.Cutin? cutin)
    {
        cutin = null;
        return IsReady() && tutorial_manager_.GetActiveCutin(out cutin) || Fail("failed to get tutorial cutin");
    }

    public bool GetActiveTutorialBalloon([NotNullWhen(true)] out com.Balloon? balloon)
    {
        balloon = null;
        return IsReady() && tutorial_manager_.GetActiveBalloon(out balloon) || Fail("failed to get tutorial balloon");
    }

    public bool AddTutorialGenericEventHandler(string function_name, com.tutorial.Manager.GenericHandler handler) =>
        IsReady() && tutorial_manager_.AddGenericEventHandler(function_name, handler);
    public bool RemoveTutorialGenericEventHandler(string function_name) =>
        IsReady() && tutorial_manager_.RemoveGenericEventHandlerIfExists(function_name);

    bool IsReady() => is_running_ || Fail("do not initialized");
}
