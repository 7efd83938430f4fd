using com.gui;
using kx.frontend.gui;
using Zarvo.Engine;
using Captions = languagestring.Kind.OutGameBattleMatchingBase;

namespace com.outgame.battle.common;

/// <summary>
/// The canvas over the split stadium, for the wait before a battle and for its result. Requests may be made before it has loaded; they are
/// carried out in the next update.
/// </summary>
public abstract class Base : CanvasBase
{
    public const string PrefabNameRank = "ui/bundle/out_game_battle_matching/out_game_battle_rank_matching";
    public const string PrefabNameFree = "ui/bundle/out_game_battle_matching/out_game_battle_free_matching";
    public const string ResultAnimEventFW = "StartFW", ResultAnimEventFlash = "StartFlash", ResultAnimEventStopFlash = "StopFlash",
        ResultAnimEventSB = "StartSB", FinishAnimEventEnd = "FinishEnd", InfoAnimEventEnd = "InfoEnd";
    /// <summary>The share of its height that the centre band loses while the split moves.</summary>
    public const float CenterBGInvScale = 0.7f;
    /// <summary>Canvas units above the middle: the screen's upper edge, a label in the upper half, and LOSE and WIN in the lower half.</summary>
    public const float DefaultHalfHeight = 568, UpperY = 360, UpperWinLowerY = -150, LowerWinLowerY = -10;
    public const int MaxLockCount = 99;

    // The images of the letterings, letter by letter.
    public static readonly string[] VSLetters = ["vs_v", "vs_s"], WinLetters = ["win_w", "win_i", "win_n"],
        LoseLetters = ["lose_l", "lose_o", "lose_s", "lose_e"],
        FinishLetters = ["finish_f", "finish_i_0", "finish_n", "finish_i_1", "finish_s", "finish_h"];

    static readonly string[] kBackButton = ["back_button", "back_button_icon", "back_button_base", "back_text"],
        kLock = ["button_lock", "button_lock_text"], kOKButton = ["button_ok", "button_ok_text"], kInfo = ["info_text", "info_chara", "info_bg"];

    public Action? on_back_button_, on_ok_button_;
    // Events of the animations.
    public Action? on_effect_fw_, on_effect_flash_, on_effect_stop_flash_, on_model_sb_, on_info_end_, on_finish_end_;

    readonly Queue<Action> requests_ = [];
    int lock_count_i_;
    float lock_count_f_;

    public enum Type { RankMatch, FreeMatch, OpenFreeMatch, RankMatchResult, FreeMatchResult, Max }

    /// <summary>The players' panels; null before <see cref="SetBaseType"/>.</summary>
    public UserInfoSystem? user_info { get; private set; }
    /// <summary>The back button is locked and shows the seconds that are left.</summary>
    public bool is_lock_count { get; private set; }
    /// <summary>Gives this player's panel the cup-in badge.</summary>
    public int cupin_user_id { set => requests_.Enqueue(() => user_info!.SetCupinUser(value)); }

    protected Type type_ { get; private set; } = Type.Max;

    /// <summary>False on a second call, and without players.</summary>
    public bool SetBaseType(Type type, int total_number)
    {
        type_ = type;
        if (user_info != null) return false;
        user_info = new();
        return user_info.Init(total_number);
    }

    public void SetBaseLockCount(int sec) => lock_count_f_ = lock_count_i_ = sec;

    public void SetVisibleBackButton(bool visible) => RequestShow(kBackButton, visible);
    public void SetVisibleOKButton(bool visible) => RequestShow(kOKButton, visible);
    public void SetVisibleVS(bool visible) => RequestShow(VSLetters, visible);
    public void SetVisibleFinish(bool visible) => RequestShow(FinishLetters, visible);
    public void SetVisibleInfo(bool visible) => RequestShow(kInfo, visible);

    /// <summary>Showing the lock starts its countdown; hiding it does not end that.</summary>
    public void SetVisibleBackButtonLock(bool visible) => requests_.Enqueue(visible ? () => SetLock(true) : () => Show(kLock, false));

    public void SetVisibleWin(bool visible, bool upper) => RequestLabel("win_root", WinLetters, visible, upper ? UpperY : LowerWinLowerY);
    public void SetVisibleLose(bool visible, bool upper) => RequestLabel("lose_root", LoseLetters, visible, upper ? UpperY : UpperWinLowerY);

    public void SetAnimationVS() => RequestTrigger("vs_root", "ui_in");
    public void SetAnimationFinish() => RequestTrigger("finish_root", "ui_in");
    public void SetAnimationOKButton() => RequestTrigger("button_ok_root", "ui_in");
    public void SetAnimationInfoEnd() => RequestTrigger("info_root", "ui_out");

    /// <summary>Moves the centre band to a height in pixels, and narrows it by the progress from 0 to 1. False before it has loaded.</summary>
    public bool ChangeCenterBG(float screen_y, float move_rate)
    {
        if (!is_completed_load_) return false;
        var band = Find<RectNode>("center_bg");
        band.Anchored = AtScreenHeight(screen_y);
        band.Scale = band.Scale with { Y = 1 - CenterBGInvScale * move_rate };
        // The middle of each half, where its players stand, moves half as far.
        user_info!.SetOffsetY(band.Anchored.Y / 2);
        return true;
    }

    /// <summary>Starts the animation whose events time the celebration. False before it has loaded.</summary>
    public bool StartWinEffectAnim()
    {
        if (is_completed_load_) Find<Animator>("result_anim").Trigger("result_anim");
        return is_completed_load_;
    }

    protected T Find<T>(string name) where T : class => canvas_base_instance_!.FindAny<T>(name);

    protected void Show(string[] widgets, bool visible)
    {
        foreach (var name in widgets) Find<Widget>(name).Enabled = visible;
    }

    protected void RequestShow(string[] widgets, bool visible) => requests_.Enqueue(() => Show(widgets, visible));

    protected override bool CanvasLoadRequest()
    {
        canvas_base_prefab_path_ = type_ is Type.RankMatch or Type.RankMatchResult ? PrefabNameRank : PrefabNameFree;
        return type_ < Type.Max && user_info is { instance_num: > 0 };
    }

    protected override bool CanvasWaitLoading() => InternalBaseSetup();

    protected override bool AfterLoad()
    {
        canvas_base_canvas_!.SetCanvasSortOrder((int)rna.OutGame.Priority.StartContents);
        canvas_base_canvas_.SetVisible(true);
        canvas_base_animator_!.Trigger("ui_in");
        return true;
    }

    protected override void CanvasProcess()
    {
        user_info!.UpdateCOM();
        while (requests_.TryDequeue(out var request)) request();
        if (is_lock_count) CountLockDown();
    }

    protected override void CanvasTerm()
    {
        on_back_button_ = on_ok_button_ = on_info_end_ = on_finish_end_ = null;
        on_effect_fw_ = on_effect_flash_ = on_effect_stop_flash_ = on_model_sb_ = null;
        user_info?.Shutdown();
    }

    bool InternalBaseSetup()
    {
        if (languagestring.Manager.GetLanguageString(languagestring.Category.OutGameBattleMatchingBase) is not { } texts) return false;
        var is_ranked = type_ is Type.RankMatch or Type.RankMatchResult;
        var is_result = type_ is Type.RankMatchResult or Type.FreeMatchResult;
        Find<Text>("top_title_text").Content = texts[(int)(is_ranked ? Captions.RankMatch : Captions.FreeMatch)];
        Find<Text>("info_text").Content = texts[(int)(is_result ? Captions.EndComment : Captions.PreComment)];
        Find<Text>("back_text").Content = texts[(int)Captions.Back];
        Find<Text>("button_ok_text").Content = texts[(int)Captions.OK];
        user_info!.parent = Find<RectNode>("center_root");

        foreach (var group in new[] { VSLetters, FinishLetters, WinLetters, LoseLetters, kOKButton }) Show(group, false);
        Show(kBackButton, !is_result);
        ShowLockCount();
        SetLock(type_ is Type.RankMatch or Type.OpenFreeMatch);
        foreach (var name in new[] { "info_root", "result_anim", "finish_root" }) Find<AnimationEventBase>(name).event_string_ = OnAnimationEvent;
        Find<Button>("back_button").Clicked += () => on_back_button_?.Invoke();
        Find<Button>("button_ok").Clicked += () => on_ok_button_?.Invoke();
        return true;
    }

    void OnAnimationEvent(string name) => (name switch
    {
        InfoAnimEventEnd => on_info_end_,
        FinishAnimEventEnd => on_finish_end_,
        ResultAnimEventFW => on_effect_fw_,
        ResultAnimEventFlash => on_effect_flash_,
        ResultAnimEventStopFlash => on_effect_stop_flash_,
        ResultAnimEventSB => on_model_sb_,
        _ => null,
    })?.Invoke();

    void RequestTrigger(string animator, string trigger) => requests_.Enqueue(() => Find<Animator>(animator).Trigger(trigger));

    void RequestLabel(string root, string[] letters, bool visible, float height)
    {
        RequestShow(letters, visible);
        requests_.Enqueue(() => Find<RectNode>(root).Anchored = AtScreenHeight(Screen.Height / 2f * (1 + height / DefaultHalfHeight)));
        RequestTrigger(root, "ui_in");
    }

    Vec2 AtScreenHeight(float screen_y)
    {
        Find<RectNode>("center_root").ScreenToLocal(new(0, screen_y), null, out var local);
        return new(0, local.Y);
    }

    void SetLock(bool is_locked)
    {
        is_lock_count = is_locked;
        Show(kLock, is_locked);
        Find<Button>("back_button").Interactable = !is_locked;
    }

    void ShowLockCount() => Find<Text>("button_lock_text").Content = $"{Math.Clamp(lock_count_i_, 0, MaxLockCount):D2}";

    // Cut towards zero, the count shows "00" from 0.99 down to -0.99.
    void CountLockDown()
    {
        if ((int)lock_count_f_ != lock_count_i_)
        {
            lock_count_i_ = (int)lock_count_f_;
            ShowLockCount();
        }
        if (lock_count_i_ < 0) SetLock(false);
        lock_count_f_ -= Time.Step;
    }
}
