/*
 * Draws a player's scoreboard as a list of reusable cells and starts a replay from a cell after a
 * question. A subclass opens the popup through Open, fetches a ScoreboardInfo inside Load, and
 * UpdateUI then writes it into the view. Choosing a replay goes through OpenPopupReplay to Watch,
 * which downloads it, hands it over and asks for the scene change. The view is set in
 * InitializeUI, so the methods that touch it have to wait until loading is done.
 */
using apinetwork;
using apinetwork.enums;
using com.applicationtext;
using com.character;
using com.gui;
using com.outgame.ranking;
using com.popup;
using dna.outgame;
using kx.frontend.gui;
using scene;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using Label = languagestring.Kind.PopupScoreboard;

namespace com.outgame.scoreboard;

/// <summary>Shows one player's results stage by stage and leads to their replays. A subclass fetches the results.</summary>
public abstract class PopupScoreboard : com.hud.popup.Content
{
    public const string PrefabName = "ui/popup/content/common/content_score";

    public enum Tab { None, Left, Right }

    protected ApplicationText _scoreNoshingTxt = null!;
    protected Tab _currentSelected;

    /// <summary>
    /// Grows to the longest list shown so far; cells beyond the current list are hidden, not
    /// destroyed.
    /// </summary>
    readonly List<CellView> _cellList = [];
    OutGamePopupScoreboardView _ui = null!;
    ScoreboardCellTextSet _cellTextSet;
    ThumbnailRender? _charaThumb;
    /// <summary>
    /// Handed over together with the replay's data when a replay starts.
    /// </summary>
    IDs _replayReturnSceneId;
    /// <summary>
    /// The board now shown, or null before the first one. The profile button and late character
    /// pictures read it.
    /// </summary>
    ScoreboardInfo? _info;

    public Action<IDs>? OnRequestReplaceScene { get; set; }

    /// <summary>False once the popup has gone, for answers that come late.</summary>
    bool IsAlive => _ui.Exists();

    public void SetCharacterIconStore(ThumbnailRender charaThumb) => _charaThumb = charaThumb;
    public void SetReplayReturnSceneId(IDs sceneId) => _replayReturnSceneId = sceneId;
    public void SetVisibleTab(bool visible) => _ui.TabRoot.Active = visible;
    public void EnableInteraction(bool enable) => _ui.CanvasGroupRoot.TakesTouches = enable;

    public void ResetUI()
    {
        _ui.ToggleTabLeft.IsOn = true;
        _ui.RectTransformCellContainer.Anchored = Vec2.Zero;
        _ui.RectTransformCellContainer.Active = false;
        _ui.RawImageUserIcon.Show(null);
        _ui.CountryIcon.Clear();
        _ui.TextUserName.Content = _ui.TextTotalShotCount.Content = _ui.TextTotalTechnicalPoint.Content = "";
    }

    public void UpdateUI(ScoreboardInfo info)
    {
        // Before this condition is reached the view may not be set, so the data is refused and not
        // kept for later.
        if (condition != Conditions.Process)
        {
            UiLog.Error("Loading must be completed.");
            return;
        }
        _info = info;
        var user = info.UserBasicInfo;
        var latest = info.LatestResultInfo;
        _ui.TextUserName.Content = ScoreText.NameOf(user);
        _ui.CountryIcon.SetId(user.countryId);
        _ui.TextTotalShotCount.Content = ScoreText.Of(latest.Result.ShotCount);
        _ui.TextTotalTechnicalPoint.Content = ScoreText.Of(latest.Result.TechnicalPoint);
        // The total is hidden in one case: the player's own board when its latest result is not
        // enabled. For another player it is shown either way.
        _ui.RectTransformRootTotalScore.Active = latest.Enable || user.userId != state.User.GetUserId();
        if (_charaThumb == null) UiLog.Error("_icon_store is null.");
        else
        {
            UpdateCells(info.CellInfos, _charaThumb);
            // The last argument reads _info when it is called, so it gives the character of the
            // board shown by then, not of the one for which this picture was requested.
            CellView.ShowCharacter(_charaThumb, user.charaId, _ui.RawImageUserIcon, () => _info?.UserBasicInfo.charaId);
        }
    }

    /// <summary>The steps with which every screen opens a scoreboard.</summary>
    protected static void Open<T>(ThumbnailRender thumbnails, IDs returnSceneId, Action<IDs> replaceScene, Action<T> setup)
        where T : PopupScoreboard, new() => PopupOpener.Simple<T>(TypeCommon.e_Score_Board_Screen_Title, (_, board) =>
    {
        // setup comes last, so it works on a board that already has its callback, thumbnails and
        // return scene.
        board.OnRequestReplaceScene = replaceScene;
        board.SetCharacterIconStore(thumbnails);
        board.SetReplayReturnSceneId(returnSceneId);
        setup(board);
    });

    /// <summary>Shows a board that is fetched behind the loading cover. When the answer is null, the popup closes.</summary>
    protected void Load(Action<Action<ScoreboardInfo?>> fetch) => LoadingCover.While(fetch, info =>
    {
        // The popup may have been closed while the fetch was running.
        if (!IsAlive) return;
        if (info is { } board) UpdateUI(board);
        else kernel.Popup.RequestPlayOut(this);
        // After a null answer touches stay off, so nothing can be tapped while the popup plays
        // out.
        EnableInteraction(info != null);
    });

    /// <summary>
    /// Takes the first ApplicationText found under the tab's node, so the order of texts in the
    /// prefab matters.
    /// </summary>
    protected void SetLeftTabText(ApplicationText.TextMessage text) => _ui.ToggleTabLeft.Node.All<ApplicationText>()[0].SetText(text);

    /// <summary>Switches to the right tab, as a tap does.</summary>
    protected void ShowRightTab() => _ui.ToggleTabRight.IsOn = true;

    protected virtual void OnSwitchedTab(Tab tab) { }
    /// <summary>
    /// The version reported when a replay's view is counted; a subclass may put another in its
    /// place.
    /// </summary>
    protected virtual int GetReplayVersion(Replay replay) => replay.Version;

    protected override string GetPrefabName() => PrefabName;

    protected override bool InitializeUI()
    {
        if (GetView<OutGamePopupScoreboardView>() is not { } ui) return false;
        // The texts are picked by their Label index below, so a table of any other length is
        // rejected before it can be misread.
        if (languagestring.Manager.GetLanguageString(languagestring.Category.PopupScoreboard) is not { Length: (int)Label.Max } texts)
            return UiLog.Fail("Invalid language data.");
        _ui = ui;
        _scoreNoshingTxt = ui.ScoreNoshingTxt;
        _cellTextSet = new(texts[(int)Label.Stage], texts[(int)Label.ShotCountSuffix], texts[(int)Label.TechnicalPointSuffix]);
        // The cell is only a template for copies, and its copies are switched on one by one in
        // UpdateCells.
        ui.RectTransformCell.Active = ui.NoDataRoot.Active = ui.SubtitleRoot.Active = false;
        foreach (var (toggle, tab) in new[] { (ui.ToggleTabLeft, Tab.Left), (ui.ToggleTabRight, Tab.Right) })
            GuiUtility.AddToggleValueChangedEvent(toggle, isOn =>
            {
                // Switching tabs changes both toggles, one off and one on. Only the one turned on
                // counts, so a tap leads to a single call.
                if (isOn) OnSwitchedTab(tab);
            });
        GuiUtility.AddButtonClickEvent(ui.ButtonUserProfile, () => com.popup.profile.UserProfile.Open(_info?.UserBasicInfo.userId ?? 0));
        return true;
    }

    protected override void TermContent()
    {
        foreach (var cell in _cellList) cell.Shutdown();
        _cellList.Clear();
    }

    /// <summary>While a tour runs, the replays of other players would give away how to play it.</summary>
    static bool CanOtherTourReplay(int userId) => ActiveSession.System.tour.LastTourInfo is { } tour
        ? userId == state.User.GetUserId() || !com.data.tour.Entry.IsNowBeingHeld(tour)
        : UiLog.Fail("LastTourInfo がnullです");

    /// <summary>
    /// With 3 cells and 5 results, two copies are added. If 2 results follow, no cell is added, the
    /// first two are refilled and the other three are hidden.
    /// </summary>
    void UpdateCells(List<ScoreboardCellInfo> cellInfos, ThumbnailRender thumbnails)
    {
        while (_cellList.Count < cellInfos.Count)
            _cellList.Add(new(_ui.RectTransformCell.Copy().Get<OutGamePopupScoreboardCellView>(), _cellTextSet, thumbnails)
            {
                OnRequestOpenPopupReplay = OpenPopupReplay,
            });
        for (var i = 0; i < _cellList.Count; i++)
        {
            _cellList[i].SetActive(i < cellInfos.Count);
            if (i < cellInfos.Count) _cellList[i].SetCellData(cellInfos[i]);
        }
        _ui.RectTransformCellContainer.Active = cellInfos.Count > 0;
        _ui.NoDataRoot.Active = cellInfos.Count == 0;
    }

    /// <summary>
    /// Without a scene callback there is no way to start a replay, so only the button control is
    /// reset. A withheld tour replay gets a notice, and every other one a question whose OK leads
    /// to Watch.
    /// </summary>
    void OpenPopupReplay(ScoreboardCellInfo cellInfo)
    {
        if (OnRequestReplaceScene == null) kernel.SceneManager.ResetButtonControl();
        else if (cellInfo.FunctionType == FunctionType.eTour && !CanOtherTourReplay(cellInfo.Replay.UserId))
            PopupOpener.Tell(TypeSingle.e_SingleReplayTitle, TypeTour.e_TourReplayWithheld);
        else PopupOpener.Ask(
            TypeSingle.e_SingleReplayTitle, TypeSingle.e_ReplayWatchText, PopupOpener.Ok, () => Watch(cellInfo.Replay),
            no: TypeCommon.e_Common_Screen_Close);
    }

    // Behind the cover, so that nothing else is opened or closed until the replay starts.
    void Watch(Replay replay)
    {
        // This goes along with the download so that the view can be counted for the replay's
        // owner, stage and version.
        APIReplayViewCountIncrementRequest view = new()
        {
            replayType = (int)replay.Type, replayUserId = replay.UserId, replayStageId = replay.StageId, replayVersion = GetReplayVersion(replay),
        };
        LoadingCover.Show(() => ReplayDownload.Fetch(replay.DataPath, view, bytes => LoadingCover.Hide(() =>
        {
            // Null means that there is no replay to play. A popup that has gone must not change
            // the scene either.
            if (bytes == null || !IsAlive) return;
            // The data is handed over before the scene change is requested, so that it is in place
            // when the replay scene starts.
            ReplayDownload.HandOver(bytes, _replayReturnSceneId);
            kernel.Popup.RequestPlayOut(this);
            OnRequestReplaceScene?.Invoke(IDs.kTessarunvaldForReplay);
        })));
    }
}
