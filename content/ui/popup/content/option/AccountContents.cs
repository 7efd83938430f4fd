/*
 * Lays out the popups for choosing a linking method or a service, for entering a handover code
 * with its password, for choosing a password and for showing both, and one that shows the progress
 * folder. Menu choices are built with MenuRow. The handover popups put their values on cards from
 * Captioned, and what the player types goes through Entry, which sets the length limit and the
 * hiding. Values that are only shown are plain labels in a well.
 */
using com.popup.accountlinkage;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The popups with which an account is linked, unlinked and moved to another device.</summary>
static class AccountContents
{
    /// <summary>
    /// Entry applies this limit to the handover code as well as to the passwords, so lowering it
    /// also shortens the codes that can be typed.
    /// </summary>
    const int LongestPassword = 64;

    /// <summary>
    /// The text sits in a stack of its own so that it can have padding without moving the menu
    /// rows.
    /// </summary>
    [Template(AccountLinkageMethodSelect.PrefabName)]
    public static Node Methods() => PopupStack(SimpleWidth, 12,
        Stack("", SimpleWidth, 0, Paragraph("", TypeEtc.e_AccountLinkageMethodText, Regular(28), 512)).Padded(8, 12),
        MenuRow("BtnInputTakeOver", "key", Palette.Attention, TypeEtc.e_AccountLinkageByCodeBtn, 544),
        MenuRow("BtnFacebook", "facebook-logo", Tone.Blue.Face, TypeEtc.e_Facebook, 544))
        .WithView<PopupAccountLinkageMethodSelectView>();

    [Template(com.popup.share.PopupAccountDisconnect.PrefabName)]
    public static Node Services() => PopupStack(CuteWidth, 12,
        MenuRow("BtnTwitter", "twitter-logo", Palette.Shallows, TypeEtc.e_Twitter, 480),
        MenuRow("BtnFacebook", "facebook-logo", Tone.Blue.Face, TypeEtc.e_Facebook, 480))
        .WithView<PopupAccountDisconnectView>();

    /// <summary>
    /// The code stays readable while it is typed and the password is hidden. The node names
    /// AdministerSentCode and GuestSettingsCode appear again in ShowCode, there on labels.
    /// </summary>
    [Template(AccountLinkageCode.PrefabName)]
    public static Node EnterCode() => PopupStack(CuteWidth, 12,
        Captioned("", TypeOption.e_HandoverCode, Entry("AdministerSentCode", TypeOption.e_HandoverCodeHint, isHidden: false)),
        Captioned("", TypeOption.e_HandoverPassword, Entry("GuestSettingsCode", TypeOption.e_HandoverPasswordHint, isHidden: true)),
        PushButton("HelpButton", TypeOption.e_Option_Help_Title, Tone.OnCream, 240, 72, 26, "question"))
        .WithView<PopupAccountLinkageCodeView>();

    [Template(AccountLinkageCodeIssue.PrefabName)]
    public static Node ChoosePassword() => PopupStack(CuteWidth, 20,
        Paragraph("", TypeOption.e_HandoverChoosePassword, Regular(26), 464),
        Captioned("", TypeOption.e_HandoverPassword, Entry("UserInputCode", TypeOption.e_HandoverPasswordHint, isHidden: true)))
        .WithView<PopupAccountLinkageCodeIssueView>();

    /// <summary>
    /// Here the captions have names too, unlike in EnterCode. The password gets a smaller font and
    /// two lines, as Entry lets it grow to 64 characters; the code has one line in a larger font.
    /// </summary>
    [Template(AccountLinkageCodeIssueResult.PrefabName)]
    public static Node ShowCode() => PopupStack(CuteWidth, 12,
        Captioned("AdministerSentCodeTitle", TypeOption.e_HandoverCode,
            Well("", 440, 84).WithChildren(Label("AdministerSentCode", "", Heavy(36), 412))),
        Captioned("GuestSettingsCodeTitle", TypeOption.e_HandoverPassword,
            Well("", 440, 84).WithChildren(Label("GuestSettingsCode", "", Heavy(28), 412, lines: 2))),
        Paragraph("", TypeOption.e_HandoverEnterBoth, Regular(24), 464))
        .WithView<PopupAccountLinkageCodeIssueResultView>();

    /// <summary>
    /// The folder may take up to three lines of 448 inside a well of 480 by 124.
    /// </summary>
    [Template(ProgressFolder.PrefabName)]
    public static Node ShowProgressFolder() => PopupStack(CuteWidth, 20,
        Paragraph("", TypeOption.e_ProgressFolderText, Regular(26), 464),
        Well("", 480, 124, onCream: true).WithChildren(Label("ProgressFolder", "", Regular(24), 448, lines: 3)))
        .WithView<PopupProgressFolderView>();

    /// <summary>
    /// The name goes to the caption's label and not to the card. The value starts at 54, so one
    /// that is 84 high ends at 138 and leaves 22 of the card's 160 below it.
    /// </summary>
    static RectNode Captioned(string name, TypeOption caption, RectNode value) =>
        Card("", 480, 160, Tone.OnCream).WithChildren(Label(name, caption, Heavy(26).Left, 428).AtTop(12), value.AtTop(54));

    /// <summary>
    /// The limit and the hiding belong to the TextField component that Field puts on its node, so
    /// they can be set only after the node has been made.
    /// </summary>
    static RectNode Entry(string name, TypeOption hint, bool isHidden)
    {
        var field = Field(name, hint, 440);
        field.Get<TextField>().Limit = LongestPassword;
        field.Get<TextField>().Hidden = isHidden;
        return field;
    }
}
