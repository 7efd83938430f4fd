using database.table;
using view.popup.option;

namespace com.popup.option;

/// <summary>Lists the flags of all countries, of which the player picks one.</summary>
public sealed class NationalFlag() : ViewContent<OptionNationalFlagPopupView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_select_country";
    public const int kNoneSelectedId = -1;

    readonly Dictionary<int, NationalFlagCell> cells_ = [];
    int selectedCountryId_ = kNoneSelectedId;

    /// <summary>Raised with the selected country when the player confirms.</summary>
    public event Action<int>? ClickDecideButton;

    /// <summary>Marks the flag that is chosen so far, and puts it first.</summary>
    public void SetChosen(int countryId)
    {
        cells_.GetValueOrDefault(countryId)?.MoveToFront();
        PlaySelected(countryId);
    }

    public override void NotifyClickPositiveButton()
    {
        ClickDecideButton?.Invoke(selectedCountryId_);
        kernel.Popup.RequestPlayOut();
    }

    protected override void InitializeView(OptionNationalFlagPopupView view)
    {
        foreach (var country in MCountryData.GetMCountryData().GetDNAInfoDict().Values)
            (cells_[country.countryId] = new(country, view.TemplateCellView)).ClickChoosingButtonEvent += PlaySelected;
    }

    protected override void TermContent() => ClickDecideButton = null;

    // The player's present country may have no row.
    void PlaySelected(int countryId)
    {
        kernel.SceneManager.ResetButtonControl();
        if (countryId == selectedCountryId_) return;
        cells_.GetValueOrDefault(selectedCountryId_)?.PlaySelected(false);
        cells_.GetValueOrDefault(selectedCountryId_ = countryId)?.PlaySelected(true);
    }
}
