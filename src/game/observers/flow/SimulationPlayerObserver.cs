using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Applies the controls of a replay to the pace of the game.</summary>
public sealed class SimulationPlayer : TableObserver
{
    protected override void Subscribe()
    {
        Always<SimulationPlay>(_ => player?.PlayGame());
        Always<SimulationPause>(_ => player?.PauseGame());
        Always<SimulationResume>(_ => player?.ResumeGame());
        Always<SimulationChangeRate>(pace => player?.SetSpeedRate(pace.rate));
    }
}
