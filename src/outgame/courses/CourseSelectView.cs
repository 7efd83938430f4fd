/*
 * Fills the header of a course list: the star totals, then either the trophies of a normal area or
 * the period of an event. Initialize stores the widgets, wires the two buttons and calls
 * SetAreaInfo, which goes on to SetNormalView or SetEventView depending on _isEvent. When the end
 * of an event is near, SetEventView adds a CountdownTimer and leaves its end time in
 * _timerEndTime, and AfterLoad starts it from there. Process then keeps the timer running, and its
 * callbacks write the remaining time. Term clears _ui, after which the methods that touch widgets
 * do nothing.
 */
using apinetwork;
using apinetwork.enums;
using com.gui;
using com.outgame.gui;
using kx.frontend.gui;
using kx.gameplay.com;
using kx.gameplay.language;
using view.outgame.single.courseselect;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static state.Single;

namespace com.outgame.single.courseselect;

/// <summary>The course list apart from its cells: the area's name and stars, and its trophies or the period of its event.</summary>
public class View : Component
{
    readonly UIAnimationPlayer _uiAnimationPlayer = new();
    readonly Set<COM> _comSet = new();
    Action? _on_pressed_button_reward, _on_pressed_button_change_mode;
    OutGameSingleCourseSelectView? _ui;
    bool _isEvent;
    /// <summary>Unix seconds; 0 without a countdown.</summary>
    long _timerEndTime;
    /// <summary>
    /// The time last written to the label, kept so that OnUpdateCountdownTimer can skip repeats.
    /// </summary>
    DateTime _shownRemainingTime;

    /// <summary>
    /// Max has to stay last, since its value is the size handed to _comSet.Init.
    /// </summary>
    public enum COM { CountdownTimer, Max }

    /// <summary>
    /// Returns false, with a log, when the area or the widgets are missing, and also when the
    /// animation player can't be set up. An empty course list is no failure: SetAreaInfo then
    /// leaves the header as it is.
    /// </summary>
    public bool Initialize(OutGameSingleCourseSelectView? ui, SingleAreaInfo? areaInfo, List<SingleCourseInfo>? courseInfos)
    {
        if (areaInfo == null) return UiLog.Fail("area_info is null.");
        if (ui == null) return UiLog.Fail("ui is null.");
        _ui = ui;
        // The lambdas read the callback fields at the moment of the press, so the scene can set
        // them after Initialize. A press without a callback does nothing.
        GuiUtility.AddButtonClickEvent(ui.ButtonReward, () => _on_pressed_button_reward?.Invoke());
        GuiUtility.AddButtonClickEvent(ui.ButtonChangeMode, () => _on_pressed_button_change_mode?.Invoke());
        if (!_uiAnimationPlayer.Initialize(ui.AnimatorRoot)) return false;
        // Must be set before SetAreaInfo, which picks the view by it. WaitLoading relies on it
        // too.
        _isEvent = areaInfo.mSoloArea.areaType == (int)SoloAreaType.eEventArea;
        SetAreaInfo(areaInfo, courseInfos);
        return true;
    }

    /// <summary>
    /// Without widgets or courses it returns before choosing between trophies and event period, so
    /// nothing on screen changes.
    /// </summary>
    public void SetAreaInfo(SingleAreaInfo areaInfo, List<SingleCourseInfo>? courseInfos)
    {
        if (_ui == null || courseInfos is not { Count: > 0 }) return;
        var stages = courseInfos.Sum(course => ActiveSession.System.single.GetMSoloStage(course.mSoloCourse.soloCourseId).Count);
        // An area without a stored result counts as 0 stars.
        var userStarCount = areaInfo.iUserSoloAreaResult?.totalStarCount ?? 0;
        // The target follows from the stages of all courses: two courses of 5 stages each give 10
        // * kStarsPerStage.
        var totalStarCount = kStarsPerStage * stages;
        _ui.TextTitle.Content = AppText.GetText(e_Single, areaInfo.mSoloArea.nameTextId);
        _ui.TextStarUserValue.Content = $"{userStarCount}";
        _ui.TextStarTargetValue.Content = $"{totalStarCount}";
        // The cast keeps the fraction: 12 of 48 stars gives 0.25, where integer division would
        // give 0. With a target of 0 the slider keeps its value.
        if (totalStarCount != 0) _ui.SliderCollectStarProgress.Value = userStarCount / (float)totalStarCount;
        if (_isEvent) SetEventView(userStarCount, totalStarCount, areaInfo);
        else SetNormalView(userStarCount, totalStarCount, areaInfo);
    }

    public void SetNormalView(int userStarCount, int totalStarCount, SingleAreaInfo areaInfo)
    {
        if (_ui == null) return;
        _ui.TrophyPositionRoot.Active = true;
        _ui.EventOverframe.Active = false;
        var id = areaInfo.mSoloArea.soloAreaId;
        // Relies on the order of AreaState: eClear and each value above it count as cleared.
        var isClear = areaInfo.state >= AreaState.eClear;
        var hasAllStars = userStarCount == totalStarCount;
        // The left trophy stands for clearing the area, the right one for collecting all its
        // stars, so either can be complete without the other.
        _ui.TrophyViewL.SetState(id, isClear ? SoloUserAreaStatus.eCompleted : SoloUserAreaStatus.eNotCompleted);
        _ui.TrophyViewR.SetState(id, hasAllStars ? SoloUserAreaStatus.eStarCompleted : SoloUserAreaStatus.eNotCompleted);
        _ui.ImageBadgeClearAllCourse.Enabled = isClear;
        _ui.ImageBadgeCollectAllStar.Enabled = hasAllStars;
    }

    public void SetEventView(int userStarCount, int totalStarCount, SingleAreaInfo areaInfo)
    {
        if (_ui == null) return;
        _ui.TrophyPositionRoot.Active = false;
        _ui.EventOverframe.Active = true;
        _ui.ImageBadgeClearAllCourse.Enabled = areaInfo.state >= AreaState.eClear;
        _ui.ImageBadgeCollectAllStar.Enabled = userStarCount == totalStarCount;

        var area = areaInfo.mSoloArea;
        // Three cases: a closed event shows the finished text, one near its end shows a running
        // countdown, and any other shows its first and last day.
        if (!EventPeriod.IsOpen(area)) OnFinishedCountdownTimer();
        else if (EventPeriod.IsCountdownDue(area))
        {
            _comSet.Init((int)COM.Max);
            _comSet.Add<CountdownTimer>(COM.CountdownTimer, true);
            _ui.TextEventDuration.SetTextId(TypeSingle.e_AreaTimeLeft);
            // The end time is only noted here, because the timer has just been added to the set
            // and still has to load. AfterLoad starts it.
            _timerEndTime = area.areaEndDatetime;
            ShowDates(false);
        }
        else
        {
            _ui.TextEventDuration.SetTextId(TypeSingle.e_AreaOpenPeriod);
            _ui.TextEventStartDate.Content = EventPeriod.FirstDayOf(area);
            _ui.TextEventEndDate.Content = EventPeriod.LastDayOf(area);
            _ui.TextEventRemainTime.Content = "-";
            ShowDates(true);
        }
    }

    /// <summary>
    /// Formats the text only when the value differs from the last one shown, as the timer may
    /// report the same time repeatedly.
    /// </summary>
    public void OnUpdateCountdownTimer(DateTime remainingTime)
    {
        if (remainingTime == _shownRemainingTime) return;
        _shownRemainingTime = remainingTime;
        _ui?.TextEventRemainTime.Content = kx.gameplay.unixtime.Manager.GetInstance().GetHHmmss(remainingTime);
    }

    /// <summary>
    /// Serves both an event that is already closed when the view is filled and one whose countdown
    /// runs out while the list is open.
    /// </summary>
    public void OnFinishedCountdownTimer()
    {
        ShowDates(false);
        _ui?.TextEventRemainTime.Content = EventPeriod.FinishedText;
    }

    /// <summary>Sets up the button that leads from a normal area to its extra area, or back. An event area has none.</summary>
    public void SetModeChangeButton(SoloAreaType currentAreaType, bool isNotification)
    {
        if (_ui == null) return;
        var isExtra = currentAreaType == SoloAreaType.eExtraArea;
        _ui.ExAreaIconImage.Enabled = isExtra;
        // Leaves early, so the icon, caption and animation below are only set for areas that have
        // a counterpart.
        if (currentAreaType == SoloAreaType.eEventArea)
        {
            HideModeChangeButton();
            return;
        }
        // The button shows where it leads, not where the player is: in an extra area it carries
        // the normal icon and caption, in a normal area the extra ones.
        _ui.AreaTypeImage.Sprite = Assets.LoadNow<Sprite>(isExtra ? "texture/solo/common_icon_normal" : "texture/solo/common_icon_extra");
        _ui.NewAreaNotification.Active = isNotification;
        _ui.AnimatorTrophyModeChange.Play(isExtra ? "trophy_ex" : "trophy_normal");
        _ui.AreaTypeName.SetTextId(isExtra ? TypeSingle.e_ToIslandsBtn : TypeSingle.e_HiddenIslands);
    }

    public void HideModeChangeButton() => _ui?.ChangeModeObject.Active = false;
    public void EnableInteraction(bool enable) => _ui?.CanvasGroupRoot.TakesTouches = enable;
    public void OnPressedButtonReward(Action? onPressed) => _on_pressed_button_reward = onPressed;
    public void OnPressedButtonChangeMode(Action? onPressed) => _on_pressed_button_change_mode = onPressed;
    public void PlayIn(Action? onCompleted) => _uiAnimationPlayer.PlayIn(onCompleted);
    public void PlayOut(Action? onCompleted) => _uiAnimationPlayer.PlayOut(onCompleted);
    public OutGameSingleCourseSelectCellView? GetCellTemplate() => _ui?.CellTemplate;
    public RectNode[]? GetCellContainers() => _ui?.CellContainer;

    /// <summary>
    /// A normal area waits for its two trophies, which are processed here because they are not part
    /// of _comSet. In the other cases the set decides, and its only possible member is the
    /// countdown timer.
    /// </summary>
    protected override bool WaitLoading()
    {
        _comSet.Process();
        if (_isEvent || _ui == null || !_ui.TrophyPositionRoot.Active) return _comSet.IsAllComponentsInitialized();
        _ui.TrophyViewL.Process();
        _ui.TrophyViewR.Process();
        return !_ui.TrophyViewL.IsLoading() && !_ui.TrophyViewR.IsLoading();
    }

    protected override bool AfterLoad()
    {
        // 0 means that SetEventView added no timer, so there would be none to fetch.
        if (_timerEndTime != 0) StartTimer(_timerEndTime);
        return true;
    }

    protected override void Process() => _comSet.Process();

    protected override void Term()
    {
        _comSet.Term();
        _uiAnimationPlayer.Shutdown();
        _ui = null;
        _on_pressed_button_reward = null;
        _on_pressed_button_change_mode = null;
        _timerEndTime = 0;
    }

    void StartTimer(long endTime)
    {
        // The timer is present because _timerEndTime is set only in the branch that adds it.
        var timer = _comSet.Get<CountdownTimer>(COM.CountdownTimer)!;
        timer.Initialize(endTime);
        // Both callbacks are in place before Start, so the running timer has somewhere to report.
        timer.OnUpdate = OnUpdateCountdownTimer;
        timer.OnFinished = OnFinishedCountdownTimer;
        timer.Start();
    }

    /// <summary>
    /// When _ui is null the right-hand side is not evaluated either, so its plain _ui access is not
    /// reached.
    /// </summary>
    void ShowDates(bool isShown) => _ui?.TextEventStartDate.Node.Active = _ui.TextEventEndDate.Node.Active = isShown;
}
