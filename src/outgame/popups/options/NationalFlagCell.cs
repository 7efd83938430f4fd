/*
 * Copies the template, fills in the flag and name of one country, and turns a tap into
 * ClickChoosingButtonEvent with the country id. NationalFlag listens and calls PlaySelected to
 * move the mark.
 */
using dna.database;
using view.popup.option;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.popup.option;

/// <summary>One country in the list of flags: a copy of the template cell, beside it.</summary>
public sealed class NationalFlagCell
{
    readonly OptionNationalFlagCellView _view;

    public NationalFlagCell(MCountry country, OptionNationalFlagCellView template)
    {
        _view = template.Node.Copy().Get<OptionNationalFlagCellView>();
        _view.Node.Active = true;
        _view.national_flag_view.SetId(country.countryId);
        _view.country_name.SetTextId(e_Profile, country.nameTextId);
        // The event is read at the tap, so a handler added after construction, as NationalFlag
        // does, is still reached.
        _view.choose_button.Clicked += () => ClickChoosingButtonEvent?.Invoke(country.countryId);
    }

    public event Action<int>? ClickChoosingButtonEvent;

    public void MoveToFront() => _view.Node.Index = 0;
    public void PlaySelected(bool selected) => _view.selected_animator.Trigger(selected ? "ui_in" : "ui_out");
}
