/*
 * On CompletedGame, requests the replay's backup first, then updates the status, and tells fsm to
 * quit only after both.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Leaves a game whose result has been built.</summary>
public sealed class CompletedGame() : TableObserver(COMs.GameFSM)
{
    protected override void Subscribe()
    {
        On<command.CompletedGame>(_ =>
        {
            backup_replay?.NotifyRequestSaveGame();
            status?.NotifyCompletedGame();
            fsm?.NotifyQuitGame();
        });
    }
}
