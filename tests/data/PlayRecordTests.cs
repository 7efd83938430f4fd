/*
 * Checks the records of a play: the parameters it starts with, its result, and the list of players
 * with their turn order.
 */
using apinetwork;
using dna.ingame;
using rna.ingame;

namespace Zarvo.Tests.data;

public class PlayRecordTests
{
    [Fact]
    public void Only_a_tour_can_be_told_as_the_answer_it_was_made_from()
    {
        List<int> items = [3];
        int[] taken = [.. items];
        var play = new GameplayParameter();
        Assert.False(play.InitializeForSingle(5, null));
        Assert.True(play.InitializeForSingle(5, taken));
        // InitializeForSingle must have copied the array, so this change does not reach
        // TakenItemId.
        taken[0] = 4;
        Assert.Equal([3], play.TakenItemId!);
        Assert.False(play.GetAsAPIResponse(out var answer) || answer != null);

        var detail = new APITourStageDetailGetResponse { tourInfo = new(), tourStageInfoList = [], userTourInfo = new() };
        Assert.True(play.InitializeForTour(detail) && play.GetAsAPIResponse(out answer));
        Assert.Same(detail.tourInfo, answer!.tourInfo);
        play.Dispose();
        // Dispose drops the answer, but the rule of the tour stays 2.
        Assert.False(play.GetAsAPIResponse(out _));
        Assert.Equal(2, play.Rule);
    }

    [Fact]
    public void A_result_needs_its_numbers_and_no_pictures()
    {
        var result = new Result();
        result.DisposeCapture();
        Assert.True(result.Valid());
        Assert.False(result.ValidCapture() || result.SetCapture(null, null));
        result.playDateTime = -1;
        Assert.False(result.Valid());
    }

    [Fact]
    public void Players_are_listed_by_their_turns()
    {
        var users = new UserSet();
        // Init has to set the number of players first, and that number cannot be 0.
        Assert.ThrowsAny<Exception>(() => users.InitUser(0, 1, "a", 1, 0, 0));
        Assert.ThrowsAny<Exception>(() => users.Init(0));
        users.Init(2);
        // User 7 has the last argument 1 and user 8 has 0. In ascending order of that value the
        // ids come as 8, 7 and their indexes as 1, 0.
        users.InitUser(0, 7, "a", 1001, 0, 1);
        users.InitUser(1, 8, "b", 1002, 1, 0);
        Assert.True(users.InitSortOrder());
        Assert.Equal([8, 7], users.sort_order_user_id!);
        Assert.Equal([1, 0], users.sort_order_user_index!);
        Assert.True(users.InitDummyTable() && users.name![0] == "DUMMY");
    }
}
