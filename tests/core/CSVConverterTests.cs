using kx.core;

namespace Zarvo.Tests.core;

public class CSVConverterTests
{
    public class Row
    {
        public int id;
        public double weight;
        public string name = "";
        public DateTime made;
        internal bool IsOpen { get; set; }
    }

    static string Read(string text)
    {
        var table = new CSVConverter<Row>();
        table.Load(text);
        return string.Join('|', table.All!.Select(row => $"{row.id} {row.weight} {row.name} {row.IsOpen}"));
    }

    [Theory]
    [InlineData("id,name,other,IsOpen\r\n1, a,x,TRUE\n\n2,b,,false\n", "1 0  a True|2 0 b False", 0)]
    [InlineData("id,weight\n1\n2,0.5,\n 3 ,2.5", "3 2.5  False", 1)]
    [InlineData("id,made\n1,now", "1 0  False", 1)]
    [InlineData("id,name", "", 0)]
    [InlineData("id\n1\n2", "", 0)] // one field is taken for an empty line
    public void Reads_rows_by_the_names_of_their_columns(string text, string expected, int warnings)
    {
        using var log = new LogLines();
        Assert.Equal(expected, Read(text));
        Assert.Equal(warnings, log.Count);
    }

    [Fact]
    public void Stops_at_a_text_that_is_no_value_and_keeps_the_rows_before()
    {
        var table = new CSVConverter<Row>();
        var failure = Assert.Throws<FormatException>(() => table.Load("id,name\n1,a\nx,b\n3,c"));
        Assert.Equal("\"x\" is no value of id in the line x,b", failure.Message);
        Assert.Equal(1, Assert.Single(table.All!).id);
    }
}
