namespace dna.tessarunvald.level;

/// <summary>The elements of a level file.</summary>
public enum Tags : short
{
    DocumentLandCount = 1,
    DocumentObstacleCount,
    DocumentTargetCount,
    DocumentBumperCount,
    DocumentConveyorCount,
    DocumentWayCount,

    LandTopShapeType = 257,
    LandTopShapeStep,
    LandTopShapeDirection,
    LandHeight,
    LandPoint,

    ObstaclePoint = 513,
    ObstacleWorld,
    ObstacleUp,
    ObstacleDirection,
    ObstacleLocalRotate,
    ObstacleObstacleId,
    ObstacleStageScale,

    TargetTargetId = 769,
    TargetPoint,
    TargetWorld,

    BumperPoints = 1025,
    BumperSegments,

    ConveyorPoints = 1281,
    ConveyorSegments,

    MeshLandMesh = 1537,
    MeshLandCollision,
    MeshWayMesh,

    WayPoints = 1793,
    WaySegments,

    ShootSimulateFirstDefaultBallAngle = 2049,
    ShootSimulateFirstShootBallAngle,
    ShootSimulateFirstShootBallAbilityId,
    ShootSimulateFirstShootBallVerticalSpin,
    ShootSimulateFirstShootBallHorizontalSpin,
    TargetTargetAttribute,
    ReplayExampleBinary,
}
