using com.gui;
using Zarvo.Engine;
using Carousel = com.outgame.stagepreview.battle.Base;

namespace com.outgame.battle.top;

/// <summary>The canvas of the battle top screen: banners, the stages' names and the free match with its popups. Set it up before it loads.</summary>
public class Gui : CanvasBase
{
    public const string PrefabName = "ui/bundle/out_game_battle_top/out_game_battle_top";
    public const string Banner0 = "banner_0", Banner1 = "banner_1", StageTextBG = "stage_text_bg", StageText = "stage_text",
        FreeMatchButton = "free_match_button", FreeMatchButtonText = "free_match_button_text";
    public const string StageName0 = "stage_name_0", StageName1 = "stage_name_1", StageName2 = "stage_name_2", StageName3 = "stage_name_3";
    public const int MaxStageNum = Carousel.MaxStageNum, LessStageNum = Carousel.LessStageNum;
    public const float RoomInputPopupOffsetY = 280;
    /// <summary>The seconds of the leaving effect, and how fast the ribbon speeds up in them.</summary>
    public const float NextSceneTime = 1.5f, NextSceneEffectRate = 3;

    /// <summary>Called once, when the leaving effect has ended.</summary>
    public Action? on_next_scene_;
    // Called when the popup has closed.
    public Action? on_finish_room_create_, on_finish_matching_;
    public Action<int>? on_finish_room_input_;

    readonly SmallPopupHost popup_ = new();
    readonly com.popup.freematch.Content free_match_ = new();
    readonly com.popup.roominput.Content room_input_ = new();
    StageNameRibbon? ribbon_;
    Sprite? set_sprite_0_, set_sprite_1_;
    string[] stage_name_ = [];
    int set_sort_order_value_;
    bool set_next_scene_;
    float next_scene_timer_;

    /// <summary>The stages' models, which slide with their names.</summary>
    public Carousel? random_stage { get; set; }
    /// <summary>The price of a free match, in coins.</summary>
    public int free_match_pay_number { set => free_match_.pay_number = value; }

    public bool SetBanner(Sprite? sprite_0, Sprite? sprite_1)
    {
        set_sprite_0_ = sprite_0;
        set_sprite_1_ = sprite_1;
        return sprite_0 != null && sprite_1 != null;
    }

    public void SetSortOrder(int order) => set_sort_order_value_ = order;

    /// <summary>Sets the names of the stages; false unless there are one, three or four.</summary>
    public bool SetStageResourcePath(string[]? names)
    {
        if (names is not { Length: 1 or LessStageNum or MaxStageNum }) return false;
        stage_name_ = names;
        return true;
    }

    public void PlayIn() => canvas_base_animator_?.Trigger("ui_in");

    /// <summary>Starts the leaving effect.</summary>
    public bool SetNextScene() => set_next_scene_ = true;

    /// <summary>False when none is open.</summary>
    public bool ClosePopup() => popup_.Close();

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        return random_stage != null && stage_name_.Length > 0;
    }

    protected override bool CanvasWaitLoading()
    {
        var canvas = canvas_base_canvas_!;
        var root = canvas_base_instance_!;
        if (!languagestring.Manager.SetLanguageString(
            languagestring.Category.OutGameBattleTop, [canvas.GetText(StageText), canvas.GetText(FreeMatchButtonText)])) return false;
        root.FindAny<Image>(Banner0).Sprite = set_sprite_0_;
        root.FindAny<Image>(Banner1).Sprite = set_sprite_1_;
        var slots = Array.ConvertAll([StageName0, StageName1, StageName2, StageName3], root.FindAny<Text>);
        if (stage_name_.Length == 1)
        {
            slots[1].Content = stage_name_[0];
            root.FindAny<Node>(StageTextBG).Active = false;
        }
        else
        {
            (ribbon_ = new(slots, stage_name_)).Swapped += random_stage!.OnStageSwap;
        }

        free_match_.on_room_create = () => popup_.Close(on_finish_room_create_);
        free_match_.on_matching = () => popup_.Close(on_finish_matching_);
        free_match_.on_room_input = () => popup_.Close(OpenRoomInput);
        room_input_.on_join = passcode => popup_.Close(() => on_finish_room_input_?.Invoke(passcode));
        canvas.SetCanvasSortOrder(set_sort_order_value_);
        canvas.SetVisible(true);
        return canvas.AddButtonClickEvent(FreeMatchButton, () => popup_.Open(free_match_));
    }

    // The field still has the number that was entered last, which may have been refused.
    void OpenRoomInput()
    {
        room_input_.Clear();
        popup_.Open(room_input_, RoomInputPopupOffsetY, room_input_.OpenKeyboard);
    }

    protected override void CanvasProcess()
    {
        room_input_.UpdateCOM();
        free_match_.UpdateCOM();
        if (!popup_.Shows(room_input_)) room_input_.CloseKeyboard();
        if (set_next_scene_) next_scene_timer_ += Time.Step;
        if (ribbon_ != null)
        {
            ribbon_.Step(set_next_scene_ ? MathF.Pow((next_scene_timer_ + 1) * NextSceneEffectRate, 2) : 1);
            random_stage!.move_rate = ribbon_.move_rate;
        }
        if (set_next_scene_ && (ribbon_ == null || next_scene_timer_ >= NextSceneTime)) RunOnce(ref on_next_scene_);
    }

    protected override void CanvasTerm()
    {
        popup_.Term();
        room_input_.Shutdown();
        free_match_.Shutdown();
        on_next_scene_ = null;
        on_finish_room_create_ = null;
        on_finish_matching_ = null;
        on_finish_room_input_ = null;
        random_stage = null;
    }
}
