using kx.core;
using kx.gameplay.language;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using Path = System.IO.Path;

namespace Zarvo.Content;

/// <summary>
/// The texts that the player reads, one file for each category. Each line is "number | English | Japanese", with "\n" for a new line. A
/// text without a second column is the same in every language. "#" begins a comment.
/// </summary>
public static class Texts
{
    public static void Add()
    {
        foreach (var source in Source.Names.Where(name => name.StartsWith("texts/")))
        {
            var type = Enum.Parse<TypeDefine>("e_" + Path.GetFileNameWithoutExtension(source), ignoreCase: true);
            foreach (var language in new[] { LanguageDefine.e_eng, LanguageDefine.e_jpn })
                Assets.Add("database/" + AppText.GetFileName((int)language, type), () =>
                    new Bytes(SerializeIF<Dictionary<int, string>>.Serialize(Read(source, (int)language))!));
        }
    }

    internal static bool Exist(int language, int category) =>
        (LanguageDefine)language is LanguageDefine.e_eng or LanguageDefine.e_jpn && Source.Names.Contains(SourceOf(category));

    internal static Dictionary<int, string> Read(int language, int category) => Read(SourceOf(category), language);

    static string SourceOf(int category) => $"texts/{((TypeDefine)category).ToString().Replace("e_", "").ToLowerInvariant()}.txt";

    static Dictionary<int, string> Read(string source, int column) => Source.Read(source)
        .Split('\n', StringSplitOptions.TrimEntries)
        .Where(line => line is not ("" or ['#', ..]))
        .Select(line => line.Split('|', StringSplitOptions.TrimEntries))
        .ToDictionary(cells => int.Parse(cells[0]), cells => cells[Math.Min(column, cells.Length - 1)].Replace("\\n", "\n"));
}
