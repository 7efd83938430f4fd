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
        // Both games of a battle must begin the aim in the same turn. The scene of the first entrance counts frames, which differ between them,
        // but the ball counts turns.
        On<SimulationBallCompletedFirstAppear>(_ =>
        {
            if (gameplay_parameter.IsBattle()) DoNotifyCompletedStartATurn();
        });
        On<CompletedFirstAppearCharacter>(_ =>
        {
            if (!gameplay_parameter.IsBattle()) DoNotifyCompletedStartATurn();
        });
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
