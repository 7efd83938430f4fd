using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Applies the effect of each kind of item.</summary>
public sealed class GameCheat() : TableObserver(
    COMs.RendererBigcup, COMs.RendererVacuumCup, COMs.GameHint, COMs.RendererHintAbility, COMs.RendererHintGoalTarget)
{
    /// <summary>Raised by items that give an ability; there are none. Gets the user's index, the slot, the ability's id and its order.</summary>
    public Action<int, int, uint, int>? AddAbilityEvent { get; set; }

    protected override void Subscribe()
    {
        On<GameGimmickGuide>(_ =>
        {
            simulator?.NotifyPlayObstacleGuide();
            ball?.ReplayAimingAbilityForActiveUser();
            guideline?.PlayMonitoringForActiveBall();
            render_obstacles?.NotifyClearSampleContactBall();
        });
        On<GameLongGuide>(_ =>
        {
            // The path starts again, so its steps are counted again too.
            simulator?.ClearCalcSimulate();
            ball?.ReplayAimingAbilityForActiveUser();
            simulator?.NotifyPlayLongSimulate();
            guideline?.NotifyPlayLongGuide();
        });
        On<GameBigCup>(_ => render_cup?.NotifyRequestBigCup());
        On<RequestPlayBigCup>(_ => big_cup?.Play());
        On<GameVacuumCup>(_ => render_cup?.NotifyRequestVacuumCup());
        On<RequestPlayVacuumCup>(_ => vacuum_cup?.Play());
        On<GameTeachShoot>(shot => recorded_shots?.TeachShoot(shot.user_index, shot.turn));
        On<GameTeachAbilityTiming>(_ => ability_hints?.Play());
        On<GameTeachGoalTarget>(_ =>
        {
            goal_hint?.Play();
            camera?.NotifyCheatGoalTarget();
        });
        On<GamePowerShoot>(_ =>
        {
            simulator?.ClearCalcSimulate();
            ball?.NotifyPlayPowerUp();
            ball?.ReplayAimingAbilityForActiveUser();
            ClearPreview();
        });
        On<GameRecoveryCharacterAbility>(item => ball?.RecoveryCharacterAbility(item.user_index));
    }

    protected override void ObserverShutdown() => AddAbilityEvent = null;
}
