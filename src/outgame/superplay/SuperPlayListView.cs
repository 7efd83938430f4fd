/*
 * Writes area, course and stage number to the widgets and passes the arrow and model play buttons
 * on to the scene. Initialize must come first, because the methods that touch widgets go through
 * _ui, and SetStageCount must come before SetStageNumber. The screen and the table have separate
 * animation players, so the table can play in alone when the stage changes.
 */
using com.outgame.gui;
using kx.frontend.gui;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.outgame.superplaylist;

/// <summary>Shows which stage the list of best plays belongs to, and reports its buttons.</summary>
public class View : Component
{
    const float kPlaneDistance = 10;

    readonly UIAnimationPlayer _ui_animation_player = new(), _ui_animation_player_table_view = new();
    OutGameSuperPlayListView _ui = null!;
    int _stage_count;

    public Action? OnPressedButtonLeft { get; set; }
    public Action? OnPressedButtonRight { get; set; }
    public Action? OnPressButtonModelPlay { get; set; }

    /// <summary>False once its screen is gone, for answers that come late.</summary>
    public bool IsAlive => _ui.Exists();

    public bool Initialize(OutGameSuperPlayListView ui)
    {
        // A second call is refused and keeps the first widgets; otherwise the handlers would be
        // added again.
        if (_ui != null) return false;
        _ui = ui;
        // The handlers read the properties at the moment of the press, so the scene can assign
        // them after this call; a press with none assigned does nothing.
        GuiUtility.AddButtonClickEvent(ui.ButtonLeft, () => OnPressedButtonLeft?.Invoke());
        GuiUtility.AddButtonClickEvent(ui.ButtonRight, () => OnPressedButtonRight?.Invoke());
        GuiUtility.AddButtonClickEvent(ui.ButtonModelPlay, () => OnPressButtonModelPlay?.Invoke());
        // The second player is initialized only if the first succeeded. A false from either makes
        // the scene go on without a view.
        return _ui_animation_player.Initialize(ui.AnimatorRoot) && _ui_animation_player_table_view.Initialize(ui.AnimatorScrollView);
    }

    public void SetStageInAreaInfo(state.Single.StageInAreaInfo stage_in_area_info)
    {
        // If the area or the course is missing, both texts stay as they are, since each needs data
        // from this selection.
        if (stage_in_area_info is not { areaInfo.mSoloArea: { } area, courseInfo.mSoloCourse: { } course }) return;
        _ui.TextAreaName.SetTextId(e_Single, area.nameTextId);
        var isStar = course.courseType == (int)apinetwork.enums.SoloCourseType.eStarCourse;
        _ui.TextCourse.SetTextId(isStar ? TypeSingle.e_StarCourse : TypeSingle.e_CourseNumber, course.orderNo);
    }

    public void SetStageCount(int stage_count) => _stage_count = stage_count;

    public void SetStageNumber(int stage_number)
    {
        _ui.TextStage.SetTextId(TypeSingle.e_StageNumber, stage_number);
        // With 3 stages, number 1 shows only the right arrow, 2 shows both and 3 only the left. A
        // single stage shows neither, and with the count still 0 the right arrow would be hidden
        // too.
        _ui.ButtonLeft.Node.Active = stage_number > 1;
        _ui.ButtonRight.Node.Active = stage_number < _stage_count;
    }

    public void SetEmpty(bool is_empty, bool is_tour_area)
    {
        _ui.NoPlayRoot.Active = is_empty;
        _ui.TextNoPlayRoot.SetText(is_tour_area ? TypeCommon.e_CommonNoRecords : TypeSingle.e_SuperPlayEmpty);
    }

    public void PlayIn(Action? on_completed) => _ui_animation_player.PlayIn(on_completed);
    public void PlayOut(Action? on_completed) => _ui_animation_player.PlayOut(on_completed);
    public void PlayTableViewIn(Action? on_complete) => _ui_animation_player_table_view.PlayIn(on_complete, force_play: true);
    public void SetVisibleCellContainer(bool is_visible) => _ui.TableViewController.Node.Active = is_visible;
    public void EnableInteraction(bool enable) => _ui.CanvasGroup.TakesTouches = enable;

    public void SetRenderModeScreenSpaceCamera(Camera? camera, rna.OutGame.Priority sortingOrder)
    {
        _ui.Canvas.Camera = camera;
        _ui.Canvas.Mode = CanvasMode.Camera;
        _ui.Canvas.Distance = kPlaneDistance;
        _ui.Canvas.Order = (int)sortingOrder;
    }

    protected override void Term()
    {
        _ui_animation_player.Shutdown();
        _ui_animation_player_table_view.Shutdown();
    }
}
