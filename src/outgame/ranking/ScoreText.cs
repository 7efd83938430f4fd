using kx.gameplay.language;
using static kx.gameplay.language.MessageDefine.TypeDefine;

namespace com.outgame.ranking;

/// <summary>Writes the ranks, strokes, points and names in lists of scores.</summary>
public static class ScoreText
{
    const int kHyphenText = 18, kNamelessText = 3007;

    /// <summary>The number, or a dash for one that is not positive, which stands for "not played".</summary>
    public static string Of(int number) => number > 0 ? $"{number}" : AppText.GetText(e_Common, kHyphenText);

    public static string NameOf(apinetwork.UserBasicInfo user) =>
        string.IsNullOrEmpty(user.userName) ? AppText.GetText(e_Common, kNamelessText) : user.userName;
}
