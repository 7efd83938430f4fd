/*
 * Drives the free play components directly and checks what their callbacks report. One test uses a
 * target checker alone, with no journey running. The other starts a journey whose own lesson
 * supplies the free play data, passes the guide's request on to a helper, and lets a Pupil click
 * the advice away. Both get their components from Started, with the callbacks set beforehand.
 */
using com.tessarunvald.game.cup;
using com.tessarunvald.game.target;
using com.tessarunvald.game.tutorial;
using scene;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.shell;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace Zarvo.Tests.tutorial;

public class FreePlayTests
{
    [Fact]
    public void Targets_taken_during_the_introduction_are_confirmed_after_it_in_their_order()
    {
        List<string> heard = [];
        var checker = Started(new AcquiredTargetCheckerTargetIntroduction
        {
            RequestTargetIntroductionEvent = index => heard.Add($"introduce {index}"),
            CompletedAcquireTargetIntroductionEvent = () => heard.Add("go on"),
            AcquiredTargetEvent = (index, count) => heard.Add($"{index} as {count}"),
        });
        checker.NotifyPreAcquiredTarget(7, 1);
        // Target 4 arrives while 7 is still being introduced, so nothing is heard of it until the
        // introduction is reported as completed.
        checker.NotifyPreAcquiredTarget(4, 2);
        Assert.Equal(["introduce 7"], heard);
        checker.NotifyCompletedTargetIntroduction();
        checker.NotifyPreAcquiredTarget(5, 3);
        Assert.Equal(["introduce 7", "go on", "7 as 1", "4 as 2", "5 as 3"], heard);
    }

    [Fact]
    public void Advice_comes_from_its_interval_on_and_the_cup_is_explained_once()
    {
        using var player = Journey.Start(() =>
        {
            // With an interval of 3, the third start of aiming is the first to bring text 204. The
            // test waits below until this script has made its data current.
            Assets.Add("lesson/test", () => new Template(Lesson.Script(Lesson.LockFilter.ThenWait(600), Lesson.UnlockFilter).With(new FreePlayData
            {
                MessageAppearanceIntervalAtAimingStartForTargetIsZero = 3,
                StartAimingForTargetIsZeroTextTypes = [e_Tutorial], StartAimingForTargetIsZeroTextIds = [204],
                StartAimingForAppearedCupTextTypes = [e_Tutorial], StartAimingForAppearedCupTextIds = [206],
            })));
            database.table.MTutorialData.GetMTutorialData()
                .WriteAllData([new() { tutorialId = 1, sceneId = (int)IDs.kTitle, resourcePath = "lesson/test" }]);
            kernel.SceneManager.NotifyUpdateMasterData();
            PlainScene.Open(IDs.kTitle);
        }, hasTutorials: true);
        player.Until(() => kernel.Global.scenemanager?.IsIdle == true && FreePlayData.Current != null);
        player.Wait(0.5f);
        var ended = 0;
        var pupil = new Pupil(player);
        var helper = Started(new AimingHelperTargetIsZero { CompletedHelperEvent = () => ended++ });
        var guide = Started(new FreePlay { RequestStartAimingForTargetIsZeroEvent = helper.NotifyStartAimingForTargetIsZeroEvent });
        guide.NotifyStartAiming();
        guide.NotifyClosedTelop();
        guide.NotifyStartAiming();
        guide.NotifyStartAiming();
        // Three aimings have started. Two ended at once without advice, and the third stays open
        // until the pupil has clicked its text away.
        Assert.Equal(2, ended);
        pupil.GoesOnUntil(() => ended == 3);

        var cup = Started(new AppearCupCheckerHelper { CompletedAppearedCupEvent = () => ended++ });
        cup.NotifyAppearedCup();
        Assert.Equal(3, ended);
        pupil.GoesOnUntil(() => ended == 4);
        cup.NotifyAppearedCup();
        // The first cup has used up the explanation, so this one completes without a click: 4
        // becomes 5.
        Assert.Equal(5, ended);
    }

    /// <summary>
    /// Returns the component itself, so that creation, callbacks and start fit into one expression.
    /// </summary>
    static T Started<T>(T component) where T : com.tessarunvald.COM
    {
        component.Initialize();
        component.Process(0);
        return component;
    }
}
