using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Shows the end of a destroyed obstacle.</summary>
public sealed class RenderObstacle() : TableObserver(COMs.RendererLevelObstacle)
{
    protected override void Subscribe() =>
        On<SimulationObstacleDestroy>(broken => render_obstacles?.NotifyDestroyObstacle(broken.obstacle_tile_point_index));
}
