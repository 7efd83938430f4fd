using apinetwork.enums;
using com.outgame.single;
using com.outgame.single.courseselect;
using scene;
using view.outgame.single.courseselect;
using Zarvo.Engine;
using Zarvo.Tests.net;
using static state.Single;

namespace Zarvo.Tests.outgame;

public sealed class CourseSelectTests
{
    static List<OutGameSingleCourseSelectCellView> Courses => World.All<OutGameSingleCourseSelectCellView>();

    [Fact]
    public void A_course_that_a_play_opened_is_released_and_chosen_by_the_footer()
    {
        using var game = MapPlayer.Start();
        var player = game.Player;
        game.ClearUpTo(4);
        game.Open(IDs.kSingleCourseSelect);
        Assert.Equal(ResultState.eNoPlay, Online.Single.PlayResultInfo.state);
        Assert.True(player.IsShown("CellContainer2/CellTemplate(Clone)/ButtonCell/AnimatorCellState/closed"));
        player.Sees("Next: Stage");
        player.Sees("AnimatorCellState/gold");
        Assert.Equal(1, Online.Single.GetCourseInfo(1).infoList[0].rank);

        player.Wait(1);
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleStageSelect);
        Assert.Equal([5, 6, 7, 8], Online.Single.SelectStageInAreaInfo.infoList!.Select(stage => stage.mSoloStage.soloStageId));
    }

    [Fact]
    public void A_second_tap_opens_a_course_even_a_locked_one_and_its_button_leads_to_the_ranking()
    {
        using var game = MapPlayer.Start();
        var player = game.Player;
        Online.Single.InitCourse(1);
        game.Open(IDs.kSingleCourseSelect);
        Assert.False(player.IsShown("Hidden islands"));
        player.Tap("Star course");
        player.Wait(0.5f);
        player.Tap("Star course");
        player.Reaches(IDs.kSingleStageSelect);
        Assert.Equal(3, Online.Single.SelectCourseId);

        // It is still the selected one when the player comes back.
        player.Key(KeyCode.Escape);
        player.Reaches(IDs.kSingleCourseSelect);
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleStageSelect);
        Assert.Equal(3, Online.Single.SelectCourseId);

        game.Open(IDs.kSingleCourseSelect);
        player.Tap("ButtonRanking");
        player.Reaches(IDs.kSingleRanking);
        Assert.Equal(1, Online.Single.SelectCourseId);
    }

    [Fact]
    public void A_course_has_a_score_when_it_is_complete_and_names_its_next_stage_also_before_the_stars_for_it_are_earned()
    {
        using var game = MapPlayer.Start();
        game.ClearUpTo(5, shots: 9);
        game.Open(IDs.kSingleCourseSelect);
        Assert.Equal(["36", "–", "–"], Courses.Select(course => course.TextYourScore.Content));
        game.ClearUpTo(8, shots: 9);
        game.Open(IDs.kSingleCourseSelect);
        game.Player.Sees("Next: Stage");
        Assert.Equal("1", Courses[2].TextNextStageNumber.Content);
    }

    [Fact]
    public void The_reward_popup_lists_all_rewards_of_the_area_and_stamps_those_reached()
    {
        using var game = MapPlayer.Start();
        var player = game.Player;
        game.ClearUpTo(4, shots: 3);
        game.Open(IDs.kSingleCourseSelect);
        player.Wait(2);
        player.Tap("Rewards");
        player.Sees("Clear all courses");
        player.Wait(2);
        player.Photograph("rewards");

        var popup = App.Current.Tree.Roots.SelectMany(root => root.All<view.OutGameSingleCoursePopupRewardView>()).Single();
        var rows = popup.Node.All<view.OutGameSingleCoursePopupRewardCellView>(activeOnly: true);
        Assert.Equal(("7", "24", 2 + 3 * 2 + 3 + 1), (popup.TextCurrentStarCount.Content, popup.TextMaxStarCount.Content, rows.Count));
        Assert.Equal([false, false, true], rows[..3].Select(row => row.RectTransformStamp.Active));
        Assert.Equal([1, 2], ((int[])[2, 4]).Select(row => rows[row].TransformCellRoot.Count(slot => slot.Active)));
        player.Until(() => rows.TrueForAll(row => row.RawImageRewardIcon[0].Texture != null));

        player.Key(KeyCode.Escape);
        player.Tap("ButtonCenter");
        player.Reaches(IDs.kSingleStageSelect);
    }

    [Theory]
    [InlineData(CourseState.eOpen, 10, false, "state_complete")]
    [InlineData(CourseState.eOpen, 9, true, "state_clear")]
    [InlineData(CourseState.eOpen, 4, false, "state_normal")]
    [InlineData(CourseState.eLock, 10, true, "state_lock")]
    public void A_course_of_five_stages_shows_its_state(CourseState state, int stars, bool isClear, string trigger) => Assert.Equal(
        trigger, CellView.GetStateTrigger(new() { state = state, clear = isClear, iUserSoloCourseResult = new() { subtotalStarCount = stars } }, 5));

    [Fact]
    public void A_jump_selects_a_stage_with_its_course_and_area_and_an_unknown_one_changes_nothing()
    {
        using var game = MapPlayer.Start();
        Online.Single.AreaSelectCurrentAreaType = SoloAreaType.eEventArea;
        Assert.True(JumpToStage.TrySetupInfo(18, out var orderNo));
        Assert.False(JumpToStage.TrySetupInfo(999, out _));
        game.Player.Logs("soloStageId: 999");
        Assert.Equal((2, 5, 18, 2), (Online.Single.SelectAreaId, Online.Single.SelectCourseId, Online.Single.SelectStageId, orderNo));
        // The way back from the stage leads to the map with its island.
        Assert.Equal(SoloAreaType.eNormalArea, Online.Single.AreaSelectCurrentAreaType);
    }
}
