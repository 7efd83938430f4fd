/*
 * Plays the single-player area map through its scenes and checks what the player sees, where the
 * map lies and which scene is active. Most tests start a Journey or a MapPlayer, send taps, drags,
 * wheel turns or Escape, let the game run on, and then read the scene tree and Online.Single.
 * Reaches and Sees must come between inputs, because scenes and popups change over several steps.
 * The last tests need no running journey: they call the choice of the first area, the spacing of
 * route dots and the sizing of the map directly with small made-up data.
 */
using apinetwork.enums;
using com.outgame.single.areaselect;
using scene;
using view.outgame.single.areaselect;
using view.outgame.single.areaselect.route;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using static state.Single;
using static state.Single.AreaState;

namespace Zarvo.Tests.outgame;

public sealed class WorldMapTests
{
    /// <summary>
    /// Looked up afresh on each access, so it follows the view of the current scene. Single throws
    /// if the tree holds no area view or more than one, so read it only while the map is loaded.
    /// </summary>
    static RectNode Map =>
        App.Current.Tree.Roots.SelectMany(root => root.All<OutGameSingleAreaSelectView>()).Single().Get(RectTransforms.MapContent)!;

    [Fact]
    public void The_road_leads_from_home_over_the_map_and_the_courses_to_the_stages_and_back()
    {
        using var player = Journey.StartAtHome();
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleAreaSelect);
        player.Wait(1);
        player.Tap("Level 1");
        player.Reaches(IDs.kSingleCourseSelect);
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleStageSelect);
        // Escape must undo the way in one scene at a time. Each scene has to be reached before the
        // next key is sent.
        foreach (var id in (IDs[])[IDs.kSingleCourseSelect, IDs.kSingleAreaSelect, IDs.kHome])
        {
            player.Key(KeyCode.Escape);
            player.Reaches(id);
        }
    }

    [Fact]
    public void The_first_tap_selects_an_area_and_the_second_opens_its_courses()
    {
        using var game = MapPlayer.Start();
        var player = game.Player;
        game.Open(IDs.kSingleAreaSelect);
        player.Wait(1);
        player.Tap("Events");
        player.Sees("No event today");
        // While the events are in front, neither a drag nor a wheel turn may reach the map behind
        // them, so its place and its scale of 1 must stay as they are.
        var place = Map.Anchored;
        player.Drag(new Vec2(100, 700), new(100, 500));
        player.App.Touches.Turn(new(100, 700), 3);
        player.Wait(1);
        Assert.Equal((place, 1), (Map.Anchored, Map.Scale.X));
        player.Key(KeyCode.Escape);

        player.Sees("Clear Sunny Isle first.");
        player.Tap("single_area_2/animator_area_root/button_root");
        player.Wait(1);
        player.Sees("Aurora Peaks");
        // Checked after a second's wait, so a scene change wrongly begun by the first tap would
        // have had time to show.
        Assert.Equal(IDs.kSingleAreaSelect, kernel.Global.scenemanager!.active_scene_id);
        player.Tap("Level 2");
        player.Reaches(IDs.kSingleCourseSelect);
        Assert.Equal(2, Online.Single.SelectAreaId);
        player.Sees("the last island");

        // Area 2 is still the selected one after the way back, so a single tap is now enough to
        // open its courses.
        player.Tap("ButtonBack");
        player.Reaches(IDs.kSingleAreaSelect);
        player.Wait(1);
        player.Tap("Level 2");
        player.Reaches(IDs.kSingleCourseSelect);
    }

    [Fact]
    public void The_map_follows_a_finger_coasts_springs_back_and_zooms_within_limits()
    {
        using var game = MapPlayer.Start();
        var player = game.Player;
        game.Open(IDs.kSingleAreaSelect);
        player.Wait(1);
        // The resting place at the edge. Pulling the finger 400 further down may move the map only
        // 100 to 200, and after lifting it must return here.
        var edge = Map.Anchored.Y;

        // The drag begins on the selected island, which must not count as a tap on it.
        player.Drag(new Vec2(320, 500), new(320, 900), steps: 10, beforeLifting: () => Assert.InRange(Map.Anchored.Y - edge, 100, 200));
        player.Wait(1);
        Assert.Equal(edge, Map.Anchored.Y, tolerance: 0.5f);
        Assert.Equal(IDs.kSingleAreaSelect, kernel.Global.scenemanager!.active_scene_id);

        player.Drag(new Vec2(100, 700), new(100, 500), steps: 20);
        // This measures one step, Time.Rate - 1 steps follow, and the next call measures one more.
        // The two samples thus lie exactly Time.Rate steps apart, and the speed must have fallen
        // to 0.335 of the first. Later it must be exactly zero, not just small.
        var early = WayOfOneStep(player);
        player.Step(Time.Rate - 1);
        Assert.Equal(0.335f, WayOfOneStep(player) / early, tolerance: 0.001f);
        player.Wait(6);
        Assert.Equal(0f, WayOfOneStep(player));

        Vec2 mouse = new(320, 600);
        var wayToMiddle = 0f;
        foreach (var (turns, limit) in ((int, float)[])[(-5, 0.5f), (10, 1.3f)])
        {
            for (var i = 0; i < 3; i++)
            {
                player.App.Touches.Turn(mouse, turns);
                player.Wait(1.5f);
            }
            player.Photograph("zoom");
            Assert.Equal(limit, Map.Scale.X);
            // The locks are scaled against the map, so they keep their size on screen: at a map
            // scale of 0.5 a lock has scale 2.
            Assert.Equal(1 / limit, Map.FindAny<RectNode>("lock").Scale.X);
            // The way in leads to what lies under the mouse.
            if (turns > 0) Assert.Equal(wayToMiddle, WayToMiddle(), tolerance: 1f);
            wayToMiddle = WayToMiddle();
        }

        // Distance from the mouse to the map's middle in the map's own units. 50 on screen at
        // scale 0.5 and 130 at scale 1.3 both give 100, so an unchanged value means that the zoom
        // kept the same spot under the mouse.
        float WayToMiddle() => (Journey.MiddleOf(Map) - mouse).Y / Map.Scale.Y;
    }

    [Fact]
    public void An_area_that_a_play_opened_is_released_once_and_then_selected()
    {
        using var game = MapPlayer.Start();
        var player = game.Player;
        game.ClearUpTo(12);
        // An area that was unlocked on the other map must not stop the animations.
        Online.Single.PlayResultInfo.openAreaInfoList!.Add(new() { mSoloArea = new() { soloAreaId = 99, level = 9, areaType = 2 } });
        kernel.SceneManager.RequestReplaceScene(IDs.kSingleAreaSelect);
        player.Sees("Clear Sunny Isle first.");
        // The result is already used up while the lock is still on screen, so the second visit
        // below finds nothing to release again.
        Assert.Equal(ResultState.eNoPlay, Online.Single.PlayResultInfo.state);
        player.SeesNo("Clear Sunny Isle first.");
        player.Photograph("burst");
        player.Reaches(IDs.kSingleAreaSelect);
        player.Wait(1);
        player.Tap("Level 2");
        player.Reaches(IDs.kSingleCourseSelect);

        kernel.SceneManager.RequestReplaceScene(IDs.kSingleAreaSelect);
        player.Sees("Level 2");
        Assert.False(player.IsShown("Clear Sunny Isle first."));
        player.Reaches(IDs.kSingleAreaSelect);
        player.Wait(1);
        player.Drag(new Vec2(100, 400), new(300, 900), restingSteps: 20);
        player.Sees("animator_state_badge/gold");
    }

    [Fact]
    public void A_hidden_area_is_announced_and_reached_from_the_courses_of_its_group()
    {
        using var game = MapPlayer.Start();
        var player = game.Player;
        game.ClearUpTo(36);
        game.Open(IDs.kSingleAreaSelect);
        player.Sees("You found a way to Sunny Isle by Night.\nIt begins at Sunny Isle");
        player.Photograph("found");
        player.Tap("OK");
        player.SeesNo("You found a way");
        player.Wait(1);
        player.Tap("Level 1");
        player.Reaches(IDs.kSingleCourseSelect);
        player.Sees("NewAreaNotification");
        player.Photograph("courses");
        player.Tap("Hidden islands");
        player.Sees("Sunny Isle by Night");
        player.Reaches(IDs.kSingleCourseSelect);
        player.Tap("Islands");
        player.Until(() => Online.Single.SelectAreaId == 1);
    }

    /// <summary>
    /// Null stands for an event that is over: no notice on the map, and the finished text
    /// elsewhere. The clock starts two seconds past the hour, so at 01:00:02 there are 22:59:58
    /// left until midnight; the expected text leaves out the seconds because they run on.
    /// </summary>
    [Theory]
    [InlineData(3, 12, "03/0", "Open")]
    [InlineData(7, 1, "22:59:", "22:59:")]
    [InlineData(8, 5, null, null)]
    public void An_event_shows_its_dates_then_a_countdown_then_its_end(int day, int hour, string? onMap, string? overCourses)
    {
        using var game = MapPlayer.Start(new(2030, 3, day, hour, 0, 2, default), $"event_{day}");
        var player = game.Player;
        game.Open(IDs.kSingleAreaSelect);
        Assert.Equal(onMap != null, player.IsShown("EventNotificationRoot"));
        player.Tap("Events");
        player.Sees("Windy Week");
        player.Sees(onMap ?? com.outgame.single.EventPeriod.FinishedText);
        player.Wait(2);
        player.Tap("Level 1");
        player.Reaches(IDs.kSingleCourseSelect);
        player.Sees(overCourses ?? com.outgame.single.EventPeriod.FinishedText);
    }

    /// <summary>
    /// The last visited area does not always win: after area 1 with area 2 open, the choice is 2,
    /// yet a last area of 3 is kept although it is locked. Ids start at 1, so a last area of 0
    /// matches none.
    /// </summary>
    [Theory]
    [InlineData(eOpen, eLock, eLock, 0, 1)]
    [InlineData(eClear, eOpen, eLock, 1, 2)]
    [InlineData(eClear, eOpen, eLock, 3, 3)]
    [InlineData(eClear, eComplete, eClear, 2, 2)]
    [InlineData(eClear, eComplete, eLock, 1, 2)]
    [InlineData(eLock, eLock, eLock, 0, null)]
    public void The_map_opens_on_the_area_to_go_on_with(AreaState first, AreaState second, AreaState third, int last, int? expected)
    {
        var areas = ((AreaState[])[first, second, third]).Select((state, i) => new SingleAreaInfo
        {
            mSoloArea = new() { soloAreaId = i + 1, level = i + 1 },
            iUserSoloAreaResult = new() { userAreaStatus = state >= eClear ? (int)SoloUserAreaStatus.eCompleted : 0 },
            state = state,
        });
        Assert.Equal(expected, Controller.GetInitialSelectAreaInfo([.. areas], last)?.mSoloArea.soloAreaId);
    }

    [Fact]
    public void Dots_keep_their_distance_around_a_corner()
    {
        // The route is 3 + 4 = 7 long, so a distance of 2 puts dots at 0, 2, 4 and 6 along it. The
        // third lies 1 past the corner, and the end at 7 gets none.
        Vec3[] route = [new(0, 0, 0), new(3, 0, 0), new(3, 4, 0)];
        Assert.Equal([new(0, 0, 0), new(2, 0, 0), new(3, 1, 0), new(3, 3, 0)], OutGameSingleAreaSelectRouteView.CalculateDotPositions(route, 2));
        Assert.Empty(OutGameSingleAreaSelectRouteView.CalculateDotPositions(route, 0));
        Assert.Empty(OutGameSingleAreaSelectRouteView.CalculateDotPositions(route[..1], 2));
    }

    [Fact]
    public void The_map_reaches_half_a_screen_beyond_its_areas()
    {
        using var app = App.WithoutWindow(GameContent.Add);
        var view = app.Create<OutGameSingleAreaSelectView>(ViewLoader.SceneTemplateName);
        var areas = view.Get(RectTransforms.AreaContainer)!;
        foreach (var (x, y) in ((int, int)[])[(-100, 0), (300, 200)])
            areas.WithChildren(Kit.Area("").With(new SingleAreaParams()).WithChildren(Kit.Area(SingleAreaParams.PositionNodeName, x: x, y: y)));
        view.InitializeMapRectangle();
        // The areas span 400 by 200, and half a screen on each side adds 640 and 1136 in all.
        // Their middle is (100, 100), so the container moves by (-100, -100) to centre them.
        Assert.Equal((new Vec2(1040, 1336), new Vec2(-100, -100)), (view.Get(RectTransforms.MapContent)!.Size, areas.Anchored));
    }

    /// <summary>
    /// Advances the game by one step itself, so each call also uses up time. The result is signed.
    /// </summary>
    static float WayOfOneStep(Journey player)
    {
        var before = Map.Anchored.Y;
        player.Step();
        return Map.Anchored.Y - before;
    }
}
