/*
 * Checks the component lists that Composition.TryGetRows gives for several kinds of game. The
 * table games pairs settings made by Game with a row count; the tests compare counts, keys and
 * stream sources, and create an instance of each listed type. The last test covers a HUD version
 * that gets no list, for which Set.AddCOMForGame returns false.
 */
using System.Reflection;
using com.tessarunvald;
using rna.tessarunvald;
using static rna.tessarunvald.GameplayParameter;
using Stream = com.tessarunvald.command.Stream;

namespace Zarvo.Tests.framework;

public class CompositionTests
{
    static GameplayParameter Game(Modes mode, Rules rule = Rules.Unknown, TutorialOptions tutorial = 0, float hud = 1) => new()
    {
        mode = mode, rule = rule, tutorial_option = tutorial, database = { gameplay = new() { WITH_GUI_VERSION = hud } },
    };

    /// <summary>
    /// The counts are exact, so adding or removing a row for one of these kinds means changing its
    /// number here.
    /// </summary>
    static readonly (string name, GameplayParameter game, int count)[] games =
    [
        ("single tour", Game(Modes.Game, Rules.SingleTour), 171),
        ("single tour, old HUD", Game(Modes.Game, Rules.SingleTour, hud: 0), 173),
        ("battle", Game(Modes.Game, Rules.ScoreBattle), 169),
        ("replay", Game(Modes.Game | Modes.Replay, Rules.SingleTour), 177),
        ("editing", Game(Modes.Game | Modes.Edit), 220),
        ("free play", Game(Modes.Game, Rules.SingleTour, TutorialOptions.Enabled | TutorialOptions.FreePlay), 184),
    ];

    [Fact]
    public void Every_kind_of_game_has_its_components_once_and_their_sources()
    {
        // GetCOMKey is not public and is looked up by name, so renaming it breaks this test at run
        // time only.
        var getKey = typeof(Stream).GetMethod("GetCOMKey", BindingFlags.Instance | BindingFlags.NonPublic)!;
        foreach (var (name, game, count) in games)
        {
            Assert.True(Composition.TryGetRows(game, out var rows));
            Assert.Equal((name, count, count), (name, rows.Length, rows.DistinctBy(row => row.key).Count()));

            // A stream's key must be a row of the same game, or COMs.Unknown, which the appended
            // value lets pass.
            foreach (var row in rows)
                if (row.type.IsSubclassOf(typeof(Stream)))
                    Assert.Contains((COMs)getKey.Invoke(Activator.CreateInstance(row.type), null)!, rows.Select(r => r.key).Append(COMs.Unknown));
        }
    }

    [Fact]
    public void Components_can_be_made()
    {
        foreach (var row in games.SelectMany(kind => Composition.TryGetRows(kind.game, out var rows) ? rows : []).Distinct())
            Assert.IsAssignableFrom<COM>(Activator.CreateInstance(row.type));
    }

    [Fact]
    public void A_game_with_an_unknown_HUD_does_not_start()
    {
        // A version 0.00005 away from 1 still passes, and 0 is accepted in the table above.
        Assert.True(Composition.TryGetRows(Game(Modes.Game, hud: 1.00005f), out _));
        Assert.False(Composition.TryGetRows(Game(Modes.Game, hud: 0.5f), out _));

        var set = new Set();
        set.Initialize(Game(Modes.Game, hud: 0.5f), null, null, null, null);
        Assert.False(set.AddCOMForGame());
    }
}
