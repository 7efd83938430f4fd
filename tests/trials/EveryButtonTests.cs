/*
 * Lets an Explorer press its way through the screens for a new player, for one who owns
 * everything, and for one whose connection fails. Start opens the program through Open and brings
 * the player home, and Presses fails the test with the list of collected faults. A test that needs
 * the shared server has to set isShared before Start, because Open and the server's options read
 * it.
 */
using apinetwork;
using dna.database;
using Xunit.Abstractions;
using Zarvo.Engine;
using Zarvo.Server;
using Zarvo.Tests.journeys;
using Zarvo.Tests.net;
using Zarvo.Tests.server;
using static apinetwork.APIGiftListGet;

namespace Zarvo.Tests.trials;

/// <summary>Presses every button that players in different states can reach. See <see cref="Explorer"/>.</summary>
public sealed class EveryButtonTests : IDisposable
{
    readonly ITestOutputHelper output;
    /// <summary>
    /// Moves on by one with each step of the player, and in leaps while stages are cleared.
    /// </summary>
    readonly StepClock clock = new(1);
    readonly Line line = new();
    bool isShared;

    public EveryButtonTests(ITestOutputHelper output)
    {
        this.output = output;
        // Only a shared server has battles.
        var adjust = BuiltInServer.Adjust!;
        // Reads isShared when the options are adjusted, so a test can still set it after the
        // constructor. The earlier function is kept in a variable, because reading the property
        // inside the lambda would make it call itself.
        BuiltInServer.Adjust = options => adjust(options) with { IsBuiltIn = !isShared };
    }

    public void Dispose()
    {
        line.Dispose();
        clock.Dispose();
        // The field is static and would otherwise lead the next test to the line that has just
        // been disposed.
        Define.JoinedServer = null;
    }

    [Fact]
    public void A_new_player_is_promised_nothing_that_does_not_happen()
    {
        using var player = Start();
        Presses(new(player));
    }

    [Fact]
    public void A_player_who_has_everything_is_promised_nothing_that_does_not_happen()
    {
        isShared = true;
        using var player = Start();
        ClearsStages(player, clock);
        // Changes the stored data beside the running program, which is therefore started again
        // afterwards to take it up.
        Regular.OnServer(player.DataFolder, GiveEverything);
        player.StartAgain(Open);
        player.GoesHomeFromTitle();
        Presses(new(player));
    }

    // It first has to know all ways.
    [SoakFact]
    public void A_player_without_a_connection_is_told_and_finds_the_way_back()
    {
        isShared = true;
        using var player = Start();
        Explorer explorer = new(player);
        Presses(explorer);
        // Without a connection each request on the line is answered as unreachable; null lets them
        // through again. The same explorer is used for both rounds, so it keeps what it learned in
        // the first.
        explorer.Connects = isConnected => line.Disturb = isConnected ? null : _ => Online.Unreachable;
        Presses(explorer);
    }

    Journey Start()
    {
        var player = Journey.Start(Open);
        player.AfterStep = () => clock.Steps++;
        player.GoesHomeFromTitle();
        return player;
    }

    void Open()
    {
        if (isShared)
        {
            // Open also runs at StartAgain, so the line and the server are set up each time before
            // the title opens.
            line.PlugIn();
            Define.JoinedServer = line.Server;
        }
        Journey.OpenTitle();
    }

    void Presses(Explorer explorer)
    {
        // The counts are written even when the explorer throws.
        try { explorer.PressesEverything(Soak.Pick(40, int.MaxValue)); }
        finally { output.WriteLine($"{explorer.Screens} screens, {explorer.Buttons} buttons"); }
        Assert.True(explorer.Faults.Count == 0, string.Join('\n', explorer.Faults));
    }

    /// <summary>
    /// Stores results of one shot directly, without playing, for the first stages in the order of
    /// the book. A count beyond their number takes them all.
    /// </summary>
    internal static void ClearsStages(Journey player, StepClock clock, int count = int.MaxValue)
    {
        foreach (var stage in TestServer.Book.Stages.Take(count))
        {
            // Lets enough time pass for a life to come back.
            clock.Steps += 600 * Time.Rate;
            var isSent = false;
            Online.Clear(stage.soloStageId, shots: 1, hasReplay: false);
            Online.Single.RequestSyncResultData(_ => isSent = true, () => Assert.Fail("The server refused the play."));
            // Steps on until the server has answered, so that the next stage begins only when this
            // result is settled.
            player.Until(() => isSent);
            Online.Single.ResultEnd();
        }
    }

    void GiveEverything(Player stored)
    {
        var book = TestServer.Book;
        var now = clock.GetUtcNow().ToUnixTimeSeconds();
        stored.Money.coin = 50_000;
        stored.Money.freeGem = 5_000;
        // Replaces the list, so the character the player already has is not there twice.
        stored.Characters = [.. book.Characters.Select(character => new IUserCharacter { userId = stored.Id, charaId = character.charaId })];
        foreach (var item in book.Items) stored.Item(item.itemId).count = 5;
        stored.Goals.ForEach(goal => goal.Value = 1000);
        // Of the twelve gifts, the six with an even index get 0 as their expiry and the other six
        // run out a day from now.
        for (var i = 0; i < 12; i++) Gifts.Send(stored, GiftType.kCoin, 0, 10, 202, now, expiresAt: i % 2 == 0 ? 0 : now + TestServer.Day);
    }
}
