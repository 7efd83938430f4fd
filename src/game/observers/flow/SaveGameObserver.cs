using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Has the result of a finished game built.</summary>
public sealed class SaveGame() : TableObserver(COMs.GameResult)
{
    protected override void Subscribe() => On<GameRequestSaveGame>(request => result?.PlaySaveGame(request.success));
}
