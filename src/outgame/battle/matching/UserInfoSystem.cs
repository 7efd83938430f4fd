using com.gui;
using com.outgame.ranking;
using multiplay;
using Zarvo.Engine;
using Panel = COMOutGameBattleCommonUserInfoBase;

namespace com.outgame.battle.common;

/// <summary>One panel for each place of a room: team 0 in the upper row, the others in the lower. Players appear in the next update.</summary>
public class UserInfoSystem : ContentBase
{
    public const string PrefabName = "ui/bundle/out_game_battle_matching/matching_chara_info_root";
    /// <summary>Canvas units: the heights of the rows, how far a long row reaches to each side, and half of that for a row of two.</summary>
    public const float TopY = 130, BottomY = -320, OffsetX = 192, OffsetXWith2 = 64;
    /// <summary>The same reaches for the models, in units of the stadium.</summary>
    public const float ModelOffsetX = 1.6f, ModelOffsetXWith2 = 1;

    readonly UserBasicInfoStore user_store_ = new();
    readonly List<UserInfoData> data_list_ = [];
    /// <summary>Loaded models that wait for their player's panel, by user id.</summary>
    readonly Dictionary<int, Action<float>> on_load_list_ = [];
    readonly List<(Panel Panel, bool IsUpper, float ModelX)> slots_ = [];

    public IReadOnlyList<UserInfoData> data_list => data_list_;
    public int instance_num { get; private set; }
    public RectNode? parent { private get; set; }

    /// <summary>Where the panel and the model of a row's player stand. They are opposite, since the stadium's cameras look along −z.</summary>
    public static (float PanelX, float ModelX) GetPlace(int index, int row_length)
    {
        var side = row_length < 2 ? 0 : 2f * index / (row_length - 1) - 1;
        return row_length == 2 ? (side * 2 * OffsetXWith2, -side * ModelOffsetXWith2) : (side * OffsetX, -side * ModelOffsetX);
    }

    public bool Init(int instance_num) => (this.instance_num = instance_num) > 0;

    /// <summary>False when all places are taken.</summary>
    public bool SetUserInfoData(UserInfoData? data)
    {
        if (data == null || data_list_.Count >= instance_num) return false;
        data_list_.Add(data);
        return true;
    }

    /// <summary>Frees the player's place at once, so that another can take it in the same step.</summary>
    public bool SetRemove(int id)
    {
        on_load_list_.Remove(id);
        PanelOf(id)?.ResetUser();
        return data_list_.RemoveAll(data => data.id_ == id) > 0;
    }

    /// <summary>Reports that a player's model has loaded; the action is told where it is to stand.</summary>
    public bool SetOnLoad(int id, Action<float> get_model_offset_x) => id >= 0 && on_load_list_.TryAdd(id, get_model_offset_x);

    /// <summary>Shows another rating of a player.</summary>
    public void SetScore(UserInfoData data, int score)
    {
        data.score_ = score;
        PanelOf(data.id_)?.SetScore(score);
    }

    /// <summary>False when no panel shows this player.</summary>
    public bool SetCupinUser(int id) => PanelOf(id)?.SetCupin() ?? false;

    /// <summary>Puts both rows so many canvas units above their usual heights.</summary>
    public void SetOffsetY(float offset)
    {
        foreach (var (panel, is_upper, _) in slots_)
            if (panel.Node is RectNode node) node.Anchored = node.Anchored with { Y = (is_upper ? TopY : BottomY) + offset };
    }

    protected override bool BeforeLoad()
    {
        prefab_path_ = PrefabName;
        return instance_num >= 2;
    }

    protected override bool LoadRequest() => InternalLoadRequest();

    protected override bool WaitLoading()
    {
        if (parent == null || prefab_ is not { load_finish: true, load_failed: false }) return false;
        AddRow((instance_num + 1) / 2, is_upper: true);
        AddRow(instance_num / 2, is_upper: false);
        return true;
    }

    protected override void Process()
    {
        foreach (var data in data_list_)
            if (!data.set_data_) Show(data);
        user_store_.SendRequest();
        foreach (var (panel, _, model_x) in slots_)
        {
            if (!on_load_list_.Remove(panel.id, out var place_model)) continue;
            panel.StopModelIndicator();
            place_model(model_x);
        }
    }

    protected override void Term()
    {
        user_store_.Shutdown();
        foreach (var (panel, _, _) in slots_)
        {
            panel.Term();
            panel.Node.Destroy();
        }
        slots_.Clear();
        InternalTerm();
    }

    Panel? PanelOf(int id) => id < 0 ? null : slots_.Find(slot => slot.Panel.id == id).Panel;

    void AddRow(int length, bool is_upper)
    {
        for (var i = 0; i < length; i++)
        {
            var node = (RectNode)prefab_!.CreateInstance()!;
            var (x, model_x) = GetPlace(i, length);
            node.SetParent(parent, keepWorld: false);
            node.Anchored = new(x, is_upper ? TopY : BottomY);
            slots_.Add((node.Add<Panel>(), is_upper, model_x));
            slots_[^1].Panel.SetNowMatching(i + 1);
        }
    }

    void Show(UserInfoData data)
    {
        if (slots_.Find(slot => slot.IsUpper == (data.team_ == 0) && slot.Panel.is_now_matching).Panel is not { } panel) return;
        panel.SetUser(data);
        // What players say of themselves in a room is only a placeholder.
        user_store_.Fetch(data.id_, user =>
        {
            data.name_ = ScoreText.NameOf(user);
            data.flag_ = user.countryId;
            PanelOf(user.userId)?.SetProfile(data.name_, data.flag_);
        });
    }

    /// <summary>What a panel shows of a player.</summary>
    public sealed class UserInfoData
    {
        public string? name_;
        /// <summary>User id, team, rating, grade from 1 (E) to 6 (S), and country; −1 while empty.</summary>
        public int id_ = -1, team_ = -1, score_ = -1, rank_ = -1, flag_ = -1;
        /// <summary>A panel shows it.</summary>
        public bool set_data_;

        public UserInfoData Set(RoomInfo.PlayerData player)
        {
            name_ = player.name_;
            id_ = player.userid_;
            team_ = player.teamid_;
            set_data_ = false;
            score_ = player.rating_;
            rank_ = player.grade_;
            flag_ = player.nationalflag_;
            return this;
        }
    }
}
