using multiplay;

namespace com.outgame.battle.common;

/// <summary>Keeps the panels and models of a matching screen in step with the room's players.</summary>
public class UserJoin : Component
{
    readonly List<int> exist_user_ = [];
    List<RoomInfo.PlayerData>? room_user_;
    Base? ui_;
    UserModel? model_;

    /// <summary>Gives a player a panel, and a model that takes its place when it has loaded. False when there is no room.</summary>
    public static bool Add(UserInfoSystem panels, UserModel model, UserInfoSystem.UserInfoData data, UserModel.UnitIds ids) =>
        panels.SetUserInfoData(data) && model.Request(ids, unit => panels.SetOnLoad(ids.id_, x => unit.SetModelOffsetX(x)));

    public bool Setup(Base? ui, UserModel? model)
    {
        ui_ = ui;
        model_ = model;
        return ui != null && model != null;
    }

    /// <summary>Takes over the room's players, all of whom count as new.</summary>
    public bool InitUserList(List<RoomInfo.PlayerData>? room_user)
    {
        exist_user_.Clear();
        return SetUserList(room_user);
    }

    /// <summary>Takes over the room's players. Those who have left first make room for those who have come.</summary>
    public bool SetUserList(List<RoomInfo.PlayerData>? room_user)
    {
        room_user_ = room_user;
        return CheckLeave() && CheckJoin();
    }

    /// <summary>A player for whom there is no room is tried again with the next list.</summary>
    public bool CheckJoin()
    {
        if (room_user_ == null || ui_?.user_info is not { } panels || model_ == null) return false;
        // Nothing is known yet of a member without a name.
        foreach (var player in room_user_.Where(player => player.name_ != null && !exist_user_.Contains(player.userid_)))
            if (Add(panels, model_, new UserInfoSystem.UserInfoData().Set(player), new(player))) exist_user_.Add(player.userid_);
        return true;
    }

    public bool CheckLeave()
    {
        if (room_user_ == null || ui_?.user_info is not { } panels || model_ == null) return false;
        foreach (var id in exist_user_.Except(room_user_.Select(player => player.userid_)).ToList())
        {
            exist_user_.Remove(id);
            panels.SetRemove(id);
            model_.Remove(id);
        }
        return true;
    }

    protected override void Term()
    {
        room_user_ = null;
        ui_ = null;
        model_ = null;
    }
}
