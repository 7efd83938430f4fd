/*
 * Loads the title prefab, fills in its labels and three numbers, and connects the ranking button.
 * The numbers and the button's visibility are taken over once, in WaitLoading, so later changes to
 * the properties do not reach the screen. title_root gives the finished node out only in the
 * Process condition.
 */
using com.gui;
using Zarvo.Engine;

namespace com.outgame.battle.top;

/// <summary>The player's record in ranked matches, which the battle top screen puts into the title bar.</summary>
public class Title : ContentBase
{
    public const string PrefabName = "ui/bundle/out_game_battle_top/title_root";
    public const string TitleText = "title_text", BattleNumText = "battle_num_text", BattleNum = "battle_num", WinNumText = "win_num_text",
        WinNum = "win_num", TrophyText = "trophy_text", TrophyNum = "trophy_num", RankingButton = "ranking_button",
        RankingButtonText = "ranking_button_text";

    // Set these four before it loads.
    public int battle_num_value { private get; set; }
    public int win_num_value { private get; set; }
    public int trophy_num_value { private get; set; }
    /// <summary>Without an action the ranking button is not shown.</summary>
    public Action? on_ranking_ { private get; set; }

    /// <summary>Null until it is set up.</summary>
    public RectNode? title_root => condition == Conditions.Process ? instance_ as RectNode : null;

    protected override bool LoadRequest()
    {
        prefab_path_ = PrefabName;
        return InternalLoadRequest();
    }

    protected override bool WaitLoading()
    {
        if (!InternalWaitLoading()) return false;
        var root = instance_!;
        Text[] labels = [.. new[] { TitleText, BattleNumText, WinNumText, TrophyText, RankingButtonText }.Select(root.FindAny<Text>)];
        // A false result ends this call before anything below has run. The click handler is
        // therefore added just once, by the call that succeeds.
        if (!languagestring.Manager.SetLanguageString(languagestring.Category.OutGameBattleTopTitle, labels)) return false;
        foreach (var (name, value) in new[] { (BattleNum, battle_num_value), (WinNum, win_num_value), (TrophyNum, trophy_num_value) })
            root.FindAny<Text>(name).Content = $"{value}";
        var button = root.FindAny<Button>(RankingButton);
        button.Node.Active = on_ranking_ != null;
        // The action is looked up at the click and not captured, so after Term has cleared it a
        // late click does nothing.
        button.Clicked += () => on_ranking_?.Invoke();
        return true;
    }

    protected override void Term()
    {
        on_ranking_ = null;
        InternalTerm();
    }
}
