/*
 * Passes attach, detach and filter edits of ways to the picture by way id; nothing is simulated
 * here, and without render_ways the edits have no effect.
 */
using com.tessarunvald.command;
using com.tessarunvald.command.level;

namespace com.tessarunvald.observer;

/// <summary>Draws the ways of an edited level.</summary>
public sealed class LevelAddWay : TableObserver
{
    protected override void Subscribe()
    {
        On<LevelSystemAttachWay>(edit => render_ways?.AttachMesh(edit.way_id, edit.way));
        On<LevelSystemDetachWay>(edit => render_ways?.DetachMesh(edit.way_id));
        On<LevelSystemSetFilterWay>(edit => render_ways?.SetFilter(edit.way_id, edit.filter));
    }
}
