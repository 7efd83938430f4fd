using apinetwork;
using com.outgame.basic;
using com.outgame.battle.common;
using com.outgame.battle.matching;
using static kx.gameplay.language.MessageDefine;

namespace scene;

/// <summary>
/// Celebrates the winner of a battle in the stadium. Each step is begun by the end of the one before: FINISH, the info line, the move of
/// the split, the fireworks, the sponsor board, WIN and LOSE.
/// </summary>
public class BattleResult : StadiumScene
{
    bool can_leave_;
    /// <summary>Nobody has holed out: the other player has gone.</summary>
    bool is_walkover_;

    protected override Base? CreateCanvas()
    {
        // A game that is played to its end ends by a rewind, which carries no state.
        var cupin_user_id = ActiveSession.System.ingame_gameplay.clear_user_id;
        var winner_id = state == kFirstSetupState ? cupin_user_id : state;
        var info = Utility.GetBattleResultInfo();
        var type = Utility.GetLastBattleType();
        if (info == null || !info.GetWinTeam(winner_id, out var win) || type is not (Base.Type.RankMatch or Base.Type.FreeMatch)) return null;
        is_walkover_ = cupin_user_id < 0 && winner_id == global::state.User.GetUserId();

        Base canvas = type == Base.Type.RankMatch ? new Rank() : new Free();
        canvas.SetBaseType(type == Base.Type.RankMatch ? Base.Type.RankMatchResult : Base.Type.FreeMatchResult, info.Length());
        model_.CreateModelList(info.Length());
        foreach (var (data, ids) in info.list_2d_.Zip(info.list_3d_)) UserJoin.Add(canvas.user_info!, model_, data, ids);
        Connect(canvas, win, winner_id);
        apinetwork.logic.UserDataUpdate.RequestBattleData(_ =>
        {
            _header.UpdateHeaderInfo();
            UpdateTrophies();
        });
        return canvas;
    }

    protected override void PlayIn(Action? onCompleted)
    {
        if (is_walkover_) Tell(TypeBattle.e_Battle_EndedWon, () =>
        {
            multiplay.BattleReport.NoteKnownEnd();
            Celebrate();
        });
        else Celebrate();
        onCompleted?.Invoke();
    }

    protected override void GoBack()
    {
        if (!can_leave_) return;
        BlockInput(true);
        RequestReplaceScene(IDs.kBattlePreLoad);
    }

    protected override void SceneBaseTerm()
    {
        Utility.SetBattleResultInfo(null);
        base.SceneBaseTerm();
    }

    /// <summary>Shows the trophies after the battle. The server tells only the player's own; the other side has won or lost as many.</summary>
    void UpdateTrophies()
    {
        if (base_ui_?.user_info is not { } panels) return;
        var own = panels.data_list.First(data => data.id_ == global::state.User.GetUserId());
        var change = com.data.battle.RecordData.GetBattleTotalRecord().rank_.rating_ - own.score_;
        foreach (var data in panels.data_list) panels.SetScore(data, Math.Max(0, data.score_ + (data.team_ == own.team_ ? change : -change)));
    }

    void Celebrate()
    {
        base_ui_?.SetVisibleFinish(true);
        base_ui_?.SetAnimationFinish();
    }

    void Connect(Base canvas, int win, int winner_id)
    {
        common_3d_.win = win;
        canvas.on_ok_button_ = GoBack;
        canvas.on_finish_end_ = () =>
        {
            canvas.SetVisibleFinish(false);
            canvas.SetAnimationInfoEnd();
        };
        canvas.on_info_end_ = () =>
        {
            canvas.SetVisibleInfo(false);
            canvas.SetVisibleOKButton(true);
            canvas.SetAnimationOKButton();
            common_3d_.set_view_port_move = can_leave_ = true;
        };
        common_3d_.on_change_view_port_ = (screen_y, move_rate) => canvas.ChangeCenterBG(screen_y, move_rate);
        common_3d_.on_change_view_port_finish_ = () =>
        {
            common_3d_.SetLoseLight();
            canvas.StartWinEffectAnim();
            if (!is_walkover_) canvas.cupin_user_id = winner_id;
        };
        canvas.on_effect_fw_ = () => common_3d_.PlayConfetti();
        canvas.on_effect_flash_ = () => common_3d_.PlayFlash(true);
        canvas.on_effect_stop_flash_ = () => common_3d_.PlayFlash(false);
        canvas.on_model_sb_ = () => common_3d_.PlaySponsorBoaed();
        common_3d_.on_sponsor_board_exit_appearance_ = () =>
        {
            canvas.SetVisibleWin(true, upper: win == 0);
            canvas.SetVisibleLose(true, upper: win != 0);
        };
    }
}
