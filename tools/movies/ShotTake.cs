using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.game;
using kx.core.math;
using Zarvo.Engine;

namespace Zarvo.Tools;

/// <summary>One roll from the tee in the real game, without music and HUD. Frames count from the stroke.</summary>
sealed class ShotTake(int soloStageId, int degrees, float power)
{
    const int StepsToAim = 45, MostStepsToStart = 60 * Time.Rate;

    int? aimingSteps;

    static cinematic.Tessarunvald? Root => (kernel.Global.scenemanager?.active_scene as scene.HostScene)?.game.root;

    public void Film(string folder, int firstFrame, int frames)
    {
        using var recorder = new Recorder(folder, () => Game.Start(() => StageLauncher.Open(soloStageId)));
        SkipUntil(() => Root?.subject != null && Root.IsInitialized());
        var flow = Root!.Find<FSM>(COMs.GameFSM)!;
        flow.StartAimingEvent += () => aimingSteps = 0;
        SkipUntil(() => flow.state == FSM.States.Simulate);
        kernel.Global.soundmanager!.BGM.ChangeMasterVolume(0);
        for (var frame = 0; frame < firstFrame + frames; frame++)
        {
            HideHud();
            if (frame < firstFrame) recorder.Skip();
            else recorder.FilmStep();
        }

        void SkipUntil(Func<bool> condition)
        {
            for (var step = 0; !condition(); step++)
            {
                if (step == MostStepsToStart) throw new TimeoutException($"Stage {soloStageId} does not start.");
                Play();
                recorder.Skip();
            }
        }
    }

    static void HideHud()
    {
        foreach (var canvas in World.All<Canvas>().Where(canvas => canvas.Node.Path.Contains("hud"))) canvas.Enabled = false;
    }

    static void Do(com.tessarunvald.command.Command command) => Root!.subject!.OnDispatchCommand(command);

    /// <summary>Once a step: aims when the game lets it, and shoots when the camera has followed.</summary>
    void Play()
    {
        aimingSteps++;
        if (aimingSteps == StepsToAim / 3)
        {
            com.tessarunvald.simulation.Math.RadiansToDirection(Scalar.Radians(degrees), out Vector3 direction);
            Do(new UIGameHUD00PreStartShoot());
            Do(new com.tessarunvald.command.SimulationBallRequestUpdateAimingDirection(direction, power));
        }
        if (aimingSteps == StepsToAim) Do(new SimulationBallShootPowerRatio(power));
    }
}
