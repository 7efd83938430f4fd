/*
 * Turns a pan into a selection rectangle and the panel's buttons into actions on the selected
 * pieces. A pan lives in drag_ from its beginning to its end, and a null drag_ means that there is
 * none. The filter child decides which kinds are hidden while the tool is open; closing by the
 * button or by handing the selection on shows them all again.
 */
using com.tessarunvald.level;
using hid.touch;
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>
/// The tool with which a rectangle is dragged over pieces to select or deselect them, and the selection is moved, duplicated or removed.
/// The selection itself is the mark on the course's pieces.
/// </summary>
public sealed class LevelSelector() : EditPanel("level_selector")
{
    public enum Childs { Filter, Max }

    Filter ui_filter_ = null!;
    Node ui_selection_ = null!;
    RectNode ui_selection_transform_ = null!;
    Vec2 select_start_point_;
    SelectionDrag? drag_;

    /// <summary>The close button was pressed.</summary>
    public event Action? CanceledEvent;
    /// <summary>Hands the selection on to be placed; the flag tells whether it is duplicated.</summary>
    public event Action<bool, PieceSet>? PostedLevelEvent;
    public event Action<PieceSet>? RemovedLevelEvent;

    public override bool In()
    {
        if (!IsInitialized() || !ui_filter_.In()) return false;
        // The last close may have shown everything, while the filter's flags outlive it, so they
        // are applied anew.
        ApplyFilter();
        return base.In();
    }

    /// <summary>
    /// Leaves filtered kinds hidden; OnClosed and Post call ShowAll after it.
    /// </summary>
    public override bool Out()
    {
        if (!IsInitialized()) return false;
        StopDrag();
        ui_filter_.Out();
        return base.Out();
    }

    public void NotifyCompletedLoadLevelFile()
    {
        if (IsInitialized()) StopDrag();
    }

    protected override int GetCapacityChild() => (int)Childs.Max;
    protected override bool AddChildPhase() => (ui_filter_ = AddChild<Filter>((int)Childs.Filter)!) != null;

    protected override bool Connect()
    {
        hid.BeganPanEvent += OnBeganPan;
        hid.RecognizingPanEvent += OnRecognizingPan;
        hid.EndedPanEvent += OnEndedPan;
        ui_filter_.ChangedLandEvent += _ => ApplyFilter();
        ui_filter_.ChangedObstacleEvent += _ => ApplyFilter();
        ui_filter_.ChangedTargetEvent += _ => ApplyFilter();
        ui_filter_.ChangedBumperEvent += _ => ApplyFilter();
        return Get<Edit>(COMs.UIEdit).GetChild("level_selection", out ui_selection_!)
            && Edit.GetComponent(ui_selection_, "panel", out ui_selection_transform_)
            && OnClose(OnClosed) && OnClick("transformer", () => Post(duplicate: false)) && OnClick("duplicate", () => Post(duplicate: true))
            && OnClick("remove", () => RemovedLevelEvent?.Invoke(course.GetPieces(Filters.Selected)))
            && OnClick("cancel", Deselect) && OnClick("goal", () => course.SetSelectedTargetGoal());
    }

    /// <summary>
    /// OnClose has already called Out, so listeners hear of it with the tool closed but filtered
    /// kinds still hidden.
    /// </summary>
    void OnClosed()
    {
        CanceledEvent?.Invoke();
        ShowAll();
    }

    void Post(bool duplicate)
    {
        // With three ways and nothing else, count and ways are both 3, so a move stops here while
        // a duplicate goes on. An empty selection stops both.
        var pieces = course.GetPieces(Filters.Selected);
        // Ways alone can only be duplicated.
        if (pieces.count == (duplicate ? 0 : pieces.ways.Length)) return;
        Out();
        ShowAll();
        PostedLevelEvent?.Invoke(duplicate, pieces);
    }

    void Deselect()
    {
        course.SetSelect(false);
        course.Update();
    }

    void ApplyFilter() => Hide(ui_filter_.filtered_land, ui_filter_.filtered_obstacle, ui_filter_.filtered_target, ui_filter_.filtered_bumper);
    void ShowAll() => Hide(lands: false, obstacles: false, targets: false, bumpers: false);

    /// <summary>
    /// Four flags cover six kinds, since conveyors and ways follow the obstacle toggle. One Update
    /// comes after all the setters.
    /// </summary>
    void Hide(bool lands, bool obstacles, bool targets, bool bumpers)
    {
        course.SetHideLands(lands);
        course.SetHideObstacles(obstacles);
        course.SetHideConveyors(obstacles);
        course.SetHideWays(obstacles);
        course.SetHideTargets(targets);
        course.SetHideBumpers(bumpers);
        course.Update();
    }

    void OnBeganPan(GesturePan pan)
    {
        if (!is_open) return;
        select_start_point_ = pan.start_position;
        drag_ = new(course, camera_work);
        ui_selection_.Active = true;
        DrawRectangle(select_start_point_, select_start_point_);
    }

    void OnRecognizingPan(GesturePan pan)
    {
        // Ignores a pan that began while the tool was closed, or whose drag was stopped midway.
        if (drag_ == null) return;
        // The finger may go any way from the start: from (300, 200) to (100, 500) the corners
        // become (100, 200) and (300, 500).
        var min = Vec2.Min(select_start_point_, pan.start_position);
        var max = Vec2.Max(select_start_point_, pan.start_position);
        DrawRectangle(min, max);
        drag_.Cover(min, max);
    }

    void OnEndedPan(GesturePan pan)
    {
        // End must come before StopDrag, which only forgets the drag; closing the tool or loading
        // a level drops it without End.
        drag_?.End();
        StopDrag();
    }

    void StopDrag()
    {
        drag_ = null;
        ui_selection_.Active = false;
    }

    void DrawRectangle(Vec2 min, Vec2 max)
    {
        ui_selection_transform_.WorldPosition = (min + max) / 2;
        ui_selection_transform_.Size = max - min;
    }
}
