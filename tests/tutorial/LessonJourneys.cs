using com.tessarunvald.game;
using Zarvo.Engine;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;
using IDs = scene.IDs;

namespace Zarvo.Tests.tutorial;

/// <summary>The game's own lessons, in the real program.</summary>
public class LessonJourneys
{
    static readonly (int Lesson, int Stage)[] inStages = [(5, 2), (6, 5), (7, 6), (8, 9), (9, 10), (10, 21)];

    [Fact]
    public void A_new_player_is_led_through_every_lesson()
    {
        using var player = Journey.Start(Journey.OpenTitle, hasTutorials: true);
        Pupil pupil = new(player);
        player.GoesHomeFromTitle();
        pupil.GoesOnUntil(() => Pupil.HasSeen(3));
        // Only the greeting is clicked away. The request to pull does not wait for a click, so the first pull must not count as one.
        Assert.Equal(["read", "read", "caption", "pull"], pupil.Deeds.Take(4));

        // The last tap was on the play button. It leads to an ordinary stage, which has no lesson.
        player.Reaches(IDs.kTessarunvald);
        GivesUp(player);
        var coins = Coins;
        kernel.SceneManager.RequestReplaceScene(IDs.kHome);
        pupil.GoesOnUntil(() => Pupil.HasSeen(4) && !Pupil.IsInLesson);
        Assert.Equal(("Pupil", coins + 300), (apinetwork.ActiveSession.User.GetUserName(), Coins));

        foreach (var (lesson, stage) in inStages)
        {
            StageLauncher.Open(stage);
            if (stage == 6)
            {
                player.Sees("Drag on the Spin pad");
                player.Drag(new Vec2(94, 90), new Vec2(154, 90));
            }
            pupil.GoesOnUntil(() => Pupil.HasSeen(lesson));
            // What was tried in the lesson holds for the shot.
            if (stage == 6) Assert.NotEqual("0", World.All<Text>().Single(text => text.Node.Name == "ground_plus_number").Content);
            player.Pull(0, 0.3f);
            player.SeesNo("pull/circle");
            GivesUp(player);
        }
    }

    [Fact]
    public void Wrong_touches_never_leave_a_lesson_stuck()
    {
        using var player = Journey.Start(Journey.OpenTitle, hasTutorials: true);
        Pupil pupil = new(player);
        player.GoesHomeFromTitle();
        pupil.GoesOnUntil(() => Pupil.HasSeen(1), beforeEach: () =>
        {
            player.Key(KeyCode.Escape, waits: false);
            player.Step(2);
        });

        pupil.GoesOnUntil(() => player.IsShown(Pupil.PullingHand));
        player.Key(KeyCode.Escape, waits: false);
        player.Tap(new Vec2(572, 1068));
        player.Drag(new Vec2(100, 700), new Vec2(400, 700));
        player.Drag(Journey.Ball, new Vec2(0, -50));
        player.Sees("Almost!");
        // This pull goes towards the wall behind the ball, but the game plays the shot that the lesson has asked for.
        player.Pull(degrees: 180, power: 0.2f);
        player.Sees("A ring!");
        pupil.GoesOnUntil(() => pupil.Deeds.Count(deed => deed == "read") == 3);
        player.Sees("Your turn");

        // From now on the lesson leaves the game to the player, and the back key too.
        player.Until(() => player.CanPress("pause_button/button_root/button"));
        player.Key(KeyCode.Escape);
        player.Sees("Give up");
        Assert.False(player.IsShown("Start over"));
        player.Key(KeyCode.Escape);
        player.SeesNo("Give up");

        // A lesson that the player leaves counts as finished.
        GivesUp(player);
        Assert.True(Pupil.HasSeen(2));
        // The next lesson blocks the back key from its first step on.
        player.Until(() => Pupil.IsInLesson);
        for (var i = 0; i < 10; i++) player.Key(KeyCode.Escape, waits: false);
        pupil.GoesOnUntil(() => player.IsShown("finger_icon/hand"));
        player.Key(KeyCode.Escape, waits: false);
        player.Tap(new Vec2(72, 76));
        player.Drag(new Vec2(320, 84), new Vec2(320, 600));
        player.Wait(1);
        Assert.Equal((IDs.kSingleStageSelect, false), (kernel.Global.scenemanager!.active_scene_id, Pupil.HasSeen(3)));
        pupil.GoesOnUntil(() => Pupil.HasSeen(3));
    }

    [Fact]
    public void A_result_is_clicked_through_before_the_lesson_on_stars()
    {
        using var list = new outgame.StageList(hasTutorials: true);
        list.Leaves(1, apinetwork.enums.PlayResultType.eSuccess);
        list.Player.Tap("Click to go on");
        list.Player.Sees("Two stars per stage!");
        list.Player.Key(KeyCode.Escape, waits: false);
        new Pupil(list.Player).GoesOnUntil(() => Pupil.HasSeen(3));
    }

    [Fact]
    public void A_hole_that_began_with_a_lesson_counts_as_soon_as_the_ball_is_in()
    {
        using var player = Journey.Start(() => StageLauncher.Open(2), hasTutorials: true);
        Golfer golfer = new(player);
        new Pupil(player).GoesOnUntil(() => Pupil.HasSeen(5));
        while (golfer.Aims()) golfer.ShootAtNextTarget();
        Assert.True(Golfer.Session.config.GetUserPlayState(out var play));
        Assert.Equal((FSM.States.Cupin, dna.ingame.UserPlayState.Completed), (golfer.State, play));
    }

    [Fact]
    public void A_hole_that_was_won_during_a_lesson_is_kept_when_the_next_start_leads_back_into_that()
    {
        using var player = Journey.Start(() => StageLauncher.Open(2), hasTutorials: true);
        Golfer golfer = new(player);
        while (golfer.Aims()) golfer.ShootAtNextTarget();
        Assert.Equal((FSM.States.Cupin, true), (golfer.State, Pupil.IsInLesson));

        player.StartAgain(Journey.OpenTitle);
        foreach (var button in (string[])["Click to tee off!", "Accept", "Accept"]) player.Tap(button);
        player.Reaches(IDs.kTessarunvald);
        var kept = com.data.SoloResultStore.LoadPlayData()?.playData;
        Assert.Equal((2, (int)apinetwork.enums.PlayResultType.eSuccess), (kept?.soloStageId, kept?.playResultType));
    }

    [Fact]
    public void In_a_wide_window_the_arrow_finds_the_ability_and_a_ring_beside_the_ball_opens_its_hint()
    {
        using var player = Journey.Start(() => StageLauncher.Open(10), hasTutorials: true);
        Pupil pupil = new(player);
        Screen.Resize(1136, 640);
        player.Sees("arrow_position");
        var tip = Canvas.Find("arrow(Clone)")!.Node.Find("arrow_position")!.WorldPosition.Xy;
        Assert.InRange(Vec2.Distance(tip, hud.HudJourneys.PlaceOf("abilitylist_chara_root")), 0, 80);
        pupil.GoesOnUntil(() => Pupil.HasSeen(9));

        player.StartAgain(() => StageLauncher.Open(21));
        Screen.Resize(1136, 640);
        player.Reaches(IDs.kTessarunvald);
        pupil.GoesOnUntil(() => Pupil.HasSeen(10));
    }

    /// <summary>
    /// Interrupts each lesson after one action, then after two, and so on. Except in a soak it only does so for the first three lessons, once each.
    /// </summary>
    [Fact]
    public void A_lesson_that_is_cut_short_comes_again_at_the_next_start()
    {
        var isSoak = trials.Soak.IsOn;
        using var player = Journey.Start(Journey.OpenTitle, hasTutorials: true);
        Pupil pupil = new(player);
        player.GoesHomeFromTitle();
        foreach (var lesson in (int[])[1, 2, 3]) Learns(lesson);
        if (!isSoak) return;

        Restart();
        Learns(4);
        pupil.GoesOnUntil(() => !Pupil.IsInLesson);
        foreach (var (lesson, stage) in inStages)
        {
            StageLauncher.Open(stage);
            Learns(lesson);
            Assert.Equal(stage, kernel.Global.statesystem!.single.SelectStageId);
            kernel.Global.scenemanager!.AddSceneCreator<StageLauncher>(IDs.kSingleStageSelect);
            GivesUp(player);
        }

        void Learns(int lesson)
        {
            for (var deeds = 1; !pupil.Follows(() => Pupil.HasSeen(lesson), deeds); deeds = isSoak ? deeds + 1 : 20)
            {
                Assert.True(deeds < 20, $"The lesson {lesson} does not end.");
                // After the last action a lesson ends by itself.
                player.Wait(isSoak ? 1 : 0);
                if (!Pupil.HasSeen(lesson)) Restart();
            }
        }

        void Restart()
        {
            player.StartAgain(Journey.OpenTitle);
            player.Reaches(IDs.kTitle);
            player.Tap("Click to tee off!");
        }
    }

    static int Coins => int.Parse(World.All<Text>().Single(text => text.Node.Name == "CoinNumber").Content);

    static void GivesUp(Journey player)
    {
        player.Tap("pause_button/button_root/button");
        player.Tap("retire_btn");
        player.Tap("popup_common_btn_yes");
        player.Reaches(IDs.kSingleStageSelect);
    }
}
