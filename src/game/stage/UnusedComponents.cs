namespace com.tessarunvald.game;

// No game is made with these: the ball stages the start of a turn itself, and the shot simulator ends a shot.

/// <summary>The place for a presentation at the start of a turn.</summary>
public class StartATurn : COM
{
    public Action? CompletedStartATurnEvent { get; set; }

    public bool PlayStartATurn(long client_id, bool skip) => IsInitialized();

    protected override bool SetupPhase() => true;
    protected override void Shutdown() => CompletedStartATurnEvent = null;
}

/// <summary>The place for a judgement at the end of a shot.</summary>
public class ShootSimulation : COM
{
    [Flags]
    public enum SimulateFlags { ContactUsers = 1, ContactTargets = 2, ContactObstacles = 4 }

    public Action? CompletedSimulationEvent { get; set; }
    public Action<int>? CupInEvent { get; set; }

    public bool NotifyEveryoneStoppedBall(bool completed_game) => true;

    protected override bool SetupPhase() => true;

    protected override void Shutdown()
    {
        CompletedSimulationEvent = null;
        CupInEvent = null;
    }
}
