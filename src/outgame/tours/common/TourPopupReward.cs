/*
 * Fills a popup with a row for each rank band of a tour and lets a button scroll to the player's
 * band. SetupRewardInfo sends the request, and the answer runs UpdateUI, which copies the template
 * row, fills each copy and keeps it in _cell_list. UpdateUI also sets _index_update_cell, which
 * the button's handler reads later. The rows share the thumbnail store of the component set.
 */
using apinetwork;
using com.outgame.popup.mission;
using com.outgame.ranking;
using com.popup;
using kx.frontend.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeTour;

namespace com.outgame.tour.common;

/// <summary>Lists what each range of ranks wins in a tour, and marks the player's.</summary>
public class PopupReward() : ViewContent<OutGameTourPopupRewardView>(PrefabName)
{
    public const string PrefabName = "ui/popup/content/reward/content_tour_reward";
    /// <summary>A list of fewer rows is not scrolled.</summary>
    public const int DisplayMinCount = 3;

    public enum COM { GiftThumbnailStore, Max }

    readonly kx.gameplay.com.Set<COM> _com_set = new();
    readonly List<RewardCell> _cell_list = [];
    /// <summary>The first row that holds the player's rank; -1 when none does.</summary>
    int _index_update_cell = -1;

    // Needs no action for a failure: the error handler tells the player.
    public void SetupRewardInfo(int tour_id) => new APITourRankingRewardInfoListGet().Send(new() { tourId = tour_id }, UpdateUI, null);

    protected override bool BeforeLoadContent()
    {
        _com_set.Init((int)COM.Max);
        _com_set.Add<GiftThumbnailStore>(COM.GiftThumbnailStore, true);
        return true;
    }

    protected override bool WaitLoadingContent()
    {
        _com_set.Process();
        return _com_set.IsAllComponentsInitialized();
    }

    protected override void InitializeView(OutGameTourPopupRewardView view)
    {
        GuiUtility.AddButtonClickEvent(view.BtnChange, ScrollToCellVisiblePosition);
        // This row is only the template. UpdateUI switches on each copy it makes of it.
        view.RTFScrollCellContainer.Active = false;
    }

    protected override void ProcessContent() => _com_set.Process();

    protected override void TermContent()
    {
        // The rows go before the set, because they use the thumbnail store that the set holds.
        foreach (var cell in _cell_list) cell.Shutdown();
        _cell_list.Clear();
        _com_set.Term();
    }

    void UpdateUI(APITourRankingRewardInfoListGetResponse response)
    {
        // The answer may arrive when there is no view to fill.
        if (!HasView) return;
        var template = _view.RTFScrollCellContainer;
        var rank = response.userRanking;
        _view.TextRankNum.Content = ScoreText.Of(rank);
        // A missing list counts as empty: no row appears, and the button answers with a message.
        foreach (var (i, band) in (response.tourRankingRewardInfoList ?? []).Index())
        {
            var row = template.Get<OutGameTourPopupRewardCellView>().Copy(_view.RTFScrollRootContainer);
            row.Node.Name = $"{template.Name}_{i}";
            RewardCell cell = new(row, _com_set.Get<GiftThumbnailStore>(COM.GiftThumbnailStore)!);
            _cell_list.Add(cell);
            // Both ends belong to the band: 11 to 20 holds ranks 11 and 20, but not 21. Should
            // bands overlap, each match is highlighted, but the first is the one scrolled to.
            var isOwn = band.startRanking <= rank && rank <= band.endRanking;
            if (isOwn && _index_update_cell < 0) _index_update_cell = i;
            cell.SetActive(true);
            cell.SetCellData(band);
            cell.SetHighlight(isOwn);
            cell.PlayIn();
        }
    }

    void ScrollToCellVisiblePosition()
    {
        // IsOver is false for an unknown tour too, so that case gets the second message.
        if (_index_update_cell < 0)
        {
            if (TourTexts.IsOver(apinetwork.ActiveSession.System.tour.LastTourInfo)) TourTexts.Tell(e_TourHeadsUpDialog2Title, e_TourNoScores);
            else TourTexts.Tell(e_TourRewardYourOrderErrorTitle, e_TourRewardYourOrderErrorText);
            return;
        }
        var rows = _view.RTFScrollRootContainer;
        // The offset is the row's height times its index: rows 120 high and index 4 give a Y of
        // 480.
        if (_cell_list.Count >= DisplayMinCount)
            rows.Anchored = rows.Anchored with { Y = _cell_list[_index_update_cell].GetCellRectTF().Size.Y * _index_update_cell };
        kernel.SceneManager.ResetButtonControl();
    }
}
