using dna.database;
using kx.gameplay.com;
using scene;
using static com.tutorial.TutorialLog;

namespace com.tutorial;

public enum Trigger { PlayInScene, GameResult }

/// <summary>Decides which tutorial plays when a scene has been entered, runs one at a time, and has its progress saved after it.</summary>
public partial class Manager : kx.gameplay.com.Component, backkey.IHandler, scene.eventhandler.IPostPlayTutorialEventHandler
{
    readonly Set<COMType> coms_ = new();
    readonly OrderedDictionary<BeforePlayReceiverType, IBeforePlayReceiver> receivers_ = [];
    UserSave user_save_ = null!;
    MTutorial? active_tutorial_;
    /// <summary>The tutorial ends in the next update, never within one of its own callbacks.</summary>
    bool request_deleting_;
    Action? onCompletedSaveProgressEvent;

    public enum COMType { Player, Balloon, Arrow, Finger, CanvasObject, Cutin, UserSave, Condition, Max }

    /// <summary>The script of the active tutorial has completed.</summary>
    public event Action? CompletedEvent;
    /// <summary>The script has reached a point that analytics counts; with its names and ids.</summary>
    public event Action<string[], string[]>? CompletedInDetailEvent;

    /// <summary>Offers no tutorial, as if the player had seen them all.</summary>
    public bool SkipsAll { get; set; }

    public bool ExistsAvailableTutorial(IDs scene_id, out bool exists)
    {
        var isKnown = GetAvailableTutorial(Trigger.PlayInScene, scene_id, out var tutorial);
        exists = tutorial != null;
        return isKnown;
    }

    /// <summary>The tutorial to play in a scene, or null for none. While one is interrupted, no other is offered in any scene.</summary>
    public bool GetAvailableTutorial(Trigger trigger, IDs scene_id, out MTutorial? tutorial)
    {
        tutorial = null;
        if (!IsInitialized() || !user_save_.GetInterruptedTutorial(out var interrupted)) return false;
        if (SkipsAll) return true;
        if (interrupted == null)
            return user_save_.GetUnviewedSceneTutorial(trigger, scene_id, out tutorial) || Fail("No such unviewed tutorial found");
        if (interrupted.sceneId == (int)scene_id) tutorial = interrupted;
        return true;
    }

    public bool PlayAvailableTutorial(Trigger trigger, IDs scene_id, out bool played)
    {
        played = false;
        if (!GetAvailableTutorial(trigger, scene_id, out var tutorial)) return false;
        if (tutorial == null) return true;
        return played = RequestPlay(tutorial) ? user_save_.FlushInterruptedTutorial() : Fatal("failed to play tutorial");
    }

    public bool GetCurrentTutorial(out MTutorial? tutorial)
    {
        tutorial = active_tutorial_;
        return IsInitialized();
    }

    /// <summary>The tutorial that was interrupted, or null for none. While another one is active, there is none either.</summary>
    public bool GetInterruptedTutorial(out MTutorial? tutorial)
    {
        tutorial = null;
        return IsInitialized() && (active_tutorial_ != null || SkipsAll || user_save_.GetInterruptedTutorial(out tutorial));
    }

    public bool ExistsInterruptedTutorial(out bool exists)
    {
        var isKnown = GetInterruptedTutorial(out var tutorial);
        exists = tutorial != null;
        return isKnown;
    }

    /// <summary>False when there is a receiver of its type already.</summary>
    public bool AddBeforePlayReceiver(IBeforePlayReceiver? receiver) => receiver != null && receivers_.TryAdd(receiver.GetTutorialType(), receiver);
    public bool RemoveBeforePlayReceiver(IBeforePlayReceiver? receiver) => receiver != null && receivers_.Remove(receiver.GetTutorialType());

    public bool GetUserProgress(bool with_current_tutorial, out int progress)
    {
        progress = !IsInitialized() ? 0 : with_current_tutorial ? user_save_.current_progress : user_save_.progress;
        return IsInitialized();
    }

    public bool ForceSaveProgress(int progress) => IsInitialized() && user_save_.SaveProgress(progress, null, out _);
    public bool NotifyUpdateMasterData() => IsInitialized() && user_save_.ReloadMasterData();

    /// <summary>Takes the progress of another account. An unseen follow-up of a seen tutorial counts as interrupted, also after a restart.</summary>
    public bool RebuildTutorialStatus(int progress)
    {
        if (!IsInitialized() || !user_save_.ForceSaveProgress(progress) || !user_save_.GetViewedTutorials(out var seen)) return false;
        foreach (var next in seen.Select(row => row.nextTutorialId))
            if (user_save_.IsAlreadyViewed(next, out var viewed) && !viewed && user_save_.ForceSetInterruptedTutorial(next))
                user_save_.SaveCurrentTutorialId(next);
        return true;
    }

    /// <summary>Takes the progress and the rewards that an answer of the server brings.</summary>
    public bool NotifyFinishRequestAPI(kx.gameplay.apinetwork.HttpParam? request)
    {
        if (!IsInitialized() || request?.responseParam?.common is not { } common) return false;
        if (common.tutorialResultInfo is not { } result) return true;
        if (result.iUserStatus is not { } status) return false;
        if (status.tutorialStatus == 0) return true;
        if (!user_save_.SaveProgress(status.tutorialStatus, active_tutorial_, out var saved)) return false;
        if (saved) user_save_.ApplyTutorialResponse(result);
        return true;
    }

    public int GetBackKeyHandlerPriority() => 200;

    /// <summary>The key does nothing while the tutorial keeps the player from acting. In a free play it pauses the game, as ever.</summary>
    public bool HandleBackKey(out bool handled)
    {
        handled = active_tutorial_ != null
            && (Find<Player>(COMType.Player)?.IsBlocking == true || GetActiveBalloon(out var balloon) && balloon.IsBlocking);
        if (GetActiveCutin(out var cutin)) cutin.NotifyBackKey();
        return true;
    }

    /// <summary>Saves the progress of the active tutorial and ends it, whether or not the server could be reached.</summary>
    public bool NotifyPostPlayTutorialEventHandler(int tutorialId, Action onCompleted)
    {
        if (active_tutorial_ == null) return false;
        onCompletedSaveProgressEvent = onCompleted;
        // A tutorial that cannot be saved ends all the same, or it would hold up every change of scene.
        if (!user_save_.RequestSaveProgress(active_tutorial_)) request_deleting_ = true;
        return true;
    }

    public bool NotifySamplingPointEventHandler(int tutorialId, string[] values, string[] ids, Action onCompleted)
    {
        onCompleted();
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializeCOMSetPhase) && AddPhase(PhaseCategories.Initialize, WaitInitializePhase)
        && AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhase);

    protected override void Term()
    {
        CompletedEvent = null;
        CompletedInDetailEvent = null;
        FailedEvent = null;
        onCompletedSaveProgressEvent = null;
        active_tutorial_ = null;
        coms_.Term();
        receivers_.Clear();
        generic_handlers_.Clear();
    }

    bool InitializeCOMSetPhase(float time_step, out bool completed)
    {
        coms_.Init((int)COMType.Max);
        user_save_ = coms_.Add<UserSave>(COMType.UserSave, true)!;
        user_save_.CompletedSaveProgressEvent += () => request_deleting_ = onCompletedSaveProgressEvent != null;
        return completed = user_save_.InitializeUserSave(coms_.Add<Condition>(COMType.Condition, false)) || Fail("failed to init user save");
    }

    bool WaitInitializePhase(float time_step, out bool completed)
    {
        coms_.Process();
        completed = coms_.IsAllComponentsInitialized();
        return true;
    }

    bool ProcessPhase(float time_step, out bool completed)
    {
        if (request_deleting_) DeleteActivePlayer();
        else
        {
            coms_.Process();
            coms_.FixedProcess();
            if (is_loading_) WaitPlayer();
        }
        return completed = true;
    }
}
