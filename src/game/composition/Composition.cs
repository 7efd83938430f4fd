using kx.core.math;
using rna.tessarunvald;

namespace com.tessarunvald;

/// <summary>
/// Which components a game consists of. The tables of every play stand beside this file; those of the HUD, replays, lessons and the
/// editor stand beside their components.
/// </summary>
public static partial class Composition
{
    /// <summary>What a game has to be for a row to apply.</summary>
    [Flags]
    public enum Facts
    {
        None = 0, NoEdit = 1, NoReplay = 2, FreePlay = 4, NoFreePlay = 8, SingleTour = 16, Hud0 = 32, Hud1 = 64,
    }

    public readonly record struct Row(COMs key, Type type, Facts when = Facts.None);

    /// <summary>All rows of a game in the order in which they are added. False for a HUD that no table knows.</summary>
    public static bool TryGetRows(GameplayParameter game, out Row[] rows)
    {
        Row[][] tables =
        [
            RendererFramework, Game, Items, AimingCamera, RendererGame, Hud, RendererLevel, Sound,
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
            | (game.IsFreePlay() ? Facts.FreePlay : Facts.NoFreePlay)
            | (game.rule == GameplayParameter.Rules.SingleTour ? Facts.SingleTour : 0);
        var found = new List<Row>();
        foreach (var table in tables)
            found.AddRange(table.Where(row => facts.HasFlag(row.when)));
        rows = [.. found];
        return true;
    }
}
