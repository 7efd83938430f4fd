using System.Runtime.CompilerServices;
using apinetwork;
using scene;
using Zarvo.Content;
using Zarvo.Engine;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;

namespace Zarvo.Tests.outgame;

/// <summary>A new player in the real game, at noon on the third day of a tour. The test can move the server's clock.</summary>
sealed class Tourist : IDisposable
{
    public const string Play = "ButtonCenter";

    readonly ServerClock clock;
    TimeSpan ahead = new DateTimeOffset(2030, 4, 10, 12, 0, 0, default) - DateTimeOffset.UtcNow;

    public Tourist([CallerMemberName] string name = "")
    {
        clock = new(() => ahead);
        try { Player = Journey.StartAtHome(name); }
        catch
        {
            clock.Dispose();
            throw;
        }
    }

    public static state.Tour Tour => ActiveSession.System.tour;
    public static List<UserTourDatesStageResultInfo> Results =>
        Tour.LastFetchTourStageDetail!.userTourDatesResultInfo!.userTourDatesStageResultInfoList!;

    public Journey Player { get; }

    public static string TextOf(string name) => World.All<Text>().First(text => text.Node.Name == name).Content;

    /// <summary>Moves the server's clock. The game gets the new time with the next answer.</summary>
    public void LetsDaysPass(double days) => ahead += TimeSpan.FromDays(days);

    /// <summary>Opens the tour from the home screen.</summary>
    public void OpensTour(string? cutIn = "A new tour!")
    {
        Player.Tap("HomeArrowR");
        Player.Wait(0.5f);
        Player.Tap(Play);
        Player.Reaches(IDs.kTourTop);
        if (cutIn != null) Watches(cutIn);
    }

    /// <summary>Joins the tour from its first screen.</summary>
    public void Joins()
    {
        Player.Tap(Play);
        Player.Reaches(IDs.kTourList);
    }

    public void Watches(params string[] cutIns)
    {
        foreach (var words in cutIns)
        {
            Player.Sees(words);
            Player.Wait(0.8f);
            Player.Photograph(words);
            Player.SeesNo(words);
        }
    }

    public void StartsStage()
    {
        Player.Wait(0.5f);
        Player.Tap(Play);
        Player.Reaches(IDs.kTessarunvald);
    }

    public void Wins() => Wins(Player);

    /// <summary>Plays the current stage with as many strokes as its par, and closes the result.</summary>
    public static void Wins(Journey player)
    {
        HolesOut(player);
        player.Patience = 60;
        player.Sees("Click to go on");
        player.Wait(0.5f);
        player.Tap("Click to go on");
    }

    /// <summary>Plays the current stage with as many strokes as its par, until the ball is in the cup.</summary>
    public static void HolesOut(Journey player)
    {
        var file = com.data.Stage.GetFileName(Tour.LastFetchTourStageDetail!.tourStageInfoList![Tour.CurrentSelectedIndex].stageId)!;
        var golfer = new Golfer(player);
        foreach (var stroke in Solution.Shipped.First(line => line.Case == Solution.Par && Path.GetFileName(file) == line.Course).Strokes)
            if (golfer.Aims()) golfer.Shoot(stroke);
        golfer.Aims();
    }

    public void GivesUp()
    {
        Player.Tap("pause_button/button_root/button");
        Player.Tap("Give up");
        Player.Sees("this one counts 10 shots");
        Player.Tap("Yes");
    }

    /// <summary>Waits for a popup with this text, and closes it.</summary>
    public void Reads(string text)
    {
        Player.Sees(text);
        Player.Tap("CancelButton");
        Player.SeesNo(text);
    }

    public void Dispose()
    {
        using (clock) Player.Dispose();
    }
}
