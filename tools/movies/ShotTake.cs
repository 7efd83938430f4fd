/*
 * Starts the real game on a solo stage, sends it the commands of one stroke, and films what
 * follows. Film first waits, unrecorded, for the game to be ready and then for the simulation to
 * begin; during these waits Play aims and shoots. The field aimingSteps links the two: the game's
 * aiming event sets it to 0, and Play counts on from there. After that, the frame loop only hides
 * the HUD, uses the ability when it is due, and skips or films.
 */
using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.game;
using kx.core.math;
using Zarvo.Content;
using Zarvo.Engine;
using Ball = com.tessarunvald.simulation.Ball;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace Zarvo.Tools;

/// <summary>The movie of one stroke from the tee in the real game, without music and HUD. Frames are counted from the stroke.</summary>
sealed class ShotTake(int soloStageId, PlannedStroke stroke)
{
    const int StepsToAim = 45, MostStepsToStart = 60 * Time.Rate;

    int? aimingSteps;

    static cinematic.Tessarunvald? Root => (kernel.Global.scenemanager?.active_scene as scene.HostScene)?.game.root;

    public void Film(string folder, int firstFrame, int frames)
    {
        using var recorder = new Recorder(folder, () => Game.Start(() => StageLauncher.Open(soloStageId)));
        SkipUntil(() => Root?.subject != null && Root.IsInitialized());
        var flow = Root!.Find<FSM>(COMs.GameFSM)!;
        // This must be attached before the second wait, because only this event sets off the
        // stroke that the wait needs.
        flow.StartAimingEvent += () => aimingSteps = 0;
        SkipUntil(() => flow.state == FSM.States.Simulate);
        kernel.Global.soundmanager!.BGM.ChangeMasterVolume(0);
        var ball = Root.Find<Ball>(COMs.SimulationBall)!;
        var steps = 0;
        // Counts simulated steps of the ball, not frames, since AbilityStep is compared with them.
        ball.AfterSimulateEvent += _ => steps++;
        var hasAbilityToPlay = stroke.AbilityStep > 0;
        // With a first frame of 30 and 60 frames, the loop runs 90 times: 30 steps are skipped and
        // 60 pictures are saved, numbered from 0.
        for (var frame = 0; frame < firstFrame + frames; frame++)
        {
            // If no slot is full yet, PlayAbility returns false and the next frame tries again.
            if (hasAbilityToPlay && steps >= stroke.AbilityStep) hasAbilityToPlay = !PlayAbility(ball);
            HideHud();
            if (frame < firstFrame) recorder.Skip();
            else recorder.FilmStep();
        }

        void SkipUntil(Func<bool> condition)
        {
            for (var step = 0; !condition(); step++)
            {
                // The limit holds for each wait separately, as the count starts anew with every
                // call.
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

    /// <summary>Uses the ability in the first full slot. False when there is none.</summary>
    static bool PlayAbility(Ball ball)
    {
        ball.GetAbilities(0, out var ids, out var orders);
        var slot = Array.FindIndex(ids!, id => id != rna.UniqueObject.kInvalidID);
        if (slot >= 0) Do(new SimulationBallSelectedAbility(ids![slot], orders![slot]));
        return slot >= 0;
    }

    static void Do(com.tessarunvald.command.Command command) => Root!.subject!.OnDispatchCommand(command);

    /// <summary>Called once a step. It aims as soon as the game allows it, and shoots when the camera is in place.</summary>
    void Play()
    {
        // Null stays null when incremented and equals neither number below, so nothing is sent
        // before aiming begins. Then the aim goes out at 15 and the shot at 45.
        aimingSteps++;
        if (aimingSteps == StepsToAim / 3)
        {
            com.tessarunvald.simulation.Math.RadiansToDirection(Scalar.Radians(stroke.Degrees), out Vector3 direction);
            Do(new SimulationBallSelectedAimingAbility(stroke.Flies ? BaseAbility.Ability2 : BaseAbility.Ability1));
            Do(new SimulationBallUpdateSpinPower(stroke.Top, stroke.Side));
            Do(new UIGameHUD00PreStartShoot());
            Do(new com.tessarunvald.command.SimulationBallRequestUpdateAimingDirection(direction, stroke.Power));
        }
        if (aimingSteps == StepsToAim) Do(new SimulationBallShootPowerRatio(stroke.Power));
    }
}
