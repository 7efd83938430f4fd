using com.tessarunvald.command;

namespace com.tessarunvald.observer;

/// <summary>Hands the body of a stored course to the simulation.</summary>
public sealed class LevelUpdateLandCollision : TableObserver
{
    protected override void Subscribe() =>
        Always<LevelUpdateLandCollisionWithBinary>(body => course?.NotifyUpdateLandCollisionWithBinary(body.binary));
}
