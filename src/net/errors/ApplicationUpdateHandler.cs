using apinetwork.enums;
using Qon.Library.Review;
using rna.zarvoserver;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeMaintenance;

namespace com.error;

/// <summary>Offers or demands an update of the program.</summary>
public sealed class ApplicationUpdateHandler : Component
{
    /// <summary>The action runs at once without an update, after "continue" for an optional one, and never for a forced one.</summary>
    public bool OpenDialog(Status.ApplicationVersion appVersion, Action? afterHandled)
    {
        // Without a store the player has to get the new version elsewhere.
        var update = Requestor.HasStorePage
            ? new ErrorDialog.Choice(TypeCommon.e_CommonUpdateBtn, () => RedirectToStoreForUpdate(), Closes: false)
            : new(TypeCommon.e_Common_Screen_Ok, () => Zarvo.Engine.App.Quit());
        switch ((AppVersionStatusType)appVersion.Type)
        {
            case AppVersionStatusType.ForceUpdate:
                return ErrorDialog.Open(e_ForceUpdateTitle, e_ForceUpdateText, update);
            case AppVersionStatusType.OptionalUpdate when Requestor.HasStorePage:
                return ErrorDialog.Open(
                    e_OptionalUpdateTitle, e_OptionalUpdateText, update, new(TypeCommon.e_CommonContinue, afterHandled));
            default:
                afterHandled?.Invoke();
                return true;
        }
    }

    /// <summary>False for a store address that is not https.</summary>
    public bool RedirectToStoreForUpdate() => Requestor.OpenStorePage();
}
