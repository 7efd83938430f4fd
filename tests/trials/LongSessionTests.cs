using scene;
using Xunit.Abstractions;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.trials;

public sealed class LongSessionTests(ITestOutputHelper output)
{
    /// <summary>How much the memory may grow, in bytes: the test keeps the log, and the runtime its compiled code.</summary>
    const int Slack = 2 << 20;

    [Fact]
    public void Memory_and_nodes_do_not_grow_from_stage_to_stage()
    {
        var stagesInARound = Soak.Pick(2, 5);
        var rounds = Soak.Pick(3, 20);
        using var clock = new StepClock(1);
        using var player = Journey.StartAtHome();
        List<(int Nodes, long Bytes)> after = [];
        for (var round = 0; round < rounds; round++)
        {
            for (var stage = 1; stage <= stagesInARound; stage++)
            {
                // Lets enough time pass for a life to come back.
                clock.Steps += 600 * Time.Rate;
                Clear(player, stage);
            }
            // The atlas refers to pictures of earlier screens until it is full.
            player.App.Layout.Atlas.Sprites.Clear();
            after.Add((World.All<Node>().Count, GC.GetTotalMemory(forceFullCollection: true)));
        }
        output.WriteLine(string.Join(", ", after.Select((one, round) => $"{(round + 1) * stagesInARound}: {one.Nodes} nodes {one.Bytes >> 10} KB")));
        Assert.All(after.Skip(2), one => Assert.True(one.Nodes <= after[1].Nodes && one.Bytes <= after[1].Bytes + Slack, $"{after[1]}, then {one}"));
    }

    static void Clear(Journey player, int stageId)
    {
        com.outgame.single.JumpToStage.RequestReplaceStageSelectScene(stageId);
        player.Reaches(IDs.kSingleStageSelect);
        player.Tap(Regular.Play);
        var golfer = new Golfer(player);
        var course = Path.GetFileName(database.table.MStageData.GetMStageData().GetDNAInfo(new(stageId))!.resourcePath);
        foreach (var stroke in Solution.Shipped.First(solution => solution.Course == course && solution.Case == Solution.Par).Strokes)
        {
            Assert.True(golfer.Aims());
            golfer.Shoot(stroke);
        }
        Assert.True(golfer.Ends().clearFlg);
        Regular.GoesHome(player);
    }
}
