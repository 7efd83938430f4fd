/*
 * Passes offers to share a play on to the notification popup, together with the share manager that
 * BeforeLoad creates beside it.
 */
using com.gui;
using com.outgame.share;

namespace com.outgame.popup.notification;

// The offers to share a play.
public partial class NotificationController
{
    const string kNoPopup = "OpenSharePopup error ! notificationPop_ is null";

    ShareManager shareManager_ = null!;

    public ShareManager GetShareManager() => shareManager_;

    public void OpenSharePopupForNewRecord(dna.ingame.Result? ingameResult, int shotCount, int technicalPoint)
    {
        // A missing popup is logged and the call then does nothing. The field is null until
        // BeforeLoad has run and again after Term.
        if (notificationPop_ == null) UiLog.Error(kNoPopup);
        notificationPop_?.ShareOpenForNewRecord(shareManager_, ingameResult, shotCount, technicalPoint);
    }

    public void OpenSharePopupForTourEnd(dna.ingame.Result? ingameResult, int ranking)
    {
        if (notificationPop_ == null) UiLog.Error(kNoPopup);
        notificationPop_?.ShareOpenForTourEnd(shareManager_, ingameResult, ranking);
    }

    public void CloseSharePopup() => notificationPop_?.OnShareNotificationClose();
}
