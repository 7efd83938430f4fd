/*
 * Fetches the tour pages, keeps one Pickup for each page index and swaps the one on screen. The
 * first page is requested from CanvasProcess; later ones come through TransitionTo, where
 * fetching, loading and playing in follow each other by callbacks.
 * _is_playing_transition_animation shuts out a further turn until the new page is in.
 */
using com.outgame.basic;

namespace com.outgame.tour.top;

// Loading the pages and turning them.
public partial class UI
{
    /// <summary>The pages by their index. One that was seen once stays loaded.</summary>
    readonly Dictionary<int, Pickup> _pickupContents = [];
    Pickup? _current_page;
    bool _is_playing_transition_animation;

    void RequestFirstPage()
    {
        // Raised before the call, so the next CanvasProcess does not ask again while the answer is
        // on its way.
        _is_first_page_requested = true;
        OnFetchTourInfo!(Tour.CurrentPageTourId, LoadFirstContent, () => _is_complete_first_pickup = true);
    }

    void LoadFirstContent(PickupData pickup_data) => LoadPage(pickup_data, page =>
    {
        _current_page = page;
        _is_complete_first_pickup = true;
        UpdateBestScoreUI(pickup_data.UserTourInfo);
    });

    void LoadPage(PickupData pickup_data, Action<Pickup> on_completed_load)
    {
        // The answer may come after the screen has gone.
        if (canvas_base_instance_ == null) return;
        // A page that is already kept calls back within this call. A new one does so later, after
        // CanvasProcess has driven it through loading.
        if (_pickupContents.TryGetValue(pickup_data.PageIndex, out var page)) on_completed_load(page);
        else
        {
            _pickupContents[pickup_data.PageIndex] = page = new(pickup_data);
            page.SetParent(_tourtop_view.BaseRoot);
            page.OnCompletedLoad = () => on_completed_load(page);
        }
    }

    void TransitionTo(FetchPage? fetch)
    {
        if (_is_playing_transition_animation) return;
        _is_playing_transition_animation = true;
        fetch?.Invoke(pickup_data => LoadPage(pickup_data, TransitionPage), OnInvalidAPIResponse);
    }

    void TransitionPage(Pickup page)
    {
        // The old page is only put on standby and stays in the dictionary, ready for the way back.
        _current_page!.PlayStandby(null);
        _current_page = page;
        Tour.CurrentPageTourId = page.PageId;
        _menu.SetPickupData(page.Data);
        UpdateBestScoreUI(page.Data.UserTourInfo);
        (_footer.GetCurrentFooterCenterButtonContent() as TourFooterCenterButtonContent)?.SwitchShowCountdownTimerByTourInfo(page.Data.TourInfo);
        UpdateFooterButton(page.Data.TourInfo);
        page.PlayIn(() =>
        {
            _is_playing_transition_animation = false;
            ResetButtonControl();
        });
    }
}
