using System.Reflection;
using database;
using kx.core;
using kx.gameplay.database;
using Zarvo.Engine;
using Path = System.IO.Path;

namespace Zarvo.Content;

/// <summary>
/// The tables of the server, for as long as none has sent newer ones: every "m_..." of this folder, as a list with commas or as
/// a <see cref="Sheet"/>.
/// </summary>
public static class MasterTables
{
    public static void Add()
    {
        foreach (var source in Source.Names.Where(name => name.StartsWith("tables/m_")))
        {
            var table = Define.GetType(Path.GetFileNameWithoutExtension(source)) ?? throw new FormatException($"{source} belongs to no table.");
            var pack = typeof(MasterTables).GetMethod(nameof(Pack), BindingFlags.NonPublic | BindingFlags.Static)!
                .MakeGenericMethod(table.BaseType!.GenericTypeArguments[0]).CreateDelegate<Func<string, Bytes>>();
            Assets.Add("database/db/" + table.Name, () => pack(source));
        }
    }

    static Bytes Pack<T>(string source) where T : CommonInfo, new()
    {
        List<T> rows = [];
        if (source.EndsWith(".txt"))
            rows = Sheet.Read(Path.GetFileNameWithoutExtension(source)).ConvertAll(sheet => sheet.Fill(new T()));
        else
        {
            var list = new CSVConverter<T>();
            list.Load(Source.Read(source));
            rows.AddRange(list.All!);
        }
        return new(Encryption.Encrypt(SerializeIF<List<T>>.Serialize(rows)!));
    }
}
