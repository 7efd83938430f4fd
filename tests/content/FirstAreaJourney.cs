using apinetwork;
using scene;
using Zarvo.Content;
using Zarvo.Fixtures;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;
using Zarvo.Tests.tutorial;

namespace Zarvo.Tests.content;

/// <summary>A new player who plays the whole first area, with the real screens, lessons, game and server, and the strokes of the solutions.</summary>
public class FirstAreaJourney
{
    const string Play = "ButtonCenter";

    static readonly Dictionary<int, int> lessonsOfStages = new() { [3] = 5, [5] = 6, [6] = 7, [9] = 8, [10] = 9 };

    static state.Single Solo => ActiveSession.System.single;

    [Fact]
    public void The_first_area_at_par_earns_what_the_tables_promise_and_opens_the_second()
    {
        using var player = Journey.Start(Journey.OpenTitle, hasTutorials: true);
        player.Patience = 60;
        Pupil pupil = new(player);
        player.GoesHomeFromTitle();
        pupil.GoesOnUntil(() => Pupil.HasSeen(3));

        for (var stage = 1; stage <= 12; stage++)
        {
            player.Reaches(IDs.kTessarunvald);
            Assert.Equal(stage, Solo.SelectStageId);
            Golfer golfer = new(player);
            if (lessonsOfStages.TryGetValue(stage, out var lesson)) pupil.GoesOnUntil(() => Pupil.HasSeen(lesson));
            var solution = Solution.Shipped.Single(line => line.Case == Solution.Par && new CourseDemands(line.Course).StageId == stage);
            foreach (var stroke in solution.Strokes)
                if (golfer.Aims()) golfer.Shoot(stroke);
            GoesOn(player, stage);
        }

        player.Tap("Level 2");
        player.Reaches(IDs.kSingleCourseSelect);
        player.Tap(Play);
        player.Reaches(IDs.kSingleStageSelect);
        Assert.Equal((13, 24), (Solo.SelectStageId, Solo.GetAreaInfo()[0].iUserSoloAreaResult!.totalStarCount));
        Assert.NotEqual(state.Single.StageState.eLock, Solo.SelectStageInfo!.state);

        // The coins are for clears, courses and 18 stars, the gems for the account, three records, 21 stars and the whole area.
        var money = database.table.IUserMoneyData.GetIUserMoneyData().GetDNAInfoDict().Values.Single();
        Assert.Equal((12 * 20 + 3 * 100 + 300, 50 + 3 * 10 + 20 + 50), (money.coin, money.freeGem));
        Assert.Equal([1001, 1002, 1003, 1201],
            database.table.IUserCharacterData.GetIUserCharacterData().GetDNAInfoDict().Values.Select(row => row.charaId).Order());
        Assert.Equal([2, 3, 4], database.table.IUserItemData.GetIUserItemData().GetDNAInfoDict().Values.Select(row => row.itemId).Order());
    }

    /// <summary>Goes from the cup to the start of the next stage or, after the last one, to the map.</summary>
    static void GoesOn(Journey player, int cleared)
    {
        player.Sees("Click to go on");
        player.Wait(0.5f);
        player.Tap("Click to go on");
        if (cleared == 12)
        {
            player.Reaches(IDs.kSingleAreaSelect);
            player.Wait(6);
            return;
        }
        if (cleared % 4 == 0)
        {
            player.Reaches(IDs.kSingleCourseSelect);
            player.Wait(5);
            player.Tap(Play);
        }
        player.Until(() => Solo.SelectStageId == cleared + 1);
        player.Reaches(IDs.kSingleStageSelect);
        player.Wait(3);
        player.Tap(Play);
    }
}
