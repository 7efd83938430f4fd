/*
 * Checks how rows are read from positional arrays and how keys of two numbers compare.
 */
using dna.database;
using kx.core;
using kx.gameplay.database;
using MessagePack;

namespace Zarvo.Tests.data;

public class RowTests
{
    [Fact]
    public void A_table_comes_as_an_array_of_arrays()
    {
        const string json = """[[0,0,0,"t"],"m_stage_option",[[7,3,12],[7,4,1]]]""";
        // The resolver fills members by position, so [7,3,12] becomes stageOptionId 7, type 3 and
        // value 12.
        var table = MessagePackSerializer.Deserialize<CommonInfoForNetwork<MStageOption>>(
            MessagePackSerializer.ConvertFromJson(json), MessagePackSerializerOptions.Standard.WithResolver(PositionalResolver.Instance));

        Assert.Equal(("t", "m_stage_option"), (table.common!.token, table.tableName));
        Assert.Equal([(7, 3, 12), (7, 4, 1)], table.tableDataList!.Select(row => (row.stageOptionId, row.type, row.value)));
    }

    [Fact]
    public void Keys_of_two_numbers_are_different_in_either_order()
    {
        IUserItemInfoKey a = new(5, 7), b = new(7, 5);
        Assert.NotEqual(a, b);
        // Both hashes are 2, as 5 xor 7 is in either order, so equality has to compare the numbers
        // themselves.
        Assert.Equal((2, 2), (a.GetHashCode(), b.GetHashCode()));
    }
}
