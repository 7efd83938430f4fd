using scene;
using static com.ui.FooterRule.Button;
using static rna.GlobalCOM.Type;
using static scene.IDs;

namespace com.ui;

/// <summary>Whether the header plays in when a scene arrives.</summary>
public sealed record HeaderRule(bool NeedPlayIn);

/// <summary>Whether the arriving scene starts the background itself.</summary>
public sealed record BGRule(bool ManuallyPlayIn);

/// <summary>What the footer shows on a scene, and where its back button leads (<see cref="kUnknown"/> for no fixed scene).</summary>
public sealed record FooterRule(FooterRule.Button VisibleButton, FooterRule.CenterButtonStyle CenterButton, IDs CurrentScene, IDs BackScene)
{
    [Flags]
    public enum Button { None = 0, Right = 1, Center = 4, Left = 8, CenterRight = 5, LeftRight = 9, LeftCenter = 12, LeftCenterRight = 13 }

    public enum CenterButtonStyle { None, Text, StageList, TextAndLifeBadge }
}

/// <summary>A change from one scene to another.</summary>
public readonly record struct SceneTransition(IDs From, IDs To);

/// <summary>Which of header, footer and background each scene has, and how they come and go.</summary>
public class CommonRule : Component
{
    public static readonly HeaderRule DefaultHeaderRule = new(NeedPlayIn: true);
    public static readonly FooterRule DefaultFooterRule = new(None, FooterRule.CenterButtonStyle.None, kUnknown, kUnknown);
    public static readonly BGRule DefaultBGRule = new(ManuallyPlayIn: false);

    static readonly Dictionary<IDs, FooterRule> _footer_rule_table = new (IDs Scene, FooterRule.Button Buttons)[]
    {
        (kHome, CenterRight),
        (kCharaSelect, LeftCenter),
        (kSingleAreaSelect, LeftRight),
        (kSingleCourseSelect, LeftCenterRight),
        (kSingleStageSelect, LeftCenterRight),
        (kSingleRanking, Left),
        (kSuperPlayList, Left),
        (kTourRanking, Left),
        (kTourTop, LeftCenterRight),
        (kTourList, LeftCenterRight),
        (kRoulette, LeftCenter),
    }.ToDictionary(row => row.Scene, row => new FooterRule(
        row.Buttons, row.Buttons.HasFlag(Center) ? FooterRule.CenterButtonStyle.Text : FooterRule.CenterButtonStyle.None,
        row.Scene, scene.transition.Transition.GetFixedDestination(row.Scene)));

    static readonly SceneTransition[] _skip_common_ui_play_out_transitions =
    [
        new(kSingleStageSelect, kTessarunvaldForReplay), new(kSingleRanking, kTessarunvaldForReplay), new(kSuperPlayList, kTessarunvaldForReplay),
        new(kSingleStageSelect, kTessarunvald), new(kTourList, kTessarunvald),
    ];

    /// <summary>Which of header, footer and background a scene has; null for none. Every scene with a footer has all three.</summary>
    public rna.GlobalCOM.Type[]? GetRequiredCOMs(IDs scene_id) => scene_id switch
    {
        kTitle or kMaintenance => [OutGameBG],
        kTessarunvald or kBattleMatchingRank or kBattleMatchingFree or kBattleResult => [OutGameHeader],
        kBattlePreLoad or kBattleTop => [OutGameHeader, OutGameBG],
        _ => _footer_rule_table.ContainsKey(scene_id) ? [OutGameFooter, OutGameHeader, OutGameBG] : null,
    };

    public HeaderRule GetHeaderRule(IDs scene_id) => scene_id == kTessarunvald ? new(NeedPlayIn: false) : DefaultHeaderRule;
    public FooterRule GetFooterRule(IDs scene_id) => _footer_rule_table.GetValueOrDefault(scene_id, DefaultFooterRule);
    public BGRule GetBGRule(IDs scene_id) => scene_id == kTitle ? new(ManuallyPlayIn: true) : DefaultBGRule;

    /// <summary>Whether header and footer stay until the wipe covers them. In a rule, <see cref="kUnknown"/> stands for any scene.</summary>
    public bool SkipPlayOut(IDs from, IDs to) =>
        _skip_common_ui_play_out_transitions.Any(rule => rule == new SceneTransition(from, to)
            || rule == new SceneTransition(kUnknown, to) || rule == new SceneTransition(from, kUnknown));
}
