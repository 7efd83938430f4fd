using kx.core.math;
using rna.tessarunvald;

namespace com.tessarunvald;

/// <summary>Which components a game consists of. The tables stand beside this file.</summary>
public static partial class Composition
{
    /// <summary>What a row may ask of a game.</summary>
    [Flags]
    public enum Facts
    {
        None = 0, NoEdit = 1, NoReplay = 2, NoTutorial = 4, FreePlay = 8, NoFreePlay = 16, SingleTour = 32, Hud0 = 64, Hud1 = 128,
    }

    /// <param name="name">The class, below com.tessarunvald unless it begins with "com.".</param>
    public readonly record struct Row(COMs key, string name, Facts when = Facts.None)
    {
        /// <summary>Null while the program has no such component.</summary>
        public Type? type => typeof(Row).Assembly.GetType(name.StartsWith("com.") ? name : "com.tessarunvald." + name) is { } type
            && type.IsSubclassOf(typeof(COM)) ? type : null;
    }

    /// <summary>All rows of a game in the order in which they are added. False for a HUD that no table knows.</summary>
    public static bool TryGetRows(GameplayParameter game, out Row[] rows)
    {
        Row[][] tables =
        [
            RendererFramework, Game, Items, AimingCamera, RendererGame, Sound,
            .. game.IsEditMode() ? [Edit, RendererEdit] : Array.Empty<Row[]>(),
            .. game.IsTutorialPlay() ? [Tutorial] : Array.Empty<Row[]>(),
            .. game.IsFreePlay() ? [TutorialFreePlay] : Array.Empty<Row[]>(),
            .. game.IsReplay() ? [Replay] : Array.Empty<Row[]>(),
            AfterSettingCamera,
        ];
        return TryGetRows(game, out rows, tables);
    }

    internal static bool TryGetRows(GameplayParameter game, out Row[] rows, params ReadOnlySpan<Row[]> tables)
    {
        rows = [];
        var version = game.database.gameplay?.WITH_GUI_VERSION ?? -1;
        var hud = Scalar.FuzzyEqual(version, 1, 1e-4) ? Facts.Hud1 : Scalar.FuzzyEqual(version, 0, 1e-4) ? Facts.Hud0 : Facts.None;
        if (hud == Facts.None)
        {
            kx.Log.Fatal(dna.LogChannel.kCOM, "not impl");
            return false;
        }

        var facts = hud
            | (game.IsEditMode() ? 0 : Facts.NoEdit)
            | (game.IsReplay() ? 0 : Facts.NoReplay)
            | (game.IsTutorialPlay() ? 0 : Facts.NoTutorial)
            | (game.IsFreePlay() ? Facts.FreePlay : Facts.NoFreePlay)
            | (game.rule == GameplayParameter.Rules.SingleTour ? Facts.SingleTour : 0);
        var found = new List<Row>();
        foreach (var table in tables)
            found.AddRange(table.Where(row => facts.HasFlag(row.when)));
        rows = [.. found];
        return true;
    }
}

// The steps in which the root of a game fills the registry. A component without a class, or one that cannot start, leaves its
// key empty. All answer false only when the game asks for an unknown HUD, and then the start has failed.
public partial class Set
{
    public bool AddCOMRendererFramework() => Add(Composition.RendererFramework);
    public bool AddCOMForGame() => Add(Composition.Game, Composition.Items, Composition.AimingCamera);
    public bool AddCOMRendererForGame() => Add(Composition.RendererGame);
    public bool AddCOMSound() => Add(Composition.Sound);
    public bool AddAfterSettingCamera() => Add(Composition.AfterSettingCamera);
    public bool AddCOMForEdit() => gameplay_parameter_?.IsEditMode() != true || Add(Composition.Edit);
    public bool AddCOMRendererForEdit() => gameplay_parameter_?.IsEditMode() != true || Add(Composition.RendererEdit);
    public bool AddCOMForReplay() => Add(Composition.Replay);
    public bool AddCOMForTutorial() => Add(Composition.Tutorial);
    public bool AddCOMForTutorialFreePlay() => Add(Composition.TutorialFreePlay);

    /// <summary>A retried play starts with fresh items.</summary>
    public bool RecreateItems()
    {
        foreach (var row in Composition.Items) Delete(row.key);
        return Add(Composition.Items);
    }

    bool Add(params ReadOnlySpan<Composition.Row[]> tables)
    {
        if (gameplay_parameter_ == null || !Composition.TryGetRows(gameplay_parameter_, out var rows, tables)) return false;
        foreach (var row in rows)
            if (row.type is { } type && Add(row.key, (COM)Activator.CreateInstance(type)!) is renderer.level.WayRender way)
                Link(way, row.key == COMs.RendererLevelWay ? COMs.Level : COMs.WorkspaceForLevel);
        return true;
    }

    /// <summary>The editor's ways belong to the course or to the workspace, and lie on the ground of the course.</summary>
    void Link(renderer.level.WayRender way, COMs key)
    {
        way.RequestSetLevelEvent += () =>
        {
            if (TryGet<level.System>(key, out var level)) way.SetLevel(level);
        };
        if (TryGet<level.System>(COMs.Level, out var course)) way.SetLandMeshCreator(course.land_mesh_creator);
    }
}
