/*
 * Runs the loader of the in-game tables against files in the cache and built-in assets. The loader
 * fills the shared tables object and reports each finished request through an event, which the
 * tests collect in answers. Tables must be initialised before loading, and calling Init again
 * empties them between rounds. Saved files take precedence, built-in ones stand in for damaged
 * files, and a table with neither makes the load fail.
 */
using com.ingame;
using rna.ingame.database;
using Zarvo.Engine;
using DatabaseType = state.ingame.Database.DatabaseType;
using Path = kx.core.Path;

namespace Zarvo.Tests.data;

public sealed class IngameDatabaseTests : IDisposable
{
    /// <summary>
    /// Serves both as the path below the cache root and as the text looked for in the log.
    /// </summary>
    const string Cached = "database/tessarunvald/gimmick.bytes";

    readonly App app = App.WithoutWindow();
    readonly Loading loading = Loading.Start();
    readonly state.ingame.Database tables = new();
    readonly List<bool> answers = [];

    public IngameDatabaseTests() => tables.Init();

    public void Dispose()
    {
        loading.Dispose();
        app.Dispose();
    }

    /// <summary>Registers the tables as the game does. All of them are empty.</summary>
    static void AddBuiltIn()
    {
        // The character table is absent from this list, as it does not come from a file.
        Add("ability", new Ability(), table => table.Init());
        Add("asm", new ASM(), table => table.Init());
        Add("effect", new Effect(), table => table.Init());
        Add("map", new Map(), table => table.Init());
        Add("physical", new Physical(), table => table.Init());
        Add("gimmick", new Gimmick(), table => table.Init());
        Add("gameplay", new GamePlay(), table => table.Init());
        Add("wind", new Wind(), table => table.Init());
        Add("rule", new Rule(), table => table.Init());
        Add("yale", new Yale(), table => table.Init());

        static void Add<T>(string name, T table, Func<T, bool> init) where T : rna.ingame.Database
        {
            // Init runs once, at registration. The table is turned into bytes only when the asset
            // is asked for, and a table that cannot be written throws there.
            init(table);
            Assets.Add("database/tessarunvald/" + name, () => table.ToBinary(out var binary)
                ? new Bytes(binary) : throw new InvalidOperationException());
        }
    }

    /// <summary>
    /// Uses a new loader each time but the same tables, so a test can compare rounds. The handler
    /// is attached before the request so that no answer is missed. Each round lets the app finish
    /// its work first and then the loader pick it up; a load that needs more than five rounds would
    /// leave answers without an entry.
    /// </summary>
    Database Load()
    {
        var loader = new Database();
        loader.FinishLoadingEvent += answers.Add;
        loader.InitializeComponent();
        loader.Init(tables);
        loader.RequestLoading();
        for (var i = 0; i < 5; i++)
        {
            app.Step();
            loader.UpdateCOM();
        }
        return loader;
    }

    [Fact]
    public void All_tables_load_and_what_was_saved_goes_before_what_came_with_the_game()
    {
        AddBuiltIn();
        Assert.True(tables.Valid());
        var loader = Load();
        Assert.Equal([true], answers);
        Assert.True(loader.ValidateAll());

        // The built-in table has no target, so this one tells the saved file apart from it.
        tables.GetDatabase<Gimmick>(DatabaseType.Gimmick)!.AddTarget(out _);
        Assert.True(loader.SaveAll());
        // The writes are asynchronous and need these steps before the tables are emptied and read
        // again.
        app.Step(2);
        tables.Init();
        Load();
        Assert.Equal([true, true], answers);
        Assert.Single(tables.GetDatabase<Gimmick>(DatabaseType.Gimmick)!.target!.table!);

        // A damaged file must not make every later start fail.
        var path = Path.GetRootPath(Path.PathType.eTemporaryCache) + Cached;
        // Without its last five bytes the file must be rejected and named in the log. The load
        // still succeeds, now with the built-in table, which has no targets.
        File.WriteAllBytes(path, File.ReadAllBytes(path)[..^5]);
        using var log = new LogLines();
        tables.Init();
        Load();
        Assert.Equal([true, true, true], answers);
        Assert.Contains(log, line => line.Contains(Cached));
        Assert.Empty(tables.GetDatabase<Gimmick>(DatabaseType.Gimmick)!.target!.table!);
    }

    [Fact]
    public void A_table_without_any_file_is_a_failed_start()
    {
        using var log = new LogLines();
        // Nothing was registered and nothing saved, so the only answer is false; the load must
        // report failure rather than stay silent.
        Load();
        Assert.Equal([false], answers);
    }

    [Fact]
    public void Recorded_versions_are_compared_one_by_one()
    {
        Assert.True(tables.GetVersion(out var version));
        // The characters are filled from the master data, before any file is read.
        Assert.True(tables.GetDatabaseVersion(DatabaseType.Character, out var own) && own > 0);
        Assert.Equal($"ability=0,asm=0,effect=0,map=0,physical=0,gimmick=0,character={own},gameplay=0,wind=0,rule=0,yale=0", version);
        // The arguments follow the order of the text above, with the character version in seventh
        // place.
        Assert.True(tables.GetValidAllVersion(0, 0, 0, 0, 0, 0, own, 0, 0, 0, 0, out var valid) && valid);
        // The return value says that a comparison took place, the out value how it ended. Here 0
        // in seventh place differs from own, which is above 0.
        Assert.True(tables.GetValidAllVersion(0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, out valid));
        Assert.False(valid);
        // Asking for a table by the wrong type gives null, not an exception.
        Assert.Null(tables.GetDatabase<Rule>(DatabaseType.GamePlay));
        // After Term no comparison is possible, so both values are false, and fetching a table
        // throws.
        tables.Term();
        Assert.False(tables.GetValidAllVersion(0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, out valid) || valid);
        Assert.Contains("not initialized", Assert.ThrowsAny<Exception>(() => tables.GetDatabase<Rule>(DatabaseType.Rule)).Message);
    }
}
