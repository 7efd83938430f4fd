using com.ingame.command;
using kx.core.math;
using rna.ingame.database.ability;

namespace com.tessarunvald.game;

// Each of these posts one turn command, and is false when the manager drops it: before the start, in a replay and in the turn of
// another client. Commands name their user, so the index of the ball is only looked at where it says so.

public partial class Turnbase
{
    // While a player aims, the game runs only the steps that are asked for. These let a command come back and play out.
    const int kAimingSteps = 3, kWindSteps = 10, kItemSteps = 150;

    public bool PushUpdateAimingDirectionForActiveUser(Vector3 direction, double power) =>
        Post(new AimChangeDirectionCommand(direction, (float)power), kAimingSteps);

    public bool PushBallStartShoot(
        int ball_index, uint ability_id, Vector3 position, Vector3 direction, sbyte horizontal_spin, sbyte vertical_spin, double power_ratio) =>
        Post(new UserShotCommand(position, direction, (float)power_ratio, horizontal_spin, vertical_spin, ability_id));

    /// <summary>Plays an ability while the ball moves. One that repeats another is posted as that ball's latest.</summary>
    public bool PushBallShoot(
        int ball_index, uint ability_id, Vector3 position, Vector3 direction, sbyte horizontal_spin, sbyte vertical_spin, double power_ratio)
    {
        if (!IsInitialized() || gameplay_parameter.database.ability?.parameters?.table?.GetValueOrDefault(ability_id) is not { } row) return false;
        if (row.physical_motion.HasFlag(Motions.LatestHasAbility) && !simulation_ball_!.GetLatestAbilityId(ball_index, out ability_id)) return false;
        return Post(
            new UserShotCommand(position, direction, (float)power_ratio, horizontal_spin,
                vertical_spin, ability_id)
            { type = (int)Commands.PlayUserShot });
    }

    public bool PushBallPlayYale(int ball_index) => Post(new UseComeOnCommand());
    public bool NotifyAbilityOperation(Zarvo.Engine.Vec3 world_position, bool touched) =>
        Post(new UserTouchWorldCommand(new(world_position), touched));

    public bool NotifyRequestPlaySelectedItem(int item_count, int[]? item_ids) =>
        new PlaySelectedItemsCommand(item_count, item_ids) is { type: (int)Commands.PlaySelectedItems } command && Post(command, kItemSteps);

    public bool PushFinishedUseItem(int item_id) => Post(new PlayItemCommand(item_id), kItemSteps);

    /// <param name="direction">Degrees.</param>
    public bool PushRequestWind(short direction, short power, double max_power) =>
        Post(new ChangeWindCommand(direction, power, (float)max_power), kWindSteps);

    public bool PushContinue(int ball_index, int life) => Post(new PlayContinueCommand(life));
    public bool PushAdvertisementContinue(int ball_index, int life) => Post(new PlayAdvertisementContinueCommand(life));
    public bool NotifyEveryoneStoppedBall(bool completed_game) => Post(new CompletedUserShot(completed_game));
    public bool NotifyCompletedUserShot() => Post(new Command(Commands.EndUserShot));

    // These post nothing: they only ask for steps.
    public void RequestAdvanceGameStepForUpdateAiming() => RequestAdvanceGameStep(kAimingSteps);
    public void RequestAdvanceGameStepForWind() => RequestAdvanceGameStep(kWindSteps);
    public void RequestAdvanceGameStepForItem() => RequestAdvanceGameStep(kItemSteps);
    public void RequestAdvanceGameStep(int step_count) => RequestAdvaceGameStepEvent?.Invoke(step_count);

    bool Post(Command command, int step_count = 0)
    {
        if (!IsInitialized() || manager == null) return false;
        var posted = manager.PostCommand(command);
        if (step_count > 0) RequestAdvanceGameStep(step_count);
        return posted;
    }
}
