/*
 * Binds a stage to a widget that already stands in the row's container and reports presses through
 * OnPressedCell. The constructor fills the widget; after that StageScrollView drives it, with
 * SetSelected for the focus effect and PlayAnimation for the played, next or locked state. The two
 * use separate players, so either can change alone. Term stops the players but leaves the widget,
 * which the cell did not create.
 */
using apinetwork;
using com.outgame.gui;
using com.outgame.tour.common;
using kx.frontend.gui;
using view;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeTour;

namespace com.outgame.tour.stagelist;

/// <summary>One stage in the row of a tour's day.</summary>
public class StageCell : Component
{
    readonly AnimationPlayer _root_player = new();
    readonly UIAnimationPlayer _focus_player = new();

    /// <param name="result_info">Null for a stage that has not been played today.</param>
    /// <param name="cell_num">Its place in the row, from 0.</param>
    public StageCell(TourStageInfo stage_info, UserTourDatesStageResultInfo? result_info, OutGameTourStageCellView view, int cell_num)
    {
        TourStageInfo = stage_info;
        CellRectTransform = (RectNode)view.Node;
        // InitializeCell hides all of the container's children first, so only cells with a stage
        // reappear.
        view.Node.Active = true;
        _root_player.SetAnimator(view.Get<Animator>());
        _focus_player.Initialize(view.FocusEfCircle);
        // Without a result this is an empty text, not 0.
        view.ShotNumber.Content = $"{result_info?.shotCount}";
        view.StageNumber.Content = $"{stage_info.orderNo}";
        view.NextTxt.SetText(cell_num == 0 ? e_Tour_Stage_Play_Screen_Start_Stage_Mark : e_Tour_Stage_Play_Screen_Next_Stage_Mark);
        // OnPressedCell is read at the press, so it can be set after construction, and a press
        // after Term does nothing.
        GuiUtility.AddButtonClickEvent(view.StageBtn, () => OnPressedCell?.Invoke(stage_info, cell_num));
    }

    public TourStageInfo TourStageInfo { get; }
    public RectNode CellRectTransform { get; }
    public Action<TourStageInfo, int>? OnPressedCell { get; set; }

    public void SetSelected(bool selected) => _focus_player.Play(is_in: selected);
    public void PlayAnimation(string trigger_name, Action? on_completed = null) => _root_player.Play(trigger_name, on_completed);

    protected override void Term()
    {
        OnPressedCell = null;
        _root_player.Shutdown();
        _focus_player.Shutdown();
    }
}
