/*
 * Runs the first stage in the real program and measures single turns, the rejoin file and a whole
 * replay. InGame starts the program in a temporary folder and wraps it in a Play, whose
 * constructor returns when the player can aim. From there a case either calls Turn directly or
 * lets Play step the app through a minute of shots. All waiting goes through Until, which steps
 * the app until a condition holds.
 */
using System.Diagnostics;
using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.game;
using kx.core.math;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

/// <summary>The first stage in the real program, without a window.</summary>
public static class GameCases
{
    const uint OneMinute = 60 * Time.Rate;

    public static IEnumerable<Case> All =>
    [
        new("game", "a turn of all components, with the scoring of one step", 0.1, "ms", () => InGame(play => Measure.Milliseconds(play.Turn))),
        new("game", "a turn of all components, with the scoring of one step, garbage", 0, "bytes",
            () => InGame(play => Measure.Garbage(play.SendBatch, play.Turn))),
        new("game", "the rejoin file after a game of 60 s", 5, "ms", () => InGame(play =>
        {
            play.PlayForOneMinute();
            return Measure.Milliseconds(() => play.Turns.CreateRejoinData(out _));
        })),
        new("game", "a recorded game of 60 s, replayed", 250, "ms", () => InGame(play =>
        {
            play.PlayForOneMinute();
            // The recording is made once and replayed nine times. Of the sorted times, index 4 is
            // the fifth and so the median, which keeps a few slow runs from counting.
            play.Turns.CreatePlayData(out var replay);
            // The first runs are slower, because code is still being compiled.
            return Enumerable.Range(0, 9).Select(_ => play.Replay(replay)).Order().ElementAt(4);
        })),
    ];

    static double InGame(Func<Play, double> measure)
    {
        var data = Directory.CreateTempSubdirectory();
        try
        {
            using var app = App.WithoutWindow(() => Game.Start(() => StageLauncher.Open(1)), new() { Data = data.FullName, Fast = true });
            return measure(new(app));
        }
        finally { data.Delete(recursive: true); }
    }

    sealed class Play
    {
        readonly App app;
        /// <summary>
        /// Set by the game's event and cleared before each shot, so it tells whether aiming has
        /// begun since then.
        /// </summary>
        bool isAiming;

        public Play(App app)
        {
            this.app = app;
            // The state machine can be found only in an initialised root. The handler is attached
            // before the second wait, which depends on it.
            Until(() => Root?.IsInitialized() == true);
            Root!.Find<FSM>(COMs.GameFSM)!.StartAimingEvent += () => isAiming = true;
            Until(() => isAiming);
        }

        public Turnbase Turns => Root!.Find<Turnbase>(COMs.GameTurnbase)!;

        /// <summary>
        /// Looked up anew each time, because a change of scene brings another root. Replay relies
        /// on this.
        /// </summary>
        static cinematic.Tessarunvald? Root => (kernel.Global.scenemanager?.active_scene as scene.HostScene)?.game.root;

        /// <summary>Sends the batch of commands now. Otherwise it would be sent every sixtieth turn, perhaps while something is measured.</summary>
        public void SendBatch() => Turns.manager!.ForceDispatchActiveClientCommands();

        public void Turn()
        {
            // Calls the turn directly instead of stepping the app, so drawing and the rest of the
            // program stay out of the figure. The scoring follows, for the user of this client.
            Turns.UpdateTurnbase(Time.Step);
            Root!.Find<Score>(COMs.GameScore)!.NotifyAfterSimulate((int)Turns.manager!.userid);
        }

        /// <summary>Plays three shots to the side, each after aiming for a long time.</summary>
        public void PlayForOneMinute()
        {
            for (var shot = 1; shot <= 3; shot++)
            {
                Until(() =>
                {
                    // The condition also acts: it sends the aim again before each step, until 150
                    // turns before the end of this third. At 60 turns a second, the shots fall due
                    // at turns 1050, 2250 and 3450.
                    Root!.subject!.OnDispatchCommand(new SimulationBallRequestUpdateAimingDirection(Vector3.right, 1));
                    return Turns.manager!.current_turn >= shot * OneMinute / 3 - 150;
                });
                // Must be cleared before the shot. Otherwise the wait below would end at once, on
                // the aiming that came before it.
                isAiming = false;
                Root!.subject!.OnDispatchCommand(new SimulationBallShootPowerRatio(1));
                Until(() => isAiming);
            }
            // The recording must pass the full minute, because Replay waits for that turn.
            Until(() => Turns.manager!.current_turn > OneMinute);
        }

        /// <summary>Plays a replay at the highest rate. Returns how many milliseconds its first minute takes.</summary>
        public double Replay(byte[]? binary)
        {
            // Remembered to tell the new game from the old one, which is initialised already and
            // would end the wait too early.
            var before = Root;
            kernel.Global.statesystem!.replay.Set(binary);
            Until(() => kernel.Global.scenemanager!.IsIdle);
            kernel.SceneManager.RequestReplaceScene(scene.IDs.kTessarunvaldForReplay);
            Until(() => Root != before && Root?.IsInitialized() == true && Turns.manager!.current_turn > 0);
            Root!.Find<Player>(COMs.GamePlayer)!.SetSpeedRate(3);
            // The clock starts when the replay is running at its higher speed, so loading the
            // scene doesn't count.
            var start = Stopwatch.GetTimestamp();
            Until(() => Turns.manager!.current_turn >= OneMinute);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }

        void Until(Func<bool> condition)
        {
            for (var steps = 0; !condition(); steps++)
            {
                // Each wait may take two minutes of game time. A condition that holds already
                // takes no step.
                if (steps > 2 * OneMinute) throw new TimeoutException("The game does not go on.");
                app.Step();
            }
        }
    }
}
