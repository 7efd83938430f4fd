using apinetwork;
using com.outgame.basic;
using com.outgame.battle;
using com.outgame.battle.top;
using kx.multiplay.relay;
using multiplay;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using Carousel = com.outgame.stagepreview.battle.Base;
using JoinType = com.outgame.battle.Multiplay.JoinType;
using Key = rna.GlobalCOM.Type;
using Record = com.outgame.battle.top.Title;
using Reply = com.outgame.battle.Multiplay.NotificationType;
using TitleBar = com.outgame.basic.Title;

namespace scene;

/// <summary>The lobby of the battles: the player's record and the stages, and the ways into a ranked or a free match.</summary>
public class BattleTop : BattleScene
{
    public const IDs ReturnScene = IDs.kHome;

    /// <summary>After so many seconds without an answer the search for a room ends by itself.</summary>
    const float kLongestSearch = 30;

    /// <summary>Factors that take the carousel's camera back and up, so that a stage fits between the banner and its name.</summary>
    static readonly Vec3 kCameraPullBack = new(1, 1.48f, 1.4f);

    readonly Gui gui_ = new();
    readonly Record title_ = new();
    /// <summary>Null when the scene was entered without the pre-load scene, to which it then leads.</summary>
    Carousel? stage_;
    bool has_room_;
    /// <summary>How long the player has been waiting for a room, in seconds; null when none is searched.</summary>
    float? search_time_;
    bool is_search_unwanted_;

    /// <summary>What the player lacks for a battle: nothing, something that gems cannot replace, or coins that gems can.</summary>
    public enum PopupState { None, NotNext, VirtualCurrency }

    protected override bool CanGoBack => search_time_ != null || base.CanGoBack;

    static LegacyFooter Footer => Utility.GetComponent<LegacyFooter>(Key.OutGameLegacyFooter)!;
    static TitleBar TitleBar => Utility.GetComponent<TitleBar>(Key.OutGameTitle)!;

    public static PopupState CheckCost(BattleInfo.Cost cost, int coins, int lives) => cost.type_ switch
    {
        BattleConsumptionType.eNoConsumption => PopupState.None,
        BattleConsumptionType.eCoin when coins >= cost.value_ => PopupState.None,
        BattleConsumptionType.eLife when lives >= cost.value_ => PopupState.None,
        BattleConsumptionType.eCoin when cost.gem_ >= 1 => PopupState.VirtualCurrency,
        _ => PopupState.NotNext,
    };

    protected override bool SceneBaseBeforeLoad()
    {
        ClearRewindStack();
        if (Utility.InternalGetComponent(Key.OutGameBattleBanner) is not Banner banner || Multiplay.GetRankBattleCost() is not { } rank
            || Multiplay.GetFreeBattleCost() is not { } free) return true;
        Utility.ResetSortOrderAll();
        stage_ = gui_.random_stage = Utility.GetComponent<Carousel>(Key.OutGameBattleStage);
        gui_.SetSortOrder(Utility.GetSortOrderContents());
        gui_.SetBanner(banner.banner_0, banner.banner_1);
        gui_.SetStageResourcePath(Utility.GetBattleStageNameList());
        gui_.free_match_pay_number = free.coins;
        gui_.on_finish_room_create_ = () => Join(JoinType.FREE_MATCH_CREATE);
        gui_.on_finish_matching_ = () => Join(JoinType.FREE_MATCH_AUTO_JOIN);
        gui_.on_finish_room_input_ = Search;

        TitleBar.GetCanvas(canvas => Utility.SetSortOrderContents(canvas));
        Footer.SetPlayButtonText(rank.coins);
        Footer.SetPlayButton(true, LegacyFooter.PlayType.BattleTop);
        Footer.on_click_play_ = () => Join(JoinType.RANK_MATCH);
        Footer.on_click_chara_ = () => RequestReplaceScene(IDs.kCharaSelect);
        (title_.battle_num_value, title_.win_num_value, title_.trophy_num_value, _) = com.data.battle.RecordData.GetBattleTotalRecord().rank_;
        return Utility.SetClickEventFooterBack(GoBack);
    }

    protected override bool SceneBaseWaitLoading()
    {
        if (stage_ == null) return true;
        gui_.UpdateCOM();
        title_.UpdateCOM();
        return gui_.condition == Conditions.Process && TitleBar.SetChild(title_.title_root);
    }

    protected override bool SceneBaseAfterLoad()
    {
        if (stage_ == null) return true;
        if (!stage_.Start(camera)) return false;
        camera!.Node.Position *= kCameraPullBack;
        return true;
    }

    protected override void PlayIn(Action? onCompleted)
    {
        if (stage_ != null)
        {
            gui_.PlayIn();
            TitleBar.SetAnimation(true, title_animation: false);
            Footer.SetAnimation(true);
        }
        onCompleted?.Invoke();
    }

    protected override void Process()
    {
        if (stage_ == null)
        {
            RequestReplaceScene(IDs.kBattlePreLoad);
            return;
        }
        UpdateInput();
        gui_.UpdateCOM();
        // What happens in the room must wait for the matching screen.
        if (!has_room_) Multiplay.Update();
        if (search_time_ != null && !kernel.Popup.HasOpenPopup) WatchSearch();
    }

    protected override void GoBack()
    {
        if (search_time_ != null) is_search_unwanted_ = true;
        else if (!gui_.ClosePopup()) RequestReplaceScene(ReturnScene);
    }

    protected override void SceneBaseTerm()
    {
        if (stage_ != null) TitleBar.ResetChild();
        title_.Shutdown();
        gui_.Shutdown();
        TermTopComponents();
        if (!has_room_) Multiplay.Term();
    }

    void Search(int passcode)
    {
        SetBusy(true);
        Multiplay.RoomSeach(passcode, (type, _) =>
        {
            SetBusy(false);
            if (type == Reply.SEACH_OK) Join(JoinType.FREE_MATCH_JOIN);
        });
    }

    void Join(JoinType way)
    {
        var is_ranked = way == JoinType.RANK_MATCH;
        if (!CanPay((is_ranked ? Multiplay.GetRankBattleCost() : Multiplay.GetFreeBattleCost())!)) return;
        SetBusy(true);
        search_time_ = 0;
        is_search_unwanted_ = false;
        Multiplay.JoinMatch(way, usegem: false, (type, errorcode) =>
        {
            if (type == Reply.JOINROOM && is_search_unwanted_)
            {
                // At once, since the battle may begin in the next step.
                LeaveRoom();
                return;
            }
            search_time_ = null;
            if (type == Reply.JOINROOM)
            {
                has_room_ = true;
                gui_.on_next_scene_ = () => RequestReplaceScene(is_ranked ? IDs.kBattleMatchingRank : IDs.kBattleMatchingFree);
                gui_.SetNextScene();
                return;
            }
            SetBusy(false);
            // Errors of the game server have been shown already.
            if (type != Reply.ERROR_API) Tell(errorcode switch
            {
                RelayCodes.kNoRandomMatch => TypeBattle.e_Battle_NobodyWaits,
                RelayCodes.kRoomFull or RelayCodes.kRoomClosed or RelayCodes.kRoomDoesNotExist => TypeBattle.e_Battle_RoomClosed,
                _ => TypeBattle.e_Battle_NoConnection,
            });
        });
    }

    /// <summary>Ends the search when the player goes back, or when it takes too long.</summary>
    void WatchSearch()
    {
        search_time_ += Time.Step;
        // Fingers reach no widget now, but the back button still works.
        foreach (var touch in Touches.All)
            if (touch.Phase == TouchPhase.Ended && Pointer.HitAll(touch.Position).Find(hit => hit.Node.Name == LegacyFooter.BackButton) is { } button)
                Pointer.Send<IPointerClick>(button.Node, default, static (taker, e) => taker.OnPointerClick(e));

        // While the game server is asked there is no room to leave yet. Then this is refused, and tried again in the next step.
        if (is_search_unwanted_ || search_time_ > kLongestSearch) LeaveRoom();
    }

    void LeaveRoom() => Multiplay.RoomLeave((type, _) =>
    {
        if (type == Reply.NOT_ACCEPT) return;
        search_time_ = null;
        SetBusy(false);
        if (!is_search_unwanted_) Tell(TypeBattle.e_Battle_NobodyWaits);
    });

    /// <summary>Tells the player what is short.</summary>
    static bool CanPay(BattleInfo.Cost cost)
    {
        var user = ActiveSession.User;
        user.GetLifeInfo(out var lives, out _);
        if (CheckCost(cost, user.GetCoin(), user.IsLifeInfiniteMode() ? int.MaxValue : lives) == PopupState.None) return true;
        Tell(cost.type_ == BattleConsumptionType.eLife ? TypeBattle.e_Battle_LivesShort : TypeBattle.e_Battle_CoinsShort);
        return false;
    }
}
