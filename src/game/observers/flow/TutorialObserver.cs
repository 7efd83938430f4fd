using com.tessarunvald.command;
using com.tessarunvald.command.game.tutorial.freeplay;

namespace com.tessarunvald.observer;

/// <summary>Serves the free play of the tutorial with its caption and its aids for aiming.</summary>
public sealed class Tutorial : TableObserver
{
    protected override void Subscribe() => Always<RequestInTelop>(_ => telop?.In());
}
