using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Offers a continue when a ball has lost its last life. Replays do without it.</summary>
public sealed class GamePlayContinue : TableObserver
{
    protected override void Subscribe() => On<SimulationBallCompletedLose>(lost => fsm?.NotifyCompletedLoseBall(lost.ball_index));
}
