/*
 * Numbers the elements of a level file in blocks of 256, each opened by an Entry value from which
 * its members count up: LandPoint is 256 + 5 = 261. A member inserted or moved shifts those behind
 * it up to the next Entry, and files written with the old numbers would be misread.
 */
namespace dna.tessarunvald.level;

/// <summary>The elements of a level file. The Entry values name the groups; no file holds them.</summary>
public enum Tags : short
{
    EntryDocument = 0,
    DocumentLandCount,
    DocumentObstacleCount,
    DocumentTargetCount,
    DocumentBumperCount,
    DocumentConveyorCount,
    DocumentWayCount,

    EntryLand = 256,
    LandTopShapeType,
    LandTopShapeStep,
    LandTopShapeDirection,
    LandHeight,
    LandPoint,

    EntryObstacle = 512,
    ObstaclePoint,
    ObstacleWorld,
    ObstacleUp,
    ObstacleDirection,
    ObstacleLocalRotate,
    ObstacleObstacleId,
    ObstacleStageScale,

    EntryTarget = 768,
    TargetTargetId,
    TargetPoint,
    TargetWorld,
    /// <summary>Reserved: it is never written.</summary>
    TargetUp,

    EntryBumper = 1024,
    BumperPoints,
    BumperSegments,

    EntryConveyor = 1280,
    ConveyorPoints,
    ConveyorSegments,

    EntryMesh = 1536,
    MeshLandMesh,
    MeshLandCollision,
    MeshWayMesh,

    EntryWay = 1792,
    WayPoints,
    WaySegments,

    EntryShootSimulate = 2048,
    ShootSimulateFirstDefaultBallAngle,
    ShootSimulateFirstShootBallAngle,
    ShootSimulateFirstShootBallAbilityId,
    ShootSimulateFirstShootBallVerticalSpin,
    ShootSimulateFirstShootBallHorizontalSpin,
    /// <summary>
    /// Despite its name this counts on from 2048 and gets 2054, outside the block at 768.
    /// </summary>
    TargetTargetAttribute,
    ReplayExampleBinary,
}
