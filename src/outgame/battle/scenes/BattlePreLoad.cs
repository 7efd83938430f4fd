using com.outgame.basic;
using com.outgame.battle;
using com.outgame.battle.top;
using multiplay;
using static apinetwork.BattleConsumptionType;
using BattleType = com.outgame.battle.common.Base.Type;
using Carousel = com.outgame.stagepreview.battle.Base;
using Key = rna.GlobalCOM.Type;
using Reply = com.outgame.battle.Multiplay.NotificationType;

namespace scene;

/// <summary>
/// The way into the battles, which shows nothing itself. It fetches what is on offer and loads the battle top screen's pictures, or leads
/// back into a room that was interrupted. When there can be no battle it leads home.
/// </summary>
public class BattlePreLoad : BattleScene
{
    Banner? banner_;
    Carousel? stage_;
    Reply matching_type_;
    bool matching_init_, has_user_data_;
    /// <summary>The scene to go to; kUnknown until that is decided.</summary>
    IDs transition_dest_scene_id_;

    /// <summary>Whether battles can be offered at these costs.</summary>
    public static bool IsCostValid(BattleInfo.Cost? free, BattleInfo.Cost? rank) =>
        free is not (null or { type_: eCoin, value_: < 1 }) && rank is not (null or { type_: eCoin, value_: < 1 })
        && (free.type_ is eNoConsumption or eCoin || rank.type_ is eNoConsumption or eCoin);

    /// <summary>The stages for the carousel, which takes one, three or four: two are shown twice, and of more the first four.</summary>
    public static T[] SelectShownStages<T>(IReadOnlyList<T> stages) =>
        stages.Count == 2 ? [.. stages, .. stages] : [.. stages.Take(Carousel.MaxStageNum)];

    protected override bool SceneBaseBeforeLoad()
    {
        if (!matching_init_) StartBattleMode();
        UpdateInput();
        Multiplay.Update();
        if (matching_type_ == Reply.NONE) return false;
        if (matching_type_ != Reply.OK || !RequestTopComponents()) transition_dest_scene_id_ = Route();
        return true;
    }

    protected override bool SceneBaseWaitLoading()
    {
        UpdateInput();
        if (transition_dest_scene_id_ != IDs.kUnknown) return true;
        if (stage_!.failed_load) transition_dest_scene_id_ = IDs.kHome;
        else if (has_user_data_ && banner_!.IsSprite() && stage_.init_stage) transition_dest_scene_id_ = IDs.kBattleTop;
        return transition_dest_scene_id_ != IDs.kUnknown;
    }

    // Asked for in the first step, the next scene comes under the same fade.
    protected override void Process()
    {
        UpdateInput();
        RequestReplaceScene(transition_dest_scene_id_);
    }

    protected override void SceneBaseTerm()
    {
        if (transition_dest_scene_id_ == IDs.kBattleTop) return;
        TermTopComponents();
        if (transition_dest_scene_id_ is not (IDs.kBattleMatchingRank or IDs.kBattleMatchingFree)) Multiplay.Term();
    }

    void StartBattleMode()
    {
        matching_init_ = true;
        // What an earlier visit has left may still hold a room.
        Multiplay.Term();
        Multiplay.BattleModeStart((type, _) => matching_type_ = type);
        indicator.OSIndicator.Set();
        SetBusy(true);
        Utility.SetBattleResultInfo(null);
    }

    /// <summary>False when what the server offers cannot be shown.</summary>
    bool RequestTopComponents()
    {
        var stages = SelectShownStages(Multiplay.GetBattleStageInfo() ?? []);
        var names = Array.ConvertAll(stages, stage => languagestring.Manager.GetBattleStageName(stage.textid_));
        var paths = Array.ConvertAll(stages, stage => stage.path_ ?? "");
        if (!IsCostValid(Multiplay.GetFreeBattleCost(), Multiplay.GetRankBattleCost()) || stages.Length == 0
            || names.Concat(paths).Append(Multiplay.GetBattleRuleUIInfo().path_).Any(string.IsNullOrEmpty)) return false;

        apinetwork.logic.UserDataUpdate.RequestBattleData(_ => has_user_data_ = true);
        Utility.SetBattleStageNameList(names);
        var title = Utility.GetComponent<com.outgame.basic.Title>(Key.OutGameTitle)!;
        title.SetSprite(null);
        title.SetText("");
        Utility.GetComponent<LegacyFooter>(Key.OutGameLegacyFooter)!.SetVisible(false);
        banner_ = Utility.GetComponent<Banner>(Key.OutGameBattleBanner)!;
        stage_ = Utility.GetComponent<Carousel>(Key.OutGameBattleStage)!;
        banner_.on_load_failed_ = () => transition_dest_scene_id_ = IDs.kHome;
        return stage_.SetStagePathList(paths);
    }

    IDs Route()
    {
        var type = Multiplay.GetMatchingType();
        if (type == Multiplay.MatchType.NONE || matching_type_ is not (Reply.JOINROOM or Reply.REJOIN_INGAME)) return IDs.kHome;
        var is_ranked = type == Multiplay.MatchType.RANK_MATCH;
        if (matching_type_ == Reply.JOINROOM) return is_ranked ? IDs.kBattleMatchingRank : IDs.kBattleMatchingFree;
        Utility.SetLastBattleType(is_ranked ? BattleType.RankMatch : BattleType.FreeMatch);
        Utility.SetBattleResultInfo(new(Multiplay.GetPlayerData()));
        return IDs.kTessarunvald;
    }
}
