/*
 * Passes the pieces of a RemovedLevel command on to the level message factory, which must be
 * present.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Removes a selection from the course.</summary>
public sealed class LevelSelector() : EditorObserver(COMs.MessageFactoryLevel)
{
    protected override void Subscribe() => On<RemovedLevel>(removal => message_factory?.NotifyRemoveSelectedLevel(removal.pieces));
}
