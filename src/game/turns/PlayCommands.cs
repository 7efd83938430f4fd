/*
 * Carries the actions that alter a game, such as shots, wind, items and regained lives, between
 * clients and logs. The sender fills a command through its constructor; the receiver gets an empty
 * one from the Generator, which reads itself from the bytes. Where there is a payload,
 * WritePayload, ReadPayload and PayloadLength must agree on order and size. IsSane is overridden
 * where a field can hold a value the game cannot use, such as a NaN or too high a count.
 */
using kx.core;
using kx.core.math;

namespace com.ingame.command;

// The turn commands that a game applies.

/// <summary>Starts a shot or, with the type PlayUserShot, plays an ability while the ball moves.</summary>
public sealed class UserShotCommand(Vector3 position, Vector3 direction, float power, sbyte horizontal_spin, sbyte vertical_spin, uint ability_id)
    : Command(Commands.StartUserShot)
{
    /// <summary>
    /// Objects from the primary constructor start as StartUserShot. PlayUserShot has the same
    /// layout, so it differs only in the type, which is set afterwards or comes with the bytes.
    /// </summary>
    public UserShotCommand() : this(default, default, default, default, default, default) => type = (int)Commands.Unknown;

    public Vector3 position { get; private set; } = ToSingle(position);
    public Vector3 direction { get; private set; } = ToSingle(direction);
    public float power_ratio { get; private set; } = power;
    public sbyte horizontal_spin { get; private set; } = horizontal_spin;
    public sbyte vertical_spin { get; private set; } = vertical_spin;
    public uint ability_id { get; private set; } = ability_id;

    /// <summary>
    /// Two vectors, a float, two spins and the ability: 12 + 12 + 4 + 1 + 1 + 4.
    /// </summary>
    protected override int PayloadLength => 34;
    /// <summary>
    /// NaN or infinity in any of the three makes the shot unfit. The spins and the ability are
    /// integers and cannot hold such values.
    /// </summary>
    protected override bool IsSane() => IsFinite(position) && IsFinite(direction) && float.IsFinite(power_ratio);

    protected override void WritePayload(BinaryStream writer)
    {
        WriteVector(writer, position);
        WriteVector(writer, direction);
        writer.WriteFloat(power_ratio);
        writer.WriteByte((byte)horizontal_spin);
        writer.WriteByte((byte)vertical_spin);
        writer.WriteUInt32(ability_id);
    }

    protected override void ReadPayload(BinaryStream reader)
    {
        position = TakeVector(reader);
        direction = TakeVector(reader);
        power_ratio = reader.TakeFloat();
        horizontal_spin = (sbyte)reader.TakeByte();
        vertical_spin = (sbyte)reader.TakeByte();
        ability_id = reader.TakeUInt32();
    }
}

/// <summary>Says that all balls rest, or that one is in the cup.</summary>
public sealed class CompletedUserShot(bool completed_game) : Command(Commands.CompletedUserShot)
{
    /// <summary>
    /// Keeps the type CompletedUserShot from the primary constructor; completed_game is false until
    /// the payload is read.
    /// </summary>
    public CompletedUserShot() : this(default) { }

    /// <summary>
    /// True for a ball in the cup. Client.LeavesAtOnce looks at it, so the mere report that the
    /// balls rest does not count as urgent there.
    /// </summary>
    public bool completed_game { get; private set; } = completed_game;

    protected override int PayloadLength => 1;
    protected override void WritePayload(BinaryStream writer) => writer.WriteBool(completed_game);
    protected override void ReadPayload(BinaryStream reader) => completed_game = reader.TakeBool();
}

/// <summary>The yell that urges the ball on.</summary>
public sealed class UseComeOnCommand() : Command(Commands.UseComeOn);

/// <summary>Steers an ability towards a touched point, or lets go of it.</summary>
public sealed class UserTouchWorldCommand(Vector3 world_position, bool touched) : Command(Commands.UserTouchWorld)
{
    public UserTouchWorldCommand() : this(default(Vector3), false) => type = (int)Commands.Unknown;
    public UserTouchWorldCommand(Vector3 world_position) : this(world_position, true) { }
    /// <summary>
    /// For a release there is no point to tell. Zero is stored and still written, which keeps the
    /// payload at 13 bytes in both cases.
    /// </summary>
    public UserTouchWorldCommand(bool touched) : this(Vector3.zero, touched) { }

    public Vector3 world_position { get; private set; } = ToSingle(world_position);
    public bool touched { get; private set; } = touched;

    protected override int PayloadLength => 13;
    protected override bool IsSane() => IsFinite(world_position);

    protected override void WritePayload(BinaryStream writer)
    {
        WriteVector(writer, world_position);
        writer.WriteBool(touched);
    }

    protected override void ReadPayload(BinaryStream reader)
    {
        world_position = TakeVector(reader);
        touched = reader.TakeBool();
    }
}

/// <summary>The wind that the active client has drawn.</summary>
public sealed class ChangeWindCommand(short direction_degree, short power, float max_power) : Command(Commands.ChangeWind)
{
    public ChangeWindCommand() : this(default, default, default) => type = (int)Commands.Unknown;

    public short direction_degree { get; private set; } = direction_degree;
    public short power { get; private set; } = power;
    public float max_power { get; private set; } = max_power;

    /// <summary>Where the wind blows: along +z at 0 degrees, along +x at 90.</summary>
    public Vector3 direction
    {
        get
        {
            // The sine goes to x and the cosine to z, so 180 degrees gives (0, 0, -1) and -90
            // gives (-1, 0, 0). Angles beyond a full circle simply wrap: 450 blows like 90. The
            // vector already has a length of about 1, and Normalize only removes the rounding
            // error.
            var angle = (float)Scalar.Radians(direction_degree);
            Vector3.Normalize(new(Scalar.Sin(angle), 0, Scalar.Cos(angle)), out var normalized);
            return normalized;
        }
    }

    protected override int PayloadLength => 8;
    /// <summary>
    /// Only max_power is a float; the two shorts cannot be NaN or infinite.
    /// </summary>
    protected override bool IsSane() => float.IsFinite(max_power);

    protected override void WritePayload(BinaryStream writer)
    {
        writer.WriteInt16(direction_degree);
        writer.WriteInt16(power);
        writer.WriteFloat(max_power);
    }

    protected override void ReadPayload(BinaryStream reader)
    {
        direction_degree = reader.TakeInt16();
        power = reader.TakeInt16();
        max_power = reader.TakeFloat();
    }
}

/// <summary>The items that a player has chosen together, as places in the list of those brought along.</summary>
public sealed class PlaySelectedItemsCommand : Command
{
    /// <summary>
    /// The number of slots in the payload, used or not. Changing it changes the byte layout, so
    /// older logs and other clients would no longer match.
    /// </summary>
    public const int kCapacityItem = 4;
    /// <summary>The most items that one command may name: one slot always stays empty.</summary>
    public const int kMaxItemCount = 3;

    public PlaySelectedItemsCommand() : base(Commands.Unknown) { }

    /// <summary>
    /// Copies the ids, so later changes to the caller's array do not reach the command. With a
    /// count of 2 and the ids 5 and 7 the slots become 5, 7, 0, 0. The array must hold at least
    /// item_count entries, or Array.Copy throws.
    /// </summary>
    public PlaySelectedItemsCommand(int item_count, int[]? item_ids)
    {
        if (item_count is < 0 or > kMaxItemCount || item_ids == null)
        {
            kx.Log.Fatal(dna.LogChannel.kCOM, "fatal!!!!!!!!!");
            return;
        }
        // Set only after the check, so refused arguments leave a command that is not marked as
        // PlaySelectedItems and names no items.
        type = (int)Commands.PlaySelectedItems;
        this.item_count = item_count;
        Array.Copy(item_ids, this.item_ids, item_count);
    }

    /// <summary>
    /// Tells how many slots count, from the front; a 0 behind them is filler and no chosen item.
    /// </summary>
    public int item_count { get; private set; }
    public int[] item_ids { get; } = new int[kCapacityItem];

    /// <summary>
    /// The count and all four slots: 4 + 16 = 20 bytes, however many items are named.
    /// </summary>
    protected override int PayloadLength => 4 + 4 * kCapacityItem;
    /// <summary>
    /// Repeats the constructor's limit for a count that came from bytes: 3 passes, 4 and -1 do not.
    /// </summary>
    protected override bool IsSane() => item_count is >= 0 and <= kMaxItemCount;

    protected override void WritePayload(BinaryStream writer)
    {
        writer.WriteInt32(item_count);
        foreach (var id in item_ids) writer.WriteInt32(id);
    }

    protected override void ReadPayload(BinaryStream reader)
    {
        item_count = reader.TakeInt32();
        // Runs over the fixed capacity and not over the count just read, so a wrong count can
        // neither overrun the array nor shift the commands that follow.
        for (var i = 0; i < kCapacityItem; i++) item_ids[i] = reader.TakeInt32();
    }
}

/// <summary>Says that an item has taken effect.</summary>
public sealed class PlayItemCommand(int item_id) : Command(Commands.PlayItem)
{
    public PlayItemCommand() : this(default) => type = (int)Commands.Unknown;

    public int item_id { get; private set; } = item_id;

    protected override int PayloadLength => 4;
    protected override void WritePayload(BinaryStream writer) => writer.WriteInt32(item_id);
    protected override void ReadPayload(BinaryStream reader) => item_id = reader.TakeInt32();
}

/// <summary>Gives lives back that were paid with gems.</summary>
public sealed class PlayContinueCommand(int life) : Command(Commands.PlayContinue)
{
    public PlayContinueCommand() : this(default) => type = (int)Commands.Unknown;

    public int life { get; private set; } = life;

    protected override int PayloadLength => 4;
    protected override void WritePayload(BinaryStream writer) => writer.WriteInt32(life);
    protected override void ReadPayload(BinaryStream reader) => life = reader.TakeInt32();
}

/// <summary>Gives lives back that were earned with a video.</summary>
public sealed class PlayAdvertisementContinueCommand(int life) : Command(Commands.PlayAdvertisementContinue)
{
    public PlayAdvertisementContinueCommand() : this(default) => type = (int)Commands.Unknown;

    /// <summary>
    /// Same layout as in PlayContinueCommand; only the type in the header tells a reader which way
    /// the lives were regained.
    /// </summary>
    public int life { get; private set; } = life;

    protected override int PayloadLength => 4;
    protected override void WritePayload(BinaryStream writer) => writer.WriteInt32(life);
    protected override void ReadPayload(BinaryStream reader) => life = reader.TakeInt32();
}
