/*
 * Passes a tour stage's result to a child store, which posts it, and turns the store's callbacks
 * into a state that can be polled. AddChildPhaseForResult must have made the store and one of the
 * two setters must have chosen the source before RequestSending runs. The callbacks then fill
 * _receivedCode, which WaitForSending reads.
 */
using apinetwork;
using com.data.tour;

namespace com.result;

/// <summary>Sends the result of a tour stage: a fresh one, or the one stored on the device.</summary>
public sealed class TourResult : Result
{
    data.tour.Result? _tourResult;
    dna.ingame.Result? _result;
    TourResultData _tourData;
    bool _isLocal;
    /// <summary>The status that the request ended with; null while it runs.</summary>
    int? _receivedCode;

    /// <summary>
    /// Loads nothing, so true does not mean that a result is stored; RequestSending finds that out.
    /// </summary>
    public bool SetDataFromLocalCache()
    {
        if (!IsInitialized()) return false;
        _isLocal = true;
        return _isLocal;
    }

    /// <summary>Sets a fresh result. That of a cleared stage is sent with its replay.</summary>
    public bool SetData(APITourStageDetailGetResponse? response, dna.ingame.Result? result)
    {
        if (!IsInitialized() || result == null || response is not { tourInfo: { } tour, userTourInfo: { } user, userTourDatesResultInfo: { } day })
            return false;
        _tourData = new() { tourId = tour.tourId, tourStageId = user.nextTourStageId, tourDates = day.tourDates, clearFlag = result.clearFlg };
        _result = result;
        _isLocal = false;
        var state = ActiveSession.System.tour;
        state.LatestTourId = tour.tourId;
        state.PlayingTourStageId = user.nextTourStageId;
        state.PlayingTourDates = day.tourDates;
        return true;
    }

    /// <summary>A stored result of a day that is over is dropped.</summary>
    public bool CheckTodayTourDates(int tourDates, out bool isToday)
    {
        // A day before today's gives false here but true as the return value, which only tells
        // that the check could be made.
        isToday = IsInitialized() && _tourResult!.CheckTodayTourDates(tourDates);
        return IsInitialized();
    }

    public bool ResetLocalData()
    {
        if (IsInitialized()) _tourResult!.ResetLocalData();
        return IsInitialized();
    }

    protected override bool RequestSending()
    {
        // Must come before the sending, since the last branch below sets the code at once and a
        // later reset would leave the wait endless.
        _receivedCode = null;
        if (!_isLocal && _result == null)
        {
            kx.Log.Error(dna.LogChannel.kCOM, "The single result not set");
            return false;
        }
        if (!_isLocal) _tourResult!.SaveInGameResult(_result, _tourData, OnSuccessSavingTourResult, OnFailedSavingTourResult, false);
        else if (_tourResult!.HasLocalData()) _tourResult.SaveInGameResultFromLocalData(OnSuccessSavingTourResult, OnFailedSavingTourResult, false);
        else OnSuccessSavingTourResult();
        return true;
    }

    protected override bool WaitForSending(out bool completed, out int errorCode)
    {
        // A failure completes too, so errorCode means something only once this is true.
        completed = _receivedCode != null;
        errorCode = _receivedCode ?? kNoneErrorCode;
        return true;
    }

    protected override int GetCapacityChildForResult() => 1;
    protected override bool AddChildPhaseForResult() => (_tourResult = AddChild<data.tour.Result>(0)) != null;

    protected override void TermForResult()
    {
        _tourResult = null;
        _result = null;
    }

    void OnSuccessSavingTourResult() => _receivedCode = kNoneErrorCode;
    void OnFailedSavingTourResult(int status) => _receivedCode = status;
}
