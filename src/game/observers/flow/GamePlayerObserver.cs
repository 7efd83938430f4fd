/*
 * Passes changes of the play rate to the scenes, and step requests and the aiming helper's
 * progress to the player; each command leads to one call, and no state is kept.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Sets the pace of the game.</summary>
public sealed class GamePlayer : TableObserver
{
    protected override void Subscribe()
    {
        On<GameChangedPlayRate>(pace => scenes?.NotifyChangedPlayRate(pace.play_rate));
        Always<RequestAdvanceGameStep>(request => player?.AdvanceStep(request.step_count));
        Always<command.game.tutorial.aiminghelper.Played>(_ => player?.NotifyAimingHelperPlayed());
        Always<command.game.tutorial.aiminghelper.Completed>(_ => player?.NotifyAimingHelperCompleted());
    }
}
