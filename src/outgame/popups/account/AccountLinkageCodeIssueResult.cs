/*
 * Fills two fields with an issued code and its password, and builds the clipboard text from what
 * those fields hold.
 */
using com.gui;
using view;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.accountlinkage;

/// <summary>Shows a transfer code with its password, and copies both on request.</summary>
public sealed class AccountLinkageCodeIssueResult() : ViewContent<PopupAccountLinkageCodeIssueResultView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_backup_self_code_result";
    const string kSeparator = "\u3000:\u3000";

    /// <summary>
    /// Needs the view, so call it from the opener's fill callback, which runs once the content has
    /// loaded.
    /// </summary>
    public void SetCodeResult(string administerSentCode, string userInputCode)
    {
        _view.AdministerSentCode.Content = administerSentCode;
        _view.GuestSettingsCode.Content = userInputCode;
    }

    /// <summary>
    /// Closes all popups, because the form that asked for the password is still open beneath this
    /// one.
    /// </summary>
    public override void NotifyClickNegativeButton() => kernel.Popup.RequestPlayOutAll(null);

    public override void NotifyClickPositiveButton()
    {
        // Gives two lines, each with a field's title, the separator and its content.
        kx.clipboard.Factory.Instantiate().SetString(
            $"{_view.AdministerSentCodeTitle.TextMessageInfo}{kSeparator}{_view.AdministerSentCode.Content}\n"
            + $"{_view.GuestSettingsCodeTitle.TextMessageInfo}{kSeparator}{_view.GuestSettingsCode.Content}");
        PopupMessage.Open(TypeEtc.e_InheritanceCodeIssueDialogTitle, TypeOption.e_HandoverCopied);
    }
}
