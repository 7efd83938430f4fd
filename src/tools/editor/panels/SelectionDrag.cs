using com.tessarunvald.level;
using kx.core.math;
using Zarvo.Engine;

namespace com.tessarunvald.ui;

/// <summary>One drag of the level selector: the pieces within its rectangle have the opposite of the mark they had when it began.</summary>
public sealed class SelectionDrag
{
    readonly level.System course_;
    readonly tessarunvald.game.CameraWork camera_work_;
    readonly List<Candidate> lands_, obstacles_;
    /// <summary>The pieces that are not hidden, which the rectangle can mark.</summary>
    readonly List<Candidate> shown_;

    public SelectionDrag(level.System course, tessarunvald.game.CameraWork camera_work)
    {
        course_ = course;
        camera_work_ = camera_work;
        course.GetTileScale(out var scale);
        var pieces = course.GetPieces();
        var shown = pieces.Without(course.GetPieces(Filters.Hide));
        lands_ = [.. shown.lands.Select(land => new Candidate(
            course.SetFilterLand, land.id, land.filter, [new Vector3(land.point.x, land.height, land.point.z) * scale], land.point))];
        obstacles_ = [.. pieces.obstacles.Select(obstacle =>
            new Candidate(course.SetFilterObstacle, obstacle.id, obstacle.filter, [obstacle.world_position], obstacle.point))];
        shown_ =
        [
            .. lands_, .. obstacles_.Where(obstacle => !obstacle.is_hidden),
            .. shown.targets.Select(target => new Candidate(course.SetFilterTarget, target.id, target.filter, [target.world_position], target.point)),
            .. Of(shown.bumpers, course.SetFilterBumper), .. Of(shown.conveyors, course.SetFilterConveyor), .. Of(shown.ways, course.SetFilterWay),
        ];

        static IEnumerable<Candidate> Of(Chain[] chains, Func<int, Filters, bool, bool> mark) =>
            chains.Select(chain => new Candidate(mark, chain.id, chain.filter, chain.points!, chain.center));
    }

    /// <summary>The rectangle has these corners now, in pixels; its edges belong to it.</summary>
    public void Cover(Vec2 min, Vec2 max)
    {
        var is_changed = false;
        foreach (var candidate in shown_) is_changed |= candidate.Select(IsInside(candidate.points, min, max) ^ candidate.was_selected);
        if (is_changed) course_.Update();
    }

    /// <summary>Obstacles go with the land that they stand on, also those that are hidden.</summary>
    public void End()
    {
        foreach (var land in lands_.Where(land => land.is_changed))
            foreach (var obstacle in obstacles_.Where(obstacle => (obstacle.tile.x, obstacle.tile.z) == (land.tile.x, land.tile.z)))
                obstacle.Select(land.is_selected);
    }

    bool IsInside(Vector3[] points, Vec2 min, Vec2 max)
    {
        foreach (var point in points)
            if (camera_work_.WorldToScreen(point, out var at) && at.x >= min.X && at.x <= max.X && at.y >= min.Y && at.y <= max.Y) return true;
        return false;
    }

    sealed class Candidate(Func<int, Filters, bool, bool> mark, int id, Filters filter, Vector3[] points, TilePoint tile)
    {
        public readonly Vector3[] points = points;
        public readonly TilePoint tile = tile;
        public readonly bool is_hidden = filter.HasFlag(Filters.Hide);
        public readonly bool was_selected = filter.HasFlag(Filters.Selected);
        public bool is_selected = filter.HasFlag(Filters.Selected), is_changed;

        /// <summary>Marks the piece; true when that has changed its mark.</summary>
        public bool Select(bool selected)
        {
            if (selected == is_selected) return false;
            is_selected = selected;
            is_changed = true;
            return mark(id, Filters.Selected, selected);
        }
    }
}
