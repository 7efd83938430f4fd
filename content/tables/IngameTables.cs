using rna;
using rna.ingame.database;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace Zarvo.Content;

/// <summary>The tables that a game needs: abilities, gimmicks, physics and so on, each made from its text file in this folder.</summary>
public static class IngameTables
{
    public static void Add()
    {
        foreach (var type in Enum.GetValues<DatabaseType>())
            if (dna.ingame.database.Files.kPaths[(int)type] is { Length: > 0 } path)
                Assets.Add(Path.ChangeExtension(path, null), () => new Bytes(MakeFile(type)));
    }

    static byte[] MakeFile(DatabaseType type)
    {
        // The file of the map names the state of all courses, so that a game recorded on a course that has been redrawn is refused.
        var isWhole = Make(type) is Map map
            ? new com.ingame.map.Exporter().ToBinary(map, CourseFiles.FindVersion(), out var binary)
            : Make(type).ToBinary(out binary);
        return isWhole ? binary : throw new InvalidOperationException($"The table {type} can't be written.");
    }

    /// <summary>Loads the tables of obstacles and targets, for a course that is built or shown outside of a game.</summary>
    public static void ReferGimmicks(ref rna.tessarunvald.GameplayParameter.Database database)
    {
        var gimmicks = database.gimmick = (Gimmick)Make(DatabaseType.Gimmick);
        database.obstacle = gimmicks.obstacle;
        database.obstacle_model = gimmicks.obstaclemodel;
        database.target = gimmicks.target;
        database.target_model = gimmicks.targetmodel;
        database.asm = (ASM)Make(DatabaseType.ASM);
    }

    static rna.ingame.Database Make(DatabaseType type) => type switch
    {
        DatabaseType.Physical => New<Physical>(table => table.Init(), table => Sheet.Read("physical").Single().Fill(table)),
        DatabaseType.GamePlay => New<GamePlay>(table => table.Init(), table => Sheet.Read("gameplay").Single().Fill(table)),
        DatabaseType.Ability => New<Ability>(table => table.Init(), table => Fill(table.parameters!, "ability", row => row.Init())),
        DatabaseType.Rule => New<Rule>(table => table.Init(), table => Fill(table.parameters!, "rule")),
        DatabaseType.Yale => New<Yale>(table => table.Init(), table => Fill(table.parameters!, "yale")),
        DatabaseType.Wind => New<Wind>(table => table.Init(), FillWinds),
        DatabaseType.Gimmick => New<Gimmick>(table => table.Init(), FillGimmicks),
        DatabaseType.ASM => New<ASM>(table => table.Init(), FillSequences),
        // A game needs these tables, but no rows in them.
        DatabaseType.Effect => New<Effect>(table => table.Init()),
        DatabaseType.Map => New<Map>(table => table.Init()),
        _ => throw new ArgumentException($"{type} has no file."),
    };

    static T New<T>(Func<T, bool> init, Action<T>? fill = null) where T : rna.ingame.Database, new()
    {
        var table = new T();
        init(table);
        fill?.Invoke(table);
        return table;
    }

    /// <summary>Fills the table of sequences. It has no text file: its rows are the sequences that the other tables name.</summary>
    static void FillSequences(ASM sequences)
    {
        foreach (var (_, value) in new[] { "ability", "obstacle", "target" }.SelectMany(Sheet.Read).SelectMany(sheet => sheet.Values))
            if (Sheet.IsSequence(value)) sequences.Add(Sheet.SequenceId(value), value, out _);
    }

    static void FillWinds(Wind winds)
    {
        winds.wind_ratio = 0.5f;
        Fill(winds.parameters!, "wind");
        foreach (var wind in winds.parameters!.table!.Values)
        {
            // The text lists the powers once, but the table needs them for each direction.
            wind.probability_power = [.. wind.probability_direction.SelectMany(_ => wind.probability_power)];
            wind.max_power = [.. wind.probability_direction.SelectMany(_ => wind.max_power)];
        }
    }

    /// <summary>Fills the tables of targets and obstacles. Their models have no text file: the rows name them.</summary>
    static void FillGimmicks(Gimmick gimmicks)
    {
        Fill(gimmicks.target!, "target", row => row.Init(), file =>
        {
            if (gimmicks.targetmodel!.table!.Values.FirstOrDefault(model => model.filename == file) is { } known) return known.id;
            gimmicks.AddTargetModel(out var made);
            made.name = made.filename = file;
            return made.id;
        });

        foreach (var sheet in Sheet.Read("obstacle"))
        {
            var row = new Obstacle { name = sheet.Name };
            row.Init();
            var file = sheet.Take("model");
            var effect = sheet.Values.Exists(value => value.Field == "effect") ? Enum.Parse<ObstacleEffects>(sheet.Take("effect")) : default;
            Array.Fill(row.effects, (uint)effect);
            Array.Fill(row.model_for_motif_id, UniqueObject.kInvalidID);
            // The model of the first motif serves for all, unless each motif has its own.
            foreach (var (slot, motif) in Motif.All.Take(file.Contains("{area}") ? Motif.All.Count : 1).Index())
            {
                gimmicks.AddObstacleModel(out var look);
                look.name = look.filename = file.Replace("{area}", motif.Area);
                row.model_for_motif_id[slot] = (uint)motif.Id;
                row.model_for_motif[slot] = look.id;
            }
            gimmicks.obstacle!.AddObject(sheet.Fill(row));
        }
    }

    static void Fill<T>(UniqueObjectList<T> list, string name, Action<T>? init = null, Func<string, uint>? find = null) where T : UniqueObject, new()
    {
        foreach (var sheet in Sheet.Read(name))
        {
            var row = new T();
            init?.Invoke(row);
            sheet.Fill(row, find).name = sheet.Name;
            list.AddObject(row);
        }
    }
}
