using com.tessarunvald.command.level;
using Course = com.tessarunvald.level.System;

namespace com.tessarunvald.command.stream;

// Every change of the course goes to the bus, for the simulation and the renderers. The workspace's renderers listen to it directly.

/// <summary>Reports each update of the course.</summary>
public sealed class LevelSystem() : TableStream<Course>(COMs.Level)
{
    protected override void Subscribe(Course course) => course.UpdateLevelEvent += Push<LevelSystemUpdateLevel>;
}

/// <summary>Reports the new collision triangles of the course.</summary>
public sealed class LevelSystemCollisionCreator() : TableStream<Course>(COMs.Level)
{
    protected override void Subscribe(Course course) =>
        course.UpdateCollisionEvent += (count, triangles) => Push(new LevelSystemUpdateCollision(count, triangles!));
}

/// <summary>Reports the obstacles of a level.</summary>
public abstract class LevelObstacleStream(COMs key) : TableStream<Course>(key)
{
    protected override void Subscribe(Course course)
    {
        course.ClearObstacleEvent += Push<LevelSystemClearObstacle>;
        course.AddObstacleEvent += (index, id, position, front, up, scale) => Push(new LevelSystemAddObstacle(index, id, position, front, up, scale));
        course.RemoveObstacleEvent += index => Push(new LevelSystemRemoveObstacle(index));
        course.SetStageScaleObstacleEvent += (index, scale) => Push(new LevelSystemSetStageScaleObstacle(index, scale));
        course.SetFilterObstacleEvent += (index, filter) => Push(new LevelSystemSetFilterObstacle(index, filter));
        course.SetTransformObstacleEvent += (index, position, front, up, scale) =>
            Push(new LevelSystemSetTransformObstacle(index, position, front, up, scale));
    }
}

/// <summary>Reports the targets of a level.</summary>
public abstract class LevelTargetStream(COMs key) : TableStream<Course>(key)
{
    protected override void Subscribe(Course course)
    {
        course.ClearTargetEvent += Push<LevelSystemClearTarget>;
        course.AddTargetEvent += (index, id, attribute, position, front, up) =>
            Push(new LevelSystemAddTarget(index, id, attribute, position, front, up));
        course.RemoveTargetEvent += index => Push(new LevelSystemRemoveTarget(index));
        course.SetFilterTargetEvent += (index, filter) => Push(new LevelSystemSetFilterTarget(index, filter));
        course.SetTransformTargetEvent += (index, position, front, up, scale) =>
            Push(new LevelSystemSetTransformTarget(index, position, front, up, scale));
    }
}

/// <summary>Reports the obstacles of the course.</summary>
public sealed class LevelSystemObstacle() : LevelObstacleStream(COMs.Level);

/// <summary>Reports the targets of the course.</summary>
public sealed class LevelSystemTarget() : LevelTargetStream(COMs.Level);

/// <summary>Reports the obstacles of the workspace. No composition lists it.</summary>
public sealed class WorkspaceForLevelSystemObstacle() : LevelObstacleStream(COMs.WorkspaceForLevel);

/// <summary>Reports the targets of the workspace. No composition lists it.</summary>
public sealed class WorkspaceForLevelSystemTarget() : LevelTargetStream(COMs.WorkspaceForLevel);

/// <summary>Reports the bumpers of the course.</summary>
public sealed class LevelSystemBumper() : TableStream<Course>(COMs.Level)
{
    protected override void Subscribe(Course course)
    {
        course.ClearBumperEvent += Push<LevelSystemClearBumper>;
        course.FilterBumperEvent += (id, filter) => Push(new LevelSystemSetFilterBumper(id, filter));
        course.AttachBumperEvent += (id, bumper) => Push(new LevelSystemAttachBumper(id, bumper));
        course.DetachBumperEvent += id => Push(new LevelSystemDetachBumper(id));
    }
}

/// <summary>Reports the conveyors of the course.</summary>
public sealed class LevelSystemConveyor() : TableStream<Course>(COMs.Level)
{
    protected override void Subscribe(Course course)
    {
        course.ClearConveyorEvent += Push<LevelSystemClearConveyor>;
        course.FilterConveyorEvent += (id, filter) => Push(new LevelSystemSetFilterConveyor(id, filter));
        course.AttachConveyorEvent += (id, conveyor) => Push(new LevelSystemAttachConveyor(id, conveyor));
        course.DetachConveyorEvent += id => Push(new LevelSystemDetachConveyor(id));
    }
}

/// <summary>Reports the ways of the course.</summary>
public sealed class LevelSystemWay() : TableStream<Course>(COMs.Level)
{
    protected override void Subscribe(Course course)
    {
        course.ClearWayEvent += Push<LevelSystemClearWay>;
        course.FilterWayEvent += (id, filter) => Push(new LevelSystemSetFilterWay(id, filter));
        course.AttachWayEvent += (id, way) => Push(new LevelSystemAttachWay(id, way));
        course.DetachWayEvent += id => Push(new LevelSystemDetachWay(id));
    }
}
