/*
 * Works out the destination of "back" and passes the request on to the kx scene manager. Setup
 * copies kDestinations into _rewindRules, then waits until InitializeTransition has handed over
 * that manager. RequestRewindScene without arguments looks up the active scene through
 * GetRewindSceneId and requests the result. Term drops the manager and the rules.
 */
using static scene.IDs;

namespace scene.transition;

/// <summary>Knows where "back" leads: to a fixed screen where there is a rule, else to the screen that the player came from.</summary>
public class Transition : com.Component
{
    /// <summary>
    /// The rows chain: from kSuperPlayList, repeated "back" leads to kSingleStageSelect,
    /// kSingleCourseSelect, kSingleAreaSelect and then kHome.
    /// </summary>
    static readonly OrderedDictionary<IDs, IDs> kDestinations = new()
    {
        [kSingleAreaSelect] = kHome, [kSingleCourseSelect] = kSingleAreaSelect, [kSingleStageSelect] = kSingleCourseSelect,
        [kSuperPlayList] = kSingleStageSelect, [kTourTop] = kHome, [kTourList] = kTourTop, [kRoulette] = kHome,
    };

    /// <summary>
    /// Filled from kDestinations during setup; a rule added only through AddRewindRule is not seen
    /// by GetFixedDestination.
    /// </summary>
    readonly Dictionary<IDs, RewindRule> _rewindRules = [];
    kx.gameplay.scene.Manager? _sceneManager;

    /// <summary>The fixed screen to which "back" leads from this one; <see cref="kUnknown"/> when there is none.</summary>
    public static IDs GetFixedDestination(IDs source) => kDestinations.GetValueOrDefault(source, kUnknown);

    public bool InitializeTransition(kx.gameplay.scene.Manager? sceneManager)
    {
        if (sceneManager == null || IsInitialized()) return false;
        _sceneManager = sceneManager;
        return true;
    }

    public bool AddRewindRule(IDs source, IDs destination)
    {
        if (_rewindRules.TryAdd(source, new(destination))) return true;
        kx.Log.Error(dna.LogChannel.kCOM, "This scene already set");
        return false;
    }

    public bool GetRewindSceneId(IDs currentSceneId, out IDs destinationSceneId)
    {
        destinationSceneId = kUnknown;
        if (_sceneManager == null) return false;
        // A rule wins over the history, so kTourList leads to kTourTop even when the player came
        // from elsewhere.
        if (_rewindRules.TryGetValue(currentSceneId, out var rule)) destinationSceneId = rule.Destination;
        else if (_sceneManager.GetRewindDestinationScene(out var id, out _, out _)) destinationSceneId = (IDs)id;
        else kx.Log.Error(dna.LogChannel.kScene, "faild to get rewind destination scene");
        return destinationSceneId != kUnknown;
    }

    public bool RequestRewindScene() =>
        _sceneManager != null && GetRewindSceneId((IDs)_sceneManager.active_scene_id, out var destination) && RequestRewindScene(destination);

    public bool RequestRewindScene(IDs destinationSceneId) => _sceneManager?.RequestRewindScene((int)destinationSceneId) ?? false;

    protected override bool SetupPhase() =>
        AddPhase(PhaseCategories.Initialize, SetupRewindRuleSetPhase) && AddPhase(PhaseCategories.Initialize, WaitInitializePhase);

    protected override void Term()
    {
        _sceneManager = null;
        _rewindRules.Clear();
    }

    /// <summary>
    /// All stops at the first source that already has a rule, and the phase then returns false.
    /// </summary>
    bool SetupRewindRuleSetPhase(float time_step, out bool completed) =>
        completed = kDestinations.All(rule => AddRewindRule(rule.Key, rule.Value));

    bool WaitInitializePhase(float time_step, out bool completed)
    {
        // A missing manager leaves completed false while the result stays true, which means
        // waiting and not failure.
        completed = _sceneManager != null;
        return true;
    }
}
