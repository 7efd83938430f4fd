/*
 * Forwards calls to the scene manager published in Global, so that callers need no reference to
 * it. Each call reads that reference anew and keeps nothing here, so it follows the manager as it
 * comes and goes. A false result has two causes that look alike: there is no manager, or the
 * manager itself answered false. Methods without a result just do nothing when there is no
 * manager.
 */
using dna.database;
using scene;

namespace kernel;

/// <summary>Gives access to the scene manager from anywhere. Without one, every operation returns false.</summary>
public static partial class SceneManager
{
    /// <summary>
    /// Null before the manager is published and after it is cleared, hence the null check in each
    /// forward.
    /// </summary>
    static Manager? manager => Global.scenemanager;

    public static bool SetupFirstScene(IDs first_scene_id) => manager?.SetupFirstScene(first_scene_id) ?? false;

    /// <summary>
    /// A call with only an id asks for Scene.kFirstSetupState and passes no data.
    /// </summary>
    public static bool RequestReplaceScene(IDs scene_id, int state = Scene.kFirstSetupState, object? data = null) =>
        manager?.RequestReplaceScene(scene_id, state, data) ?? false;
    public static bool RequestRewindScene(IDs scene_id) => manager?.RequestRewindScene(scene_id) ?? false;
    public static bool RequestRewindScene() => manager?.RequestRewindScene() ?? false;

    public static void ApplicationShutdown() => manager?.ApplicationShutdown();
    public static void ApplicationDidEnterBackground() => manager?.ApplicationDidEnterBackground();
    public static void ApplicationWillEnterForeground() => manager?.ApplicationWillEnterForeground();
    public static bool NotifyLowMemoryWarning() => manager?.NotifyLowMemoryWarning() ?? false;

    public static void Process(float delta_time) => manager?.Process(delta_time);
    public static void FixedProcess(float delta_time) => manager?.FixedProcess(delta_time);
    public static void LateProcess() => manager?.LateProcess();
    /// <summary>
    /// Gives 0 without a manager, so a caller that divides by it must check first.
    /// </summary>
    public static float GetDeltaTime() => manager?.delta_time ?? 0;

    /// <summary>Releases the tap lock; whoever ends the action of a tap calls it.</summary>
    public static bool ResetButtonControl() => manager?.ResetButtonControl() ?? false;
    public static bool AddHUDButton(com.hud.IButtonTrigger button_trigger) => manager?.AddButtonTrigger(button_trigger) ?? false;
    public static bool RemoveHUDButton(com.hud.IButtonTrigger button_trigger) => manager?.RemoveButtonTrigger(button_trigger) ?? false;

    public static bool NotifyPushBackKey() => manager?.NotifyPushBackKey() ?? false;
    public static bool AddBackkeyHandler(com.backkey.IHandler handler) => manager?.AddBackkeyHandler(handler) ?? false;
    public static bool RemoveBackkeyHandler(com.backkey.IHandler handler) => manager?.RemoveBackkeyHandler(handler) ?? false;

    public static bool NotifyFinishRequestAPI(kx.gameplay.apinetwork.HttpParam? parameter) => manager?.NotifyFinishRequestAPI(parameter) ?? false;
    public static bool NotifyUpdateMasterData() => manager?.NotifyUpdateMasterData() ?? false;
    /// <summary>
    /// Without a manager onCompleted is never called, so a caller that waits for it must look at
    /// the result.
    /// </summary>
    public static bool NotifyUserLogin(Action onCompleted) => manager?.NotifyUserLogin(onCompleted) ?? false;
    public static bool RebuildTutorialStatus(int progress) => manager?.RebuildTutorialStatus(progress) ?? false;

    public static bool GetTutorialProgress(bool with_current_tutorial, out int progress)
    {
        // Set first because the && below skips the manager's call when there is none. A 0 may then
        // mean no manager, so read progress only after true.
        progress = 0;
        return manager != null && manager.GetTutorialProgress(with_current_tutorial, out progress);
    }

    public static bool AddTutorialGenericEventHandler(string function_name, com.tutorial.Manager.GenericHandler handler) =>
        manager?.AddTutorialGenericEventHandler(function_name, handler) ?? false;
    /// <summary>
    /// Needs only the name, so the caller need not keep the handler it added.
    /// </summary>
    public static bool RemoveTutorialGenericEventHandler(string function_name) => manager?.RemoveTutorialGenericEventHandler(function_name) ?? false;

    /// <summary>
    /// Unlike the cutin and balloon getters, this one does not promise a player on true, so check
    /// for null as well.
    /// </summary>
    public static bool GetTutorialActivePlayer(out com.tutorial.Player? player)
    {
        player = null;
        return manager != null && manager.GetTutorialActivePlayer(out player);
    }

    public static bool GetActiveTutorialCutin([NotNullWhen(true)] out com.tutorial.hud.Cutin? cutin)
    {
        cutin = null;
        return manager != null && manager.GetActiveTutorialCutin(out cutin);
    }

    public static bool GetActiveTutorialBalloon([NotNullWhen(true)] out com.Balloon? balloon)
    {
        balloon = null;
        return manager != null && manager.GetActiveTutorialBalloon(out balloon);
    }

    public static bool GetAvailableTutorial(out MTutorial? tutorial)
    {
        // Covers the case without a manager; otherwise the manager sets the value, even when it
        // returns false.
        tutorial = null;
        return manager != null && manager.GetAvailableTutorial(out tutorial);
    }

    public static bool GetInterruptedTutorial(out MTutorial? tutorial)
    {
        tutorial = null;
        return manager != null && manager.GetInterruptedTutorial(out tutorial);
    }
}
