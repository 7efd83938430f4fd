/*
 * Fills text widgets with a screen's labels and puts numbers, dates and times into texts that
 * carry placeholders. SetLanguageString gets its texts from GetLanguageString, which takes the
 * label list from Kind and each text from AppText. One missing label makes the whole set null, and
 * then no widget is touched. IsReplace tells a caller which Replace methods a text needs.
 */
using System.Globalization;
using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;

namespace languagestring;

/// <summary>Whole sets of labels, and the numbers and times within texts.</summary>
public static class Manager
{
    [Flags]
    public enum ReplaceType { None = 0, Digit2Numeric = 1, Date = 2, Time = 4 }

    public const string ReplaceWordDigit2Numeric = "#num1#", ReplaceWordDate = "#time1#", ReplaceWordTime = "#time2#";

    /// <summary>
    /// The flags combine: a text with #num1# and #time2# gives 1 | 4 = 5, and one without
    /// placeholders gives None.
    /// </summary>
    public static ReplaceType IsReplace(string str) =>
        (str.Contains(ReplaceWordDigit2Numeric) ? ReplaceType.Digit2Numeric : 0)
        | (str.Contains(ReplaceWordDate) ? ReplaceType.Date : 0)
        | (str.Contains(ReplaceWordTime) ? ReplaceType.Time : 0);

    /// <summary>There is room for two digits, so only the last two are shown.</summary>
    public static string ReplaceDigit2Numeric(string str, int num) =>
        str.Replace(ReplaceWordDigit2Numeric, (Math.Max(num, 0) % 100).ToString(CultureInfo.InvariantCulture));

    public static string ReplaceDate(string str, string replace) => str.Replace(ReplaceWordDate, replace);
    public static string ReplaceTime(string str, string replace) => str.Replace(ReplaceWordTime, replace);

    public static string GetLanguageString(int type, int id) => AppText.GetText((TypeDefine)type, id);
    public static string GetBattleStageName(int id) => AppText.GetText(TypeDefine.e_Battle, id);

    /// <summary>All labels of a screen, or null when one of them is missing.</summary>
    public static string[]? GetLanguageString(Category category)
    {
        if (Kind.GetTypeAndId(category) is not { } labels || Array.Exists(labels, label => label.id_ == 0)) return null;
        var texts = Array.ConvertAll(labels, label => GetLanguageString(label.type_, label.id_));
        return Array.Exists(texts, string.IsNullOrEmpty) ? null : texts;
    }

    public static bool SetLanguageString(Category category, IReadOnlyList<Text?>? list)
    {
        // Texts go to widgets by position, so the counts must match: OutGameFooter has five texts
        // and needs five widgets.
        if (list is not { Count: > 0 } || GetLanguageString(category) is not { } texts || texts.Length != list.Count) return false;
        for (var i = 0; i < texts.Length; i++)
        {
            // A null widget ends the loop with false, and the widgets before it keep their new
            // texts.
            if (list[i] is not { } widget) return false;
            widget.Content = texts[i];
        }
        return true;
    }
}
