using apinetwork;

namespace com.outgame.tour.top;

/// <summary>What one page of the tour top shows. The next page is that of the newer tour.</summary>
/// <param name="PageIndex">0 for the latest tour, and counting up into the past.</param>
public sealed record PickupData(
    bool HasNextPage, bool HasPrevPage, int PageIndex, TourInfo TourInfo, UserTourInfo UserTourInfo,
    List<TourMissionBadgeInfo>? TourMissionBadgeInfoList);

/// <summary>Fetches tours one at a time, from the latest backwards, and keeps every answer while the scene lives.</summary>
public class Store : Component
{
    public const int MaxPageIndex = 2;

    /// <summary>By tour id, the latest tour first.</summary>
    readonly OrderedDictionary<int, PickupData> _pickupDataDic = [];
    int _current_tour_id;

    PickupData? Current => _pickupDataDic.GetValueOrDefault(_current_tour_id);

    public bool HasNextPage() => Current is { HasNextPage: true };
    public bool HasPrevPage() => Current is { HasPrevPage: true };

    /// <summary>A tour that was fetched before is answered at once.</summary>
    public void FetchTourInfo(int tour_id, Action<PickupData> on_success, Action? on_failed)
    {
        _current_tour_id = tour_id;
        if (Current is { } known) Answer(known);
        else new APITourTopGet().Send(new() { tourId = tour_id }, Keep, _ => on_failed?.Invoke());

        void Keep(APITourTopGetResponse response)
        {
            if (response.tourInfo is not { } tour)
            {
                on_failed?.Invoke();
                return;
            }
            var index = _pickupDataDic.Count;
            _pickupDataDic.TryAdd(tour_id, new(
                index > 0, tour.prevTourId != 0 && index < MaxPageIndex, index, tour, response.userTourInfo ?? new(),
                response.tourMissionBadgeInfoList));
            Answer(_pickupDataDic[tour_id]);
        }

        void Answer(PickupData page)
        {
            ActiveSession.System.tour.LastTourInfo = page.TourInfo;
            on_success(page);
        }
    }

    // Without such a page these three do nothing.
    public void FetchNextTourInfo(Action<PickupData> on_success, Action? on_failed)
    {
        if (HasNextPage()) FetchTourInfo(_pickupDataDic.GetAt(Current!.PageIndex - 1).Key, on_success, on_failed);
    }

    public void FetchPrevTourInfo(Action<PickupData> on_success, Action? on_failed)
    {
        if (HasPrevPage()) FetchTourInfo(Current!.TourInfo.prevTourId, on_success, on_failed);
    }

    public void FetchLatestTourInfo(Action<PickupData> on_success, Action? on_failed)
    {
        if (_pickupDataDic.Count > 0) FetchTourInfo(_pickupDataDic.GetAt(0).Key, on_success, on_failed);
    }

    protected override void Term() => _pickupDataDic.Clear();
}
