using com.outgame.basic;
using Xunit.Abstractions;
using Zarvo.Engine;
using Zarvo.Tests.journeys;
using Zarvo.Tests.server;

namespace Zarvo.Tests.trials;

/// <summary>
/// Random taps, drags and presses of the back key, beginning at the title. One seed in four has lessons, and one an opponent for battles.
/// </summary>
public sealed class RandomTouchTests(ITestOutputHelper output) : IDisposable
{
    const int LongestWait = 20 * Time.Rate;

    static readonly string[] bigButtons = [Regular.Play, LegacyFooter.PlayButton];

    /// <summary>From the last step to the first. The player may have changed the language.</summary>
    static readonly string[] wayToBattles =
        ["Take me there", "行ってみる", "Battle a friend!", "友だちと対戦しよう！", LegacyFooter.PlayButton, "CommonSubMenuInfoBtn"];

    TestServer? server;
    Opponent? opponent;

    public static TheoryData<int> Seeds => Soak.Seeds(slice: 2, atLength: 20);

    static bool IsInBattle => Journey.IsOnRelay && kernel.Global.scenemanager?.active_scene is scene.HostScene;

    public void Dispose()
    {
        Game.JoinedServer = null;
        using (server) opponent?.Dispose();
    }

    [Theory]
    [MemberData(nameof(Seeds))]
    public void Nothing_throws_and_there_is_always_something_to_press(int seed)
    {
        Random random = new(seed);
        using var clock = new StepClock(seed);
        var hasBattles = seed % 4 == 1;
        if (hasBattles) InviteAnOpponent(clock);
        using var player = Journey.Start(Journey.OpenTitle, $"random touches {seed}", hasTutorials: seed % 4 == 0);
        // There is no social network here. The dialog that says so also logs this line.
        player.Expect("sign-in failed");
        List<string> actions = [];
        Dictionary<string, int> presses = [];
        SortedSet<string> scenes = [];
        long steps = 0, lastChoice = 0, longest = 0;
        var battles = 0;
        var wasInBattle = false;
        player.AfterStep = () =>
        {
            clock.Steps = ++steps;
            // On a busy machine the relay and the opponent may need more time.
            if (Journey.IsOnRelay && steps - lastChoice > LongestWait / 2) Thread.Sleep(50);
            if (IsInBattle && !wasInBattle) battles++;
            wasInBattle = IsInBattle;
        };
        try
        {
            if (hasBattles)
            {
                Regular.GoesHome(player);
                player.GoesToBattlesFromHome();
            }
            while (steps < Soak.Pick(4_000, 50_000))
            {
                // The back key on the title screen ends the program, and so do a few dialogs.
                if (player.App.ExitCode == 0) player.StartAgain(Journey.OpenTitle);
                var choices = player.Choices();
                longest = Math.Max(longest, steps - lastChoice);
                if (choices.Count > 0) lastChoice = steps;
                if (steps - lastChoice > LongestWait) player.Fail("There has been nothing to press for 20 s.");
                scenes.Add($"{kernel.Global.scenemanager?.active_scene_id}");
                try
                {
                    if (hasBattles && random.Chance(0.1)) player.TryTap(wayToBattles);
                    actions.Add($"{steps} {Act(player, random, choices, presses)}");
                    // Usually the next action follows quickly, because faults are likely when two things happen at the same time.
                    player.Step(random.Chance(0.5) ? random.Next(4) : random.Next(30));
                }
                catch (Xunit.Sdk.XunitException) when (player.App.ExitCode == 0) { }
            }
            Assert.True(!hasBattles || battles > 0, "No battle began.");
        }
        finally
        {
            output.WriteLine($"{steps} steps, {actions.Count} actions, {battles} battles, longest wait {longest / Time.Rate} s");
            output.WriteLine($"Scenes: {string.Join(' ', scenes)}");
            output.WriteLine($"The last actions: {string.Join("; ", actions.TakeLast(25))}");
        }
    }

    void InviteAnOpponent(StepClock clock)
    {
        server = new(options => options with { Time = clock });
        opponent = new(server.Address);
        Game.JoinedServer = server.Address;
    }

    /// <summary>Does one random thing, and returns its description.</summary>
    static string Act(Journey player, Random random, List<Journey.Choice> choices, Dictionary<string, int> presses)
    {
        Vec2 Anywhere() => new(random.Next(Screen.Width), random.Next(Screen.Height));

        if (choices.Find(choice => choice.Name == Journey.Ball) is { } ball && random.Chance(0.5))
        {
            player.Drag(ball.Point, ball.Point - new Vec2(random.Next(-60, 60), random.Next(40, 280)), restingSteps: random.Next(20));
            return "pull";
        }
        switch (random.Next(100))
        {
            case < 5:
                player.Key(KeyCode.Escape, waits: false);
                return "Escape";
            case < 8 when TextEntry.Current != null:
                player.Type(random.OneOf(["Zoe", "12345", "<b>", "ざるぼ", " "]));
                return "type";
            case < 15:
                var from = Anywhere();
                var to = Anywhere();
                player.Drag(from, to, steps: random.Next(1, 10));
                return $"drag {from} {to}";
            case >= 28 when choices.Count > 0:
                // The big buttons lead on. Buttons that were pressed less often are preferred, since they lead to screens that
                // were seen less often.
                var choice = choices.Find(one => Array.Exists(bigButtons, one.Name.EndsWith) && random.Chance(0.4))
                    ?? choices.MinBy(one => random.NextDouble() * (1 + presses.GetValueOrDefault(one.Name)))!;
                presses[choice.Name] = presses.GetValueOrDefault(choice.Name) + 1;
                player.Tap(choice.Point);
                return choice.Name;
            default:
                var point = Anywhere();
                player.Tap(point);
                return $"tap {point}";
        }
    }
}
