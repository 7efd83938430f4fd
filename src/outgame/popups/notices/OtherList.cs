/*
 * Builds the menu of legal pages as rows for MenuContent. CreateRows keeps the entries permitted
 * for the device's country, and a tap leads through OpenPage to a template that shows the title
 * and body.
 */
using view;
using static com.applicationtext.ApplicationText;
using static com.device.DeviceLocale;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.other;

/// <summary>The menu of legal texts. Three of them concern only Japan.</summary>
public sealed class List : MenuContent
{
    /// <summary>
    /// Both runs of text ids must follow the order of MenuList: TradingLaw is 3, so its title is
    /// kFirstTitle + 3 and its body kFirstBody + 3.
    /// </summary>
    const int kFirstTitle = (int)TypeOption.e_TermsOfServiceTitle, kFirstBody = (int)TypeOption.e_TermsOfServiceTextAndroid;

    public enum MenuList { TermsOfService, Privacy, CurrencyGuidelines, TradingLaw, SettlementLaw, Max }

    public static TextMessage GetText(MenuList entry) => new(e_Option, kFirstTitle + (int)entry);
    public static void OpenPage(MenuList entry) => Template.Open(e_Option, GetText(entry).TextId, kFirstBody + (int)entry);

    /// <summary>
    /// Entries below CurrencyGuidelines, 0 and 1, show in every country; 2 to 4 need JP.
    /// </summary>
    public static bool IsEnabledMenuByCountryCode(MenuList entry, CountryCode code) => entry < MenuList.CurrencyGuidelines || code == CountryCode.JP;

    protected override IEnumerable<PopupOptionTableViewData> CreateRows()
    {
        var country = new device.DeviceLocale().GetCountryCode();
        return Enum.GetValues<MenuList>().Where(entry => entry != MenuList.Max && IsEnabledMenuByCountryCode(entry, country))
            .Select(entry => new PopupOptionTableViewData(GetText(entry), () => OpenPage(entry)));
    }
}
