/*
 * Feeds dropped or selected pieces to the transformer, whose yes or no goes to Open. Only on a yes
 * does Open dim the course and show the transformer. A selection takes the longer path through
 * Lift, which involves the message factory first.
 */
using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Puts what was dropped or selected into the workspace, and opens the transformer on it.</summary>
public sealed class WorkspaceWithLevel() : EditorObserver(COMs.Level, COMs.UILevelTransformer, COMs.MessageFactoryLevel)
{
    protected override void Subscribe()
    {
        On<PostedLand>(post =>
            Open(transformer!.NotifyPostedLands(post.land_count, post.tile_points, post.shapes, post.directions, post.steps, post.heights)));
        On<PostedObstacle>(post =>
            Open(transformer!.NotifyPostedObstacles(post.obstacle_count, post.tile_points, post.directions, post.obstacle_ids)));
        On<PostedTarget>(post =>
            Open(transformer!.NotifyPostedTargets(post.target_count, post.tile_points, post.directions, post.target_ids, post.attributes)));
        On<PostedBumper>(post => Open(transformer!.NotifyPostedBumpers(post.bumper_count, post.tile_points)));
        On<PostedConveyor>(post => Open(transformer!.NotifyPostedConveyors(post.conveyor_count, post.tile_points)));
        On<PostedWay>(post => Open(transformer!.NotifyPostedWays(post.way_count, post.tile_points)));
        On<PostedLevel>(post => Open(Lift(post)));
    }

    bool Lift(PostedLevel post)
    {
        // The factory goes first; if it refuses, the transformer is not asked and nothing is
        // revoked.
        if (!message_factory!.NotifyPostedLevelForWorkspaceLevel(post.duplicate, post.pieces)) return false;
        // The answer of SetSelect becomes that of Lift, so a false from it also keeps the
        // transformer closed.
        if (transformer!.NotifyPostedLevel(post.duplicate, post.pieces)) return level_system!.SetSelect(false);
        if (!post.duplicate) messages?.Revoke();
        return false;
    }

    /// <summary>The tool that posted has closed by now, so a refusal gives the gestures back to dial and camera.</summary>
    void Open(bool is_accepted)
    {
        SetToolOpen(is_accepted);
        if (!is_accepted) return;
        // The course stays dimmed until the LevelTransformer observer commits or cancels the
        // placing.
        level_system!.SetAnother(true);
        level_system.Update();
        transformer!.In();
    }
}
