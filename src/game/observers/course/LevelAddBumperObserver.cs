/*
 * Applies the commands about bumpers to the simulation and the picture. Attaching or detaching one
 * makes the simulation start over from the level's list, while the picture changes only that one
 * mesh.
 */
using com.tessarunvald.command;
using com.tessarunvald.command.level;

namespace com.tessarunvald.observer;

/// <summary>Keeps the bumpers of simulation and picture in step with the level.</summary>
public sealed class LevelAddBumper() : TableObserver(COMs.SimulationBumper)
{
    protected override void Subscribe()
    {
        On<command.LevelAddBumper>(all => bumpers?.AddBumper(all.bumper_count, all.bumpers));
        On<LevelSystemClearBumper>(_ =>
        {
            bumpers?.Clear();
            render_bumpers?.Clear();
        });
        On<LevelSystemAttachBumper>(edit =>
        {
            Rebuild();
            render_bumpers?.AttachMesh(edit.bumper_id, edit.bumper);
        });
        On<LevelSystemDetachBumper>(edit =>
        {
            Rebuild();
            render_bumpers?.DetachMesh(edit.bumper_id);
        });
        On<LevelSystemSetFilterBumper>(edit => render_bumpers?.SetFilter(edit.bumper_id, edit.filter));
    }

    /// <summary>
    /// The index in the list serves as the id, and bumpers that are not valid are left out without
    /// shifting the rest: of 0, 1 and 2 with 1 invalid, ids 0 and 2 are attached.
    /// </summary>
    void Rebuild()
    {
        if (level_system == null) return;
        bumpers!.Clear();
        foreach (var (id, bumper) in level_system.bumpers.Index())
            if (bumper.Valid() && bumper.ValidDirection()) bumpers.AttachBumper(id, bumper);
    }
}
