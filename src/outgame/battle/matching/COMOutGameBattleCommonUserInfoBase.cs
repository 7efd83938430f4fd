using com.gui;
using com.outgame.battle.common;
using view.common;
using Zarvo.Engine;

/// <summary>The panel of one place in a battle's room: free, or with its player's name, flag, rating and grade.</summary>
public class COMOutGameBattleCommonUserInfoBase : Behaviour
{
    public const float IndicatorScale = 0.3f;

    /// <summary>The badges of the grades 1 to 6.</summary>
    public static readonly string[] Ranks = ["rank_e", "rank_d", "rank_c", "rank_b", "rank_a", "rank_s"];

    static readonly string[] kUser = ["user_name_text", "user_info_text", "user_info_bg", "user_info_icon"],
        kNowMatching = ["now_matching_text", "now_matching_number_text", "now_matching_bg", "now_matching_number_bg"],
        kCupin = ["user_info_cupin_text", "user_info_cupin_bg"];

    /// <summary>Spins while the place is free, and then until the flag is known.</summary>
    readonly Indicator indicator_ = new();
    readonly Indicator model_indicator_ = new();

    /// <summary>The user id; −1 while the place is free.</summary>
    public int id { get; private set; } = -1;
    public bool is_now_matching => id < 0;

    /// <summary>Shows the free place with its number in its row.</summary>
    public void SetNowMatching(int number)
    {
        Node.FindAny<Text>("now_matching_number_text").Content = $"{number:D2}";
        ResetUser();
    }

    public void ResetUser()
    {
        Switch(-1, "indicator_root");
        model_indicator_.Stop();
    }

    /// <summary>Shows all of a player but what <see cref="SetProfile"/> adds.</summary>
    public void SetUser(UserInfoSystem.UserInfoData data)
    {
        Switch(data.id_, "flag_root");
        Node.FindAny<Text>("user_name_text").Content = "";
        SetScore(data.score_);
        if (Ranks.ElementAtOrDefault(data.rank_ - 1) is { } badge) Show([badge], true);
        model_indicator_.Start();
        data.set_data_ = true;
    }

    public void SetScore(int score) => Node.FindAny<Text>("user_info_text").Content = $"{score}";

    public void SetProfile(string name, int country_id)
    {
        Node.FindAny<Text>("user_name_text").Content = name;
        Show(["flag_image"], Node.FindAny<NationalFlagView>("flag_image").SetId(country_id));
        indicator_.Stop();
    }

    public bool SetCupin()
    {
        Show(kCupin, true);
        return true;
    }

    public void StopModelIndicator() => model_indicator_.Stop();

    public void Term()
    {
        indicator_.Shutdown();
        model_indicator_.Shutdown();
    }

    protected override void OnCreated()
    {
        languagestring.Manager.SetLanguageString(languagestring.Category.OutGameBattleMatchingUser,
            [Node.FindAny<Text>("now_matching_text"), Node.FindAny<Text>("user_info_cupin_text")]);
        indicator_.SetScale(IndicatorScale);
        model_indicator_.SetParent(Node.FindAny<RectNode>("now_matching_number_bg"));
    }

    protected override void Update()
    {
        indicator_.UpdateCOM();
        model_indicator_.UpdateCOM();
    }

    void Switch(int user_id, string indicator_parent)
    {
        id = user_id;
        Node.FindAny<Node>("user_info_you").Active = id == state.User.GetUserId();
        Show(kUser, !is_now_matching);
        Show(kNowMatching, is_now_matching);
        Show([.. Ranks, .. kCupin, "flag_image"], false);
        indicator_.SetParent(Node.FindAny<RectNode>(indicator_parent));
        indicator_.Start();
    }

    void Show(string[] widgets, bool visible)
    {
        foreach (var name in widgets) Node.FindAny<Widget>(name).Enabled = visible;
    }
}
