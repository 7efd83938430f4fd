using System.Numerics;
using apinetwork;
using database.table;
using dna.database;
using kx.gameplay.apinetwork;
using static com.tutorial.TutorialLog;
using static dna.localdata.UserTutorial;

namespace com.tutorial;

/// <summary>
/// Keeps which tutorials the player has seen (one bit each), which one is current, and which was interrupted. The server has the
/// last word: every request carries the bits, and any answer may bring new ones.
/// </summary>
public class UserSave : kx.gameplay.com.Component
{
    const int kIntBitCount = 32;

    readonly OrderedDictionary<int, MTutorial> _tutorials = [];
    readonly rna.localdata.UserTutorial _rnaTutorial = new();
    readonly kx.gameplay.Phase _phase = new();
    dna.localdata.UserTutorial _dnaTutorial = new();
    MTutorial? _interruptedTutorial;
    Condition? _tutorialCondition;

    /// <summary>A requested save has ended, well or not.</summary>
    public event Action? CompletedSaveProgressEvent;

    public int progress => _dnaTutorial.progress;
    public int current_tutorial_id => _dnaTutorial.current_tutorial_id;
    /// <summary>The progress with the current tutorial counted as seen.</summary>
    public int current_progress => progress | CalcProgress(_dnaTutorial.current_tutorial_id);

    /// <summary>The bit of a tutorial: 1 for id 1, the sign for id 32, none for id 0.</summary>
    public static int CalcProgress(int tutorialId) => tutorialId == kInvalidTutorialId ? 0 : 1 << (tutorialId - 1) % kIntBitCount;
    public static int CountBits(int bits) => BitOperations.PopCount((uint)bits);

    /// <summary>The id of the tutorial to which the only set bit belongs; false for no bit or several.</summary>
    public static bool GetTutorialIdByProgress(int bits, out int tutorialId) =>
        (tutorialId = CountBits(bits) == 1 ? BitOperations.TrailingZeroCount(bits) + 1 : kInvalidTutorialId) != kInvalidTutorialId;

    public bool InitializeUserSave(Condition? condition)
    {
        if (IsInitialized()) return false;
        _tutorialCondition = condition;
        return condition != null;
    }

    /// <summary>False for an id that is no tutorial.</summary>
    public bool IsAlreadyViewed(int tutorialId, out bool viewed)
    {
        viewed = _tutorials.ContainsKey(tutorialId) && IsViewed(tutorialId);
        return _tutorials.ContainsKey(tutorialId);
    }

    public bool GetViewedTutorials(out List<MTutorial> tutorials)
    {
        tutorials = [.. _tutorials.Values.Where(row => IsViewed(row.tutorialId))];
        return IsInitialized();
    }

    public bool GetCurrentTutorial(out MTutorial? tutorial) =>
        _tutorials.TryGetValue(_dnaTutorial.current_tutorial_id, out tutorial)
        || IsInitialized() && _dnaTutorial.current_tutorial_id == kInvalidTutorialId;

    /// <summary>The tutorial that must be played before any other; null when there is none, and the answer is still true.</summary>
    public bool GetInterruptedTutorial(out MTutorial? tutorial)
    {
        tutorial = _interruptedTutorial;
        return IsInitialized();
    }

    public bool FlushInterruptedTutorial()
    {
        _interruptedTutorial = null;
        return IsInitialized();
    }

    public bool ForceSetInterruptedTutorial(int tutorialId)
    {
        if (!_tutorials.TryGetValue(tutorialId, out var tutorial)) return false;
        _interruptedTutorial = tutorial;
        return true;
    }

    /// <summary>The first tutorial of a scene, by priority, that is unseen and due; null when there is none, and the answer is still true.</summary>
    public bool GetUnviewedSceneTutorial(Trigger trigger, scene.IDs sceneId, out MTutorial? tutorial)
    {
        tutorial = null;
        foreach (var row in _tutorials.Values.Where(row => row.sceneId == (int)sceneId && !IsViewed(row.tutorialId)).OrderBy(row => row.priority))
        {
            if (!_tutorialCondition!.CheckPlayable(row, trigger, out var playable)) return Fail("Failed to check condition");
            if (!playable) continue;
            tutorial = row;
            break;
        }
        return IsInitialized();
    }

    /// <summary>Saves that this tutorial has begun, so that the next start finds it interrupted.</summary>
    public bool ModifyCurrentTutorial(MTutorial? tutorial) => tutorial != null && SaveCurrentTutorialId(tutorial.tutorialId);
    public bool SaveCurrentTutorialId(int tutorialId) => Save(progress, tutorialId);

    /// <summary>Replaces the progress, and forgets the current and the interrupted tutorial.</summary>
    public bool ForceSaveProgress(int progress) => FlushInterruptedTutorial() && Save(progress, kInvalidTutorialId);

    /// <summary>Takes the server's progress; the follow-up of the tutorial that it completes becomes the current one.</summary>
    /// <param name="tutorial">The one that is playing, if any.</param>
    /// <param name="saved">False when the progress was the same already.</param>
    public bool SaveProgress(int new_progress, MTutorial? tutorial, out bool saved)
    {
        saved = false;
        if (!IsInitialized() || new_progress == progress) return IsInitialized();
        var current = _dnaTutorial.current_tutorial_id;
        MTutorial? interrupted = null;
        if (tutorial != null)
            current = IsAlreadyViewed(tutorial.nextTutorialId, out var viewed) && !viewed ? tutorial.nextTutorialId : kInvalidTutorialId;
        else if (!GetTutorialIdByProgress(new_progress & ~progress, out var id)) Fail("Several tutorial progress occured");
        else if (_tutorials.TryGetValue(id, out var completed) && completed.nextTutorialId is var next and not kInvalidTutorialId)
        {
            if (!IsAlreadyViewed(next, out var viewed)) return false;
            if (!viewed)
            {
                current = next;
                interrupted = _tutorials[next];
            }
            // Left current, a tutorial that the server has confirmed would be played again at the next start.
            else if (current == id)
            {
                current = kInvalidTutorialId;
            }
        }
        else if (current == id) current = kInvalidTutorialId;
        _interruptedTutorial = interrupted;
        return saved = Save(new_progress, current);
    }

    /// <summary>Asks the server to record the end of a tutorial, unless it is seen already.</summary>
    public bool RequestSaveProgress(MTutorial tutorial)
    {
        if (!IsAlreadyViewed(tutorial.tutorialId, out var viewed)) return Fail("failed to get status");
        if (viewed) CompletedSaveProgressEvent?.Invoke();
        else _phase.RequestPhase(RequestSavePhase);
        return true;
    }

    /// <summary>Writes the rewards of a tutorial into the player's tables.</summary>
    public void ApplyTutorialResponse(TutorialResultInfo? result)
    {
        if (result == null) return;
        if (result.iUserStatus is { } status) IUserStatusData.GetIUserStatusData().WriteData(status);
        if (result.iUserItemList is { Count: > 0 } items) IUserItemData.GetIUserItemData().WriteListData(items);
        if (result.iUserCharacterList is { Count: > 0 } characters) IUserCharacterData.GetIUserCharacterData().WriteListData(characters);
        if (result.iUserMoney is { } money) IUserMoneyData.GetIUserMoneyData().WriteData(money);
        if (result.iUserMoneyOsSpecific is { } paid) IUserMoneyOsSpecificData.GetIUserMoneyOsSpecificData().WriteData(paid);
    }

    public bool ReloadMasterData()
    {
        _tutorials.Clear();
        foreach (var row in MTutorialData.GetMTutorialData().GetDNAInfoDict().Values)
        {
            if (row.tutorialId is < 1 or > kIntBitCount) Fail($"The tutorial {row.tutorialId} has no bit of its own, and is left out");
            else if (!row.deleteFlg) _tutorials[row.tutorialId] = row;
            else if (_interruptedTutorial?.tutorialId == row.tutorialId) _interruptedTutorial = null;
        }
        return true;
    }

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, InitializePhase) && AddPhase(PhaseCategories.RealtimeUpdate, ProcessPhasePhase);

    protected override void Term()
    {
        CompletedSaveProgressEvent = null;
        _interruptedTutorial = null;
        _tutorials.Clear();
    }

    bool InitializePhase(float time_step, out bool completed)
    {
        ReloadMasterData();
#if DEBUG
        _rnaTutorial.LoadJsonToData();
#endif
        _dnaTutorial = _rnaTutorial.LoadData();
        if (IsViewed(current_tutorial_id)) _dnaTutorial.current_tutorial_id = kInvalidTutorialId;
        ForceSetInterruptedTutorial(_dnaTutorial.current_tutorial_id);
        return completed = true;
    }

    bool ProcessPhasePhase(float time_step, out bool completed)
    {
        _phase.Process();
        return completed = true;
    }

    // The request has no fields of its own: its common block carries the current tutorial's bit.
    void RequestSavePhase()
    {
        _phase.RequestPhase(null);
        new APITutorialProgressUpdate().Send(new(), _ => CompletedSaveProgressEvent?.Invoke(), _ => CompletedSaveProgressEvent?.Invoke());
    }

    bool IsViewed(int tutorialId) => (progress & CalcProgress(tutorialId)) == CalcProgress(tutorialId);

    bool Save(int progress, int current_tutorial_id)
    {
        if (!IsInitialized()) return false;
        _dnaTutorial = new() { progress = progress, current_tutorial_id = current_tutorial_id };
        _rnaTutorial.SaveData(_dnaTutorial);
        return true;
    }
}
