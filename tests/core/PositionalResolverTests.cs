/*
 * Pins the binary and text forms in which records are stored. Row, with its base class, goes
 * through PositionalResolver, where the place in an array stands for the field, so moving a field
 * changes the format. The other tests use SerializeIF with forms that keep field names.
 */
using kx.core;
using MessagePack;

namespace Zarvo.Tests.core;

public class PositionalResolverTests
{
    static readonly MessagePackSerializerOptions options = MessagePackSerializerOptions.Standard.WithResolver(PositionalResolver.Instance);

    class Base
    {
        public int id;
    }

    class Row : Base
    {
        /// <summary>
        /// The initial value matters: it must survive when the array ends early or holds null here.
        /// </summary>
        public string name = "none";
        public float weight;
        public List<Row>? children;
        public long last;
    }

    [Fact]
    public void Writes_fields_as_an_array_in_the_order_of_their_declaration()
    {
        var bytes = MessagePackSerializer.Serialize(
            new Row { id = 7, name = "a", weight = 0.5f, children = [new() { id = 8, last = 9 }] }, options);

        // The inherited id comes before the fields of Row, and an unset list is written as null.
        Assert.Equal("""[7,"a",0.5,[[8,"none",0,null,9]],0]""", MessagePackSerializer.ConvertToJson(bytes));
        var row = MessagePackSerializer.Deserialize<Row>(bytes, options);
        Assert.Equal((7, "a", 0.5f, 9), (row.id, row.name, row.weight, row.children![0].last));
    }

    [Fact]
    public void Reads_shorter_and_longer_arrays_than_the_class_has_fields()
    {
        foreach (var json in (string[])["[7]", "[7,null,0]"])
            Assert.Equal("none", MessagePackSerializer.Deserialize<Row>(MessagePackSerializer.ConvertFromJson(json), options).name);
        // The sixth element of the first row has no field. It must be skipped, or the second row
        // would be read from the wrong place.
        var rows = MessagePackSerializer.Deserialize<Row[]>(MessagePackSerializer.ConvertFromJson("""[[1,"a",0,null,2,"new"],[3]]"""), options);
        Assert.Equal([1, 3], rows.Select(row => row.id));
    }

    [Theory]
    [InlineData(SerializeType.EMsgPackObjectPacker), InlineData(SerializeType.EJsonFx)]
    public void Two_forms_carry_the_names_of_the_fields(SerializeType type)
    {
        var bytes = SerializeIF<downloader.AssetBundleGroupInfo>.Serialize(new() { path = "a", version = 3 }, type)!;
        Assert.True(bytes.AsSpan().IndexOf("version"u8) > 0);
        Assert.Equal(3, SerializeIF<downloader.AssetBundleGroupInfo>.Deserialize(bytes, type)!.version);
    }

    [Fact]
    public void A_dictionary_of_three_keys_and_two_values_has_two_entries() => Assert.Equal(new() { [1] = "a", [2] = "b" },
        SerializeIF<Serialization<int, string>>.UnpackFromJsonFx("""{"keys":[1,2,3],"values":["a","b"]}"""u8.ToArray())!.ToDictionary());
}
