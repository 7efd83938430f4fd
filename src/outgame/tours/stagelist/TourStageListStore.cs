using apinetwork;

namespace com.outgame.tour.stagelist;

/// <summary>Fetches today's stages of a tour, and tells how far the player has come.</summary>
public class Store
{
    public enum ClearStatus { Clear, Next, NotOpen }

    APITourStageDetailGetResponse? _response;

    /// <summary>Stages are played in order, so this is also the index of the next one. Null without an answer.</summary>
    int? PlayedCount => _response?.userTourDatesResultInfo?.userTourDatesStageResultInfoList?.Count;

    public void FetchStageDetail(int tour_id, Action<APITourStageDetailGetResponse> on_success, Action? on_failed) =>
        new APITourStageDetailGet().Send(new() { tourId = tour_id }, response => on_success(_response = response), _ => on_failed?.Invoke());

    /// <summary>Whether all of today's stages have been played.</summary>
    public bool IsCourseCleared() => PlayedCount >= _response?.tourStageInfoList?.Count;

    public ClearStatus CheckClearStatus(int play_index) =>
        play_index == PlayedCount ? ClearStatus.Next : play_index < PlayedCount ? ClearStatus.Clear : ClearStatus.NotOpen;
}
