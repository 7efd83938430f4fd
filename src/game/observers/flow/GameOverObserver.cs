/*
 * Tells HUD, guideline, scenes, status and capture that a game has ended, by loss or by
 * retirement, and reports to fsm when the ending is completed.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Ends a game that is lost or given up.</summary>
public sealed class GameOver() : TableObserver(COMs.GameFSM)
{
    protected override void Subscribe()
    {
        On<GameRetire>(_ =>
        {
            fsm?.NotifyRetire();
            simulator?.NotifyCompleteStopSimulate();
            player?.NotifyRetire();
        });
        On<GamePlayGameOver>(_ =>
        {
            hud?.NotifyGameOver();
            guideline?.NotifyStartSimulate();
            scenes?.PlayGameover();
            status?.NotifyGameOver();
            capture?.NotifyGameOver();
        });
        // Differs from a loss in two calls: result learns of the retirement, and capture gets
        // NotifyRetire in place of NotifyGameOver.
        On<GamePlayRetire>(_ =>
        {
            hud?.NotifyGameOver();
            guideline?.NotifyStartSimulate();
            scenes?.PlayGameover();
            result?.NotifyRetire();
            status?.NotifyGameOver();
            capture?.NotifyRetire();
        });
        On<CompletedGameOver>(_ => fsm?.NotifyCompletedGameOver());
    }
}
