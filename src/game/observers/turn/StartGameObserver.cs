using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Plays the opening of a game, and then lets the first turn begin.</summary>
public sealed class StartGame() : TableObserver(COMs.GameFSM, COMs.GameTurnbase)
{
    protected override void Subscribe()
    {
        On<GameStart>(_ =>
        {
            player?.NotifyStartGame();
            scenes?.PlayGameStart();
            replay_controls?.In();
            capture?.NotifyStartGame();
        });
        On<CompletedGameStart>(_ =>
        {
            fsm?.NotifyCompletedStartGame();
            tutorial?.NotifyGameStart();
        });
        On<GameReallyStart>(_ => turnbase?.NotifyReallyStartGame());
    }
}
