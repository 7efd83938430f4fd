using com.popup.accountlinkage;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The popups with which an account is linked, unlinked and moved to another device.</summary>
static class AccountContents
{
    const int LongestPassword = 64;

    [Template(AccountLinkageMethodSelect.PrefabName)]
    public static Node Methods() => PopupStack(SimpleWidth, 12,
        Stack("", SimpleWidth, 0, Paragraph("", (e_Etc, 303), Regular(28), 512)).Padded(8, 12),
        MenuRow("BtnInputTakeOver", "key", Palette.Attention, (e_Etc, 304), 544),
        MenuRow("BtnFacebook", "facebook-logo", Tone.Blue.Face, (e_Etc, 636), 544))
        .WithView<PopupAccountLinkageMethodSelectView>();

    [Template(com.popup.share.PopupAccountDisconnect.PrefabName)]
    public static Node Services() => PopupStack(CuteWidth, 12,
        MenuRow("BtnTwitter", "twitter-logo", Palette.Shallows, (e_Etc, 635), 480),
        MenuRow("BtnFacebook", "facebook-logo", Tone.Blue.Face, (e_Etc, 636), 480))
        .WithView<PopupAccountDisconnectView>();

    [Template(AccountLinkageCode.PrefabName)]
    public static Node EnterCode() => PopupStack(CuteWidth, 12,
        Captioned("", 802, Entry("AdministerSentCode", 805, isHidden: false)), Captioned("", 803, Entry("GuestSettingsCode", 806, isHidden: true)),
        PushButton("HelpButton", (e_Option, 105), Tone.OnCream, 240, 72, 26, "question"))
        .WithView<PopupAccountLinkageCodeView>();

    [Template(AccountLinkageCodeIssue.PrefabName)]
    public static Node ChoosePassword() => PopupStack(CuteWidth, 20,
        Paragraph("", (e_Option, 821), Regular(26), 464), Captioned("", 803, Entry("UserInputCode", 806, isHidden: true)))
        .WithView<PopupAccountLinkageCodeIssueView>();

    [Template(AccountLinkageCodeIssueResult.PrefabName)]
    public static Node ShowCode() => PopupStack(CuteWidth, 12,
        Captioned("AdministerSentCodeTitle", 802, Well("", 440, 84).WithChildren(Label("AdministerSentCode", "", Heavy(36), 412))),
        Captioned("GuestSettingsCodeTitle", 803, Well("", 440, 84).WithChildren(Label("GuestSettingsCode", "", Heavy(28), 412, lines: 2))),
        Paragraph("", (e_Option, 822), Regular(24), 464))
        .WithView<PopupAccountLinkageCodeIssueResultView>();

    static RectNode Captioned(string name, int caption, RectNode value) =>
        Card("", 480, 160, Tone.OnCream).WithChildren(Label(name, (e_Option, caption), Heavy(26).Left, 428).AtTop(12), value.AtTop(54));

    static RectNode Entry(string name, int hint, bool isHidden)
    {
        var field = Field(name, (e_Option, hint), 440);
        field.Get<TextField>().Limit = LongestPassword;
        field.Get<TextField>().Hidden = isHidden;
        return field;
    }
}
