using apinetwork;

namespace state;

/// <summary>What the tour screens share: the selection, and the tour play under way.</summary>
public class Tour
{
    readonly rna.localdata.TourStageDetail _tourStageDetailRna = new();
    APITourStageDetailGetResponse? _lastFetchTourStageDetail;

    /// <summary>The tour last shown or played.</summary>
    public int LatestTourId { get; set; }
    /// <summary>Which day of the tour today is.</summary>
    public int TodaysTourDates { get; set; }
    public int PlayingTourStageId { get; set; }
    public int PlayingTourDates { get; set; }
    public int CurrentPageTourId { get; set; }
    public int CurrentSelectedIndex { get; set; }
    /// <summary>The totals of the player's best day before the play, for the result screen; 0 without such a day.</summary>
    public int BeforeTotalBestTechnicalPoint { get; set; }
    public int BeforeTotalBestShotCount { get; set; }
    public bool NoHistoryData { get; set; }
    public bool HasGameResult { get; set; }
    public TourInfo? LastTourInfo { get; set; }

    /// <summary>Setting it saves it, so that the play can be rejoined after a restart.</summary>
    public APITourStageDetailGetResponse? LastFetchTourStageDetail
    {
        get => _lastFetchTourStageDetail;
        set
        {
            _lastFetchTourStageDetail = value;
            SaveTourStageDetail(value);
        }
    }

    public void SaveTourStageDetail(APITourStageDetailGetResponse? detail) => _tourStageDetailRna.SaveData(detail ?? new());

    /// <summary>False when no tour is saved.</summary>
    public bool LoadTourStageDetail() => (_lastFetchTourStageDetail = _tourStageDetailRna.LoadData()).tourInfo != null;

    public void ClearInGameData()
    {
        HasGameResult = false;
        LastFetchTourStageDetail = null;
    }
}
