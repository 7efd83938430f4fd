using kx.gameplay.database;

namespace database;

/// <summary>Every table once, loaded when somebody first asks for it.</summary>
public sealed class Manager
{
    static Manager? manager_;

    readonly OrderedDictionary<string, CommonBase> dataCacheDict_ = [];
    /// <summary>The version of an update that the disk has refused; 0 when there is none.</summary>
    int unsavedVersion_;

    /// <summary>The version of the master data that the game runs with.</summary>
    public int MasterVersion => Math.Max(unsavedVersion_, new rna.ServerVersion().LoadData().masterVersion);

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
    /// Takes an update of the master data; false when a table came damaged. The version is saved only when every table is on the disk. If
    /// the disk refuses one, the game goes on with what it holds, and the next log-in brings the tables again. Tables that this program doesn't
    /// know are left out.
    /// </summary>
    public bool WriteMasterData(IEnumerable<CommonInfoForNetwork> tables, int version)
    {
        bool isGood = true, isSaved = true;
        foreach (var data in tables)
        {
            if (GetDBDataDynamic(data.tableName) is not { } table) continue;
            isGood &= table.WriteNetworkData(data);
            isSaved &= table.IsSaved;
        }
        if (!isGood) return false;
        unsavedVersion_ = isSaved ? 0 : version;
        if (isSaved) new rna.ServerVersion().SetMasterVersion(version);
        return true;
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
