using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Shows a ball that leaves the course, and lets the game go on after the banner.</summary>
public sealed class OB() : TableObserver(COMs.GameOB, COMs.GameFSM)
{
    protected override void Subscribe()
    {
        On<GameRequestPlayOB>(lost =>
        {
            render_impact?.NotifyBallOB(lost.ball_index);
            if (fsm?.NotifyOBBall(lost.ball_index) != true) return;
            camera?.PlayOB();
            hud?.NotifyRequestOB();
            score?.NotifyBallOB(lost.ball_index);
        });
        On<GamePlayOB>(_ =>
        {
            ob?.PlayOB();
            // That has taken the camera back from the viewer of a replay.
            scenes?.NotifyRequestResetReplayCamera();
            replay_controls?.NotifyRequestResetReplayCamera();
        });
        On<CompletedOB>(_ => fsm?.NotifyCompletedOB());
        Always<SimulationBallOBReturn>(back => sounds?.NotifyBallReturnOB(back.ball_index));
    }
}
