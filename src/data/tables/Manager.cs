/*
 * Keeps one object for each table name and creates it on the first request, either from a type
 * argument or from the type that Define knows for the name. ClearAllData disposes the tables
 * before it forgets them, and LoadAllData then creates a full new set.
 */
using System.Diagnostics;
using kx.gameplay.database;

namespace database;

/// <summary>Every table once, loaded when somebody first asks for it.</summary>
public sealed class Manager
{
    static Manager? manager_;

    readonly OrderedDictionary<string, CommonBase> dataCacheDict_ = [];

    public static Manager GetInstance() => manager_ ??= new();

    /// <summary>
    /// Tells whether there was a manager; the next GetInstance makes a new, empty one.
    /// </summary>
    public static bool Dispose()
    {
        manager_?.ClearAllData();
        var existed = manager_ != null;
        manager_ = null;
        return existed;
    }

    /// <summary>
    /// T counts only when the key is new; otherwise the table stored under the key is returned,
    /// whatever its type.
    /// </summary>
    public CommonBase GetDBData<T>(string key) where T : CommonBase, new()
    {
        if (!dataCacheDict_.TryGetValue(key, out var table)) dataCacheDict_[key] = table = new T();
        return table;
    }

    /// <summary>
    /// An unknown name is logged and gives null, and nothing is stored for it.
    /// </summary>
    public CommonBase? GetDBDataDynamic(string key)
    {
        if (dataCacheDict_.TryGetValue(key, out var table)) return table;
        if (Define.GetType(key) is { } type) return dataCacheDict_[key] = (CommonBase)Activator.CreateInstance(type)!;
        kx.Log.Error(dna.LogChannel.kDatabase, "type is null : " + key);
        return null;
    }

    /// <summary>New objects for all tables. Those that callers still hold are empty from now on.</summary>
    public void LoadAllData()
    {
        ClearAllData();
        foreach (var name in Define.GetAllDBName()) GetDBDataDynamic(name);
    }

    public void ClearAllData()
    {
        foreach (var table in dataCacheDict_.Values) table.Dispose();
        dataCacheDict_.Clear();
    }

    // Readable copies for developers.
    [Conditional("DEBUG")] public void SaveJsonData() => LoadAndForEach(table => table.SaveJsonString());
    [Conditional("DEBUG")] public void SaveCsvData() => LoadAndForEach(table => table.SaveCsvString());
    [Conditional("DEBUG")] public void LoadCsvToData() => LoadAndForEach(table => table.LoadCsvToData());

    /// <summary>
    /// Loading everything first also keeps the loop valid: an action that asks for another table
    /// finds it and does not add to the dictionary during the enumeration.
    /// </summary>
    void LoadAndForEach(Action<CommonBase> action)
    {
        LoadAllData();
        foreach (var table in dataCacheDict_.Values) action(table);
    }
}
