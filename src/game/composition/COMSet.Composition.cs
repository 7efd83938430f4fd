namespace com.tessarunvald;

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
