namespace Zarvo.Tests.core;

public class IdentifierTests
{
    [Fact]
    public void Scrambling_an_id_twice_gives_it_back()
    {
        foreach (var id in new uint[] { 0, 1, 2, 12345, 0x80000000, 0xFFFFFFFE, 0xFFFFFFFF }) Assert.Equal(id, ID.ScrambleID(ID.ScrambleID(id)));
        Assert.NotEqual(12345u, ID.ScrambleID(12345));
        Assert.Equal(0u, ID.ScrambleID(0));
        Assert.Equal(-1, ID.UnScrambleID(0xFFFFFFFF));
    }

    [Fact]
    public void A_masked_number_counts_like_any_other_but_never_shows()
    {
        Integer five = new(5);
        Assert.NotEqual(5, five.GetRaw());
        Assert.True(five == 5 && five == new Integer(5) && five >= 5 && 4 <= five && five != 6);
        Assert.Equal(-7, (five * 2 - 3 - 11 / five * 5 + 1 - five).GetComposite());
        Assert.Equal(int.MinValue, (new Integer(int.MaxValue) + 1).GetComposite());
        Integer copy = default;
        Assert.False(copy == 0);
        copy.SetRaw(five.GetRaw());
        Assert.True(copy == 5);
    }
}
