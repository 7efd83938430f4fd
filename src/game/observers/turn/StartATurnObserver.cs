using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Starts a player's turn, and lets the aiming begin when the ball has played its entrance.</summary>
public sealed class StartATurn() : TableObserver(COMs.SimulationBall, COMs.GameTurn, COMs.GameFSM, COMs.GameTurnbase, COMs.GameCameraWorkAim)
{
    protected override void Subscribe()
    {
        On<GameRequestStartATurn>(request => fsm?.NotifyRequestStartATurn(request.user));
        On<GameStartATurn>(start =>
        {
            ball?.PlayStartATurn(start.user);
            simulator?.NotifyStartATurn();
            turn?.PlayStartATurn();
            camera?.PlayStartATurn();
        });
        On<SimulationBallCompletedAppear>(_ => DoNotifyCompletedStartATurn());
        On<SimulationBallCompletedWakeup>(_ => DoNotifyCompletedStartATurn());
        On<CompletedFirstAppearCharacter>(_ => DoNotifyCompletedStartATurn());
    }

    void DoNotifyCompletedStartATurn()
    {
        // The whole start of aiming runs inside this first call.
        fsm?.NotifyCompletedStartATurn();
        // The game is saved before it counts as running.
        turnbase?.NotifyCompletedStartATurn();
        status?.NotifyCompletedStartATurn();
    }
}
