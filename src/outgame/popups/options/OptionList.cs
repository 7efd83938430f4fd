/*
 * Builds the option menu from kEntries and opens what belongs to a tapped row. Icons are requested
 * in BeforeLoadContent, WaitLoadingContent reports when they are done, and CreateRows then takes
 * the sprites from _icons for the rows that MenuContent shows. Choose dispatches the tap, and
 * TermContent releases the icons and the opener's callback.
 */
using com.hud.popup;
using kx.gameplay.language;
using kx.resource;
using Qon.Library.Platform;
using view;
using Zarvo.Engine;
using static com.applicationtext.ApplicationText;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.popup.option;

/// <summary>The option menu.</summary>
public sealed class List : MenuContent
{
    public const string kIconFolder = "ui/popup/option/";

    /// <summary>
    /// Indexed by MenuList, so the entries must stand in the enum's order and be as many as its
    /// values before Max: Help is 1 and takes option_icon_help. _icons is filled in the same order.
    /// </summary>
    static readonly (string Icon, TextMessage Text)[] kEntries =
    [
        ("option_icon_system", TypeOption.e_Option_System_Title), ("option_icon_help", TypeOption.e_Option_Help_Title),
        ("icon_backup", TypeEtc.e_AccountLinkageDialogHTitle), ("icon_backup_release", TypeOption.e_AccountCooperationCancellation),
        ("icon_inheritance", TypeEtc.e_InheritanceCodeIssueDialogTitle), ("option_icon_back", TypeOption.e_Option_Return_Title),
        ("option_icon_other", TypeOption.e_OptionOtherTitle), ("option_icon_credit", TypeOption.e_OptionCreditTitle),
        ("option_icon_support", TypeCommon.e_CommonLicenseTitle),
    ];

    Instance<Sprite>?[] _icons = [];

    public enum MenuList { SystemSettings, Help, Account, AccountDisconnect, AccountCodeIssue, Title, Other, Credit, License, Max }

    /// <summary>Asks the opener for the title screen; its argument closes this menu.</summary>
    public Action<Action>? OnRequestReplaceSceneToTitle { get; set; }

    public static void Open(Action<Action>? onRequestReplaceSceneToTitle) =>
        PopupOpener.Simple<List>(TypeOption.e_Option_Title, (_, menu) => menu.OnRequestReplaceSceneToTitle = onRequestReplaceSceneToTitle);

    public static TextMessage GetText(MenuList entry) => kEntries[(int)entry].Text;

    /// <summary>
    /// Indexes _icons by entry, so it must run between BeforeLoadContent and TermContent, while the
    /// array is filled. An icon without an asset gives a null sprite, and the row then shows its
    /// text only.
    /// </summary>
    protected override IEnumerable<PopupOptionTableViewData> CreateRows() =>
        from entry in Enumerable.Range(0, (int)MenuList.Max)
        where IsUseful((MenuList)entry)
        select new PopupOptionTableViewData(
            GetText((MenuList)entry), () => Choose((MenuList)entry), _icons[entry]?.resource_object?.asset as Sprite);

    protected override bool BeforeLoadContent()
    {
        _icons = [.. kEntries.Select(entry => Api.LoadRequest<Sprite>(kIconFolder + entry.Icon, ResourceErrorAction.Title, null))];
        return true;
    }

    /// <summary>
    /// Finished means not pending: a null icon passes as well as one whose load_finish is true, so
    /// a missing instance cannot hold the menu back.
    /// </summary>
    protected override bool WaitLoadingContent() => _icons.All(icon => icon is not { load_finish: false });

    protected override void TermContent()
    {
        foreach (var icon in _icons) Api.DisposeInstance(icon);
        _icons = [];
        OnRequestReplaceSceneToTitle = null;
    }

    /// <summary>
    /// Account needs Facebook to be configured, and AccountDisconnect asks its own popup; an entry
    /// added later shows unless it gets a case here.
    /// </summary>
    static bool IsUseful(MenuList entry) => entry switch
    {
        MenuList.Account => ServiceCreator.IsConfigured(ServiceType.Facebook),
        MenuList.AccountDisconnect => share.PopupAccountDisconnect.IsUseful,
        _ => true,
    };

    void Choose(MenuList entry)
    {
        var title = GetText(entry);
        switch (entry)
        {
            case MenuList.SystemSettings: PopupOpener.Simple<SystemSettings>(title); break;
            case MenuList.Help: PopupOpener.Simple<help.List>(title); break;
            case MenuList.Account: accountbackup.FacebookBackup.Ask(); break;
            case MenuList.AccountDisconnect: share.PopupAccountDisconnect.Open(); break;
            // The guarded case must stand before the plain one: with no joined server the progress
            // folder opens, otherwise the popup that issues the code.
            case MenuList.AccountCodeIssue when apinetwork.Define.JoinedServer == null: accountlinkage.ProgressFolder.Open(); break;
            case MenuList.AccountCodeIssue:
                PopupOpener.Cute<accountlinkage.AccountLinkageCodeIssue>(title, TypeOption.e_IssuingHandoverIDBtn, PopupOpener.Cancel);
                break;
            // Without a callback the guard fails and the tap ends in default, which only resets
            // the buttons.
            case MenuList.Title when OnRequestReplaceSceneToTitle != null: OnRequestReplaceSceneToTitle(() => kernel.Popup.RequestPlayOut()); break;
            case MenuList.Other: PopupOpener.Simple<other.List>(title); break;
            case MenuList.Credit:
                kernel.Popup.RequestPlayIn<credit.Credit>(FrameType.Separate, HeaderType.Separate, (popup, _) => popup.Header!.SetTitle(title));
                break;
            case MenuList.License:
                other.Template.Open(e_Common, title.TextId, (int)TypeCommon.e_CommonLicense, AppText.GetText(TypeCommon.e_CommonLicenseText));
                break;
            default: kernel.SceneManager.ResetButtonControl(); break;
        }
    }
}
