using apinetwork.rules;
using dna.database;
using kx.gameplay.language;
using static kx.gameplay.language.MessageDefine;

namespace com.outgame.ranking;

/// <summary>Writes the ranks, strokes, points and names in lists of scores.</summary>
public static class ScoreText
{
    /// <summary>The number, or a dash for one that is not positive, which stands for "not played".</summary>
    public static string Of(int number) => number > 0 ? $"{number}" : AppText.GetText(TypeCommon.e_Common_Not_Yet_Play_Hyphen);

    /// <summary>The player's strokes on a course. As long as a stage is missing they would look like a record, so there is a dash.</summary>
    public static string Of(IUserSoloCourseResult? course) => Of(SoloRules.IsCleared(course) ? course!.courseShotCount : 0);

    public static string NameOf(apinetwork.UserBasicInfo user) => NameOf(user.userName);

    /// <summary>The player's name, or what a player without one is called.</summary>
    public static string NameOf(string? userName) =>
        string.IsNullOrEmpty(userName) ? AppText.GetText(TypeCommon.e_CommonNamelessPlayer) : userName;
}
