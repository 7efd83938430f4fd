using System.Collections.Concurrent;
using System.Diagnostics;
using apinetwork.rules;
using dna.database;
using Zarvo.Server;
using Zarvo.Tests.server;

namespace Zarvo.Tests.battle;

/// <summary>
/// Two real programs that are played through their screens, with a real server and over TLS. Tests share them, since a start takes longer
/// than a battle.
/// </summary>
public sealed class RivalPair : IDisposable
{
    readonly Rulebook rules = Content.ShippedRules.Make();
    readonly TestServer server;
    /// <summary>What the first of the two to get there has told of each turn of the present battle.</summary>
    readonly ConcurrentDictionary<string, string> turns = [];
    TemporaryFolder saves = new();
    Process[] programs;
    int[][] records = [];
    int unanswered;

    public RivalPair()
    {
        server = new(options => options with { Name = "localhost", Time = TimeProvider.System }, rules);
        Line = new(server.Address);
        programs = [Start(0), Start(1)];
    }

    /// <summary>The coins that a ranked battle costs. Players see a change when they come from home.</summary>
    public int Price
    {
        get => rules.Rows<BattleModeRow>().Single().coins;
        set => rules.Rows<BattleModeRow>().Single().coins = value;
    }

    internal SlowLine Line { get; }

    /// <summary>Brings both to the screen before a battle. Where a test has failed in the middle of one, it begins with new players.</summary>
    public void Prepare()
    {
        if (unanswered > 0 || Price != 0)
        {
            End();
            saves = new();
            programs = [Start(0), Start(1)];
            unanswered = 0;
            Price = 0;
        }
        Line.LongestDelay = 0;
        Gains();
    }

    /// <summary>Lets both play with any character, and so with any trick.</summary>
    public void GiveAllCharacters()
    {
        using Sql sql = new(Path.Combine(server.Folder, "server.db"));
        foreach (var id in sql.Rows("SELECT id FROM players", row => row.GetInt32(0)))
        {
            var player = Players.Find(sql, id)!;
            player.Characters = [.. rules.Characters.Select(row => new IUserCharacter { userId = id, charaId = row.charaId })];
            Players.Save(sql, player);
        }
    }

    /// <summary>By how much the battles since the last call have changed each player's battles, wins, trophies and coins.</summary>
    public string[] Gains()
    {
        var before = records;
        records = Array.ConvertAll(Order("record", "record"), record => Array.ConvertAll(record.Split(' '), int.Parse));
        return [.. records.Zip(before, (now, old) => string.Join(' ', now.Zip(old, (a, b) => a - b)))];
    }

    /// <param name="closesWindow">Otherwise the program is killed.</param>
    public void RestartFirst(bool closesWindow)
    {
        using (var ended = programs[0])
        {
            // Without further orders it closes its window.
            if (closesWindow) ended.StandardInput.Close();
            else ended.Kill();
            ended.WaitForExit();
        }
        programs[0] = Start(0);
    }

    public string[] Order(params string?[] orders) =>
        Collect([.. orders.Select((order, i) => order == null ? Task.FromResult("") : Ask(i, order))]);

    public static string[] Collect(params Task<string>[] answers)
    {
        // Awaits the first answer alone, because a player who fails leaves the other one waiting.
        _ = Task.WhenAny(answers).Result.Result;
        return Task.WhenAll(answers).Result;
    }

    public Task<string> Ask(int number, string order)
    {
        var program = programs[number];
        Interlocked.Increment(ref unanswered);
        if (!order.StartsWith("play")) turns.Clear();
        return Task.Run(() =>
        {
            program.StandardInput.WriteLine(order);
            string? answer;
            while ((answer = program.StandardOutput.ReadLine())?.Split(' ', 3) is ["turn", var turn, var seen])
                Assert.True(turns.GetOrAdd(turn, seen) == seen, $"From turn {turn} on the games differ: {turns[turn]} in one, {seen} in the other.");
            if (answer == null) throw new InvalidOperationException($"\"{order}\": {program.StandardError.ReadToEnd()}");
            Interlocked.Decrement(ref unanswered);
            return answer;
        }).WaitAsync(TimeSpan.FromMinutes(2));
    }

    public void Dispose()
    {
        End();
        Line.Dispose();
        server.Dispose();
    }

    Process Start(int number) => Child.Start(
        "rival", $"rival {number}", Line.Address, Certificates.PublicFile(server.Folder), Path.Combine(saves.Path, $"{number}"));

    void End()
    {
        foreach (var program in programs)
        {
            program.StandardInput.Close();
            if (!program.WaitForExit(5000)) program.Kill();
            program.Dispose();
        }
        saves.Dispose();
    }
}
