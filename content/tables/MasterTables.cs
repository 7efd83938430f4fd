using System.Reflection;
using database;
using kx.core;
using kx.gameplay.database;
using Zarvo.Engine;
using Path = System.IO.Path;

namespace Zarvo.Content;

/// <summary>
/// The server's master tables as they ship with the game, used until a server sends newer ones. Each is a file "m_…" in this folder, either
/// a CSV list or a <see cref="Sheet"/>.
/// </summary>
public static class MasterTables
{
    static IEnumerable<string> Sources => Source.Names.Where(name => name.StartsWith("tables/m_"));

    public static void Add()
    {
        foreach (var source in Sources) Assets.Add("database/db/" + TableOf(source).Name, () => (Bytes)CallForRows(nameof(Pack), source));
    }

    /// <summary>Reads the rows of all tables, by the table's name.</summary>
    internal static Dictionary<string, IReadOnlyList<CommonInfo>> ReadAll() =>
        Sources.ToDictionary(source => Path.GetFileNameWithoutExtension(source),
            source => (IReadOnlyList<CommonInfo>)CallForRows(nameof(Read), source));

    internal static List<T> Read<T>(string source) where T : CommonInfo, new()
    {
        if (source.EndsWith(".txt")) return Sheet.Read(Path.GetFileNameWithoutExtension(source)).ConvertAll(sheet => sheet.Fill(new T()));
        var list = new CSVConverter<T>();
        list.Load(Source.Read(source));
        return [.. list.All!];
    }

    static Bytes Pack<T>(string source) where T : CommonInfo, new() => new(Encryption.Encrypt(SerializeIF<List<T>>.Serialize(Read<T>(source))!));

    static Type TableOf(string source) =>
        Define.GetType(Path.GetFileNameWithoutExtension(source)) ?? throw new FormatException($"{source} belongs to no table.");

    /// <summary>Calls one of the generic methods above for the kind of row that the source holds.</summary>
    static object CallForRows(string method, string source) => typeof(MasterTables).GetMethod(method, BindingFlags.NonPublic | BindingFlags.Static)!
        .MakeGenericMethod(TableOf(source).BaseType!.GenericTypeArguments[0]).CreateDelegate<Func<string, object>>()(source);
}
