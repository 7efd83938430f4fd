/*
 * Slides in a banner that offers to share a play, and slides it out by its close button, after
 * sharing or when its time is up. Both open methods go through OpenShare, and only if it accepts
 * do they initialize the share manager with the parameters of their case. ProcessShare runs the
 * countdown from CanvasProcess. The capture is released by whichever closes last, the banner or
 * the share popup, and at the latest by PopupBaseTerm.
 */
using com.outgame.gui;
using com.outgame.share;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using Result = dna.ingame.Result;

namespace com.popup.notification;

// The banner that offers to share the capture of a play. It holds the capture until neither it nor the share popup needs it.
public partial class PopupNotification
{
    public const int SharePopCloseWaitSec = 60;

    readonly AnimationPlayer _shareAnimationPlayer = new();
    ShareManager? _shareManager;
    Result? _ingameResult;
    bool _isShareNotificationOpen;
    float _shareSecondsLeft;

    /// <summary>Nothing is shown for a play without a capture.</summary>
    public void ShareOpenForNewRecord(ShareManager shareManager, Result? ingameResult, int shotCount, int technicalPoint)
    {
        if (ingameResult?.ValidCapture() == true && OpenShare(shareManager, ingameResult, TypeEtc.e_SingleStageSelectShareBtn))
            shareManager.Initialize(new ShareManager.NewRecordShareParam(ingameResult, shotCount, technicalPoint));
    }

    public void ShareOpenForTourEnd(ShareManager shareManager, Result? ingameResult, int ranking)
    {
        if (OpenShare(shareManager, ingameResult, TypeEtc.e_TourTopShareBtn))
            shareManager.Initialize(new ShareManager.TourFinishedShareParam(ingameResult, ranking));
    }

    public void OnShareNotificationClose()
    {
        // The close button, the countdown and the share callback can each call this for the same
        // banner. The flag lets the first one through, so the closing animation does not play
        // twice.
        if (!_isShareNotificationOpen) return;
        _isShareNotificationOpen = false;
        _shareAnimationPlayer.Play(CloseTriggerName);
        // An open share popup still uses the capture; its OnPostShareClose callback then releases
        // it.
        if (_shareManager?.IsPopupShareOpen() != true) ReleaseCapture();
        ResetButtonControl();
    }

    bool InitializeShare(PopupNotificationUIComponent view)
    {
        view.ButtonShare.Clicked += OnPressedShare;
        view.ButtonShareClose.Clicked += OnShareNotificationClose;
        return _shareAnimationPlayer.SetAnimator(view.ShareAnimator);
    }

    void ProcessShare()
    {
        if (_isShareNotificationOpen)
        {
            // The time also runs while the share popup is open, so the banner may slide away
            // beneath it.
            _shareSecondsLeft -= Time.Step;
            if (_shareSecondsLeft <= 0) OnShareNotificationClose();
        }
    }

    bool OpenShare(ShareManager shareManager, Result? result, TypeEtc text)
    {
        // Refusing a second offer while the banner shows keeps _ingameResult from being
        // overwritten before its capture is released.
        if (_view == null || _isShareNotificationOpen) return false;
        _isShareNotificationOpen = true;
        _shareSecondsLeft = SharePopCloseWaitSec;
        _shareManager = shareManager;
        _ingameResult = result;
        _view.ShareText.SetTextId(TypeDefine.e_Etc, (int)text);
        canvas_base_canvas_!.SetVisible(true);
        _shareAnimationPlayer.Play(OpenTriggerName);
        return true;
    }

    void OnPressedShare()
    {
        // The banner that slides away has released the capture.
        if (!_isShareNotificationOpen)
        {
            ResetButtonControl();
            return;
        }
        _shareManager!.OnPressedShare();
        _shareManager.OnPostShareExecuted = OnShareNotificationClose;
        _shareManager.OnPostShareClose = () =>
        {
            // If the popup closes first, the flag is still true and the banner's own close
            // releases the capture later.
            if (!_isShareNotificationOpen) ReleaseCapture();
        };
    }

    void ReleaseCapture()
    {
        // Clearing the field makes a repeated call do nothing.
        _ingameResult?.DisposeCapture();
        _ingameResult = null;
    }
}
