using apinetwork.enums;
using com.tessarunvald.game;
using Zarvo.Content;
using Zarvo.Fixtures;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.content;

/// <summary>
/// Watches the example play in the level file of each solo stage. With ZARVO_RECORD=folder, one that is missing or no longer shows the
/// solution is recorded anew: the solution is played in the real game, and saved in the level file.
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

        if (recordFolder == null) CheckExample();
        // A recording names the state of all courses, so a new one is never equal. One that still shows the solution is kept.
        else if (Record.Exception(CheckExample) != null)
        {
            var played = Play(stage, strokes);
            AssertWon(played);
            CourseFiles.Write(recordFolder, name, CourseFiles.AddHelp(CourseFiles.Read(name), solutions, played.replayData));
        }

        void CheckExample()
        {
            var plan = strokes.Select(stroke => stroke with { Degrees = (stroke.Degrees + 360) % 360 });
            Assert.Equal(plan, CourseFiles.ReadExample(CourseFiles.Read(name)));
            AssertWon(Watch(stage));
        }

        void AssertWon(dna.ingame.Result result) =>
            Assert.Equal((PlayResultType.eSuccess, strokes.Length), (result.resultType, result.shotCount));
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
