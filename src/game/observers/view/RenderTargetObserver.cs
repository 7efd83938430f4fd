/*
 * Passes changes of targets on to their renderer, and to the HUD and the goal hint where a target
 * is taken. The introduction of a target runs in stages: the request stops the simulator and
 * starts a scene, the end of that scene goes to target_introducer, and the closing command resumes
 * the simulator.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Shows targets as they are aimed at and taken, and holds the shot while the first one is introduced.</summary>
public sealed class RenderTarget() : TableObserver(COMs.RendererLevelTarget)
{
    protected override void Subscribe()
    {
        On<SimulationTargetPreAcquired>(taken => target_checker?.NotifyPreAcquiredTarget(taken.TargetIndex, taken.CatcingTargetCount));
        // The renderer needs the index of the target, the HUD the number caught so far.
        On<SimulationTargetAcquired>(taken =>
        {
            render_targets?.PlayAcquiredTarget(taken.target_index);
            hud_target?.NotifyAcquiredTarget(taken.catcing_target_count);
            goal_hint?.NotifyTargetGone();
        });
        // A target that turns into the cup is gone for the hint as well, but the HUD's count is
        // left as it is.
        On<SimulationTargetChangeCup>(last =>
        {
            render_targets?.PlayChangeCupTarget(last.target_index);
            goal_hint?.NotifyTargetGone();
        });
        On<SimulationTargetUpdateVisible>(shown => render_targets?.UpdateVisibleTarget(shown.target_index, shown.visible));
        On<SimulationTargetPreOccupied>(aimed => render_targets?.PlayPreOccupiedTarget(aimed.target_index));
        On<SimulationTargetCancelPreOccupied>(missed => render_targets?.PlayCancelPreOccupiedTarget(missed.target_index));
        On<SimulationTargetUpdateTransform>(move =>
            render_targets?.SetTransformTarget(move.tile_point_index, move.position, move.front, move.up, move.scale));
        Always<command.game.target.RequestTargetIntroduction>(first =>
        {
            // First: a scene that cannot play ends at once, and that resumes the shot.
            simulator?.NotifyStopSimulate();
            scenes?.NotifyRequestTargetIntroduction(first.TargetTilePointIndex);
        });
        // The shot stays stopped here; only the command below resumes it.
        Always<GameCompletedTargetIntroduction>(_ => target_introducer?.NotifyCompletedTargetIntroduction());
        Always<command.game.target.CompletedAcquireTargetIntroduction>(_ =>
        {
            // The scene is told to finish with the message before the shot goes on.
            scenes?.NotifyCompletedTargetIntroductionMessage();
            simulator?.NotifyResumeSimulate();
        });
    }
}
