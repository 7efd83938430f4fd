/*
 * Plays short scripts built from Lesson lines and checks how the tutorial player, the scene
 * manager and the game react to them. Most tests register a script as an asset under Path, load a
 * table row that names it, and open the row's scene, which starts the tutorial. Start empties the
 * table and opens a plain title screen, Load replaces the rows, and Enter does the whole way for a
 * single row. Two tests run a Player or a Set by hand instead, without a row in the table.
 */
using com.tutorial;
using database.table;
using dna.database;
using scene;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;
using static Zarvo.Content.Lesson;

namespace Zarvo.Tests.tutorial;

/// <summary>Scripts that the tests write themselves, on empty screens.</summary>
public class ScriptTests
{
    /// <summary>
    /// The asset name that the rows refer to. The test of broken scripts appends a number, so that
    /// each script has a name of its own.
    /// </summary>
    const string Path = "lesson/test";

    /// <summary>
    /// Text 101 contains both "Mayo!" and "Zarvo.", and the tests recognise this talk by either.
    /// Text 102 is the one with "my lawn".
    /// </summary>
    static Line Hello => Talk(Player.TalkLocales.Top, 101);

    [Fact]
    public void A_talk_pauses_behind_its_frame_and_the_last_one_completes_after_the_resume()
    {
        using var program = PlainScene.Start(IDs.kTitle);
        program.Reaches(IDs.kTitle);
        List<string> heard = [];
        Player player = new() { StartEvent = () => heard.Add("start"), CompletedEvent = () => heard.Add("end") };
        // "first" takes frames 0 to 9, so the first talk comes at frame 10. After the resume, the
        // await takes frame 11 and the second talk comes at 12.
        player.InitializeWithTutorialObject(World.Add(Script(new Line("Generic", "first", 10), Hello, Await("at once"), Hello)));
        player.SetTalkCallback((_, _, _) => heard.Add($"talk {player.frame}"));
        // There is room for one talk listener: the second is refused, and the first stays in
        // place.
        Assert.False(player.SetTalkCallback((_, _, _) => heard.Add("second listener")));
        player.SetGenericCallback(heard.Add);
        // Answers the await immediately, so that it costs a frame but never stops the script.
        player.SetLockGenericCallback(_ => player.Resume());
        // Play succeeds only once the player is ready, and UpdateCOM has to be called repeatedly
        // to get it there.
        program.Until(() =>
        {
            player.UpdateCOM();
            return player.Play();
        });

        Assert.Equal(["start", "first", "talk 10"], Run(30));
        // The frame has already moved past the talk, and stays there however many updates follow
        // until Resume is called.
        Assert.Equal(11, player.frame);
        player.Resume();
        Assert.Equal(["talk 12"], Run(30));
        player.Resume();
        Assert.Equal(["end"], Run(1));
        player.Shutdown();

        List<string> Run(int updates)
        {
            // The list is cleared first, so each assertion sees just the events of its own
            // updates.
            heard.Clear();
            for (var i = 0; i < updates; i++) player.Update();
            return heard;
        }
    }

    [Fact]
    public void A_broken_tutorial_is_left_out_and_leaves_no_filter_behind()
    {
        using var player = Start();
        player.Expect("");
        // Each line fails for a different reason, such as an unknown name, a missing text or a
        // degree that is no number. "wait_start" is valid in a game, but nothing on this screen
        // could answer it.
        Line[] broken =
        [
            new("Wave"), Await("Nobody"), Await("wait_start"), Talk(Player.TalkLocales.Top, 99999), new("Cutin", "type0:e_Tutorial,id0:101"),
            new("InFingerTap", "canvas name:c,object name:o,degree:steep"),
        ];
        for (var i = 0; i < broken.Length; i++)
        {
            var line = broken[i];
            // The filter is locked ahead of the broken line. If it stayed behind, the tap on
            // "home" in Fails would not get through.
            Assets.Add(Path + i, () => new Template(Script(LockFilter, line)));
            Fails(new() { resourcePath = Path + i }, "is left out");
        }
        Fails(new() { resourcePath = "lesson/missing" }, "is left out");
        Fails(new() { resourcePath = "" }, "failed to play tutorial");
        // This row fails because of its condition, before its script matters, and so the message
        // is a different one.
        Fails(new() { resourcePath = Path, tutorialCondition = "foo=1" }, "failed to get playable tutorial");

        void Fails(MTutorial row, string message)
        {
            // The same message is expected several times, so only lines written after this point
            // may count.
            var before = player.Lines.Count;
            Enter(player, row);
            player.Tap("home");
            player.Reaches(IDs.kHome);
            Assert.Contains(player.Lines.Skip(before), line => line.Contains(message));
            // Progress 0 even with the current tutorial included means that the broken one is
            // neither finished nor still running.
            Assert.True(kernel.SceneManager.GetTutorialProgress(with_current_tutorial: true, out var progress) && progress == 0);
        }
    }

    [Fact]
    public void An_arrow_that_is_taken_out_before_its_target_exists_never_comes_and_escape_turns_a_page_back()
    {
        using var player = Start();
        const string Late = "canvas name:plain,object name:late";
        // OutArrow comes 5 frames after InArrow, while "late" does not exist yet. The cut-in then
        // holds the script.
        Assets.Add(Path, () => new Template(Script(new("InArrow", Late, 5), new("OutArrow", Late), Cutin(101, 102), Hello, Hello)
            .WithChildren(Pages(Shapes.Knob, Shapes.Ticked))));
        Enter(player, new() { resourcePath = Path });
        player.Sees("Mayo!");
        // The cut-in is visible, so OutArrow has already run. An arrow still waiting for its
        // target would now find it and appear.
        Canvas.Find("plain")!.Node.WithChildren(Kit.Area("late", y: 200));
        player.Tap("arrow_R");
        player.Sees("my lawn");
        player.Wait(0.5f);
        player.Key(KeyCode.Escape);
        player.Sees("Mayo!");
        Assert.False(player.IsShown("arrow_position"));
    }

    [Fact]
    public void An_interrupted_tutorial_that_cannot_be_prepared_is_dropped_when_home_is_left()
    {
        using var player = Start();
        // Tutorial 2 follows tutorial 1, but "first" is not a number and cannot serve as a stage
        // id.
        Load(new() { tutorialId = 1, nextTutorialId = 2 },
            new() { tutorialId = 2, sceneId = (int)IDs.kSingleStageSelect, tutorialParameter = "singleStageId=first" });
        kernel.SceneManager.RebuildTutorialStatus(1);
        // Tutorial n has bit n - 1. The finished tutorial 1 gives 1 and the interrupted tutorial 2
        // gives 2, together 3.
        Assert.True(kernel.SceneManager.GetTutorialProgress(with_current_tutorial: true, out var progress) && progress == 3);

        player.Expect("invalid value: singleStageId");
        player.Tap("home");
        player.Reaches(IDs.kHome);
        // Arriving at home does not yet remove the mark. It goes when the next scene is entered.
        Assert.True(kernel.SceneManager.GetInterruptedTutorial(out var marked) && marked != null);
        kernel.SceneManager.RequestReplaceScene(IDs.kRoulette);
        player.Reaches(IDs.kRoulette);
        Assert.True(kernel.SceneManager.GetInterruptedTutorial(out marked) && marked == null);
    }

    [Fact]
    public void A_game_resumes_the_script_for_an_early_start_and_only_for_the_shot_that_it_asked_for()
    {
        using var player = Journey.Start(() =>
        {
            // The opening filter holds the script for 12 frames, so the game can start before the
            // script reaches "wait_start". That start must still count.
            Assets.Add(Path, () => new Template(
                Script(LockFilter.ThenWait(12), UnlockFilter, Await("wait_start"), Await("select_ability:fly"), Hello)));
            Load(new MTutorial { tutorialId = 1, sceneId = (int)IDs.kTessarunvald, resourcePath = Path });
            StageLauncher.Open(1);
        }, hasTutorials: true);
        player.Sees("pull/circle");
        player.Wait(12);
        var game = Pupil.Game!.Find<com.tessarunvald.game.Tutorial>(com.tessarunvald.COMs.GameTutorial)!;
        // Reports a different ability from the one awaited, directly to the game's tutorial
        // component. The script must not go on, so the talk stays away.
        game.NotifySelectedAimingAbility(rna.tessarunvald.simulation.Ball.BaseAbility.Ability1);
        player.Wait(1);
        Assert.False(player.IsShown("Mayo!"));
        player.Tap("select_abilities_root/button");
        player.Sees("Mayo!");
    }

    [Fact]
    public void A_script_can_hold_a_shot_when_the_cup_has_appeared()
    {
        using var player = Journey.Start(() =>
        {
            // The LockTalk comes between the appearance of the cup and "resume_simulate". The last
            // talk is reached only when the shot has gone on.
            Assets.Add(Path, () => new Template(Script(
                Await("wait_start"), InFinger("Rotation", new("hud_pull", "pull")), Await("select_pull:0,9"), OutFinger("Rotation"),
                new("SamplingPoint", "name:pulled,id:1"), Await("start_simulate_for_appear_cup"), Hello with { Name = "LockTalk" }, CloseTalk,
                Await("resume_simulate"), Talk(Player.TalkLocales.Bottom, 102))));
            Load(new MTutorial { tutorialId = 1, sceneId = (int)IDs.kTessarunvald, resourcePath = Path });
            StageLauncher.Open(1);
        }, hasTutorials: true);
        player.Pull(degrees: 90, power: 1);
        player.Sees("Mayo!");
        player.Wait(6);
        // The wait shows that the shot is really held: without the tap below, the pull circle for
        // the next one does not come.
        Assert.False(player.IsShown("pull/circle"));
        player.Tap(new Vec2(320, 500));
        player.Sees("my lawn");
        player.Sees("pull/circle");
    }

    [Fact]
    public void A_script_leads_through_a_shot_with_dial_and_gauge()
    {
        using var player = Journey.Start(() =>
        {
            Assets.Add(Path, () => new Template(Script(
                Await("wait_start").ThenWait(3), Await("select_angle:30"), Await("select_power:8"), Await("start_simulate_for_stopped"), Hello)));
            Load(new MTutorial { tutorialId = 1, sceneId = (int)IDs.kTessarunvald, resourcePath = Path });
            // Has to be set before the stage opens. This test then works with a dial and a gauge
            // instead of a pull at the ball.
            kernel.Global.statesystem!.ingame_database
                .GetDatabase<rna.ingame.database.GamePlay>(state.ingame.Database.DatabaseType.GamePlay)!.WITH_GUI_VERSION = 0;
            StageLauncher.Open(1);
        }, hasTutorials: true);
        player.Sees("arrow_for_hint");
        var dial = hud.HudJourneys.PlaceOf("handle");
        // Seen from the handle, this sweep covers about 54 degrees, as 150 across at a distance of
        // 110 gives.
        player.Drag(dial + new Vec2(0, 110), dial + new Vec2(150, 110), steps: 40);
        player.Wait(0.5f);
        // The talk has to appear while the finger is still down, so the script cannot depend on
        // lifting it.
        player.Drag(dial, dial + new Vec2(0, -150), steps: 30, beforeLifting: () => player.Sees("Mayo!"));
    }

    [Fact]
    public void A_guide_that_was_taken_out_unseen_and_a_balloon_that_is_closing_come_in_again()
    {
        using var player = Start();
        const string Nowhere = "canvas name:none,object name:home", Home = "canvas name:plain,object name:home";
        // The first arrow and finger never find a target, and taking them out must not block the
        // later ones. CloseTalk with 0 frames lets the next talk come in while the balloon is
        // still closing.
        Assets.Add(Path, () => new Template(Script(
            new("InArrow", Nowhere), new("InFingerTap", Nowhere, 5), new("OutArrow", Nowhere), OutFinger("Tap"), new("InArrow", Home),
            new("InFingerTap", Home), Hello, CloseTalk with { Frames = 0 }, Talk(Player.TalkLocales.Top, 102), CloseTalk, Hello)));
        Enter(player, new() { resourcePath = Path });
        foreach (var words in (string[])["Zarvo.", "my lawn!", "Zarvo."])
        {
            player.Wait(3);
            Assert.All([words, "arrow_position", "finger_icon/hand"], shown => Assert.True(player.IsShown(shown), shown));
            // The arrow follows the widget at which it points.
            var target = (RectNode)World.Find("home")!;
            var arrow = World.Find("arrow_position")!;
            // Mirrors the widget to the other side of its anchor. After one step the arrow must
            // have the same sign in Y.
            target.Anchored = -target.Anchored;
            player.Step();
            Assert.Equal(float.Sign(target.Anchored.Y), float.Sign(arrow.Position.Y));
            player.Tap(new Vec2(320, 700));
        }
    }

    [Fact]
    public void A_tutorial_whose_save_is_refused_ends_and_comes_again_until_the_server_has_its_bit()
    {
        using net.Online game = new(hasTutorials: true);
        var player = game.Player;
        // The script never unlocks its filter, so the tap on "home" also shows that the tutorial's
        // end clears it, even after a refused save.
        Assets.Add(Path, () => new Template(Script(LockFilter.ThenWait(1), LockFilter)));
        // 32 is the highest id that fits into the progress, as its bit is the sign bit of an int.
        Load(new MTutorial { tutorialId = 32, sceneId = (int)IDs.kRoulette, resourcePath = Path });
        var refusal = net.ScriptedServer.Reply.Common((int)apinetwork.enums.StatusDefines.StatusCodeType.MAINTENANCE_FUNCTION);
        game.Disturb = call => call.Path == apinetwork.Define.kAPITutorialProgressUpdate ? refusal : null;
        foreach (var isRefused in (bool[])[true, false])
        {
            kernel.SceneManager.RequestReplaceScene(IDs.kRoulette);
            player.Reaches(IDs.kRoulette);
            if (isRefused) player.Tap("CancelButton");
            player.Tap("home");
            player.Reaches(IDs.kHome);
            Assert.Equal(!isRefused, Pupil.HasSeen(32));
            // Only the first round is refused. In the second the tutorial plays again and its bit
            // is saved.
            game.Disturb = null;
        }
    }

    [Fact]
    public void A_set_of_its_own_plays_a_script_outside_the_manager()
    {
        using var player = Start();
        Assets.Add(Path, () => new Template(Script(new("InArrow", "canvas name:plain,object name:home"), Hello)));
        Set set = new();
        player.Expect("not initialized for AddCanvas");
        // The order matters: an arrow is refused until AddCanvas has been called, even if that
        // gets an empty list.
        Assert.True(set.InitializePlayer(Path) && !set.AddArrow() && set.AddCanvas([]) && set.AddArrow() && set.AddBalloon());
        player.Until(() =>
        {
            set.UpdateCOM();
            return set.IsInitialized() && set.Play();
        });
        // No manager drives this set, so the test itself must call FixedUpdate to move the script
        // on.
        player.Until(() =>
        {
            set.FixedUpdate();
            return player.IsShown("Mayo!") && player.IsShown("arrow_position");
        });
        set.Shutdown();
        player.SeesNo("Mayo!");
    }

    /// <summary>
    /// The compiler fills in the calling test's name for the journey, so tests should call this
    /// directly and not through another helper.
    /// </summary>
    static Journey Start([System.Runtime.CompilerServices.CallerMemberName] string name = "")
    {
        var player = Journey.Start(() =>
        {
            // Loading no rows empties the table, so that none of the game's own lessons starts on
            // these screens.
            Load();
            PlainScene.Open(IDs.kTitle);
        }, name, hasTutorials: true);
        player.Reaches(IDs.kTitle);
        return player;
    }

    static void Load(params MTutorial[] rows)
    {
        MTutorialData.GetMTutorialData().WriteAllData([.. rows]);
        // The manager has to be told after the table was written, before a scene is entered that
        // should start one of the rows.
        kernel.SceneManager.NotifyUpdateMasterData();
    }

    /// <summary>Makes this row the only tutorial, and opens its scene.</summary>
    static void Enter(Journey player, MTutorial row)
    {
        // Overwrites the id and scene of the row, so callers only fill in what they test. The
        // tutorial starts on entering the scene, so the player must be elsewhere before.
        row.tutorialId = 1;
        row.sceneId = (int)IDs.kRoulette;
        Load(row);
        kernel.SceneManager.RequestReplaceScene(IDs.kRoulette);
        player.Reaches(IDs.kRoulette);
    }
}
