using database.table;
using dna.database;

namespace com.data;

/// <summary>Looks up at how many coins the roulette is recommended.</summary>
public static class RouletteAppeal
{
    const int kDefaultMinimumCoins = 300;

    static MRouletteAppealData Table => MRouletteAppealData.GetMRouletteAppealData();

    /// <summary>The row for a number of recommendations already shown. Beyond the table it is the last row, and limitOver is set.</summary>
    public static MRouletteAppeal? GetData(int checkCount, out bool limitOver)
    {
        var row = Table.GetDNAInfo(new(checkCount));
        limitOver = row == null;
        return row ?? Table.GetDNAInfoDict().Values.MaxBy(appeal => appeal.appealId);
    }

    public static int GetRouletteMinimumPossessionOfCoin() =>
        Table.GetDNAInfoDict().Values.MinBy(appeal => appeal.appealId)?.thresholdCoin ?? kDefaultMinimumCoins;
}
