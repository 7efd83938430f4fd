using kx.gameplay.database;

namespace database;

/// <summary>Every table once, loaded when somebody first asks for it.</summary>
public sealed class Manager
{
    static Manager? manager_;

    readonly OrderedDictionary<string, CommonBase> dataCacheDict_ = [];

    public static Manager GetInstance() => manager_ ??= new();

    public static bool Dispose()
    {
        manager_?.ClearAllData();
        var existed = manager_ != null;
        manager_ = null;
        return existed;
    }

    public CommonBase GetDBData<T>(string key) where T : CommonBase, new()
    {
        if (!dataCacheDict_.TryGetValue(key, out var table)) dataCacheDict_[key] = table = new T();
        return table;
    }

    public CommonBase? GetDBDataDynamic(string key)
    {
        if (dataCacheDict_.TryGetValue(key, out var table)) return table;
        if (Define.GetType(key) is { } type) return dataCacheDict_[key] = (CommonBase)Activator.CreateInstance(type)!;
        kx.Log.Error(dna.LogChannel.kDatabase, "type is null : " + key);
        return null;
    }

    /// <summary>
    /// Takes an update of the master data. Its version counts only when every table is on the disk; otherwise the next update
    /// brings them again. Tables that this program doesn't know are left out.
    /// </summary>
    public bool WriteMasterData(IEnumerable<CommonInfoForNetwork> tables, int version)
    {
        var isSaved = true;
        foreach (var data in tables) isSaved &= GetDBDataDynamic(data.tableName)?.WriteNetworkData(data) ?? true;
        if (isSaved) new rna.ServerVersion().SetMasterVersion(version);
        return isSaved;
    }

    /// <summary>Makes new objects for all tables. Those that callers still hold are empty from now on.</summary>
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
    public void SaveJsonData() => LoadAndForEach(table => table.SaveJsonString());
    public void SaveCsvData() => LoadAndForEach(table => table.SaveCsvString());
    public void LoadCsvToData() => LoadAndForEach(table => table.LoadCsvToData());

    void LoadAndForEach(Action<CommonBase> action)
    {
        LoadAllData();
        foreach (var table in dataCacheDict_.Values) action(table);
    }
}
