using kx.core;

namespace kx.gameplay.database;

/// <summary>A table, for callers that need not know its kind of rows.</summary>
public abstract class CommonBase
{
    public abstract void LoadData();
    public abstract CommonInfoForNetwork? DeserializeNetworkData(byte[] data);
    /// <summary>Whether the rows of the last write are on the disk. When the disk refuses them, they are still used until the program ends.</summary>
    public bool IsSaved { get; protected set; } = true;

    /// <summary>Puts new rows into the table. False when the game could not run with them; then the table stays as it was.</summary>
    public abstract bool WriteNetworkData(CommonInfoForNetwork? dataInfo);
    public abstract void Dispose();

    // Readable copies hold personal data: only the developer menu asks for them.
    public abstract void SaveJsonString();
    public abstract void SaveCsvString();
    public abstract void LoadCsvToData();
}

/// <summary>
/// A table of the server: in memory, in an enciphered file, and as the server sends it. Rows stand in the order in which their
/// keys first came. Nothing copies a row: a changed one belongs back into the table with <see cref="WriteData"/>.
/// </summary>
public abstract class TableBase<TData, TDataKey> : CommonBase where TData : CommonInfo, new() where TDataKey : struct
{
    readonly Func<TData, TDataKey> createKey;
    readonly string fileName;
    OrderedDictionary<TDataKey, TData> dnaInfoDict_ = [];

    /// <summary>Raised after every write of any table. The event outlives the tables, so subscribers must unsubscribe.</summary>
    public static event Action? UpdateTableData;

    protected TableBase(Func<TData, TDataKey> createKey)
    {
        this.createKey = createKey;
        fileName = "db/" + GetType().Name;
        LoadData();
    }

    protected static T Get<T>() where T : CommonBase, new() =>
        (T)global::database.Manager.GetInstance().GetDBData<T>(global::database.Define.NameOf<T>.Value);

    public OrderedDictionary<TDataKey, TData> GetDNAInfoDict() => dnaInfoDict_;
    public TData? GetDNAInfo(TDataKey dataKey) => dnaInfoDict_.TryGetValue(dataKey, out var row) ? row : null;

    public void WriteData(TData dataInfo) => WriteListData([dataInfo]);

    /// <summary>Adds or replaces many rows with one write of the file.</summary>
    public void WriteListData(List<TData> dataList)
    {
        BeforeWrite();
        Store(dataList);
        Save([.. dnaInfoDict_.Values]);
    }

    /// <summary>Replaces all rows. The table keeps the map itself, not a copy.</summary>
    public void WriteAllData(OrderedDictionary<TDataKey, TData>? dataDict)
    {
        BeforeWrite();
        dnaInfoDict_ = dataDict ?? [];
        Save([.. dnaInfoDict_.Values]);
    }

    /// <summary>Replaces all rows. Of rows with equal keys the last one counts.</summary>
    public void WriteAllData(List<TData>? dataList)
    {
        BeforeWrite();
        dnaInfoDict_.Clear();
        Store(dataList ?? []);
        Save(dataList ?? []);
    }

    public override void LoadData()
    {
        var rows = file.MsgPack.LoadFileAndDeserialize<List<TData>>(fileName, core.Path.PathType.eTemporaryCache, true, out var isDamaged, IsUsable);
        // An older copy replaced the damaged file, so the next update has to bring all tables again.
        if (isDamaged) new rna.ServerVersion().SetMasterVersion(new dna.ServerVersion().masterVersion);
        if (rows == null) return;
        dnaInfoDict_.Clear();
        Store(rows);
    }

    public override CommonInfoForNetwork? DeserializeNetworkData(byte[] data) => SerializeIF<CommonInfoForNetwork<TData>>.Deserialize(data);

    public override bool WriteNetworkData(CommonInfoForNetwork? dataInfo)
    {
        if (dataInfo is not CommonInfoForNetwork<TData> { tableDataList: { } rows }) return true;
        if (!Soundness.IsSound(rows) || !IsUsable(rows))
        {
            Log.Error(dna.LogChannel.kDatabase, $"{fileName} came from the server damaged, and stays as it was");
            return false;
        }
        WriteAllData(rows);
        return true;
    }

    public override void Dispose() => dnaInfoDict_.Clear();

    /// <summary>False for rows that the game could not run with.</summary>
    protected virtual bool IsUsable(List<TData> rows) => true;

    /// <summary>Called before every write, while the old rows are still there.</summary>
    protected virtual void BeforeWrite() { }
    /// <summary>Called after every write. The new rows are in the table, and saved unless that failed.</summary>
    protected virtual void AfterWrite() => UpdateTableData?.Invoke();

    public override void SaveJsonString() => file.Text.SaveFile(
        SerializeIF<List<TData>>.PackFromJsonFx([.. dnaInfoDict_.Values])!, "json/" + fileName, core.Path.PathType.eTemporaryCache, ".txt");

    public override void SaveCsvString() => file.Text.SaveFile(
        CustomCSVConverter<TData>.CsvStringFromMasters([.. dnaInfoDict_.Values]), "csv/" + fileName, core.Path.PathType.eTemporaryCache, ".csv");

    public override void LoadCsvToData()
    {
        if (file.Text.LoadFileToString("csv/" + fileName, core.Path.PathType.eTemporaryCache, ".csv") is not { Length: > 0 } text) return;
        var rows = new CustomCSVConverter<TData>();
        rows.Load(text);
        // A text with a comma in it makes its line unreadable. Rather than lose that row, the table stays as it is.
        if (rows.All!.Count < text.Split('\n', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries).Length - 1)
        {
            Zarvo.Engine.Log.Warning($"{fileName} stays as it was: not every line of its CSV can be read.");
            return;
        }
        // Binaries have no text, so each row keeps those that it has.
        foreach (var binary in typeof(TData).GetFields().Where(field => field.FieldType == typeof(byte[])))
            foreach (var row in rows.All!)
                if (GetDNAInfo(createKey(row)) is { } old) binary.SetValue(row, binary.GetValue(old));
        WriteAllData([.. rows.All!]);
    }

    void Store(List<TData> rows)
    {
        foreach (var row in rows) dnaInfoDict_[createKey(row)] = row;
    }

    void Save(List<TData> rows)
    {
        IsSaved = file.MsgPack.TrySave(rows, fileName, core.Path.PathType.eTemporaryCache, true);
        AfterWrite();
    }
}
