using apinetwork.enums;
using com.tessarunvald.game;
using Zarvo.Content;
using Zarvo.Fixtures;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.content;

/// <summary>
/// Plays the solutions of the solo stages in the real game. With ZARVO_RECORD=folder each is recorded and saved in its level file as the
/// example play. Otherwise the example play in the level file is watched.
/// </summary>
public class ExamplePlayTests
{
    static readonly string? recordFolder = Environment.GetEnvironmentVariable("ZARVO_RECORD") is { Length: > 0 } folder ? folder : null;

    public static TheoryData<string> Names => [.. CourseDemands.Names.Where(name => new CourseDemands(name).IsSolo)];

    [Theory, MemberData(nameof(Names))]
    public void The_example_play_reaches_the_cup_with_the_strokes_of_the_solution(string name)
    {
        var solutions = Solution.Shipped.Where(solution => solution.Course == name).ToArray();
        var strokes = solutions.Single(solution => solution.Case == Solution.Par).Strokes;
        var stage = new CourseDemands(name).StageId;

        var result = recordFolder == null ? Watch(stage) : Play(stage, strokes);

        Assert.Equal((PlayResultType.eSuccess, strokes.Length), (result.resultType, result.shotCount));
        if (recordFolder != null) CourseFiles.Write(recordFolder, name, CourseFiles.AddHelp(CourseFiles.Read(name), solutions, result.replayData));
    }

    static dna.ingame.Result Watch(int stage)
    {
        using var player = Journey.Start(() =>
        {
            Assert.True(Golfer.Session.ingame_gameplay.InitExampleWithSingle(stage));
            Golfer.Enter(scene.IDs.kTessarunvaldForExample);
        });
        Golfer viewer = new(player);
        viewer.Get<Player>(com.tessarunvald.COMs.GamePlayer).SetSpeedRate(8);
        player.Patience = 120;
        return viewer.Ends();
    }

    static dna.ingame.Result Play(int stage, PlannedStroke[] strokes)
    {
        using var player = Journey.Start(() =>
        {
            StageLauncher.Open(stage);
            Golfer.Session.ingame_gameplay.InitWind(0);
        }, $"stage {stage}");
        Golfer golfer = new(player);
        player.Patience = 60;
        foreach (var stroke in strokes)
        {
            Assert.True(golfer.Aims(), $"The game does not let {stroke} be played.");
            player.Photograph("aim");
            golfer.Shoot(stroke);
        }
        return golfer.Ends();
    }
}
