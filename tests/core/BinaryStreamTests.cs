using kx.core;

namespace Zarvo.Tests.core;

public class BinaryStreamTests
{
    static BinaryStream Over(params byte[] bytes)
    {
        var stream = new BinaryStream();
        stream.SetBinary(bytes);
        return stream;
    }

    public static TheoryData<Action<BinaryStream>, string> Layouts => new()
    {
        { s => s.WriteBool(true), "01" },
        { s => s.WriteInt16(-2), "FEFF" },
        { s => s.WriteInt32(258), "02010000" },
        { s => s.WriteInt64(-2), "FEFFFFFFFFFFFFFF" },
        { s => s.WriteFloat(1), "0000803F" },
        { s => s.WriteDouble(1), "000000000000F03F" },
        { s => s.WriteByte([7, 8, 9], 2), "020000000708" },
        { s => s.WriteUInt16([1, 2]), "0200000001000200" },
        { s => s.WriteString(""), "00000000" },
        { s => s.WriteString("h\U0001F600"), "0300000068003DD800DE" },
        { s => s.WriteString(["a", ""]), "0200000001000000610000000000" },
        { s => s.WriteInt32([[5], null]), "02000000010000000500000000000000" },
    };

    [Theory, MemberData(nameof(Layouts))]
    public void Writes_every_kind_in_its_layout(Action<BinaryStream> write, string expected)
    {
        var stream = Over(new byte[32]);
        write(stream);
        Assert.Equal(expected, Convert.ToHexString(stream.binary!, 0, stream.position));
    }

    [Fact]
    public void Takes_back_what_was_written()
    {
        var stream = Over(new byte[200]);
        stream.WriteBool(true);
        stream.WriteChar('ゴ');
        stream.WriteUInt16(65535);
        stream.WriteInt64([long.MinValue, 3]);
        stream.WriteFloat([0.5f, float.NaN]);
        stream.WriteString(["a", "", "ゴルフ"]);
        stream.WriteByte([0, 1, 2]);
        stream.WriteDouble(0.1);
        Assert.True(stream.Seek(0, BinaryStream.SeekOrigins.Begin));
        Assert.True(stream.TakeBool());
        Assert.Equal('ゴ', stream.TakeChar());
        Assert.Equal(65535, stream.TakeUInt16());
        Assert.Equal([long.MinValue, 3], stream.TakeInt64Array());
        Assert.Equal([0.5f, float.NaN], stream.TakeFloatArray());
        Assert.Equal(["a", "", "ゴルフ"], stream.TakeStringArray());
        Assert.Equal([false, true, true], stream.TakeBoolArray());
        Assert.Equal(0.1, stream.TakeDouble());
    }

    public static TheoryData<Action<BinaryStream>, string> Refusals => new()
    {
        { s => new BinaryStream().WriteBool(true), "not initialized" },
        { s => new BinaryStream().TakeBool(), "fatal!!!!!!!!!" },
        { s => s.WriteInt64(1), "not initialized" },
        { s => s.WriteString((string)null!), "invalid variables" },
        { s => s.WriteString([null!]), "invalid variables" },
        { s => s.WriteByte([1], 2), "invalid variables" },
        // The count is 2, but only 4 bytes are left: enough for two bytes or one string, but not for two numbers.
        { s => s.TakeInt32Array(), "fatal!!!!!!!!!" },
        { s => s.TakeStringArray(), "fatal!!!!!!!!!" },
        { s => { s.Seek(1, BinaryStream.SeekOrigins.Begin); s.TakeByteArray(); s.TakeByte(); s.TakeByteArray(); }, "fatal!!!!!!!!!" },
    };

    [Theory, MemberData(nameof(Refusals))]
    public void Refuses_what_lies_outside_the_bytes(Action<BinaryStream> call, string message) =>
        Assert.Equal(message, Assert.Throws<Exception>(() => call(Over(2, 0, 0, 0, 0, 0, 0))).Message);

    [Fact]
    public void Refuses_a_forged_count_before_it_reserves_memory()
    {
        var stream = Over([0, 0, 0, 0x40, .. new byte[1000]]);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Throws<Exception>(() => stream.TakeInt64Array());
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 100_000);
    }

    [Fact]
    public void Keeps_the_elements_that_fitted()
    {
        var stream = Over(new byte[10]);
        Assert.Throws<Exception>(() => stream.WriteInt32([1, 2]));
        Assert.Equal(8, stream.position);
        Assert.Equal("02000000010000000000", Convert.ToHexString(stream.binary!));
    }

    [Theory]
    [InlineData(0, BinaryStream.SeekOrigins.End, false, 2)]
    [InlineData(-1, BinaryStream.SeekOrigins.End, true, 3)]
    [InlineData(-3, BinaryStream.SeekOrigins.Current, false, 2)]
    [InlineData(int.MaxValue, BinaryStream.SeekOrigins.Current, false, 2)]
    [InlineData(0, BinaryStream.SeekOrigins.Begin, true, 0)]
    public void Seeks_only_inside_the_bytes(int offset, BinaryStream.SeekOrigins origin, bool isMoved, int position)
    {
        var stream = Over(new byte[4]);
        stream.TakeInt16();
        Assert.Equal(isMoved, stream.Seek(offset, origin));
        Assert.Equal(position, stream.position);
    }
}
