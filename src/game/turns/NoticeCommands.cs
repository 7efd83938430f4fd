/*
 * Carries a player's aiming, camera moves and similar notices as bytes. Each class has a
 * constructor for the sender and an empty one for an object that is about to be read. WritePayload
 * and ReadPayload handle only the fields that follow the common header, and must take them in the
 * same order and widths. PayloadLength has to equal the bytes written, so a new field means a
 * change in all three.
 */
using kx.core;
using kx.core.math;

namespace com.ingame.command;

// Turn commands that only tell what a player does. Logs and peers may carry them; they change nothing in the game.

/// <summary>The aim has moved.</summary>
public sealed class AimChangeDirectionCommand(Vector3 direction, float power) : Command(Commands.AimChangeDirection)
{
    /// <summary>
    /// The body runs after the primary constructor and replaces the type set there, so the object
    /// counts as Unknown until its bytes are read.
    /// </summary>
    public AimChangeDirectionCommand() : this(default, default) => type = (int)Commands.Unknown;

    public Vector3 direction { get; private set; } = ToSingle(direction);
    public float power { get; private set; } = power;

    /// <summary>
    /// Three floats of the vector and one for the power: 12 + 4.
    /// </summary>
    protected override int PayloadLength => 16;

    protected override void WritePayload(BinaryStream writer)
    {
        WriteVector(writer, direction);
        writer.WriteFloat(power);
    }

    protected override void ReadPayload(BinaryStream reader)
    {
        direction = TakeVector(reader);
        power = reader.TakeFloat();
    }
}

/// <summary>The spin has been changed.</summary>
public sealed class AimChangeSpinPowerCommand(sbyte horizontal_spin, sbyte vertical_spin) : Command(Commands.AimChangeSpinPower)
{
    public AimChangeSpinPowerCommand() : this(default, default) => type = (int)Commands.Unknown;

    public sbyte horizontal_spin { get; private set; } = horizontal_spin;
    public sbyte vertical_spin { get; private set; } = vertical_spin;

    protected override int PayloadLength => 2;

    protected override void WritePayload(BinaryStream writer)
    {
        // The cast keeps the bits, so a spin of -3 goes out as 253 and the cast in ReadPayload
        // makes it -3 again.
        writer.WriteByte((byte)horizontal_spin);
        writer.WriteByte((byte)vertical_spin);
    }

    protected override void ReadPayload(BinaryStream reader)
    {
        horizontal_spin = (sbyte)reader.TakeByte();
        vertical_spin = (sbyte)reader.TakeByte();
    }
}

/// <summary>Another kind of shot has been chosen.</summary>
public sealed class AimChangeShotTypeCommand(int shot_type) : Command(Commands.AimChangeShotType)
{
    public AimChangeShotTypeCommand() : this(default) => type = (int)Commands.Unknown;

    public int shot_type { get; private set; } = shot_type;

    protected override int PayloadLength => 4;
    protected override void WritePayload(BinaryStream writer) => writer.WriteInt32(shot_type);
    protected override void ReadPayload(BinaryStream reader) => shot_type = reader.TakeInt32();
}

/// <summary>The choice of spin has begun or was cancelled.</summary>
public sealed class AimSwitchSpinPowerCommand(bool cancel) : Command(Commands.AimSwitchSpinPower)
{
    public AimSwitchSpinPowerCommand() : this(default) => type = (int)Commands.Unknown;

    /// <summary>
    /// False when the choice begins, true when it is cancelled; both cases travel under the same
    /// type.
    /// </summary>
    public bool cancel { get; private set; } = cancel;

    protected override int PayloadLength => 1;
    protected override void WritePayload(BinaryStream writer) => writer.WriteBool(cancel);
    protected override void ReadPayload(BinaryStream reader) => cancel = reader.TakeBool();
}

/// <summary>The choice of power has begun or was cancelled.</summary>
public sealed class AimSwitchShotPowerCommand(bool cancel) : Command(Commands.AimSwitchShotPower)
{
    public AimSwitchShotPowerCommand() : this(default) => type = (int)Commands.Unknown;

    public bool cancel { get; private set; } = cancel;

    protected override int PayloadLength => 1;
    protected override void WritePayload(BinaryStream writer) => writer.WriteBool(cancel);
    protected override void ReadPayload(BinaryStream reader) => cancel = reader.TakeBool();
}

/// <summary>An ability was steered to one side.</summary>
public sealed class UserAbilityOperationCommand(bool is_left) : Command(Commands.UserAbilityOperation)
{
    public UserAbilityOperationCommand() : this(default) => type = (int)Commands.Unknown;

    /// <summary>
    /// One flag holds the side, so false means the other side and not that nothing was steered.
    /// </summary>
    public bool is_left { get; private set; } = is_left;

    protected override int PayloadLength => 1;
    protected override void WritePayload(BinaryStream writer) => writer.WriteBool(is_left);
    protected override void ReadPayload(BinaryStream reader) => is_left = reader.TakeBool();
}

/// <summary>The camera has moved.</summary>
public sealed class CameraWorkCommand(Vector3 position, Vector3 direction) : Command(Commands.CameraWork)
{
    public CameraWorkCommand() : this(default, default) => type = (int)Commands.Unknown;

    public Vector3 position { get; private set; } = ToSingle(position);
    public Vector3 direction { get; private set; } = ToSingle(direction);

    /// <summary>
    /// Two vectors of 12 bytes each.
    /// </summary>
    protected override int PayloadLength => 24;

    protected override void WritePayload(BinaryStream writer)
    {
        // Position goes first. Both vectors have the same size, so a swap on one side only would
        // keep the length right and still exchange the values unnoticed.
        WriteVector(writer, position);
        WriteVector(writer, direction);
    }

    protected override void ReadPayload(BinaryStream reader)
    {
        position = TakeVector(reader);
        direction = TakeVector(reader);
    }
}

/// <summary>Names the user who plays next.</summary>
public sealed class StartNextUserCommand(Commands type, long next_userid) : Command(type)
{
    /// <summary>
    /// The Generator uses this class for EndRule, StartUserOperation and CupIn, which is why the
    /// type is a parameter here. The empty object holds the zero value of Commands until the header
    /// is read.
    /// </summary>
    public StartNextUserCommand() : this(default, default) { }

    public long next_userid { get; private set; } = next_userid;

    protected override int PayloadLength => 8;
    protected override void WritePayload(BinaryStream writer) => writer.WriteInt64(next_userid);
    protected override void ReadPayload(BinaryStream reader) => next_userid = reader.TakeInt64();
}
