using scene;
using scene.eventhandler;
using static com.gui.UiLog;
using static com.fade.FadeTypes;
using static scene.IDs;

namespace com.fade;

/// <summary>Chooses the fade for a change of scene, covers the screen with it before the load and uncovers it afterwards.</summary>
public class Transition : Component, IPreLoadSceneEventHandler, IPostLoadSceneEventHandler
{
    /// <summary>The fades between scenes. From <see cref="kUnknown"/> means from every scene that has no rule of its own.</summary>
    static readonly (IDs From, FadeTypes Type, IDs[] To)[] kRules =
    [
        (kSingleAreaSelect, LoadingRightBottom, [kSingleAreaSelect, kSingleCourseSelect]),
        (kSingleCourseSelect, LoadingRightBottom, [kSingleAreaSelect, kSingleStageSelect, kSingleRanking]),
        (kSingleStageSelect, LoadingRightBottom, [kSingleCourseSelect, kSingleRanking, kSingleAreaSelect, kTourList]),
        (kSingleRanking, LoadingRightBottom, [kSingleCourseSelect, kSingleStageSelect]),
        (kTourTop, LoadingRightBottom, [kTourList, kTourRanking, kTourTop]),
        (kTourList, LoadingRightBottom, [kTourTop, kSingleStageSelect, kTourRanking]),
        (kTourRanking, LoadingRightBottom, [kTourTop, kTourList]),
        (kUnknown, FadeTypes.WipeToInGame, [kTessarunvald, kTessarunvaldForReplay, kTessarunvaldForExample]),
        (kTessarunvald, FadeTypes.WipeToOutGame,
            [kHome, kSingleAreaSelect, kSingleCourseSelect, kSingleStageSelect, kTourTop, kTourList, kSingleRanking, kTourRanking]),
        (kTessarunvaldForReplay, FadeTypes.WipeToOutGame, [kSingleStageSelect, kSingleRanking, kSuperPlayList, kTourTop, kTourList, kTourRanking]),
        (kTessarunvaldForExample, FadeTypes.WipeToOutGame, [kSingleStageSelect, kSuperPlayList]),
        (kUnknown, FadeTypes.FadeWithTips, [kRoulette, kCharaSelect, kHome, kTitle]),
        (kCharaSelect, FadeTypes.FadeWithTips,
            [kHome, kSingleAreaSelect, kSingleCourseSelect, kSingleStageSelect, kTourTop, kTourList, kSingleRanking, kTourRanking, kRoulette]),
        (kHome, FadeTypes.FadeWithTips,
            [kSingleAreaSelect, kSingleCourseSelect, kSingleStageSelect, kTourTop, kTourList, kSingleRanking, kTourRanking]),
        (kUnknown, FadeTypes.FadeWithTips, [kBattlePreLoad, kBattleTop]),
        (kUnknown, FadeTypes.WipeToOutGame, [kBattleMatchingRank, kBattleMatchingFree, kBattleResult]),
        (kUnknown, None, [kMaintenance]),
        (kMaintenance, None, [kStartingLogo]),
        (kStartingLogo, None, [kTitle]),
    ];

    readonly Dictionary<(IDs From, IDs To), Rule> rules_ = [];
    /// <summary>Chosen when the screen was covered, and kept until it is uncovered.</summary>
    Rule? current_rule_;
    Rule? default_rule_;
    Manager? manager_;

    [Flags]
    public enum Option { None = 0, IgnoreFadeOut = 1, IgnoreFadeIn = 2, ForceTransition = 4 }

    public sealed record Rule(IDs from, IDs to, FadeTypes type, Option option = Option.None);

    public bool Init()
    {
        if (manager_ != null) return Fail("do already initialized");
        manager_ = kernel.Global.fademanager;
        if (manager_ == null) return Fail("fade manager not initialized");
        return SetDefaultRule(None) && AddRules([.. kRules.SelectMany(row => row.To.Select(to => new Rule(row.From, to, row.Type)))])
            || Fail("failed to set up rules");
    }

    public bool NotifyPreLoadScene(IDs previous, IDs next, Action onCompleted) => PlayOut(previous, next, onCompleted);
    public bool NotifyPostLoadScene(IDs next, Action onCompleted) => PlayIn(onCompleted);

    /// <summary>Covers the screen, unless an earlier call has done so and nobody has uncovered it.</summary>
    public bool PlayOut(IDs active_scene_id, IDs request_scene_id, Action? after_playout)
    {
        if (manager_ == null) return Fail("do not initialized");
        if (current_rule_ == null)
        {
            current_rule_ = TryGetRule(active_scene_id, request_scene_id, out var rule) || TryGetRule(kUnknown, request_scene_id, out rule)
                ? rule : default_rule_!;
            if (current_rule_.type != None)
            {
                var waits = !current_rule_.option.HasFlag(Option.IgnoreFadeOut);
                if (!manager_.RequestPlayOut(current_rule_.type, waits ? after_playout : null))
                {
                    current_rule_ = null;
                    return Fail("failed to request play out");
                }
                if (waits) return true;
            }
        }
        after_playout?.Invoke();
        return true;
    }

    /// <summary>Uncovers the screen with the fade that covered it.</summary>
    public bool PlayIn(Action? after_playin)
    {
        if (manager_ == null) return Fail("do not initialized");
        var rule = current_rule_;
        current_rule_ = null;
        // The manager drops a play-in when somebody else has uncovered the screen meanwhile, and the change would wait for ever.
        if (rule != null && manager_.WillCover(rule.type) && !(rule.option.HasFlag(Option.IgnoreFadeIn) && after_playin != null))
            return manager_.RequestPlayIn(rule.type, after_playin) || Fail("failed to request play in");
        after_playin?.Invoke();
        return true;
    }

    public bool SetDefaultRule(FadeTypes fade_type)
    {
        if (default_rule_ != null) return Fail("do already initialized");
        default_rule_ = new(kUnknown, kUnknown, fade_type);
        return true;
    }

    /// <summary>The rules for both directions between two scenes.</summary>
    public static Rule[] Mutual(IDs scene1, IDs scene2, FadeTypes type, Option option = Option.None) =>
        [new(scene1, scene2, type, option), new(scene2, scene1, type, option)];

    /// <summary>Stops at the first rule that is refused.</summary>
    public bool AddRules(IReadOnlyList<Rule>? list) => list != null && (list.All(AddRule) || Fail("failed to add the rule"));

    /// <summary>Refuses a rule without a destination, and a second one for the same pair.</summary>
    public bool AddRule(Rule rule) => rule.to != kUnknown && rules_.TryAdd((rule.from, rule.to), rule) || Fail("no such rule");

    public bool TryGetRule(IDs from, IDs to, [NotNullWhen(true)] out Rule? rule) => rules_.TryGetValue((from, to), out rule);

    protected override void Term()
    {
        current_rule_ = null;
        rules_.Clear();
    }
}
