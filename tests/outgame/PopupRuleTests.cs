/*
 * Checks rules behind several popups by passing plain values to their static methods, without
 * opening the popups themselves.
 */
using apinetwork;
using com.popup.accountbackup;
using com.popup.gift;
using com.popup.info;
using static com.popup.accountbackup.FacebookBackup;

namespace Zarvo.Tests.outgame;

public class PopupRuleTests
{
    /// <summary>
    /// Days are the whole days plus one: 76 hours give 4 and exactly 24 hours give 2. Hours and
    /// minutes are cut off instead, so 310 minutes give 5 hours and 30 seconds give 0 minutes.
    /// </summary>
    [Theory]
    [InlineData(76 * 3600, "Days left: 4")]
    [InlineData(24 * 3600, "Days left: 2")]
    [InlineData(310 * 60, "Hours left: 5")]
    [InlineData(50 * 60, "Minutes left: 50")]
    [InlineData(30, "Minutes left: 0")]
    [InlineData(-1000, "–")]
    public void A_deadline_is_told_in_days_rounded_up_or_in_hours_or_minutes(int secondsLeft, string text)
    {
        using var player = journeys.Journey.Start(journeys.Journey.OpenTitle);
        player.Reaches(scene.IDs.kTitle);
        Assert.Equal(text, Gift.GetRemainingTime(1000 + secondsLeft, now: 1000).ToString());
    }

    /// <summary>
    /// A linked user of 0 stands for no connection and is passed as null. User 8 is somebody else
    /// and is turned away whether or not a link exists.
    /// </summary>
    [Theory]
    [InlineData(7, true, Step.AlreadyLinked)]
    [InlineData(0, true, Step.AskToOverwrite)]
    [InlineData(8, true, Step.LinkedElsewhere)]
    [InlineData(8, false, Step.LinkedElsewhere)]
    [InlineData(0, false, Step.Link)]
    [InlineData(7, false, Step.Link)]
    public void A_backup_never_takes_the_facebook_user_of_another_account(int linkedUser, bool hasLink, Step step) =>
        Assert.Equal(step, FacebookBackup.Decide(linkedUser == 0 ? null : new ConnectionUserInfo { userId = linkedUser }, hasLink, ownUserId: 7));

    [Fact]
    public void A_notice_reaches_neither_other_files_nor_developer_scenes()
    {
        Assert.True(ResourceLoader.IsPlainName("windy_week.png") && InfoContent.IsLinkable((int)scene.IDs.kRoulette));
        Assert.DoesNotContain(["", "..", "../icon", "a/b", "a\\b", "c:d"], ResourceLoader.IsPlainName);
        Assert.DoesNotContain([scene.IDs.kASMEditor, scene.IDs.kDebugPop, scene.IDs.kTessarunvaldForEdit], id => InfoContent.IsLinkable((int)id));
    }

    [Fact]
    public void The_help_has_41_topics_each_with_its_own_answer()
    {
        // Distinct drops a text id that comes up twice, so two topics sharing an answer would make
        // the count smaller.
        var answers = Enumerable.Range(0, (int)com.popup.help.List.MenuType.Max)
            .Select(topic => com.popup.help.List.GetDetailTextId((com.popup.help.List.MenuType)topic)).Distinct().ToList();
        Assert.Equal((41, 1104, 1190), (answers.Count, answers[0], answers[^1]));
    }
}
