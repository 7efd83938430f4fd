/*
 * Checks which tutorial a scene offers as progress is saved, and how the touch filter guards a
 * single button. The first test writes its own tutorial rows, then starts a fresh manager after
 * each save, so that what it sees comes from stored progress and not from the old manager's
 * memory. The second plays through real scenes with a simulated player and counts the clicks that
 * the filter lets through.
 */
using com.tutorial;
using database.table;
using scene;
using Zarvo.Engine;
using Zarvo.Tests.shell;

namespace Zarvo.Tests.tutorial;

public class TutorialProgressTests
{
    [Fact]
    public void Tutorials_come_by_priority_and_condition_and_an_interrupted_one_comes_before_all()
    {
        using var app = App.WithoutWindow();
        using var log = new LogLines();
        try
        {
            // On kHome the lower priority number wins, so 32 precedes 1. Tutorial 4 would come
            // first but its condition fails, and the deleted 5 is passed over.
            MTutorialData.GetMTutorialData().WriteAllData(
            [
                new() { tutorialId = 1, sceneId = (int)IDs.kHome, priority = 3 },
                new() { tutorialId = 32, sceneId = (int)IDs.kHome, priority = 2, nextTutorialId = 3 },
                new() { tutorialId = 4, sceneId = (int)IDs.kHome, priority = 1, tutorialCondition = "a=b=c;playingSingleStageId=0" },
                new() { tutorialId = 5, sceneId = (int)IDs.kHome, deleteFlg = true },
                new() { tutorialId = 33, sceneId = (int)IDs.kHome },
                new() { tutorialId = 3, sceneId = (int)IDs.kRoulette },
                new() { tutorialId = 6, sceneId = (int)IDs.kTourTop, tutorialCondition = "foo=1" },
            ]);
            var tutorials = Start();
            Assert.Equal(32, Available(IDs.kHome));
            Assert.False(tutorials.ExistsAvailableTutorial(IDs.kTourTop, out _));
            Assert.Contains("Error: foo is not supported condition", log);

            // Progress is a bit mask in which tutorial n owns bit n - 1: int.MinValue marks 32,
            // and the 4 expected below marks 3. With 32 done, its successor 3 is the interrupted
            // one, so kHome offers nothing until 3 is saved too.
            tutorials.ForceSaveProgress(int.MinValue);
            tutorials = Start();
            Assert.Equal((null, 3), (Available(IDs.kHome), Available(IDs.kRoulette)));
            Assert.True(tutorials.GetUserProgress(with_current_tutorial: true, out var progress) && progress == (int.MinValue | 4));

            tutorials.ForceSaveProgress(progress);
            tutorials = Start();
            Assert.Equal((1, null), (Available(IDs.kHome), Available(IDs.kRoulette)));

            // A current tutorial that has been seen already was not interrupted.
            new rna.localdata.UserTutorial().SaveData(new() { progress = progress, current_tutorial_id = 3 });
            tutorials = Start();
            Assert.Equal((1, null), (Available(IDs.kHome), Available(IDs.kRoulette)));

            // Reads the captured variable, so it asks whichever manager was started last. It gives
            // null when the call succeeds without a row, and -1 when the call fails.
            int? Available(IDs scene) => tutorials.GetAvailableTutorial(Trigger.PlayInScene, scene, out var row) ? row?.tutorialId : -1;
        }
        finally { database.Manager.Dispose(); }

        static com.tutorial.Manager Start()
        {
            var manager = new com.tutorial.Manager();
            manager.InitializeComponent();
            manager.UpdateCOM();
            return manager;
        }
    }

    [Fact]
    public void The_filter_swallows_every_touch_but_those_on_the_button_in_its_hole()
    {
        using var player = PlainScene.Start(IDs.kTitle);
        player.Reaches(IDs.kTitle);
        var filter = kernel.COM.Add<RectangleFilter>(rna.GlobalCOM.Type.PopupBase, true)!;
        var clicks = 0;
        var button = new Vec2(320, 368);
        filter.ClickFilteringObjectCallback = () => clicks++;
        player.Until(filter.FilteringScreen);
        // The whole screen is filtered here, so even a tap on the button must not count.
        player.Tap(button);

        filter.FilteringWithCanvas("plain", "home");
        // One drag ends on the button and the other begins there; neither may pass as a click, so
        // the scene stays the first one visited.
        player.Drag(new Vec2(320, 700), button);
        player.Drag(button, new Vec2(320, 700));
        player.Wait(2);
        Assert.Equal((0, 1), (clicks, PlainScene.Visited.Count));

        player.Tap("home");
        player.Reaches(IDs.kHome);
        Assert.Equal(1, clicks);
    }
}
