using database.table;
using dna.database;
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

static class DataCases
{
    public static IEnumerable<Case> All =>
    [
        new("data", "A table of 1,000 characters loaded from its file", 5, "ms", () => WithTable(table => Measure.Milliseconds(table.LoadData, 50, 20))),
        new("data", "Garbage of a look-up by key", 0, "bytes", () => WithTable(table => Measure.Garbage(() => table.GetDNAInfo(new(1500))))),
    ];

    static double WithTable(Func<MCharacterData, double> measure)
    {
        using var app = App.WithoutWindow();
        var table = new MCharacterData();
        table.WriteAllData([.. Enumerable.Range(1001, 1000).Select(id => new MCharacter { charaId = id, movieUrl = "movie/" + id, weight = 1 })]);
        return measure(table);
    }
}
