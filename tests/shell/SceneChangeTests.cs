/*
 * Tests the change of scenes together with the fades that cover it, the back key and the tips.
 * Most tests use plain screens that record each loaded scene in PlainScene.Visited, while a slow
 * scene stays in loading for as long as a test wants. Requests go straight to the scene or fade
 * manager, and the player then steps the game and looks at the result. The last two tests check
 * the player itself, whose failures must say what went wrong.
 */
using com.fade;
using scene;
using Xunit.Sdk;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static scene.IDs;

namespace Zarvo.Tests.shell;

public class SceneChangeTests
{
    static com.fade.Manager Fades => kernel.Global.fademanager!;

    [Theory]
    [InlineData(kTitle, kHome, FadeTypes.FadeWithTips)]
    [InlineData(kStartingLogo, kTitle, FadeTypes.None)]
    [InlineData(kHome, kTessarunvald, FadeTypes.WipeToInGame)]
    [InlineData(kTessarunvald, kSingleStageSelect, FadeTypes.WipeToOutGame)]
    [InlineData(kSingleStageSelect, kSingleAreaSelect, FadeTypes.LoadingRightBottom)]
    [InlineData(kBattleTop, kTourTop, FadeTypes.None)]
    public void A_scene_is_replaced_behind_the_fade_of_its_rule(IDs from, IDs to, FadeTypes fade)
    {
        using var player = PlainScene.Start(from, $"{from} to {to}");
        player.Reaches(from);
        kernel.SceneManager.RequestReplaceScene(to);
        // A scene enters Visited when it has loaded, which happens while the screen is still
        // covered. So the loop stops at the moment when the fade of the rule can be read. More
        // than 100 steps count as a hang.
        for (var i = 0; PlainScene.Visited[^1] != to; i++)
        {
            Assert.True(i < 100, player.Describe());
            player.Step();
            // Pictures are taken at i = 3, 7, 11 and so on, to show the fade while it closes.
            if (i % 4 == 3) player.Photograph("covering");
        }
        Assert.Equal(fade, Fades.current_fade_type);
        player.Photograph("covered");
        player.Reaches(to);
        Assert.Equal(FadeTypes.None, Fades.current_fade_type);
    }

    [Fact]
    public void Whenever_a_second_request_comes_the_player_ends_in_its_scene_with_free_hands()
    {
        using var player = PlainScene.Start(kHome);
        // The delay moves the second request step by step through the whole change, from the same
        // step as the first up to 44 steps later.
        for (var delay = 0; delay < 45; delay++)
        {
            player.Reaches(kHome);
            PlainScene.Visited.Clear();
            kernel.SceneManager.RequestReplaceScene(kRoulette);
            player.Step(delay);
            kernel.SceneManager.RequestReplaceScene(kTourTop);
            player.Reaches(kTourTop);
            // Without a delay the first scene must not be loaded at all. With a longer one it may
            // load before it is replaced, so the list is checked only here.
            if (delay == 0) Assert.Equal([kTourTop], PlainScene.Visited);
            // The tap proves that no fade is left to catch touches, and it leads back to the start
            // of the next round.
            player.Tap("home");
        }
    }

    [Fact]
    public void A_scene_that_is_left_while_it_loads_does_not_count_as_loaded_for_the_next()
    {
        using var player = PlainScene.Start(kHome);
        player.Reaches(kHome);
        var scenes = kernel.Global.scenemanager!;
        // This replaces the plain screens that Start has registered for the two scenes.
        foreach (var id in (IDs[])[kRoulette, kTourTop]) scenes.AddSceneCreator<SlowScene>(id);
        for (var delay = 0; delay < 10; delay++)
        {
            // The set is static and still holds kRoulette from the round before, which would then
            // load at once.
            SlowScene.Loaded.Clear();
            scenes.RequestReplaceScene(kRoulette);
            // The scene becomes active before it has loaded, and it stays in loading because the
            // set is empty.
            player.Until(() => scenes.active_scene_id == kRoulette);
            scenes.RequestReplaceScene(kTourTop);
            player.Step();
            // Each press of the back key is one more event that is taken before the news of the scenes.
            for (var i = 0; i < 4; i++) scenes.SendEvent(scene.Manager.Events.NotifyPushBackKey);
            player.Step(delay);
            // The first scene finishes only now, after it was left. That must not count for
            // kTourTop, which is never added and so has to be still loading below.
            SlowScene.Loaded.Add(kRoulette);
            player.Until(() => scenes.active_scene_id == kTourTop);
            player.Step(3);
            // The delay stands on both sides only so that a failure shows its round.
            Assert.Equal((delay, scene.Manager.States.LoadingScene), (delay, scenes.current_state));
            scenes.RequestReplaceScene(kHome);
            player.Reaches(kHome);
        }
    }

    /// <summary>A scene that loads until it is told that it has loaded.</summary>
    sealed class SlowScene : scene.outgame.Base
    {
        public static HashSet<IDs> Loaded { get; } = [];

        /// <summary>
        /// The answer depends on the scene that is active at the time of the question, not on which
        /// object is asked.
        /// </summary>
        protected override bool SceneBaseWaitLoading() => Loaded.Contains(kernel.Global.scenemanager!.active_scene_id);
    }

    [Fact]
    public void A_scene_without_a_class_is_refused()
    {
        using var player = PlainScene.Start(kTitle);
        player.Reaches(kTitle);
        // Open leaves kTourMission out when it registers the plain screens, so there is no class
        // to create.
        Assert.False(kernel.SceneManager.RequestReplaceScene(kTourMission));
        player.Logs("no class for the scene kTourMission");
        player.Tap("home");
        player.Reaches(kHome);
    }

    [Fact]
    public void The_back_key_follows_the_rule_or_the_history_and_is_swallowed_by_a_fade()
    {
        using var player = PlainScene.Start(kSingleStageSelect);
        player.Reaches(kSingleStageSelect);
        // This fade belongs to no scene change, so nothing but the key could move the player to
        // another scene.
        Fades.RequestPlayOut(FadeTypes.LoadingCenter, null);
        player.Wait(0.5f);
        player.Photograph("waiting");
        player.Key(KeyCode.Escape, waits: false);
        Fades.RequestPlayIn(FadeTypes.LoadingCenter, null);
        player.Wait(2);
        Assert.Equal([kSingleStageSelect], PlainScene.Visited);

        // No other scene was visited before, so the target comes from the rule of this scene and
        // not from the history.
        player.Key(KeyCode.Escape);
        player.Reaches(kSingleCourseSelect);
        // Here the back key must return to the scene from which kCharaSelect was opened.
        kernel.SceneManager.RequestReplaceScene(kCharaSelect);
        player.Key(KeyCode.Escape);
        player.Reaches(kSingleCourseSelect);
    }

    /// <summary>
    /// A and B are two kinds of fade, + shows one and - takes it away. The second text lists the
    /// requests whose callback ran. In "A- A+ B- A-" nothing is shown at request 0, and A is shown
    /// when request 2 names B, so only 1 and 3 are served.
    /// </summary>
    [Theory]
    [InlineData("A+ A+ A- A-", "0 1 2")]
    [InlineData("A+ B+ A- B-", "0 1 2 3")]
    [InlineData("A- A+ B- A-", "1 3")]
    public void Fades_play_in_turn_and_only_one_that_is_shown_can_be_taken_away(string requests, string served)
    {
        using var player = PlainScene.Start(kTitle);
        player.Reaches(kTitle);
        List<int> done = [];
        foreach (var (index, request) in requests.Split(' ').Index())
        {
            var type = request[0] == 'A' ? FadeTypes.LoadingCenter : FadeTypes.WipeToInGame;
            if (request[1] == '+') Fades.RequestPlayOut(type, () => done.Add(index));
            else Fades.RequestPlayIn(type, () => done.Add(index));
        }
        player.Wait(3);
        Assert.Equal(served, string.Join(' ', done));
        player.Tap("home");
        player.Reaches(kHome);
    }

    [Fact]
    public void Tips_are_paged_in_a_circle_and_touches_do_not_pass_the_fade()
    {
        using var player = PlainScene.Start(kTitle);
        player.Reaches(kTitle);
        Fades.RequestPlayOut(FadeTypes.FadeWithTips, null);
        player.Wait(1);
        // All tips that are shown during one fade have the same type.
        var titles = database.table.MTipsData.GetMTipsData().GetDNAInfoDict().Values
            .GroupBy(tip => tip.tipsType, tip => kx.gameplay.language.AppText.GetText(e_Common, tip.titleTextId))
            .Single(type => type.Any(player.IsShown)).ToList();
        List<string> seen = [];
        // The title is noted before each tap. With three tips a, b, c the list becomes a, b, c, a,
        // c: three taps to the right close the circle, and one to the left goes back to the last
        // tip.
        foreach (var button in Enumerable.Repeat("RightButton", titles.Count).Concat(["LeftButton", "LeftButton"]))
        {
            seen.Add(titles.Single(player.IsShown));
            player.Tap(button);
        }
        Assert.Equal(titles.Order(), seen[..^2].Order());
        Assert.Equal([seen[0], seen[^3]], seen[^2..]);
        // After the second tap to the left the tip before the last is shown. The drag to the right
        // must lead on to the last one.
        player.Drag(new Vec2(150, 700), new Vec2(490, 700), steps: 4);
        player.Sees(seen[^3]);
        // If the touch went through the fade to the home button, kHome would be in the list of
        // visited scenes.
        player.Tap(new Vec2(320, 368));
        player.Wait(2);
        Assert.Equal([kTitle], PlainScene.Visited);
    }

    [Fact]
    public void A_player_who_gives_up_says_what_is_in_the_way()
    {
        using var player = PlainScene.Start(kTitle);
        player.Reaches(kTitle);
        // The glass is invisible but lies above the plain screen and takes its touches, so the tap
        // on the button cannot arrive.
        World.Add(Content.Kit.Stretch("glass").With(new Canvas { Order = 1 }, new Image { Colour = Colour.Clear }));
        var message = Assert.Throws<XunitException>(() => player.Tap("home")).Message;
        Assert.All((string[])["covered by glass", "Scene kTitle", "\"This is kTitle\""], part => Assert.Contains(part, message));
    }

    [Fact]
    public void A_stand_in_fails_the_journey()
    {
        using var player = Journey.Start();
        // Loading a missing picture does not throw here; the journey reports it at the next wait.
        Assets.Load<Sprite>("no/such/picture");
        Assert.Contains("no/such/picture", Assert.Throws<XunitException>(() => player.Wait(1)).Message);
    }
}
