/*
 * Halts the shot while a cup is brought in, and resumes it once CompletedAppearedCup arrives. The
 * request hands one position and normal to the appearance, the cup and the HUD alike, so that they
 * agree on the place. The other handlers relay stages of the appearance to the checker, the
 * renderer, the HUD and the tutorial.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Holds the shot while the cup appears, and lets it go on afterwards.</summary>
public sealed class SimulationCup() : TableObserver(COMs.GameAppearCup, COMs.SimulationCup, COMs.SimulationShootSimulator)
{
    protected override void Subscribe()
    {
        On<SimulationTargetRequestAppearCup>(place =>
        {
            // The stop comes before the scene is started, so that a resume caused by the scene can
            // never be undone by a later stop.
            simulator?.NotifyStopSimulate();
            cup_appearance?.NotifyRequestAppearCup(place.position, place.normal);
            cup?.NotifyRequestAppearCup(place.position, place.normal);
            scenes?.PlayAppearCup();
            hud_target?.NotifyRequestAppearCup(place.position, place.normal);
        });
        On<SimulationCompletedAppearCup>(_ => cup_checker?.NotifyAppearedCup());
        On<command.game.cup.CompletedAppearedCup>(_ =>
        {
            // The only resume in this class, so a stopped shot waits here for this command.
            simulator?.NotifyResumeSimulate();
            free_play?.NotifyCompletedAppearCup();
            scenes?.NotifyCompletedAppearedCup();
        });
        On<GameCupCompletedAppear>(_ =>
        {
            cup_appearance?.NotifyCompletedAppearCup();
            hud_target?.NotifyChangedCup();
        });
        On<FinishedPlayBigCup>(_ => render_cup?.NotifyCompeltedBigCup());
        On<FinishedPlayVacuumCup>(_ => render_cup?.NotifyCompeltedVacuumCup());
        On<GameTutorialRequestStartSimulateForAppearCup>(_ => render_cup?.NotifyRequestStartSimulateForAppearCup());
        On<GameCupWaitedAppear>(_ => tutorial?.NotifyWaitedAppearCup());
        On<GameTutorialRequestResumeSimulate>(_ => render_cup?.NotifyRequestResumeSimulate());
    }
}
