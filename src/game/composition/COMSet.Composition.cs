using com.tessarunvald.renderer.level;

namespace com.tessarunvald;

// The steps in which the root of a game fills the registry. A component that cannot start leaves its
// key empty. All answer false only when the game asks for an unknown HUD, and then the start has failed.
public partial class Set
{
    public bool AddCOMRendererFramework() => AddTables(Composition.RendererFramework);
    public bool AddCOMForGame() => AddTables(Composition.Game, Composition.Items, Composition.AimingCamera);
    public bool AddCOMRendererForGame() => AddTables(Composition.RendererGame, Composition.Hud, Composition.RendererLevel);
    public bool AddCOMSound() => AddTables(Composition.Sound);
    public bool AddAfterSettingCamera() => AddTables(Composition.AfterSettingCamera);
    public bool AddCOMForEdit() => gameplay_parameter_?.IsEditMode() != true || AddTables(Composition.Edit);
    public bool AddCOMRendererForEdit() => gameplay_parameter_?.IsEditMode() != true || AddTables(Composition.RendererEdit);
    public bool AddCOMForReplay() => AddTables(Composition.Replay);
    public bool AddCOMForTutorial() => AddTables(Composition.Tutorial);
    public bool AddCOMForTutorialFreePlay() => AddTables(Composition.TutorialFreePlay);

    /// <summary>A retried play starts with fresh items.</summary>
    public bool RecreateItems()
    {
        foreach (var row in Composition.Items) Delete(row.key);
        return AddTables(Composition.Items);
    }

    /// <summary>Adds a component for each row, in this order.</summary>
    public void Add(IEnumerable<Composition.Row> rows)
    {
        foreach (var row in rows) Link(row.key, Add(row.key, (COM)Activator.CreateInstance(row.type)!));
    }

    bool AddTables(params ReadOnlySpan<Composition.Row[]> tables)
    {
        if (gameplay_parameter_ == null || !Composition.TryGetRows(gameplay_parameter_, out var rows, tables)) return false;
        Add(rows);
        return true;
    }

    /// <summary>
    /// In the editor a renderer belongs to the course or to the workspace, and asks for its level while it starts. Other games have
    /// no level to give.
    /// </summary>
    void Link(COMs key, COM? com)
    {
        var in_workspace = key is >= COMs.RendererWorkdspaceForLevelObstacle and <= COMs.RendererWorkdspaceForLevelWay;
        Action Answer(Action<level.System> set_level) => () =>
        {
            if (TryGet<level.System>(in_workspace ? COMs.WorkspaceForLevel : COMs.Level, out var level)) set_level(level);
        };

        switch (com)
        {
            case level.System workspace when key == COMs.WorkspaceForLevel:
                workspace.writes_bounds = false;
                break;
            case ObstacleRender obstacles:
                if (in_workspace) obstacles.SetOption(ObstacleRender.Options.Unknown);
                obstacles.RequestSetLevelEvent += Answer(level => obstacles.SetLevel(level, link: in_workspace));
                break;
            case TargetRender targets:
                if (in_workspace) targets.SetOption(TargetRender.Options.Unknown);
                targets.RequestSetLevelEvent += Answer(level => targets.SetLevel(level, link: in_workspace));
                break;
            case BumperRender bumpers:
                bumpers.RequestSetLevelEvent += Answer(level => bumpers.SetLevel(level, link: in_workspace));
                break;
            case ConveyorRender conveyors:
                conveyors.RequestSetLevelEvent += Answer(conveyors.SetLevel);
                break;
            case WayRender ways:
                ways.RequestSetLevelEvent += Answer(ways.SetLevel);
                // The ways of the workspace lie on the ground of the course too.
                if (TryGet<level.System>(COMs.Level, out var course)) ways.SetLandMeshCreator(course.land_mesh_creator);
                break;
        }
    }
}
