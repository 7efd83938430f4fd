using apinetwork;
using com.outgame.basic;
using com.outgame.battle;
using com.outgame.battle.common;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using Key = rna.GlobalCOM.Type;
using Reply = com.outgame.battle.Multiplay.NotificationType;
using UserEvent = multiplay.RoomInfo.UserEventState;

namespace scene;

/// <summary>Where the player waits in a room until it is full and the battle begins.</summary>
public abstract class BattleMatching(Multiplay.MatchType match_type) : StadiumScene
{
    /// <summary>How long the header takes to count the cost down, in seconds.</summary>
    public const float HeaderCountDownTime = 5;

    /// <summary>Seconds for which the players see each other before the wipe.</summary>
    const float kFaceOffTime = 1.5f;

    UserJoin? join_;
    int cost_, coins_before_;
    bool set_notification_, has_begun_, set_count_down_;
    IDs leave_scene_id_ = IDs.kBattlePreLoad;
    Action? on_faced_off_;
    float face_off_timer_;

    /// <summary>Makes the canvas, with its type set.</summary>
    protected abstract Base CreateCanvas(int player_count);

    /// <summary>The room has been opened to anyone.</summary>
    protected virtual void OnRoomOpened() { }

    protected sealed override Base? CreateCanvas()
    {
        var player_count = Multiplay.GetBattleRuleInfo().max_;
        if (player_count < 2 || Multiplay.GetMatchingInfo(match_type) is not { } way) return null;
        cost_ = way.cost_.coins;
        coins_before_ = ActiveSession.User.GetCoin();
        model_.CreateModelList(player_count);
        var canvas = CreateCanvas(player_count);
        canvas.SetBaseLockCount(Multiplay.GetLeaveTime());
        canvas.on_back_button_ = GoBack;
        Header?.OnPressedButtonHome = GoHome;
        join_ = Utility.GetComponent<UserJoin>(Key.OutGameBattleUserJoin)!;
        join_.Setup(canvas, model_);
        join_.InitUserList(Multiplay.GetPlayerData());
        return canvas;
    }

    protected override void PlayIn(Action? onCompleted)
    {
        if (base_ui_ != null)
        {
            base_ui_.SetVisibleVS(true);
            base_ui_.SetAnimationVS();
            set_notification_ = true;
            Watch();
            // Somebody may have come while the screen loaded.
            join_!.SetUserList(Multiplay.GetPlayerData());
        }
        onCompleted?.Invoke();
    }

    protected override void PlayOut(Action? onCompleted)
    {
        if (has_begun_ && cost_ == 0) on_faced_off_ = onCompleted;
        else onCompleted?.Invoke();
    }

    protected override void Process()
    {
        base.Process();
        if (set_count_down_) CountDown();
        if (on_faced_off_ != null)
        {
            face_off_timer_ += Time.Step;
            if (face_off_timer_ >= kFaceOffTime) Utility.UseUp(ref on_faced_off_);
        }
        if (set_notification_) Multiplay.Update();
    }

    protected override void GoBack() => Leave(IDs.kBattlePreLoad);

    protected override void SceneBaseTerm()
    {
        Utility.TermComponent(Key.OutGameBattleUserJoin);
        Multiplay.Term();
        base.SceneBaseTerm();
    }

    void GoHome()
    {
        Header?.OnPressedButtonHome = GoHome;
        ResetButtonControl();
        Leave(IDs.kHome);
    }

    void Leave(IDs scene_id)
    {
        if (base_ui_ is not { is_lock_count: false } || has_begun_) return;
        leave_scene_id_ = scene_id;
        BlockInput(true);
        Multiplay.RoomLeave((type, errorcode) =>
        {
            // The battle is about to begin, or the room is lost: the watch goes on and hears of it.
            if (type == Reply.NOT_ACCEPT) BlockInput(false);
            else OnNotification(type, errorcode);
        });
    }

    void Watch() => Multiplay.InRoomNotification(OnNotification, OnUserEvent);

    void OnNotification(Reply type, int errorcode)
    {
        if (type == Reply.GAMESTART) Begin();
        else if (type == Reply.LOGOUT) RequestReplaceScene(leave_scene_id_);
        else if (type is Reply.ERROR_RELAY or Reply.ERROR_API or Reply.NOT_ACCEPT)
            Tell(TypeBattle.e_Battle_NoConnection, () => RequestReplaceScene(IDs.kBattlePreLoad));
        else Watch();
    }

    void OnUserEvent(UserEvent event_state, int actorid)
    {
        if (event_state is UserEvent.JOIN or UserEvent.LEAVE) join_!.SetUserList(Multiplay.GetPlayerData());
        else if (event_state == UserEvent.VISIBLE) OnRoomOpened();
    }

    void Begin()
    {
        has_begun_ = true;
        BlockInput(true);
        base_ui_!.SetAnimationVS();
        Utility.SetLastBattleType(match_type == Multiplay.MatchType.RANK_MATCH ? Base.Type.RankMatch : Base.Type.FreeMatch);
        Utility.SetBattleResultInfo(new(Multiplay.GetPlayerData()));
        // The server has taken the coins already, and the header counts from what it shows in its next update.
        set_count_down_ = cost_ > 0 && Header?.SetText(Header.Type.Coin, coins_before_) == true;
        if (!set_count_down_) EnterGame();
    }

    void CountDown()
    {
        set_count_down_ = false;
        if (Header?.SetCount(Header.Type.Coin, cost_, HeaderCountDownTime, countUp: false, EnterGame) != true) EnterGame();
    }

    void EnterGame()
    {
        Multiplay.Term();
        RequestReplaceScene(IDs.kTessarunvald);
    }
}
