using com.outgame.battle.common;
using multiplay;
using Key = rna.GlobalCOM.Type;

namespace com.outgame.basic;

// The frame of the battle screens, and what they leave for each other.
public static partial class Utility
{
    static Base.Type last_battle_type_ = Base.Type.Max;
    static string[]? battle_stage_name_list_;
    static BattleResultInfo? battle_result_info_;

    /// <summary>Max before the first battle.</summary>
    public static Base.Type GetLastBattleType() => last_battle_type_;
    public static void SetLastBattleType(Base.Type type) => last_battle_type_ = type;
    public static string[]? GetBattleStageNameList() => battle_stage_name_list_;
    public static void SetBattleStageNameList(string[]? list) => battle_stage_name_list_ = list;
    public static BattleResultInfo? GetBattleResultInfo() => battle_result_info_;
    public static void SetBattleResultInfo(BattleResultInfo? info) => battle_result_info_ = info;

    /// <summary>Creates what is missing of background, header, legacy footer, title bar and popup base. True when all exist.</summary>
    public static bool CheckComponentAll(Zarvo.Engine.Camera? camera)
    {
        if (GetComponent<BG>(Key.OutGameBG) is not { } background) return false;
        background.SetCamera(camera);
        return GetComponent<Header>(Key.OutGameHeader) != null && GetComponent<LegacyFooter>(Key.OutGameLegacyFooter) != null
            && GetComponent<Title>(Key.OutGameTitle) != null && GetComponent<com.popup.Base>(Key.PopupBase) != null;
    }

    /// <summary>Sets the back action of the legacy footer, which is created when there is none.</summary>
    public static bool SetClickEventFooterBack(Action? callback) => callback != null && StoreFooterBack(callback);
    public static bool ClearClickEventFooterBack() => StoreFooterBack(null);

    static bool StoreFooterBack(Action? callback)
    {
        var footer = GetComponent<LegacyFooter>(Key.OutGameLegacyFooter);
        footer?.on_click_back_ = callback;
        return footer != null;
    }

    /// <summary>The players of a battle, kept from its start for its result. Without players it is invalid.</summary>
    public sealed class BattleResultInfo(List<RoomInfo.PlayerData>? players)
    {
        // For the panels and for the models, in the same order.
        public UserInfoSystem.UserInfoData[] list_2d_ { get; } = [.. (players ?? []).Select(player => new UserInfoSystem.UserInfoData().Set(player))];
        public UserModel.UnitIds[] list_3d_ { get; } = [.. (players ?? []).Select(player => new UserModel.UnitIds(player))];

        public bool IsValid() => Length() > 0;
        public int Length() => list_3d_.Length;

        /// <summary>The team of a player; false and −1 for one who was not in the battle.</summary>
        public bool GetWinTeam(int user_id, out int team)
        {
            var index = Array.FindIndex(list_3d_, ids => ids.id_ == user_id);
            team = index < 0 ? -1 : list_3d_[index].team_;
            return index >= 0;
        }
    }
}
