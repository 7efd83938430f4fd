using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Plays the sequences of abilities. A composition that wants them adds this observer and its renderer.</summary>
public sealed class GameAbility() : TableObserver(COMs.RendererGameAbility)
{
    protected override void Subscribe()
    {
    }
}
