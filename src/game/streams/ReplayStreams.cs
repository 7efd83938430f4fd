/*
 * Turns the controls of a replay and its share screen into commands. Both streams can push
 * SimulationPause, so a receiver cannot tell from that command which of the two asked for it.
 */
namespace com.tessarunvald.command.stream;

/// <summary>Reports the controls of a replay.</summary>
public sealed class UIReplayPlayer() : TableStream<ui.replay.Player>(COMs.UIReplayPlayer)
{
    protected override void Subscribe(ui.replay.Player controls)
    {
        controls.PlayEvent += Push<SimulationPlay>;
        controls.PauseEvent += Push<SimulationPause>;
        controls.ResumeEvent += Push<SimulationResume>;
        // Pause and resume carry no values, while the rate travels with its command.
        controls.ChangeRateEvent += rate => Push(new SimulationChangeRate(rate));
        controls.CloseEvent += Push<GameReplayRequestPlayEnd>;
        controls.ShareScreenEvent += Push<GameReplayShareScreen>;
        controls.ResetCameraEvent += Push<GameReplayResetCamera>;
        controls.ChangeSeekStatusEvent += index => Push(new GameReplayChangeSeekStatus(index));
    }
}

/// <summary>Reports the screen that shares a capture of a replay.</summary>
public sealed class UIReplayShare() : TableStream<ui.replay.ReplayShare>(COMs.UIReplayShare)
{
    protected override void Subscribe(ui.replay.ReplayShare screen)
    {
        // The share screen has its own close command, apart from GameReplayRequestPlayEnd, which
        // the close control of the player pushes.
        screen.PauseGameEvent += Push<SimulationPause>;
        screen.ShareCloseEvent += Push<GameReplayShareScreenClose>;
        screen.PlayAfterShareEvent += Push<GameReplayPlayAfterShare>;
    }
}
