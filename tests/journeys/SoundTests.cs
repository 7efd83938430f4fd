/*
 * Listens to what the sound system reports as playing while screens, holes, a replay and the
 * opening movies run. Playing gives the names of the current sounds in one category, and HearsOnly
 * polls it until a single piece of music is left. Music is checked by name after a change of
 * screen or stage, effects by the order in which they first appear, and movies by the volume and
 * state of their player.
 */
using kx.gameplay.movie;
using kx.gameplay.sound;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.shell;
using PlayState = kx.gameplay.movie.VideoPlay.PlayState;

namespace Zarvo.Tests.journeys;

/// <summary>The sounds and the music that the player hears.</summary>
public sealed class SoundTests
{
    /// <summary>
    /// Without a sound system the list is empty, so polling during a start does not throw; a check
    /// for silence passes then too.
    /// </summary>
    static List<string> Playing(Settings.CategoryId category) => SoundSystem.GetInstance()?.GetPlayingSoundList((int)category) ?? [];

    [Fact]
    public void The_music_follows_the_screens()
    {
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        HearsOnly(player, "bgm_title_loop");
        (IDs Screen, int Stage, string Music)[] visits =
        [
            (IDs.kHome, 1, "bgm_home"), (IDs.kSingleCourseSelect, 1, "bgm_selectstage"), (IDs.kTourTop, 1, "bgm_tour_outgame"),
            (IDs.kSingleStageSelect, 13, "bgm_harbour_outgame"), (IDs.kSingleAreaSelect, 25, "bgm_peaks_outgame"),
        ];
        foreach (var (screen, stage, music) in visits)
        {
            // The stage is chosen before the scene is requested, because the stage and area lists
            // take their music from it: 13 gives the harbour, 25 the peaks.
            Assert.True(kernel.Global.statesystem!.single.InitSingleStage(stage));
            kernel.SceneManager.RequestReplaceScene(screen);
            player.Reaches(screen);
            HearsOnly(player, music);
        }
    }

    [Fact]
    public void A_hole_plays_its_music_and_its_effects_in_their_order_without_clipping()
    {
        using var player = Journey.Start(() => StageLauncher.Open(1));
        var heard = new List<string>();
        var peak = 0f;
        // The mixer calls this with its samples while the hole is played. It has to be in place
        // before the first pull, or early effects would be missed.
        player.App.Mixer.Listener = samples =>
        {
            heard.AddRange(Playing(Settings.CategoryId.eSE));
            peak = Math.Max(peak, samples.Max(Math.Abs));
        };
        player.Pull(degrees: 0, power: 0.6f);
        HearsOnly(player, "bgm_machi_ingame");
        player.SeesNo("pull/circle");
        player.Pull(degrees: 0, power: 0.6f);
        player.Reaches(IDs.kSingleStageSelect);

        string[] effects = ["game_start", "se_select_pull", "se_ready_pull", "shot", "ability_get1", "cup_appear", "cup_in_golo", "cup_in"];
        // Distinct keeps the first occurrence of each name and Where drops names outside the list,
        // so repeats and other sounds do not disturb the order.
        Assert.Equal(effects, heard.Distinct().Where(effects.Contains));
        // The lower bound proves that something was heard at all; the upper one keeps the loudest
        // sample short of full scale, which is 1.
        Assert.InRange(peak, 0.3f, 0.99f);
    }

    [Fact]
    public void A_recorded_play_has_the_music_of_its_own_stage()
    {
        using var player = Journey.Start(() =>
        {
            // Stage 1 is selected but stage 30 is replayed, so the peaks music shows that the
            // recording decides and not the selection.
            Assert.True(kernel.Global.statesystem!.single.InitSingleStage(1));
            kernel.Global.statesystem.single.ExecuteModelPlay(30, IDs.kTitle);
        });
        player.Sees("pause_btn");
        HearsOnly(player, "bgm_peaks_ingame");
    }

    [Fact]
    public void A_spinning_ball_hums_only_while_it_moves()
    {
        using var player = Journey.Start(() => StageLauncher.Open(1));
        Shoot();
        player.Until(Hums);
        player.Key(KeyCode.Escape);
        player.Until(() => !Hums());
        player.Tap("continue_btn");
        player.Until(Hums);
        player.Key(KeyCode.Escape);
        player.Tap("retry_btn");
        Shoot();
        player.Until(Hums);

        // Fetched after the retry, so that it is the simulator of the hole now under way.
        var root = (kernel.Global.scenemanager!.active_scene as HostScene)!.game.root!;
        var simulator = root.Find<com.tessarunvald.simulation.ShootSimulator>(com.tessarunvald.COMs.SimulationShootSimulator)!;
        // As while the cup appears.
        simulator.NotifyStopSimulate();
        player.Until(() => !Hums());
        simulator.NotifyResumeSimulate();
        player.Until(Hums);
        // The circle's return means that the ball has come to rest, so the hum must already be
        // gone and is not waited for.
        player.Sees("pull/circle");
        Assert.False(Hums());

        void Shoot()
        {
            // The spin has to be set before the pull, because the pull releases the shot; without
            // spin there would be no hum to wait for.
            player.Sees("pull/circle");
            player.Drag("spin", new(13, 0));
            player.Pull(degrees: 0, power: 0.6f);
        }

        static bool Hums() => Playing(Settings.CategoryId.eSE).Contains("shot_spin_effect");
    }

    [Fact]
    public void The_start_plays_both_movies_as_loud_as_the_music_and_a_tap_ends_only_the_second()
    {
        using var player = Journey.Start();
        var logo = NextMovie(null);
        Assert.Equal(1, logo.Node.Get<AudioSource>().Volume);
        Assert.NotEqual(PlayState.Stoped, AfterTap(logo));
        Assert.Equal(PlayState.Stoped, AfterTap(NextMovie(logo)));
        player.Reaches(IDs.kTitle);

        // The first run played its movie at volume 1. The stored 0 must reach the first movie of
        // the next run.
        var store = kernel.Global.statesystem!.systemSettings;
        var settings = store.Load();
        settings.bgmVolume = 0;
        store.Save(settings);
        player.StartAgain();
        Assert.Equal(0, NextMovie(null).Node.Get<AudioSource>().Volume);

        VideoPlay NextMovie(VideoPlay? before)
        {
            // The list pattern asks for exactly one movie, and the comparison keeps the previous
            // one from being taken for the next. With null any movie will do.
            player.Until(() => World.All<VideoPlay>() is [var movie] && movie != before, "a movie");
            var movie = World.All<VideoPlay>()[0];
            player.Wait(0.9f);
            player.Photograph("movie");
            Assert.True(movie.Node.Get<AudioSource>().IsPlaying);
            return movie;
        }

        PlayState AfterTap(VideoPlay movie)
        {
            player.Tap(Screen.SafeArea.Centre);
            return movie.State;
        }
    }

    [Fact]
    public void A_clip_that_an_earlier_run_left_loading_does_not_hold_up_the_next()
    {
        using (App.WithoutWindow(Content.GameContent.Add))
        {
            kx.resource.Manager.CreateResourceManager(8);
            // Nothing is stepped between this request and the disposal, so the clip is still
            // loading when its manager goes.
            ResourceControl.PreLoad("sound/se/common/se_select", null);
            kx.resource.Manager.DisposeResourceManager();
        }
        using var player = Journey.Start(Journey.OpenTitle);
        player.Reaches(IDs.kTitle);
    }

    /// <summary>
    /// Waits for exactly this one name: while old and new music overlap the list has two entries,
    /// and the wait goes on.
    /// </summary>
    static void HearsOnly(Journey player, string music) => player.Until(() => Playing(Settings.CategoryId.eBGM).SequenceEqual([music]), music);
}
