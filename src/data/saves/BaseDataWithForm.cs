using System.Globalization;
using kx.core;

namespace rna.localdata;

/// <summary>A save whose readable copy has a form of its own.</summary>
/// <param name="toForm">Converts the record to its readable form. Null stays null.</param>
/// <param name="toRecord">Converts the readable form back. Null when it makes no record; the save then stays as it was.</param>
public abstract class BaseData<TDna, TForm>(string fileName, Func<TDna?, TForm?> toForm, Func<TForm?, TDna?> toRecord,
    kx.core.Path.PathType pathType = kx.core.Path.PathType.ePersistentData) : BaseData<TDna>(fileName, pathType)
    where TDna : class, new() where TForm : class
{
    protected override byte[]? ToJson(TDna info) => SerializeIF<TForm>.PackFromJsonFx(toForm(info)!);
    protected override TDna? FromJson(byte[] json) => toRecord(SerializeIF<TForm>.UnpackFromJsonFx(json));
}

/// <summary>Converts ids to the decimal texts that such forms use, and back.</summary>
static class TextIds
{
    public static string Write(int id) => id.ToString(CultureInfo.InvariantCulture);
    public static Dictionary<string, T> Write<T>(Dictionary<int, T> byId) => byId.ToDictionary(pair => Write(pair.Key), pair => pair.Value);

    /// <summary>Null without texts, and after a line in the log when one of them is no number.</summary>
    public static List<int>? Read(ICollection<string>? texts, string error = "failed to convert string to int")
    {
        List<int> ids = [];
        foreach (var text in texts ?? [])
            if (int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var id)) ids.Add(id);
        if (ids.Count == texts?.Count) return ids;
        if (texts != null) kx.Log.Error(error);
        return null;
    }

    public static Dictionary<int, T>? Read<T>(Dictionary<string, T>? byText, string error = "failed to convert string to int")
    {
        if (Read(byText?.Keys, error) is not { } ids) return null;
        Dictionary<int, T> byId = [];
        // "1" and " 1" are the same id.
        foreach (var (id, value) in ids.Zip(byText!.Values)) byId[id] = value;
        return byId;
    }
}
