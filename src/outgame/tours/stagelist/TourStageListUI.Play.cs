using apinetwork;
using apinetwork.rules;
using com.data.tour;
using com.outgame.popup.notification;
using com.outgame.tour.common;
using scene;
using static kx.gameplay.language.MessageDefine.TypeTour;

namespace com.outgame.tour.stagelist;

// Into a stage, and back with its result.
public partial class UI
{
    void ArmPlayButton() => _footer.ResetPressCenterButtonAction(OnPressedButtonFooterCenter);

    void OnPressedButtonFooterCenter()
    {
        var tour = _detail!.tourInfo!;
        var status = _store!.CheckClearStatus(Tour.CurrentSelectedIndex);
        if (Entry.IsDayFinish(tour)) TellDayIsOver();
        else if (!Entry.IsNowBeingHeld(tour)) OnPopupReplaceSceneTourTop(e_TourHeadsUpDialog2Title, e_TourHeadsUpDialog2Text);
        else if (status == Store.ClearStatus.NotOpen)
            TourTexts.Tell(
                e_Tour_Stage_Play_Alert_Screen_Not_Been_Released_Title, e_Tour_Stage_Play_Alert_Screen_Not_Been_Released_Detail, ArmPlayButton);
        else if (status == Store.ClearStatus.Clear)
            TourTexts.Tell(
                e_Tour_Stage_Play_Alert_Screen_Already_Cleared_Title, e_Tour_Stage_Play_Alert_Screen_Already_Cleared_Detail, ArmPlayButton);
        // Nothing is recorded for a game that cannot be set up.
        else if (!ActiveSession.System.ingame_gameplay.InitTour(_detail)) com.popup.PopupOpener.TellFailure(ArmPlayButton);
        else StartStage(tour);
    }

    void StartStage(TourInfo tour)
    {
        NotificationController.Current?.CloseSharePopup();
        Entry.WriteLastPlayDays(tour.tourId, tour.todaysTourDates);
        // The mark may be left from an earlier day; the end of this one is still to be shown.
        Entry.WritePlayDayFinish(tour.tourId, false);
        Tour.HasGameResult = true;
        _scroll_view.CanChangedSelectCell = false;
        RunningPlay.Prepare(_detail);
        _com_set.Get<playresult.Manager>(COM.ResultManager)!.StartPlaying();
        RequestReplaceScene(IDs.kTessarunvald);
    }

    /// <param name="tour">As it was on the day of the play.</param>
    /// <param name="standing">The player's standing, with the play counted.</param>
    /// <param name="is_day_finish">Whether that day has ended since.</param>
    void ShowGameResult(TourInfo tour, UserTourInfo? standing, bool is_day_finish, Action on_finished)
    {
        if (_is_skip_result || ActiveSession.System.ingame_result.GetData() is not { } result)
        {
            on_finished();
            return;
        }
        var isCourseCleared = is_day_finish || _store!.IsCourseCleared();
        var banners = NotificationController.Current;
        var player = _com_set.Get<cutin.ResultPlayer>(COM.ResultPlayer)!;
        player.SetCamera(camera_);
        player.Play(
            new(result.shotCount, result.technicalPoint.GetComposite(), result.technicalPointInfos, result), tour.todaysTourDates, result.clearFlg,
            isCourseCleared, is_new_record: isCourseCleared && IsBetterDay(standing),
            Entry.ReadPlayDayFinish(tour.tourId), banners?.GetShareManager(), Finish, () => Entry.WritePlayDayFinish(tour.tourId, true));
        if (!isCourseCleared) return;
        Entry.WriteLastPlayFinishDays(tour.tourId, tour.todaysTourDates);
        Entry.WritePlayDayFinish(tour.tourId, false);

        void Finish()
        {
            if (isCourseCleared && banners?.GetShareManager() != null) banners.OpenSharePopupForTourEnd(result, standing?.ranking ?? 0);
            else result.DisposeCapture();
            on_finished();
        }
    }

    /// <summary>Whether the player's best day is a new one. The first must have earned points.</summary>
    static bool IsBetterDay(UserTourInfo? best) => best is { totalBestTechnicalPoint: > 0 and var points, totalBestShotCount: var shots }
        && (Tour.BeforeTotalBestShotCount == 0
            || TourRules.Order(shots, points).CompareTo(TourRules.Order(Tour.BeforeTotalBestShotCount, Tour.BeforeTotalBestTechnicalPoint)) < 0);
}
