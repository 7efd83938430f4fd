using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.outgame.ranking;

/// <summary>Writes ranks, strokes and points.</summary>
public static class ScoreText
{
    const int kHyphenText = 18;

    /// <summary>The number, or a dash for one that is not positive, which stands for "not played".</summary>
    public static string Of(int number) => number > 0 ? $"{number}" : kx.gameplay.language.AppText.GetText(e_Common, kHyphenText);
}
