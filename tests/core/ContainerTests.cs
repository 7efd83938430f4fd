using com.file;
using kx.core.math;
using Zarvo.Engine;

namespace Zarvo.Tests.core;

public class ContainerTests
{
    [Fact]
    public void Writes_size_version_name_and_tagged_values() =>
        Assert.Equal("1A000000" + "0100" + "41004200" + "0100" + "02010000" + "0200" + "02000000" + "68006900",
            Convert.ToHexString(Container.Of("AB", e => { e.AddS32(1, 258); e.AddString(2, "hi"); }, version: 1)));

    [Theory]
    [InlineData(3, true)]
    [InlineData(9, false)] // a tag that the reader doesn't know cannot be skipped
    public void Reads_elements_in_order_until_the_reader_refuses(short lastTag, bool isWhole)
    {
        var bytes = Container.Of("T", e =>
        {
            e.AddBoolArray(1, [true, false]);
            e.AddS32DoubleArray(2, [[1, 2], null]);
            e.AddU64(lastTag, 5);
        });
        var seen = new List<object>();
        Assert.Equal(isWhole, new BinaryImporter().ImportBinary("T", bytes, (tag, stream) =>
        {
            object? value = tag switch
            {
                1 => stream.TakeBoolArray(),
                2 => stream.TakeInt32() + stream.TakeInt32Array().Length + stream.TakeInt32Array().Length,
                3 => stream.TakeInt64(),
                _ => null,
            };
            if (value != null) seen.Add(value);
            return value != null;
        }));
        Assert.Equal(isWhole ? [new[] { true, false }, 4, 5L] : [new[] { true, false }, 4], seen);
    }

    [Fact]
    public void Single_vectors_stay_double_and_arrays_become_floats()
    {
        var bytes = Container.Of("V", e =>
        {
            e.AddQuatWithDouble(1, new(0.1, 0.2, 0.3, 0.4));
            e.AddVector3Array(2, [new Vector3(0.1, 0.2, 0.3), new Vector3(4, 5, 6)]);
            Assert.False(e.AddVector4Array(3, (Colour[]?)null));
            e.AddVector4Array(4, [new Colour(1, 2, 3, 4)]);
        });
        Assert.Equal(8 + (2 + 32) + (2 + 3 * 12) + (2 + 4 * 8), bytes.Length);
        Assert.True(new BinaryImporter().ImportBinary("V", bytes, (tag, stream) =>
        {
            if (tag == 1)
                foreach (var expected in (double[])[0.1, 0.2, 0.3, 0.4]) Assert.Equal(expected, stream.TakeDouble());
            else if (tag == 2)
            {
                BinaryImporter.TakeVector3(stream, out var vectors);
                Assert.Equal([0.1f, 0.2f, 0.3f, 4, 5, 6], vectors.SelectMany(v => (double[])[v.x, v.y, v.z]));
            }
            else
                for (var i = 1; i <= 4; i++) Assert.Equal([i], stream.TakeFloatArray());
            return true;
        }));
    }

    [Theory]
    [InlineData("LEVEL_COLLISION", "LEVEL", true)] // names are compared as far as the expected one goes
    [InlineData("LEVEL", "LEVEL_COLLISION", false)]
    [InlineData("LEVEL", "REPLAY", false)]
    [InlineData("LEVEL", "", false)]
    [InlineData("", "LEVEL", false)]
    public void Tells_formats_apart_by_name(string stored, string expected, bool isAccepted) =>
        Assert.Equal(isAccepted, new BinaryImporter().CheckImportHeader(Container.Of(stored, _ => { }), expected));

    [Fact]
    public void Refuses_bytes_shorter_than_a_head_and_cut_payloads()
    {
        var importer = new BinaryImporter();
        Assert.False(importer.CheckImportHeader([1, 0, 0], "AB"));
        Assert.False(importer.ImportBinary("AB", [], (_, _) => true));
        var cut = Container.Of("AB", e => e.AddS32Array(1, [1, 2, 3]))[..^2];
        Assert.Equal("fatal!!!!!!!!!",
            Assert.Throws<Exception>(() => importer.ImportBinary("AB", cut, (_, stream) => stream.TakeInt32Array() != null)).Message);
    }

    [Fact]
    public void Refuses_values_before_its_start_and_missing_ones_at_its_end()
    {
        Assert.StartsWith("not initialized: ", Assert.Throws<Exception>(() => new BinaryExporter().AddS32(1, 1)).Message);
        Assert.StartsWith("not initialized: ", Assert.Throws<Exception>(() => Container.Of("AB", e => e.AddS32Array(1, null!))).Message);
    }

    [Fact]
    public void Command_logs_have_the_same_bytes_and_their_own_copy()
    {
        byte[] buffer = [1, 2, 3, 4];
        var log = new kx.core.file.BinaryExporter();
        log.Init();
        log.SetHeader("REPLAY", 0);
        log.AddByteArray(5, buffer, 3);
        buffer[0] = 9;
        log.CreateBinary(out var bytes);
        Assert.Equal(Container.Of("REPLAY", e => e.AddByteArray(5, [1, 2, 3])), bytes);
    }
}
