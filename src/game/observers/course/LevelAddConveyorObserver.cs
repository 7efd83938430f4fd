/*
 * Turns level commands about conveyors into calls on the simulation's table and the picture; an
 * attach or detach refills the simulation from the whole level, while the picture changes a single
 * mesh.
 */
using com.tessarunvald.command;
using com.tessarunvald.command.level;

namespace com.tessarunvald.observer;

/// <summary>Keeps the conveyors of simulation and picture in step with the level.</summary>
public sealed class LevelAddConveyor() : TableObserver(COMs.SimulationConveyor)
{
    protected override void Subscribe()
    {
        On<command.LevelAddConveyor>(all => conveyors?.AddConveyor(all.conveyor_count, all.conveyors));
        On<LevelSystemClearConveyor>(_ => conveyors?.Clear());
        On<LevelSystemAttachConveyor>(edit =>
        {
            Rebuild();
            render_conveyors?.AttachMesh(edit.conveyor_id, edit.conveyor);
        });
        On<LevelSystemDetachConveyor>(edit =>
        {
            Rebuild();
            render_conveyors?.DetachMesh(edit.conveyor_id);
        });
        On<LevelSystemSetFilterConveyor>(edit => render_conveyors?.SetFilter(edit.conveyor_id, edit.filter));
    }

    void Rebuild()
    {
        if (level_system == null) return;
        conveyors!.Clear();
        // Index() counts skipped conveyors too, so an id stays the position in the level's list:
        // if the second of three is invalid, ids 0 and 2 are attached.
        foreach (var (id, conveyor) in level_system.conveyors.Index())
            if (conveyor.Valid() && conveyor.ValidDirection()) conveyors.AttachConveyor(id, conveyor);
    }
}
