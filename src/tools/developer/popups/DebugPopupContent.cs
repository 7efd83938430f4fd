using Zarvo.Engine;

/// <summary>The text and the button of a <see cref="DebugPopup"/>.</summary>
public sealed class DebugPopupContent : com.popup.ContentBase
{
    public const string kPrefabName = "work/sample/DebugPopupSystem/debug_popup_content_root";
    public const string kTextName = "debug_popup_content_text", kButtonName = "debug_popup_content_button";

    Text? content_text_;
    Button? content_button_;
    /// <summary>The text that waits to be shown.</summary>
    string? set_text_value_;

    public Action? on_button_click_ { get; set; }

    public void SetText(string text) => set_text_value_ = text;

    protected override bool BeforeLoad()
    {
        prefab_path_ = kPrefabName;
        return true;
    }

    protected override bool LoadRequest() => InternalLoadRequest();
    protected override bool WaitLoading() => InternalWaitLoading();

    protected override bool AfterLoad()
    {
        if (!instance_!.TryFindAny(kTextName, out content_text_) || !instance_.TryFindAny(kButtonName, out content_button_)) return false;
        content_button_.Clicked += () => on_button_click_?.Invoke();
        return true;
    }

    protected override void Process()
    {
        if (set_text_value_ != null)
        {
            content_text_!.Content = set_text_value_;
            set_text_value_ = null;
        }
    }

    protected override void Term()
    {
        content_button_?.RemoveListeners();
        on_button_click_ = null;
        content_text_ = null;
        content_button_ = null;
        InternalTerm();
    }
}
