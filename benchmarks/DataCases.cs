/*
 * Measures how tables are loaded and how rows are found, once with a generated character table and
 * once with the tables of the game. WithTable writes its rows and hands the table over. WithGame
 * hands over empty tables and a load function, so a case decides whether loading is measured or is
 * only preparation.
 */
using database.table;
using dna.database;
using kx.resource;
using rna.ingame.database;
using Zarvo.Engine;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace Zarvo.Benchmarks;

static class DataCases
{
    public static IEnumerable<Case> All =>
    [
        new("data", "a table of 1,000 characters loaded from its file", 5, "ms", () => WithTable(table => Measure.Milliseconds(table.LoadData))),
        new("data", "garbage of a look-up by key", 0, "bytes", () => WithTable(table => Measure.Garbage(() => table.GetDNAInfo(new(1500))))),
        new("data", "all tables of a game loaded", 100, "ms", () => WithGame((_, load) => Measure.Milliseconds(load))),
        new("data", "garbage of a look-up by id", 0, "bytes", () => WithGame((tables, load) =>
        {
            // Loading is preparation here and stays outside the figure. It must come first,
            // because the tables arrive empty.
            load();
            var abilities = tables.GetDatabase<Ability>(DatabaseType.Ability)!.parameters!.table!;
            return Measure.Garbage(() => abilities.TryGetValue(2020051604, out _));
        })),
    ];

    /// <summary>Measures with empty tables, and with a function that loads those of the game and steps until they are there.</summary>
    static double WithGame(Func<state.ingame.Database, Action, double> measure) => Measure.InGame(() =>
    {
        var tables = new state.ingame.Database();
        return measure(tables, () =>
        {
            var isDone = false;
            // Each call takes a new loader and initialises the tables again, so a repeated
            // measurement goes through the whole request.
            var loader = new com.ingame.Database();
            // Attached before the request, so the end can't be missed. An event that reports false
            // keeps the loop waiting.
            loader.FinishLoadingEvent += isWhole => isDone = isWhole;
            loader.InitializeComponent();
            tables.Init();
            loader.Init(tables);
            loader.RequestLoading();
            while (!isDone)
            {
                App.Current.Step();
                Manager.GetInstance()!.Process();
                loader.UpdateCOM();
            }
        });
    });

    static double WithTable(Func<MCharacterData, double> measure)
    {
        using var app = App.WithoutWindow();
        var table = new MCharacterData();
        // The ids run from 1001 to 2000, so the 1500 of the look-up case is among them.
        table.WriteAllData([.. Enumerable.Range(1001, 1000).Select(id =>
            new MCharacter { charaId = id, movieUrl = "movie/" + id, radius = 0.5f, weight = 1 })]);
        return measure(table);
    }
}
