namespace com.tessarunvald;

/// <summary>A component that is stepped once in every turn, after the turn's commands.</summary>
public interface ITurnbase
{
    void OnStepTurn(double time_step);
}

/// <summary>A component that is handed every turn command when its turn has come.</summary>
public interface IDispatchTurnbaseCommand
{
    void OnDispatchCommands(multiplay.matchmake.replication.network.simulation.Command command);
}
