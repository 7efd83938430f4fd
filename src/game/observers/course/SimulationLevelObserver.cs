using com.tessarunvald.command;
using com.tessarunvald.command.level;

namespace com.tessarunvald.observer;

/// <summary>Rebuilds the body of an edited course, and puts the targets back on it.</summary>
public sealed class SimulationLevel() : TableObserver(COMs.SimulationLevel, COMs.SimulationTarget)
{
    protected override void Subscribe()
    {
        On<LevelSystemUpdateCollision>(body => course?.UpdateCollision(body.triangles_count, body.triangles));
        On<SimulationLevelUpdateCollision>(_ => targets?.NotifyUpdateSimulationLevelWithCollision());
    }
}
