using rna;
using rna.ingame.database;
using rna.ingame.database.gimmick;
using Zarvo.Engine;
using DatabaseType = state.ingame.Database.DatabaseType;

namespace Zarvo.Content;

/// <summary>The tables that a game is made of: abilities, gimmicks, physics and so on, each from its text in this folder.</summary>
public static class IngameTables
{
    public static void Add()
    {
        foreach (var type in Enum.GetValues<DatabaseType>())
            if (dna.ingame.database.Files.kPaths[(int)type] is { Length: > 0 } path)
                Assets.Add(Path.ChangeExtension(path, null), () => Make(type).ToBinary(out var binary) ? new Bytes(binary) : throw new InvalidOperationException());
    }

    static rna.ingame.Database Make(DatabaseType type)
    {
        switch (type)
        {
            case DatabaseType.Physical:
                var physical = new Physical();
                physical.Init();
                Sheet.Read("physical").ForEach(sheet => sheet.Fill(physical));
                return physical;
            case DatabaseType.GamePlay:
                var gameplay = new GamePlay();
                gameplay.Init();
                Sheet.Read("gameplay").ForEach(sheet => sheet.Fill(gameplay));
                return gameplay;
            case DatabaseType.Ability:
                var abilities = new Ability();
                abilities.Init();
                Fill(abilities.parameters!, "ability", row => row.Init());
                return abilities;
            case DatabaseType.Rule:
                var rules = new Rule();
                rules.Init();
                Fill(rules.parameters!, "rule");
                return rules;
            case DatabaseType.Yale:
                var yells = new Yale();
                yells.Init();
                Fill(yells.parameters!, "yale");
                return yells;
            case DatabaseType.Wind:
                return MakeWinds();
            case DatabaseType.Gimmick:
                return MakeGimmicks();
            // Nothing needs rows of these yet; a game needs the tables.
            case DatabaseType.ASM:
                var sequences = new ASM();
                sequences.Init();
                return sequences;
            case DatabaseType.Effect:
                var effects = new Effect();
                effects.Init();
                return effects;
            case DatabaseType.Map:
                var map = new Map();
                map.Init();
                return map;
            default:
                throw new ArgumentException($"{type} has no file.");
        }
    }

    static Wind MakeWinds()
    {
        var winds = new Wind { wind_ratio = 0.5f };
        winds.Init();
        Fill(winds.parameters!, "wind");
        foreach (var wind in winds.parameters!.table!.Values)
        {
            // The text has the powers once, for all directions.
            wind.probability_power = [.. wind.probability_direction.SelectMany(_ => wind.probability_power)];
            wind.max_power = [.. wind.probability_direction.SelectMany(_ => wind.max_power)];
        }
        return winds;
    }

    /// <summary>Models have no text of their own: those that the others name by their files are listed.</summary>
    static Gimmick MakeGimmicks()
    {
        var gimmicks = new Gimmick();
        gimmicks.Init();
        Fill(gimmicks.target!, "target", row => row.Init(), file =>
        {
            if (gimmicks.targetmodel!.table!.Values.FirstOrDefault(model => model.filename == file) is { } known) return known.id;
            gimmicks.AddTargetModel(out var made);
            made.name = made.filename = file;
            return made.id;
        });

        // One look for all motifs.
        var looks = new Dictionary<string, uint>();
        foreach (var sheet in Sheet.Read("obstacle"))
        {
            var file = sheet.Take("model");
            if (!looks.TryGetValue(file, out var look))
            {
                gimmicks.AddObstacleModel(out var made);
                made.name = made.filename = file;
                looks[file] = look = made.id;
            }
            var row = new Obstacle { name = sheet.Name };
            row.Init();
            row.model_for_motif_id = [1, .. Enumerable.Repeat(UniqueObject.kInvalidID, 7)];
            row.model_for_motif[0] = look;
            gimmicks.obstacle!.AddObject(sheet.Fill(row));
        }
        return gimmicks;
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
