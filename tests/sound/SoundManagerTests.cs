/*
 * Runs the sound manager in an engine without a window and checks when sounds start, fade, loop,
 * cut one another and give their clips back. A test gets playing music from PlayMusic or a bare
 * clip from Load, moves time on with app.Step, and then reads the audio source, the lists of
 * playing sounds or the reference count of the clip. The constructor hangs the manager into
 * kernel.Global and Dispose takes it out again.
 */
using com.tessarunvald.sound;
using kx.gameplay.sound;
using Zarvo.Engine;

namespace Zarvo.Tests.sound;

public sealed class SoundManagerTests : IDisposable
{
    readonly App app = App.WithoutWindow();
    readonly Loading loading = Loading.Start();
    readonly SoundManager sounds = new();
    readonly LogLines log = [];

    /// <summary>
    /// Clips are made in memory: "jingle_0.5" gets 0.5 * 96000 = 48000 values, while "bgm/home" has
    /// no number to parse and gets the 2 seconds of the fallback.
    /// </summary>
    public SoundManagerTests()
    {
        // The number at the end of a clip's name is its length in seconds.
        Assets.AddStandIn(path => new AudioClip(new float[(int)((float.TryParse(path.Split('_')[^1], out var seconds) ? seconds : 2) * 96000)]));
        Settings.Init();
        sounds.CreateSoundManager();
        kernel.Global.soundmanager = sounds;
    }

    public void Dispose()
    {
        kernel.Global.soundmanager = null;
        Settings.Dispose();
        loading.Dispose();
        app.Dispose();
        log.Dispose();
        // xUnit disposes the class after each test, so an error that was merely logged fails the
        // test here. The log is still read after its own Dispose.
        Assert.DoesNotContain(log, line => line.StartsWith("Error"));
    }

    static List<string> Music => SoundSystem.GetInstance()!.GetPlayingSoundList(1);
    static List<string> Effects => SoundSystem.GetInstance()!.GetPlayingSoundList(2);

    /// <summary>
    /// Turns a callback into a return value by stepping the engine until the answer is there. A
    /// request that answers at once costs no step; after ten steps without an answer the result is
    /// null despite the "!", and the caller's next access fails.
    /// </summary>
    T Await<T>(Action<Action<T?>> request) where T : class
    {
        T? answer = null;
        request(value => answer = value);
        for (var step = 0; answer == null && step < 10; step++) app.Step();
        return answer!;
    }

    PlayParam PlayMusic(string path) => Await<PlayParam>(done => sounds.BGM.Play(path, stopOther: true, 1, done));
    AudioClipBuffer Load(string path) => Await<AudioClipBuffer>(done => sounds.SE.PreLoad(path, done));

    [Fact]
    public void Stopped_music_fades_in_30_equal_steps_and_then_releases_its_clip()
    {
        var music = PlayMusic("bgm/home");
        var source = music.source!;
        sounds.BGM.StopAll();
        // The first check comes before any Step, so StopAll itself takes the first thirtieth: 1 -
        // 1/30 = 0.967. In pass 30 the volume is 0, but the source still plays and holds its clip;
        // the Step after that check releases both.
        for (var step = 1; step <= 30; step++)
        {
            Assert.Equal(1 - step / 30f, source.Volume, 1e-4f);
            Assert.Equal((true, 1), (source.IsPlaying, music.clip!.referenceCount));
            app.Step();
        }
        Assert.Equal((false, 0), (source.IsPlaying, music.clip!.referenceCount));
    }

    [Fact]
    public void A_fade_of_the_volume_takes_nine_steps_and_reports_in_the_tenth()
    {
        var music = PlayMusic("bgm/home").source!;
        var hasEnded = false;
        sounds.BGM.FadeStart(0.3f, 0.9f, () => hasEnded = true);
        // The volume reads 0.9 directly after FadeStart and 0.1 in pass 9. The Step that closes
        // pass 9 fires the callback, so hasEnded is still false in every check of the loop.
        // Rounding to tenths hides the float error.
        for (var step = 1; step <= 9; step++, app.Step()) Assert.Equal((10 - step, false), ((int)MathF.Round(music.Volume * 10), hasEnded));
        Assert.True(hasEnded);
    }

    [Fact]
    public void A_sequence_that_ends_with_its_manager_before_its_sound_has_arrived_gives_the_sound_back()
    {
        var sequences = new asm.Manager();
        sequences.Init();
        var sequence = new Content.Recipe(1).Sound(0, "late").Build().Create().Get<kx.frontend.asm.ASM>();
        sequences.AddASM(sequence, active: false);
        sequences.RequestPlayASM([sequence], null, out var player);
        // No Step has run since the request, so the load of "late" is still pending when the
        // manager shuts down.
        sequences.Shutdown();
        app.Step(5);
        // Load adds one reference of its own. A count of 1 therefore means that the sequence holds
        // none; a sound that was not given back would make it 2.
        Assert.Equal((false, 1), (player!.IsPlaying(), Load("late").referenceCount));
    }

    [Fact]
    public void Overlapping_jingles_lower_the_music_once_also_music_that_starts_meanwhile()
    {
        var first = Load("jingle_0.5");
        var second = Load("jingle_2.5");
        sounds.BGM.ChangeMasterVolume(0.5f);
        sounds.Jingle.Play(first);
        sounds.Jingle.Play(second);
        var music = PlayMusic("bgm/home").source!;
        app.Step(60);
        // The master volume of 0.5 is lowered to 0.3 of itself, which gives 0.15. Lowering it once
        // per jingle would give 0.045. The music began after both jingles, so the lowering has to
        // reach new sources too.
        Assert.Equal(0.15f, music.Volume, 1e-4f);
        app.Step(45);
        Assert.Equal(0.5f, music.Volume, 1e-4f);
    }

    [Fact]
    public void Only_the_newest_music_starts_and_the_same_file_name_only_once()
    {
        var loaded = Load("bgm/tour");
        sounds.BGM.Play("bgm/home", stopOther: true);
        sounds.BGM.Play("bgm/title", stopOther: true);
        // Shares its file name with "bgm/title", and the playing list shows names without folders.
        // Two entries "title" would mean that both requests had started.
        sounds.BGM.Play("elsewhere/title", stopOther: true);
        app.Step(5);
        Assert.Equal(["title"], Music);
        sounds.BGM.Play("bgm/slow", stopOther: true);
        // This clip is loaded already, so it overtakes "bgm/slow", whose load must not start music
        // when it arrives later.
        sounds.BGM.Play(loaded, stopOther: true);
        app.Step(5);
        Assert.Equal(["tour"], Music);
    }

    [Fact]
    public void Music_that_plays_already_goes_on_when_the_next_screen_asks_for_it()
    {
        var music = PlayMusic("bgm/home").source!;
        app.Step(30);
        var before = music.Position;
        sounds.BGM.Play("bgm/home", stopOther: true);
        app.Step(10);
        Assert.Same(music, SoundSystem.GetInstance()!.GetPlayParam("home", 1)!.source);
        // The music ran 30 steps before the second request and 10 after it. A restart would leave
        // the position at about 10 steps' worth, below the earlier value, and a fade would show in
        // the volume.
        Assert.Equal((1, true), (music.Volume, music.Position > before));
    }

    [Fact]
    public void The_loop_starts_where_its_intro_ends()
    {
        List<PlayParam> told = [];
        sounds.BGM.PlayIntroLoop("intro_3.5", "loop_9", stopOther: true, 1, told.Add);
        while (told.Count < 2) app.Step();
        // Clock minus position is the moment at which a source began. It stays the same while the
        // source plays, so the starts of both parts can be compared long after the intro has
        // ended.
        var started = Audio.Clock - told[0].source!.Position;
        app.Step(150);
        Assert.Equal(3.5, Audio.Clock - told[1].source!.Position - started, 1e-6);
        Assert.Equal(["loop_9"], Music);
    }

    [Fact]
    public void A_sound_takes_a_silent_source_and_cuts_another_only_when_all_are_busy()
    {
        var hum = Load("hum");
        var click = Load("click_0.01");
        var ends = 0;
        var loop = default(PlayParam)!;
        sounds.SE.PlayLoop(hum, 1, param => loop = param, () => ends++);
        // Each click is over before the next one asks for a source. The 27 clicks outnumber the
        // sources, so sources are used again, and the loop must not be taken for that.
        for (var i = 0; i < 27; i++)
        {
            sounds.SE.Play(click);
            app.Step();
        }
        Assert.True(loop.source!.IsPlaying);

        // No step runs between these calls, so nothing falls silent meanwhile. The loop holds one
        // of ten sources: nine hums fill the others and the tenth cuts the loop, which calls its
        // end callback and clears its source.
        for (var i = 0; i < 10; i++) sounds.SE.Play(hum);
        Assert.Equal((1, null), (ends, loop.source));
        // The param has lost its source by now, so this stop must not silence the hum that took
        // the source over: ten still play.
        sounds.SE.Stop(loop);
        Assert.Equal(10, World.All<AudioSource>().Count(source => source.IsPlaying));
        app.Step(100);
        Assert.Equal((1, 0), (ends, Effects.Count));
    }

    [Fact]
    public void A_paused_sound_is_released_by_a_stop_and_a_clip_released_while_loading_answers_with_nothing()
    {
        var music = PlayMusic("bgm/home");
        sounds.BGM.PauseAll();
        sounds.BGM.StopAll();
        // No step runs after StopAll, so a paused source releases its clip at once instead of
        // fading.
        Assert.Equal(0, music.clip!.referenceCount);

        List<AudioClipBuffer?> answers = [];
        sounds.SE.PreLoad("late", answers.Add);
        sounds.SE.Unload("late");
        // The second Unload finds nothing left to release. It must neither answer again nor push
        // the count below zero, which the count of 1 after the next Load confirms.
        sounds.SE.Unload("late");
        app.Step(3);
        Assert.Equal([null], answers);
        Assert.Equal(1, Load("late").referenceCount);
    }

    ClipPlayer StartGameSounds()
    {
        var player = new ClipPlayer();
        player.Initialize();
        player.Process(0);
        app.Step(5);
        return player;
    }

    static float PitchOf(string name) => SoundSystem.GetInstance()!.GetPlayParam(name, 2)!.source!.Pitch;

    /// <summary>
    /// Counts 1 to 7 use the clip of the same number at pitch 1. From 8 on the pitch doubles: 8
    /// plays clip 1 again, and 16 plays clip 8.
    /// </summary>
    [Theory]
    [InlineData(1, 1, 1), InlineData(7, 7, 1), InlineData(8, 1, 2), InlineData(15, 1, 2), InlineData(16, 8, 2)]
    public void The_targets_of_one_shot_play_rising_notes(int count, int note, float pitch)
    {
        StartGameSounds().PlayAcquiredTarget(count);
        Assert.Equal(pitch, PitchOf($"ability_get{note}"));
    }

    [Fact]
    public void The_pull_clicks_higher_as_it_grows_and_a_restarted_loop_can_still_be_stopped()
    {
        var player = StartGameSounds();
        // The pitch grows in a straight line with the size, 0.5 + 1.5 * size, so 0.5 gives 1.25.
        foreach (var (size, pitch) in new[] { (0, 0.5f), (0.5, 1.25f), (1, 2f) })
        {
            player.NotifyPullBrandish(size);
            Assert.Equal(pitch, PitchOf("aiming_one"));
        }
        player.NotifyBeganGaugeUp();
        player.PlayClip(Clips.PlayIdleFlySpin);
        // Restarts a loop that is already playing. One entry in Effects after 100 steps shows that
        // the first run was replaced; a leftover one would also survive AllStopClip below.
        player.ForcePlayClip(Clips.PlayIdleFlySpin);
        app.Step(100);
        Assert.Equal(["shot_fly_spin_effect"], Effects);
        player.AllStopClip(Clips.PlayIdleFlySpin);
        Assert.Empty(Effects);
    }
}
