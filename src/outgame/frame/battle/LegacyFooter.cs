/*
 * Drives the footer through the loading and update hooks of CanvasBase. BeforeLoad names the
 * prefab and obtains the icon component, then CanvasWaitLoading finds the widgets, fills in the
 * captions and connects the buttons. The setters only note a request in a nullable field;
 * CanvasProcess applies what is there and empties the fields, so of several requests of one kind
 * between two updates the last wins. CanvasTerm drops the actions and deletes the icon component.
 */
using com.gui;
using languagestring;
using Zarvo.Engine;
using Captions = languagestring.Kind.OutGameFooter;
using Key = rna.GlobalCOM.Type;

namespace com.outgame.basic;

/// <summary>
/// The footer of the battle screens, which finds its widgets by name. Requests may be made before it has loaded; each is applied in the
/// next update.
/// </summary>
public class LegacyFooter : CanvasBase
{
    public const string PrefabName = "ui/bundle/out_game_footer/out_game_footer";
    public const string BackButton = "back_button", BackText = "back_text", CharaButton = "chara_button", CharaText = "chara_text",
        CharaButtonIcon = "chara_button_icon", CharaButtonStandIn = "CharaIconStandIn", PlayButton = "play_button", PlayText = "play_text",
        PlayButtonNumBG = "play_button_num_bg", PlayButtonNumText = "play_button_num_text",
        PlayButtonHeartIcon = "play_button_heart_icon", PlayButtonCoinIcon = "play_button_coin_icon";

    /// <summary>The character button steps through the characters 1 to 6, whose ids begin above this.</summary>
    const int kCharacterIdBase = 1000, kCharacterCount = 6;
    /// <summary>
    /// Subtracted from the caption's template height for CourseOpen, the one type that shows
    /// neither number, heart nor coin but still plays a course.
    /// </summary>
    const float kCourseOpenCaptionDrop = 20;

    /// <summary>
    /// Filled by UpdateLanguage for every type but Max. ShowPlayButton leaves text and position
    /// alone for a type without an entry.
    /// </summary>
    readonly Dictionary<PlayType, string> play_captions_ = [];
    /// <summary>
    /// Also tells CanvasTerm whether BeforeLoad obtained the component and it has to be deleted.
    /// </summary>
    charactericon.System? chara_icon_system_;
    FooterCharacterIcon? chara_icon_;
    Image play_button_image_ = null!, play_button_num_bg_ = null!, play_button_heart_icon_ = null!, play_button_coin_icon_ = null!;
    Text? back_text_, chara_text_;
    Text play_text_ = null!, play_button_num_text_ = null!;
    /// <summary>
    /// The height of the play caption in the template, not of the button. Offsets are taken from it
    /// and not from the current height, so showing CourseOpen repeatedly does not push the caption
    /// further down.
    /// </summary>
    float backup_button_y_;
    /// <summary>
    /// 0 until the first tap on the character button, then 1 to 6.
    /// </summary>
    int chara_id_;

    /// <summary>
    /// Null means that nothing was asked for, which keeps a request for false apart from no
    /// request.
    /// </summary>
    bool? set_animation_in_, set_visible_;
    (bool Visible, PlayType Type)? set_play_button_;
    int? set_play_button_num_;

    public enum PlayType { Single, BattleTop, CourseOpen, CharaSelect, Max }

    // These stay after a tap, unlike the actions of the other footer.
    public Action? on_click_back_ { get; set; }
    /// <summary>
    /// The button handlers look these up at each tap, so a screen may set or replace them after
    /// loading.
    /// </summary>
    public Action? on_click_play_ { get; set; }
    public Action? on_click_chara_ { get; set; }

    public kx.frontend.gui.RootCanvasBase? canvas => canvas_base_canvas_;

    public void SetAnimation(bool is_in) => set_animation_in_ = is_in;
    public void SetVisible(bool visible) => set_visible_ = visible;
    public void SetPlayButton(bool visible, PlayType type) => set_play_button_ = (visible, type);
    public void SetPlayButtonText(int num) => set_play_button_num_ = num;

    /// <summary>Reads the captions again. False before it has loaded, and when some are missing.</summary>
    public bool UpdateLanguage()
    {
        // The two texts are null before loading and again after CanvasTerm. The set must have
        // exactly Captions.Max entries, because it is indexed by that enum below.
        if (back_text_ == null || chara_text_ == null || Manager.GetLanguageString(Category.OutGameFooter) is not { Length: (int)Captions.Max } texts)
            return false;
        back_text_.Content = texts[(int)Captions.Back];
        chara_text_.Content = texts[(int)Captions.CharaChange];
        // The set's own labels for the other two say "Cancel".
        play_captions_[PlayType.Single] = play_captions_[PlayType.BattleTop] = play_captions_[PlayType.CourseOpen] = texts[(int)Captions.Play];
        // The label for choosing a character is the OK of the matching screen, looked up by its
        // type and id.
        var ok = Kind.GetTypeAndId(Category.OutGameBattleMatchingBase)![(int)Kind.OutGameBattleMatchingBase.OK];
        play_captions_[PlayType.CharaSelect] = Manager.GetLanguageString(ok.type_, ok.id_);
        return true;
    }

    protected override bool BeforeLoad()
    {
        canvas_base_prefab_path_ = PrefabName;
        // Without the icon component the step reports failure, since OnClickChara relies on it.
        return (chara_icon_system_ = Utility.GetComponent<charactericon.System>(Key.CharaIcon)) != null;
    }

    protected override bool CanvasWaitLoading()
    {
        var root = canvas_base_canvas_!;
        // The fields are assigned only once all eight widgets are found, so a failed search leaves
        // none of them half set.
        if (root.GetImage(PlayButton) is not { } play || root.GetImage(PlayButtonNumBG) is not { } plate
            || root.GetImage(PlayButtonHeartIcon) is not { } heart || root.GetImage(PlayButtonCoinIcon) is not { } coin
            || root.GetText(PlayText) is not { } caption || root.GetText(PlayButtonNumText) is not { } number
            || root.GetRawImage(CharaButtonIcon) is not { } icon || root.GetRectTransform(CharaButtonStandIn) is not { } standIn) return false;
        play_button_image_ = play;
        play_button_num_bg_ = plate;
        play_button_heart_icon_ = heart;
        play_button_coin_icon_ = coin;
        play_text_ = caption;
        play_button_num_text_ = number;
        backup_button_y_ = caption.Rect.Anchored.Y;
        back_text_ = root.GetText(BackText);
        chara_text_ = root.GetText(CharaText);
        // Has to follow the lookup of the back and character texts, as it fails while either is
        // null. A prefab lacking one of them therefore fails here.
        if (!UpdateLanguage()) return false;
        chara_icon_ = new(icon, standIn);
        chara_icon_.Show(null);
        return root.AddButtonClickEvent(BackButton, () => on_click_back_?.Invoke()) && root.AddButtonClickEvent(CharaButton, OnClickChara)
            && root.AddButtonClickEvent(PlayButton, () => on_click_play_?.Invoke());
    }

    protected override void CanvasProcess()
    {
        chara_icon_!.Process();
        if (set_visible_ is { } visible) canvas_base_canvas_!.SetVisible(visible);
        if (set_play_button_ is var (isShown, type)) ShowPlayButton(isShown, type);
        if (set_play_button_num_ is { } number) play_button_num_text_.Content = $"{number}";
        // Comes after the visibility request and overrides it: with SetVisible(false) and
        // SetAnimation(false) in the same update, the canvas ends up visible and plays "ui_out".
        if (set_animation_in_ is { } is_in)
        {
            canvas_base_canvas_!.SetVisible(true);
            canvas_base_animator_?.Trigger(is_in ? "ui_in" : "ui_out");
        }
        // Emptied so that each request is applied once and not again in every update.
        set_visible_ = null;
        set_play_button_ = null;
        set_play_button_num_ = null;
        set_animation_in_ = null;
    }

    protected override void CanvasTerm()
    {
        on_click_back_ = on_click_play_ = on_click_chara_ = null;
        // The icon is ended before the component that supplies its textures is deleted.
        chara_icon_?.Term();
        if (chara_icon_system_ != null) Utility.TermComponent(Key.CharaIcon);
        chara_icon_ = null;
        chara_icon_system_ = null;
        back_text_ = null;
        chara_text_ = null;
    }

    void ShowPlayButton(bool visible, PlayType type)
    {
        play_button_image_.Enabled = play_text_.Enabled = visible;
        // Single shows the number with the heart and BattleTop shows it with the coin; CourseOpen
        // and CharaSelect show the button and caption alone.
        play_button_num_bg_.Enabled = play_button_num_text_.Enabled = visible && type is not (PlayType.CourseOpen or PlayType.CharaSelect);
        play_button_heart_icon_.Enabled = visible && type == PlayType.Single;
        play_button_coin_icon_.Enabled = visible && type == PlayType.BattleTop;
        if (!play_captions_.TryGetValue(type, out var caption)) return;
        play_text_.Content = caption;
        // With a template height of 50, CourseOpen puts the caption at 30, and any other type with
        // a caption puts it back at 50.
        play_text_.Rect.Anchored =
            play_text_.Rect.Anchored with { Y = backup_button_y_ - (type == PlayType.CourseOpen ? kCourseOpenCaptionDrop : 0) };
    }

    void OnClickChara()
    {
        // While the icon is still waiting for a texture, a tap does not step to another character,
        // but the screen's action below runs all the same.
        if (chara_icon_ is { IsWaiting: false })
        {
            chara_icon_.Wait();
            chara_icon_system_!.Clear(kCharacterIdBase + chara_id_);
            // Steps 0 to 1, 1 to 2 and so on, and from 6 back to 1, since 6 % 6 + 1 is 1. The id
            // requested is then 1001 to 1006.
            chara_id_ = chara_id_ % kCharacterCount + 1;
            // The icon is looked up when the texture arrives, because CanvasTerm may have set it
            // to null by then.
            chara_icon_system_.Create(kCharacterIdBase + chara_id_, texture => chara_icon_?.Show(texture));
        }
        on_click_chara_?.Invoke();
    }
}
