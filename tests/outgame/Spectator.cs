using apinetwork;
using com.tessarunvald.game;
using com.tessarunvald.game.result;
using scene;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;

namespace Zarvo.Tests.outgame;

/// <summary>The real program in its own process. It plays the first course, and then watches the plays of another player.</summary>
static class Spectator
{
    /// <summary>
    /// Prints the result of its first stage and reads the name of the other player. Then it prints that player's rank and how the replay went.
    /// </summary>
    public static int Run(string server, string certificate, string name)
    {
        Game.JoinedServer = server;
        Journey.Trust = certificate;
        var answers = Console.Out;
        Console.SetOut(TextWriter.Null);
        using var player = Journey.StartAtHome(name);
        // Steps run as fast as they can, so more of them are needed until the server answers from its process.
        player.Patience = 600;
        var isNamed = false;
        new APIUserProfileUpdate().Send(new() { name = name, countryId = 1 }, _ => isNamed = true, _ => { });
        player.Until(() => isNamed);
        answers.WriteLine(PlaysCourse(player, power: name.Length % 2 == 0 ? 0.3f : 1));

        var other = Console.ReadLine()!;
        player.Tap("ButtonRanking");
        player.Reaches(IDs.kSingleRanking);
        player.Sees(other);
        var row = RankingTests.Rows.Single(cell => cell._text_user_name.Content == other);
        var rank = row._text_ranking.Content;
        row._button_open_scoreboard.Node.Name = "the other's scoreboard";
        player.Tap("the other's scoreboard");
        player.Tap("ButtonReplay");
        player.Tap("OK");
        answers.WriteLine($"{rank} {Outcome(player, new(player))}");

        player.Tap("replay_close_btn");
        player.Tap("Yes");
        player.Reaches(IDs.kSingleRanking);
        player.Tap("ButtonBack");
        player.Reaches(IDs.kSingleStageSelect);
        return 0;
    }

    /// <summary>Clears the first course. Only its first stage is really played; the others are cleared by code.</summary>
    static string PlaysCourse(Journey player, float power)
    {
        com.outgame.single.JumpToStage.RequestReplaceStageSelectScene(1);
        player.Reaches(IDs.kSingleStageSelect);
        player.Tap("ButtonCenter");
        Golfer golfer = new(player);
        for (; golfer.Aims(); power = 1) golfer.ShootAtNextTarget(0, power);
        var outcome = Outcome(player, golfer);
        player.Sees("Click to go on");
        player.Wait(0.5f);
        player.Tap("Click to go on");
        player.Sees("Next stage");
        player.SeesNo("Next stage");
        for (var stageId = 2; stageId <= 4; stageId++)
        {
            Online.Clear(stageId);
            var isSent = false;
            Online.Single.RequestSyncResultData(_ => isSent = true, () => Assert.Fail("The play was refused."));
            player.Until(() => isSent);
            Online.Single.ResultEnd();
        }
        return outcome;
    }

    /// <summary>Waits until the ball is in the cup. Returns for how many turns it rolled, and the score.</summary>
    static string Outcome(Journey player, Golfer golfer)
    {
        player.Until(() => golfer.State == FSM.States.Cupin);
        Assert.True(golfer.Get<Score>(com.tessarunvald.COMs.GameScore).GetScore(0, out var points));
        return $"{golfer.Trace.Count}/{points}";
    }
}
