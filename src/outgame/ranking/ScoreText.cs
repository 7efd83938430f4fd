using kx.gameplay.language;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.ranking;

/// <summary>Writes the ranks, strokes, points and names in lists of scores.</summary>
public static class ScoreText
{
    /// <summary>The number, or a dash for one that is not positive, which stands for "not played".</summary>
    public static string Of(int number) => number > 0 ? $"{number}" : AppText.GetText(TypeCommon.e_Common_Not_Yet_Play_Hyphen);

    public static string NameOf(apinetwork.UserBasicInfo user) =>
        string.IsNullOrEmpty(user.userName) ? AppText.GetText(TypeCommon.e_CommonNamelessPlayer) : user.userName;
}
