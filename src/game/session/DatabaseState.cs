using database.table;
using rna.ingame.database;
using Path = kx.core.Path;

namespace state.ingame;

/// <summary>The game's own tables, from the start of the program to its end. Games refer to them and replace none.</summary>
public sealed class Database
{
    public enum DatabaseType { Ability, ASM, Effect, Map, Physical, Gimmick, Character, GamePlay, Wind, Rule, Yale }

    public string? cache_path { get; private set; }
    public OrderedDictionary<DatabaseType, rna.ingame.Database>? database { get; private set; }

    /// <summary>Creates all tables, still empty. Only that of the characters is filled at once, from the master data.</summary>
    public bool Init()
    {
        cache_path = null;
        var folder = Path.GetRootPath(Path.PathType.eTemporaryCache) + "ingame/";
        Path.CheckAndCreateDirectory(folder);
        if (!Directory.Exists(folder)) return false;
        cache_path = folder;

        var characters = new rna.ingame.database.Character();
        database = new()
        {
            [DatabaseType.Ability] = new Ability(),
            [DatabaseType.ASM] = new ASM(),
            [DatabaseType.Effect] = new Effect(),
            [DatabaseType.Map] = new Map(),
            [DatabaseType.Physical] = new Physical(),
            [DatabaseType.Gimmick] = new Gimmick(),
            [DatabaseType.Character] = characters,
            [DatabaseType.GamePlay] = new rna.ingame.database.GamePlay(),
            [DatabaseType.Wind] = new Wind(),
            [DatabaseType.Rule] = new Rule(),
            [DatabaseType.Yale] = new Yale(),
        };
        return characters.Init(new MCharacterData().GetDNAInfoDict());
    }

    public void Term()
    {
        cache_path = null;
        database = null;
    }

    public bool Valid() => cache_path != null;

    /// <summary>The table of a type; null when it is of another class.</summary>
    public T? GetDatabase<T>(DatabaseType type) where T : rna.ingame.Database
    {
        Morsk.Assert(database != null, "not initialized");
        Morsk.Assert(database.TryGetValue(type, out var table), "invalid variables");
        return table as T;
    }

    public bool AddDatabase(DatabaseType type, rna.ingame.Database table)
    {
        Morsk.Assert(database != null, "not initialized");
        Morsk.Assert(table != null && database.TryAdd(type, table), "invalid variables");
        return true;
    }

    /// <summary>The versions of all tables, as "ability=0,asm=0," and so on.</summary>
    public bool GetVersion(out string? version)
    {
        var pieces = new List<string>();
        foreach (var type in Enum.GetValues<DatabaseType>())
            if (GetDatabaseVersion(type, out var number)) pieces.Add($"{type.ToString().ToLowerInvariant()}={number}");
        version = pieces.Count == Enum.GetValues<DatabaseType>().Length ? string.Join(',', pieces) : null;
        return version != null;
    }

    public bool GetDatabaseVersion(DatabaseType type, out int version)
    {
        var table = database?.GetValueOrDefault(type);
        version = table?.version ?? rna.ingame.Database.kInvalidVersion;
        return table != null;
    }

    /// <summary>False when there is no such table.</summary>
    public bool GetValidVersion(DatabaseType type, int version, out bool valid)
    {
        valid = GetDatabaseVersion(type, out var own) && own == version;
        return database?.ContainsKey(type) ?? false;
    }

    /// <summary>Whether a recorded game was played with tables of these versions. False when a table is missing.</summary>
    public bool GetValidAllVersion(int ability, int asm, int effect, int map, int physical, int gimmick, int character, int gameplay,
        int wind, int rule, int yale, out bool valid)
    {
        int[] versions = [ability, asm, effect, map, physical, gimmick, character, gameplay, wind, rule, yale];
        valid = true;
        var areAllThere = true;
        for (var type = DatabaseType.Ability; type <= DatabaseType.Yale; type++)
        {
            areAllThere &= GetValidVersion(type, versions[(int)type], out var isSame);
            valid &= isSame;
        }
        return areAllThere;
    }
}
