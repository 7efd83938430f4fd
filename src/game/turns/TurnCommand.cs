using kx.core;
using kx.core.math;

namespace com.ingame.command;

/// <summary>The types of turn commands. Logs, replays and peers hold these numbers.</summary>
public enum Commands
{
    Unknown, EndRule, StartUserOperation, StartUserShot, EndUserAim, EndUserShot, PlayUserShot, CompletedUserShot, SleepUserMotion, CupIn,
    OB = 10, UseComeOn, UserTouchWorld, ChangeWind, UserAbilityOperation, CameraWork, PlaySelectedItems, PlayItem, PlayContinue,
    PlayAdvertisementContinue = 19, AimChangeDirection, AimChangeSpinPower, AimChangeShotType, AimSwitchSpinPower, AimSwitchShotPower,
}

/// <summary>
/// Something that changes the course of a game; it acts only when the turn manager hands it back. Vectors travel as floats, so a
/// command rounds them when it is made: the one who posts it applies the same bits as a replay and the other clients.
/// </summary>
public class Command : multiplay.matchmake.replication.network.simulation.Command
{
    public Command() { }
    public Command(Commands type) => this.type = (int)type;

    /// <summary>The length of the values that follow the header, in bytes.</summary>
    protected virtual int PayloadLength => 0;

    public sealed override int GetBinaryLength() => base.GetBinaryLength() + PayloadLength;

    public sealed override bool WriteBinary([NotNullWhen(true)] BinaryStream? writer)
    {
        if (!base.WriteBinary(writer)) return false;
        WritePayload(writer);
        return true;
    }

    /// <summary>False also for values that no game posts, since the bytes may come from anybody.</summary>
    public sealed override bool ReadBinary([NotNullWhen(true)] BinaryStream? reader)
    {
        if (!base.ReadBinary(reader)) return false;
        ReadPayload(reader);
        return IsSane();
    }

    protected virtual void WritePayload(BinaryStream writer) { }
    protected virtual void ReadPayload(BinaryStream reader) { }
    protected virtual bool IsSane() => true;

    protected static Vector3 ToSingle(Vector3 vector) => new((float)vector.x, (float)vector.y, (float)vector.z);
    protected static Vector3 TakeVector(BinaryStream reader) => new(reader.TakeFloat(), reader.TakeFloat(), reader.TakeFloat());
    protected static bool IsFinite(Vector3 vector) => double.IsFinite(vector.x + vector.y + vector.z);

    protected static void WriteVector(BinaryStream writer, Vector3 vector)
    {
        writer.WriteFloat((float)vector.x);
        writer.WriteFloat((float)vector.y);
        writer.WriteFloat((float)vector.z);
    }
}
