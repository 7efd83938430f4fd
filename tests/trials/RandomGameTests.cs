/*
 * Plays one whole game whose choices all come from a seed, then watches its replay and compares
 * the two results. The test picks stage, friend and items, and Play then repeats strokes and
 * answers the continue popup until the golfer has a result. One Random is handed through all the
 * methods, so an additional draw anywhere shifts the later choices and changes what a seed such as
 * 779 plays.
 */
using com.tessarunvald;
using com.tessarunvald.command;
using com.tessarunvald.game;
using kx.core.math;
using Xunit.Abstractions;
using Zarvo.Tests.game;
using Zarvo.Tests.journeys;
using Zarvo.Tests.server;
using BaseAbility = rna.tessarunvald.simulation.Ball.BaseAbility;

namespace Zarvo.Tests.trials;

/// <summary>Whole games with random characters, items, shots and abilities, on one stage after the other.</summary>
public sealed class RandomGameTests(ITestOutputHelper output)
{
    /// <summary>
    /// Strokes are counted over the whole game, also across continues. The check fails when the
    /// sixtieth is about to begin, so 59 are allowed.
    /// </summary>
    const int MostContinues = 2, MostStrokes = 60, BallTipsOverTheEdgeBetweenTurns = 779;

    public static TheoryData<int> Seeds => Soak.Seeds(slice: 4, atLength: 1000);

    [Theory]
    [MemberData(nameof(Seeds))]
    [InlineData(BallTipsOverTheEdgeBetweenTurns)]
    public void The_game_ends_and_its_replay_is_the_same_game(int seed)
    {
        Random random = new(seed);
        var book = TestServer.Book;
        // 13 has no factor in common with the number of stages. So a few seeds already cover every island, and all seeds every stage.
        var stage = book.Stages.ElementAt(seed * 13 % book.Stages.Count()).soloStageId;
        var friend = random.OneOf([.. book.Characters]).charaId;
        // Takes 0 to 3 different items. Their number is drawn first, because OrderBy draws its
        // sorting keys only when the array is filled.
        int[] items = [.. book.Items.Select(item => item.itemId).OrderBy(_ => random.Next()).Take(random.Next(4))];
        output.WriteLine($"Stage {stage}, friend {friend}, items {string.Join(' ', items)}");

        using var player = Journey.Start(() =>
        {
            Golfer.Session.user.SavePlayCharacterId(friend);
            StageLauncher.Open(stage, items);
        }, $"random game {seed}");
        // The simulation ends a shot after 58 s, so the player has to wait longer than that.
        player.Patience = 70;
        var live = new Golfer(player);
        Play(player, live, random);
        output.WriteLine(Golfer.Summary(live.Result!));
        live.AssertSameAs(Golfer.Watch(player, live.Result!, rate: 3));
    }

    static void Play(Journey player, Golfer golfer, Random random)
    {
        // Only a set Result ends the loop. The first two continue popups are accepted, and the
        // third is declined.
        for (int strokes = 0, continues = 0; golfer.Result == null;)
        {
            if (golfer.Aims())
            {
                Assert.True(++strokes < MostStrokes, "The game does not end.");
                if (random.Chance(0.3)) UseAnItem(player, random);
                Shoot(golfer, random);
                PressWhileRolling(player, golfer, random);
            }
            else if (golfer.State != FSM.States.Continue) golfer.Ends();
            else if (continues++ < MostContinues)
            {
                // This is what the popup reports when the server has taken the gems.
                player.Sees("Play on?");
                player.Wait(1);
                golfer.Do(new GameContinueSuccessContinue(0, 4, "receipt", "token"));
                kernel.Popup.RequestPlayOut();
                // The popup is closed by then, but the next round should find the golfer aiming,
                // and not the old state.
                player.Until(() => golfer.State == FSM.States.Aiming);
            }
            else
            {
                player.Tap("negative_btn");
                // The second question is answered only when the ball has a list of used items.
                golfer.Ball.GetUsedItemIds(0, out var items);
                if (items != null) player.Tap("Yes");
                golfer.Ends();
            }
        }
    }

    static void UseAnItem(Journey player, Random random)
    {
        const string Bag = "item/item_root/button";
        if (!player.CanPress(Bag)) return;
        player.Tap(Bag);
        player.Wait(1);
        // The number runs from 1 to 3. An entry that can't be pressed is passed over, and the back
        // key below then leaves the bag.
        if ($"content_0{random.Next(1, 4)}/btn" is var item && player.CanPress(item)) player.Tap(item);
        player.Step(5);
        if (player.CanPress("Use")) player.Tap("Use");
        else player.Key(Zarvo.Engine.KeyCode.Escape);
        player.Wait(3);
    }

    internal static void Shoot(Golfer golfer, Random random, int ball = 0)
    {
        golfer.Do(new SimulationBallSelectedAimingAbility(random.Chance(0.25) ? BaseAbility.Ability2 : BaseAbility.Ability1));
        // The upper bound is exclusive, so each spin value lies between -6 and 6.
        if (random.Chance(0.3)) golfer.Do(new SimulationBallUpdateSpinPower((sbyte)random.Next(-6, 7), (sbyte)random.Next(-6, 7)));
        // Aimed shots use a share from 0.7 to just under 1. The others go in any direction with a
        // power of at least 0.05, so none is without force.
        if (random.Chance(0.7)) golfer.ShootAtNextTarget(ball, share: 0.7 + 0.3 * random.NextDouble());
        else golfer.Shoot(new Vector3(random.NextDouble() - 0.5, 0, random.NextDouble() - 0.5), 0.05 + 0.95 * random.NextDouble());
    }

    /// <summary>Uses abilities and the yell with their buttons.</summary>
    internal static void PressWhileRolling(Journey player, Golfer golfer, Random random)
    {
        for (var presses = random.Next(4); presses > 0; presses--)
        {
            player.Step(random.Next(5, 40));
            // Once the ball has stopped, the buttons on the screen may belong to the next turn or
            // to a popup, which Play has to handle.
            if (golfer.State != FSM.States.Simulate) return;
            if (player.Choices().FindAll(choice => !choice.Name.Contains("pause")) is { Count: > 0 } choices) player.Tap(random.OneOf(choices).Point);
        }
    }
}
