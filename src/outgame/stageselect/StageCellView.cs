/*
 * Shows one stage in a cell and reports a press on it together with the stage it holds. View
 * initializes the cell once, sets the press action and then fills it through SetStageInfo, which
 * may run again after a result. Stars and lock are driven by animation players, so their look
 * follows from the last animation played.
 */
using com.gui;
using com.outgame.gui;
using com.outgame.ranking;
using kx.frontend.gui;
using static state.Single;

namespace com.outgame.single.stageselect;

/// <summary>One stage in the stage list: its number, best score, stars and lock.</summary>
public class CellView : Component
{
    readonly UIAnimationPlayer _uiAnimationPlayerStarLeft = new(), _uiAnimationPlayerStarRight = new(), _uiAnimationPlayerLockEffect = new();
    OutGameSingleStageSelectCellView _ui = null!;
    Action<SingleStageInfo>? _onPressedCell;
    /// <summary>
    /// Passed on by the button, so SetStageInfo has to run before the cell can be pressed.
    /// </summary>
    SingleStageInfo? _info;

    public bool Initialize(OutGameSingleStageSelectCellView ui)
    {
        // A second call is refused, which keeps the click event from being added twice.
        if (_ui != null) return false;
        _ui = ui;
        GuiUtility.AddButtonClickEvent(ui.ButtonRoot, () => _onPressedCell?.Invoke(_info!));
        SetSelected(false);
        return _uiAnimationPlayerStarLeft.Initialize(ui.AnimatorStarLeft) && _uiAnimationPlayerStarRight.Initialize(ui.AnimatorStarRight)
            && _uiAnimationPlayerLockEffect.Initialize(ui.AnimatorLock) || UiLog.Fail("Invalid animator.");
    }

    public void OnPressedCell(Action<SingleStageInfo> action) => _onPressedCell = action;
    public void SetSelected(bool isSelected) => _ui.ImageFocusEffect.Enabled = isSelected;
    public void SetActive(bool isActive) => _ui.Node.Active = isActive;

    /// <param name="isUnlockedStage">A stage that has just opened looks locked until <see cref="PlayUnlockAnimation"/>.</param>
    public void SetStageInfo(SingleStageInfo info, bool isUnlockedStage)
    {
        _info = info;
        var result = info.iUserSoloStageResult;
        _ui.TextScore.Content = ScoreText.Of(result?.stageShotCount ?? 0);
        // Two stars play both animations and one star plays the left. Without a result the count
        // is null, both comparisons are false and neither plays.
        if (result?.starCount >= 1) _uiAnimationPlayerStarLeft.PlayIn();
        if (result?.starCount >= 2) _uiAnimationPlayerStarRight.PlayIn();
        // A second star may open a stage that is not the next one, so a lock can also go without ceremony.
        _uiAnimationPlayerLockEffect.Play(is_in: info.state == StageState.eLock || isUnlockedStage);
        // The marker and the shot count exclude each other: the next stage shows the marker, any
        // other state the count.
        _ui.NextMarker.Active = info.state == StageState.eNext;
        _ui.ShotCountGroup.Active = info.state != StageState.eNext;
        _ui.TextStarCount.Content = $"{info.mSoloStage.unlockStarCount}";
        _ui.TextStageNumber.Content = $"{info.mSoloStage.orderNo}";
    }

    public void PlayUnlockAnimation(Action? onCompleted) => _uiAnimationPlayerLockEffect.PlayOut(onCompleted);

    protected override void Term()
    {
        _info = null;
        _onPressedCell = null;
        _uiAnimationPlayerStarLeft.Shutdown();
        _uiAnimationPlayerStarRight.Shutdown();
        _uiAnimationPlayerLockEffect.Shutdown();
    }
}
