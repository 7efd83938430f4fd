/*
 * Looks up its labels and buttons in InitializeUI, fills the labels through Write and passes
 * clicks on as two events. Texts can be set only between InitializeUI and PopupBaseTerm, because
 * the fields are null outside that span. The owner has to call AttachEvent before button clicks
 * are reported. The back key raises the "no" event directly, so it is heard even while the buttons
 * are detached.
 */
using com.applicationtext;
using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using Rules = rna.tessarunvald.GameplayParameter.Rules;

namespace com.ingame.hud.popup;

/// <summary>A question with yes and no, above the other popups of the game. It does not close itself.</summary>
public class Dialog : gui.PopupBase
{
    const string kTitleTextName = "popup_common_title_txt", kContentTextName = "content_root_txt";
    const string kPositiveButtonName = "popup_common_btn_yes", kPositiveButtonTextName = "popup_common_btn_yes_txt";
    const string kNegativeButtonName = "popup_common_btn_no", kNegativeButtonTextName = "popup_common_btn_no_txt";

    Text? title_text_, content_text_, positive_button_text_, negative_button_text_;
    Button? positive_button_, negative_button_;

    public event Action? ClickPositiveButtonEvent, ClickNegativeButtonEvent;

    public bool SetTitle(string? text) => Write(title_text_, text);
    public bool SetContent(string? text) => Write(content_text_, text);
    public bool SetPositiveButtonContent(string? text) => Write(positive_button_text_, text);
    public bool SetNegativeButtonContent(string? text) => Write(negative_button_text_, text);

    /// <summary>Makes it ask whether the player wants to give up, and say what that costs.</summary>
    public void SetGiveUpTexts(Rules rule) => SetQuestion(TypeIngame.e_InGameRetireTitle, rule switch
    {
        Rules.ScoreBattle => AppText.GetText(TypeBattle.e_Battle_GiveUp),
        Rules.EventTour => new ApplicationText.TextMessage(
            TypeTour.e_TourGiveUp, apinetwork.ActiveSession.Config.GetTourFailureShotCount()).ToString(),
        _ => AppText.GetText(TypeIngame.e_InGameRetireText),
    });

    /// <summary>Makes it ask whether the player wants to start over, though that costs what was bought for the play.</summary>
    public void SetStartOverTexts() => SetQuestion(TypeIngame.e_InGameRetryTitle, AppText.GetText(TypeIngame.e_InGameExtrasLost));

    public bool AttachEvent()
    {
        // Detaching first keeps a repeated call from subscribing twice, which would report one
        // click two times. It is also the check that both buttons exist, on which the two lines
        // below rely.
        if (!DetachEvent()) return false;
        positive_button_!.Clicked += OnClickPositive;
        negative_button_!.Clicked += OnClickNegative;
        return true;
    }

    public bool DetachEvent()
    {
        // Both buttons are tested before either is touched, so false means that nothing was
        // unsubscribed.
        if (positive_button_ == null || negative_button_ == null) return false;
        positive_button_.Clicked -= OnClickPositive;
        negative_button_.Clicked -= OnClickNegative;
        return true;
    }

    protected override string GetPrefabName() => "ui/popup/tessarunvald/item/ingame_popup_dialog";

    /// <summary>The back key counts as "no", so that the owner hears of it.</summary>
    protected override bool HandleBackKeyForPopup(out bool handled)
    {
        OnClickNegative();
        return handled = true;
    }

    protected override bool InitializeUI()
    {
        var canvas = canvas_base_canvas_!;
        canvas.SetCanvasSortOrder((int)rna.OutGame.Priority.OverPopup);
        title_text_ = canvas.GetText(kTitleTextName);
        content_text_ = canvas.GetText(kContentTextName);
        positive_button_ = canvas.GetButton(kPositiveButtonName);
        positive_button_text_ = canvas.GetText(kPositiveButtonTextName);
        negative_button_ = canvas.GetButton(kNegativeButtonName);
        negative_button_text_ = canvas.GetText(kNegativeButtonTextName);
        // One missing widget fails the whole setup. The fields that were found stay set until
        // PopupBaseTerm clears them.
        return !((object?[])[title_text_, content_text_, positive_button_, positive_button_text_, negative_button_, negative_button_text_])
            .Contains(null);
    }

    protected override void PopupBaseTerm()
    {
        // Has to come before the button fields are cleared, because DetachEvent needs them to
        // unsubscribe.
        DetachEvent();
        title_text_ = content_text_ = positive_button_text_ = negative_button_text_ = null;
        positive_button_ = negative_button_ = null;
    }

    /// <summary>
    /// The results of the single writes are dropped: a null content or a missing label leaves that
    /// one text as it was, and the others are still written.
    /// </summary>
    void SetQuestion(TypeIngame title, string? content)
    {
        SetTitle(AppText.GetText(title));
        SetContent(content);
        SetPositiveButtonContent(AppText.GetText(TypeCommon.e_YesBtn));
        SetNegativeButtonContent(AppText.GetText(TypeCommon.e_NoBtn));
    }

    static bool Write(Text? label, string? text)
    {
        // Null means "leave the label alone" and is reported as false. To blank a label, pass an
        // empty string.
        if (label == null || text == null) return false;
        label.Content = text;
        return true;
    }

    void OnClickPositive() => ClickPositiveButtonEvent?.Invoke();
    void OnClickNegative() => ClickNegativeButtonEvent?.Invoke();
}
