/*
 * Shows the figures of the HUD and handles the yell area and the pause. Most values go straight to
 * their texts, but an added score moves a target that UpdateScore approaches frame by frame.
 * Presses go out as events, whereas SetPause called from outside raises none. The sizes found at
 * setup serve for portrait, and CheckScreenOrientation has both areas resized when the screen
 * turns.
 */
namespace com.ingame.hud.legacy;

// Stamina, targets, strokes and score, the area in which a press is a yell, and the pause.
public sealed partial class Gui
{
    public const int MaxStamina = 4;
    /// <summary>The most by which the shown score changes in one frame.</summary>
    public const int UnitScore = 20;
    public const string Pause = "pause", YaleArea = "yale_area", YaleIcon = "yale_icon";
    public const string TargetNowText = "target_now_text", TargetBaseText = "target_base_text", ShootText = "shoot_text", ScoreText = "score_text";
    public const string PauseBG = "pause_bg", TestPauseButton = "test_pause_release", TestPauseText = "test_pause_release_text";

    Image? yale_area_, yale_image_, pause_bg_, test_pause_button_;
    Image[] energy_ = [];
    Text? target_now_, target_base_, shoot_text_, score_text_, test_pause_text_;
    Vec2 yale_area_origin_delta_, pause_bg_origin_delta_;
    int target_score_, now_score_;
    bool pause_mode_;

    public bool SetStamina(int stamina)
    {
        if (stamina is < 0 or > MaxStamina) return false;
        // Stamina 2 lights the images at index 0 and 1 and turns the rest off; 0 turns all of them
        // off.
        for (var i = 0; i < energy_.Length; i++) energy_[i].Enabled = i < stamina;
        return energy_.Length > 0;
    }

    /// <summary>
    /// The space makes one digit as long as two: 9 gives "/ 9" and 12 gives "/12".
    /// </summary>
    public bool SetMaxTarget(int max) => Write(target_base_, max, max < 10 ? "/ " : "/");
    public bool SetPickUpTarget(int pick_up) => Write(target_now_, pick_up);
    public bool SetStroke(int stroke) => Write(shoot_text_, stroke);

    /// <summary>Shows a score without counting to it.</summary>
    public bool SetScore(int score)
    {
        if (!Write(score_text_, score)) return false;
        // Equal counters keep UpdateScore from counting on towards an older target.
        target_score_ = now_score_ = score;
        return true;
    }

    /// <summary>False when the score would fall below zero.</summary>
    public bool AddScore(int score)
    {
        // The test uses the target, since the figure on screen may still lag behind it. A refused
        // change leaves both as they are.
        if (target_score_ + score < 0) return false;
        target_score_ += score;
        return true;
    }

    /// <summary>Shows or hides the yell area, but only while the ball is under way.</summary>
    public void SetYaleEnable(bool enable)
    {
        if (IsIn(TransitionType.OnShotOpV)) SetYaleVisible(enable);
    }

    /// <summary>Shows or hides the pause without reporting it.</summary>
    public bool SetPause(bool pause)
    {
        // SetupPause looks this text up last, so once it is set, the background and the button are
        // too.
        if (test_pause_text_ == null) return false;
        pause_mode_ = pause;
        // Otherwise a guide button held at this moment would go on making steps during the pause.
        if (pause) ResetGuideRepeat();
        Show(pause, pause_bg_, test_pause_button_, test_pause_text_);
        return true;
    }

    bool SetupHeader()
    {
        if (!(Find(Pause, out Image? pause) && Find(YaleArea, out yale_area_) && Find(YaleIcon, out yale_image_) &&
            FindAll(kEnergyNames, out energy_) && Find(TargetNowText, out target_now_) &&
            Find(TargetBaseText, out target_base_) && Find(ShootText, out shoot_text_) && Find(ScoreText, out score_text_)))
            return false;
        OnPress(yale_area_, () => selected_yale_event_?.Invoke());
        OnClick(pause, () => InternalSetPause(true));
        // Read before UpdateYaleArea changes the size, so that portrait can be restored.
        yale_area_origin_delta_ = yale_area_.Rect.Size;
        return true;
    }

    bool SetupPause()
    {
        if (!(Find(PauseBG, out pause_bg_) && Find(TestPauseButton, out test_pause_button_) && Find(TestPauseText, out test_pause_text_)))
            return false;
        pause_bg_origin_delta_ = pause_bg_.Rect.Size;
        return OnButton(TestPauseButton, () => InternalSetPause(false));
    }

    void InternalSetPause(bool pause)
    {
        if (SetPause(pause)) update_pause_event_?.Invoke(pause_mode_);
    }

    // The text shows the value after the step.
    void UpdateScore()
    {
        if (now_score_ == target_score_ || score_text_ == null) return;
        // The clamp limits the step and ends exactly on the target: from 100 to 150 the text shows
        // 120, 140, 150.
        now_score_ += Math.Clamp(target_score_ - now_score_, -UnitScore, UnitScore);
        Write(score_text_, now_score_);
    }

    void SetYaleVisible(bool visible)
    {
        yale_area_?.Node.Active = visible;
        Show(visible, yale_area_, yale_image_);
    }

    void UpdateYaleArea()
    {
        var (width, height) = canvas_base_scaler_!.Reference;
        // Landscape spans the long side and keeps the area's share of the height. With a reference
        // of 720 by 1280, an area 640 high becomes 1280 by 360.
        yale_area_?.Rect.Size = screen_orientation_vertical_ ? yale_area_origin_delta_ : new(height, yale_area_origin_delta_.Y / height * width);
    }

    void UpdatePause()
    {
        var (width, height) = canvas_base_scaler_!.Reference;
        // Landscape swaps the sides of the reference: 720 by 1280 gives 1280 by 720.
        pause_bg_?.Rect.Size = screen_orientation_vertical_ ? pause_bg_origin_delta_ : new(height, width);
    }

    void TermHeader()
    {
        yale_area_ = null;
        yale_image_ = null;
        // An empty array instead of null lets SetStamina loop over nothing and return false.
        energy_ = [];
        target_now_ = null;
        target_base_ = null;
        shoot_text_ = null;
        score_text_ = null;
    }

    void TermPause()
    {
        pause_bg_ = null;
        test_pause_button_ = null;
        // Without this text SetPause returns false, and InternalSetPause then raises no event.
        test_pause_text_ = null;
    }

    /// <summary>False for a negative number, and without the text.</summary>
    static bool Write(Text? text, int number, string prefix = "")
    {
        // Zero is written; a refused number leaves the old text standing.
        if (text == null || number < 0) return false;
        text.Content = prefix + number;
        return true;
    }
}
