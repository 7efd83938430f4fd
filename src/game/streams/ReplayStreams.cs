namespace com.tessarunvald.command.stream;

/// <summary>Reports the controls of a replay.</summary>
public sealed class UIReplayPlayer() : TableStream<ui.replay.Player>(COMs.UIReplayPlayer)
{
    protected override void Subscribe(ui.replay.Player controls)
    {
        controls.PlayEvent += Push<SimulationPlay>;
        controls.PauseEvent += Push<SimulationPause>;
        controls.ResumeEvent += Push<SimulationResume>;
        controls.ChangeRateEvent += rate => Push(new SimulationChangeRate(rate));
        controls.CloseEvent += Push<GameReplayRequestPlayEnd>;
        controls.ShareScreenEvent += Push<GameReplayShareScreen>;
        controls.ResetCameraEvent += Push<GameReplayResetCamera>;
        controls.ChangeSeekStatusEvent += index => Push(new GameReplayChangeSeekStatus(index));
    }
}
