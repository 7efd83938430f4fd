using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Stores the first aim and the first shot in an edited level.</summary>
public sealed class Level : TableObserver
{
    protected override void Subscribe()
    {
        On<SimulationBallSaveFirstDefaultBallTransform>(aim => level_system?.SetFirstDefaultBallTransform(aim.direction));
        On<SimulationBallSaveFirstShootBallTransform>(shot =>
            level_system?.SetFirstShootBallTransform(shot.direction, shot.ability_id, shot.vertical_spin, shot.horizontal_spin));
    }
}
