using com.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace com.popup.accountlinkage;

/// <summary>
/// Says how the progress gets to another device when no server is joined: in the data folder. A transfer code would be known only to the
/// server inside this program.
/// </summary>
public sealed class ProgressFolder() : ViewContent<PopupProgressFolderView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/option/content_progress_folder";

    public static void Open() => PopupOpener.Cute<ProgressFolder>(
        TypeEtc.e_InheritanceCodeIssueDialogTitle, TypeOption.e_ProgressFolderCopyBtn, TypeCommon.e_Common_Screen_Close);

    public override void NotifyClickNegativeButton() => kernel.Popup.RequestPlayOut();

    public override void NotifyClickPositiveButton()
    {
        kx.clipboard.Factory.Instantiate().SetString(Folders.Data);
        PopupMessage.Open(TypeEtc.e_InheritanceCodeIssueDialogTitle, TypeOption.e_HandoverCopied);
    }

    protected override void InitializeView(PopupProgressFolderView view) => view.ProgressFolder.Content = Folders.Data;
}
