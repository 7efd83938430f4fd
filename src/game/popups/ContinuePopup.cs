using com.hud.component;
using static kx.gameplay.language.MessageDefine;

namespace com.ingame.hud.popup;

/// <summary>Offers a player without lives to go on for a video or for gems, to start over, or to give up. It decides nothing.</summary>
public class Continue : HudContent
{
    const string kPriceTextName = "recovery_all/ruby_root/number";
    const string kContinueWithAdButtonName = "recovery_one", kContinueWithGemButtonName = "recovery_all";
    const string kCancelButtonName = "negative_btn", kRetryButtonName = "retry_btn";

    Text? price_text_;
    Button? continue_ads_button_, retry_button_;

    /// <summary>True for a continue with gems.</summary>
    public event Action<bool>? ClickContinueEvent;
    public event Action? ClickCancelEvent, ClickRetryEvent;

    public bool SetPrice(int price) => price >= 0 && price_text_?.SetContent($"{price}") == true;
    public bool SetEnableAds(bool enabled) => continue_ads_button_?.SetInteractable(enabled) ?? false;
    public void ShowRetry(bool isPossible) => retry_button_?.SetActive(isPossible);

    protected override string GetContentResourcePath() => "ui/popup/content/tessarunvald/content_continue";

    /// <summary>Swallows the back key: the player has to choose.</summary>
    protected override bool HandleBackKeyForPopup(out bool handled) => handled = true;

    protected override void SetupWidgets(com.hud.Canvas canvas)
    {
        price_text_ = canvas.SetupText(kPriceTextName, TypeDefine.e_None, -1, "0");
        continue_ads_button_ = AddButton(kContinueWithAdButtonName, OnClickAdvertisement);
        AddButton(kContinueWithGemButtonName, () => ClickContinueEvent?.Invoke(true));
        AddButton(kCancelButtonName, () => ClickCancelEvent?.Invoke());
        retry_button_ = AddButton(kRetryButtonName, () => ClickRetryEvent?.Invoke());
    }

    void OnClickAdvertisement()
    {
        continue_ads_button_!.PlayAnimation("Pressed");
        ClickContinueEvent?.Invoke(false);
    }
}
