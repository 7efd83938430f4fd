using apinetwork;
using com.gui;
using kx.frontend.gui;
using view;
using Zarvo.Engine;

namespace com.outgame.tour.stagelist;

/// <summary>The row of a day's stages: it keeps the selection, scrolls to it, and shows which stages are played, next and locked.</summary>
public class StageScrollView : Component
{
    public const string BtnCellName = "stage_btn_root_", ReleaseStageSE = scene.SingleStageSelect.ReleaseStageSE;
    public const string AnimTriggerNormal = "state_normal", AnimTriggerLock = "state_lock", AnimTriggerClear = "state_clear";
    public const string AnimTriggerNormalToClear = "state_normal_to_clear", AnimTriggerRelease = "ui_release";

    readonly List<StageCell> _cells = [];
    RectNode _container = null!;
    RootCanvasBase _canvas = null!;
    int _current_selected_index = -1;

    public bool CanChangedSelectCell { get; set; }
    public Action<TourStageInfo, int>? OnChangedSelectStage { get; set; }

    public static bool IsAvailableList<T>(List<T>? list, int index) => index >= 0 && index < list?.Count;

    /// <summary>Takes as many of the container's cells as there are stages. All start locked.</summary>
    public void InitializeCell(
        List<TourStageInfo> stage_info_list, List<UserTourDatesStageResultInfo>? resultInfoList, int tour_dates, RootCanvasBase canvas,
        RectNode btn_container)
    {
        CanChangedSelectCell = true;
        _canvas = canvas;
        _container = btn_container;
        ActiveSession.System.tour.PlayingTourDates = tour_dates;
        foreach (var child in btn_container.Children) child.Active = false;
        foreach (var (i, stage) in stage_info_list.Index())
        {
            if (!btn_container.TryFindAny<OutGameTourStageCellView>(BtnCellName + i, out var view))
            {
                UiLog.Error("ステージ選択ボタンが見つかりません。cell name: " + BtnCellName + i);
                break;
            }
            _cells.Add(new(stage, resultInfoList?.ElementAtOrDefault(i), view, i) { OnPressedCell = OnChangedSelectCell });
        }
        btn_container.Size = btn_container.Size with { X = _cells.Sum(cell => cell.CellRectTransform.Size.X) };
    }

    /// <summary>Selects a cell and scrolls to it. The index after the last cell means the last.</summary>
    public void SetSelected(int index)
    {
        if (index == _cells.Count) index--;
        if (!IsAvailableList(_cells, index) || index == _current_selected_index) return;
        OnChangedSelectCell(_cells[index].TourStageInfo, index);
        ScrollToCellVisiblePosition(index);
    }

    /// <summary>Shows the cells before this one as played.</summary>
    public void PlayCellShooted(int index)
    {
        for (var i = 0; i < index; i++) Play(i, AnimTriggerClear);
    }

    public void PlayCellNext(int index)
    {
        Play(index, AnimTriggerNormal);
        SetSelected(index);
    }

    /// <summary>Stamps a cell as played, and unlocks and selects the one after it.</summary>
    public void PlayCellStageClear(int clear_index)
    {
        Play(clear_index, AnimTriggerNormalToClear);
        Play(clear_index + 1, AnimTriggerRelease);
        if (IsAvailableList(_cells, clear_index + 1)) kernel.Global.soundmanager?.SE.Play(ReleaseStageSE);
        SetSelected(clear_index + 1);
    }

    protected override void Term()
    {
        OnChangedSelectStage = null;
        foreach (var cell in _cells) cell.Shutdown();
        _cells.Clear();
    }

    void Play(int index, string trigger) => _cells.ElementAtOrDefault(index)?.PlayAnimation(trigger);

    void OnChangedSelectCell(TourStageInfo stage, int index)
    {
        if (index == _current_selected_index || !CanChangedSelectCell) return;
        var tour = ActiveSession.System.tour;
        _current_selected_index = index;
        tour.CurrentSelectedIndex = index;
        tour.PlayingTourStageId = stage.tourStageId;
        OnChangedSelectStage?.Invoke(stage, index);
        foreach (var (i, cell) in _cells.Index()) cell.SetSelected(i == index);
    }

    /// <summary>In a row that is longer than the screen, makes this cell the second from the left.</summary>
    void ScrollToCellVisiblePosition(int index)
    {
        var width = _cells[index].CellRectTransform.Size.X;
        if (_cells.Count > (int)(_canvas.GetRootRectTransform()!.Area.Width / width))
            _container.Anchored = _container.Anchored with { X = -(index - 1) * width };
    }
}
