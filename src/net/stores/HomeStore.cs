using apinetwork;
using kx.gameplay.apinetwork;
using static apinetwork.logic.GameStart;

namespace com.data;

/// <summary>Logs in and fetches what the home screen shows, and hands the parts of the answer to the session's states.</summary>
public sealed class HomeStore
{
    public bool IsLoading { get; private set; }
    /// <summary>The tour in the latest answer that named one.</summary>
    public TourBasicInfo? LatestTourBasicInfo { get; private set; }
    /// <summary>The last answer that came.</summary>
    public APIUserHomeGetResponse? response { get; private set; }

    /// <summary>Reports once: the answer, or null when the home request failed. A failed log-in does not stop that request.</summary>
    public void RequestHomeData(bool skipGameStart, Action<APIUserHomeGetResponse?>? onDone)
    {
        IsLoading = true;
        if (skipGameStart) RequestHomeAPI(onDone);
        else GameStart(isLoggedIn =>
        {
            if (!isLoggedIn) RequestHomeAPI(onDone);
            else UpdateVersion(_ =>
            {
                kernel.SceneManager.NotifyUpdateMasterData();
                RequestHomeAPI(onDone);
            });
        });
    }

    public void GameStart(Action<bool>? onDone)
    {
        if (onDone == null) kx.Log.Error(dna.LogChannel.kCOM, "GameStart onDone is null");
        else if (Manager.GetInstance().OfflineMode) onDone(false);
        else new apinetwork.logic.GameStart().GameStartCheck(status =>
        {
            if (status != GameStartStatus.eSuccess) kx.Log.Error(dna.LogChannel.kCOM, "GameStartCheck Error");
            onDone(status == GameStartStatus.eSuccess);
        });
    }

    /// <summary>Brings the texts of the current language up to date.</summary>
    public void UpdateVersion(Action<bool>? onDone)
    {
        if (onDone == null) kx.Log.Error(dna.LogChannel.kCOM, "UpDateVersion onDone is null");
        else update.MasterVersion.UpdateLanguage(onDone);
    }

    public void RequestHomeAPI(Action<APIUserHomeGetResponse?>? onDone)
    {
        new APIUserHomeGet().Send(new(), Finish, _ => Finish(null));

        void Finish(APIUserHomeGetResponse? home)
        {
            if (home != null) Keep(home);
            IsLoading = false;
            onDone?.Invoke(home);
        }
    }

    void Keep(APIUserHomeGetResponse home)
    {
        var session = ActiveSession.System;
        response = home;
        session.user.TodaysEndDateTime = home.todaysEndDateTime;
        session.user.HavingNotReceivedGiftCount = home.unopenedGiftCount;
        if (home.latestTourBasicInfo is { } tour)
        {
            session.single.SetTourStageIdList(tour.soloStageIdList);
            LatestTourBasicInfo = tour;
            session.tour.LatestTourId = tour.tourId;
        }
        session.single.SetWorldRecordInfo(home.courseBestShotMap, home.soloStageInfoList);
        // Lists built before the log-in lack its tables, and these records and tour badges.
        session.single.ClearLists();
        state.User.Identify();
    }
}
