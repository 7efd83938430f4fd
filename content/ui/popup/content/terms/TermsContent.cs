/*
 * Lays out a scrolling legal text with a decline and an accept button in the footer. Inset sizes
 * the text table, and Renamed turns its bar, named after the table with _bar added, into
 * Scrollbar. Only the decline button is given the negative sound role.
 */
using view.terms;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;
using Role = com.hud.ButtonAttribute.Attribute;

namespace Zarvo.Content;

/// <summary>A legal text above the buttons that decline and accept it.</summary>
static class TermsContent
{
    [Template(com.popup.terms.Terms.PrefabName)]
    public static Node Make() => PopupBody(SimpleWidth, 520, TextTable("ViewController", SimpleWidth, 0).Inset(0, 24, 0, 24))
        .WithFooter(136,
            PushButton("NotAccept", TypeTitle.e_TermsDeclineBtn, Tone.White, 216).Sounds(Role.Negative).AtLeft(24),
            PushButton("Accept", TypeTitle.e_TermsAcceptBtn, Tone.Green, 312).AtRight(24))
        .Renamed(("ViewController_bar", "Scrollbar"))
        .WithView<COMPopupTermsView>();
}
