/*
 * Shows the gem total and keeps it current while the popup lives: InitializeView subscribes to the
 * user's money event and TermContent unsubscribes. The country code of the device decides which
 * legal buttons are visible.
 */
using apinetwork;
using view.outgame.popup.gem;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using LegalText = com.popup.other.List.MenuList;

namespace com.popup.gem;

/// <summary>Shows how many gems the player has, and in Japan the legal texts about them.</summary>
public sealed class Gem() : ViewContent<GemPopComponent>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/gem/content_gem";

    /// <summary>
    /// Kept so that TermContent unsubscribes from the very object that was subscribed to, even if
    /// ActiveSession.User has changed since.
    /// </summary>
    state.User? _stateUser;
    Action? _onClose;

    public static void Open() => OpenUntilClosed(null);
    public static void OpenUntilClosed(Action? onClose) => PopupOpener.Simple<Gem>(TypeGem.e_PurchaseRubyTitle, (_, gem) => gem.SetOnClose(onClose));

    public void SetOnClose(Action? onClose) => _onClose = onClose;

    public override void NotifyCompletedPlayOut()
    {
        _onClose?.Invoke();
        // Cleared so that a repeated notice cannot run the action twice.
        _onClose = null;
    }

    protected override void InitializeView(GemPopComponent view)
    {
        view.HistoryBtn.Clicked += () => PopupOpener.Simple<GemDetail>(TypeGem.e_GemDetailTitle);
        var country = new device.DeviceLocale().GetCountryCode();
        foreach (var (button, text) in new[]
            { (view.LeftBtn, LegalText.CurrencyGuidelines), (view.CenterBtn, LegalText.TradingLaw), (view.RightBtn, LegalText.SettlementLaw) })
        {
            button.Node.Active = other.List.IsEnabledMenuByCountryCode(text, country);
            button.Clicked += () => other.List.OpenPage(text);
        }
        _stateUser = ActiveSession.User;
        _stateUser.UpdateMoneyData += UpdateText;
        // Fills the label at once, without waiting for the first change.
        UpdateText();
    }

    protected override bool SetOrientationForFrame(ScreenOrientation orientation) => FitHeightTo(orientation);

    protected override void TermContent()
    {
        // Otherwise the user's event would keep this popup alive and call UpdateText after its
        // end. The field is null if InitializeView never ran.
        _stateUser?.UpdateMoneyData -= UpdateText;
        _stateUser = null;
        _onClose = null;
    }

    void UpdateText()
    {
        _stateUser!.GetGem(out var total, out _, out _);
        _view.GemNumber.Content = $"{total}";
    }
}
