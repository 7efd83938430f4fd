using kx.core;

namespace kx.gameplay.database;

/// <summary>A table whose rows the caller need not know.</summary>
public abstract class CommonBase
{
    public abstract void LoadData();
    public abstract CommonInfoForNetwork? DeserializeNetworkData(byte[] data);
    /// <summary>False when the rows could not be saved; they count until the program ends.</summary>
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

    /// <summary>After every write. It outlives the table, so subscribers must leave.</summary>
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

    /// <summary>The table takes over the map.</summary>
    public void WriteAllData(OrderedDictionary<TDataKey, TData>? dataDict)
    {
        BeforeWrite();
        dnaInfoDict_ = dataDict ?? [];
        Save([.. dnaInfoDict_.Values]);
    }

    /// <summary>Of rows with equal keys the last one counts.</summary>
    public void WriteAllData(List<TData>? dataList) => Replace(dataList ?? []);

    public override void LoadData()
    {
        var rows = file.MsgPack.LoadFileAndDeserialize<List<TData>>(fileName, core.Path.PathType.eTemporaryCache, true, out var isDamaged, IsUsable);
        // Older rows answer now, so the next update has to bring all tables again.
        if (isDamaged) TryWrite(() => new rna.ServerVersion().SetMasterVersion(new dna.ServerVersion().masterVersion));
        if (rows == null) return;
        dnaInfoDict_.Clear();
        Store(rows);
    }

    public override CommonInfoForNetwork? DeserializeNetworkData(byte[] data) => SerializeIF<CommonInfoForNetwork<TData>>.Deserialize(data);

    public override bool WriteNetworkData(CommonInfoForNetwork? dataInfo)
    {
        if (dataInfo is not CommonInfoForNetwork<TData> { tableDataList: { } rows }) return true;
        if (Soundness.IsSound(rows) && IsUsable(rows)) return Replace(rows);
        Log.Error(dna.LogChannel.kDatabase, $"{fileName} came from the server damaged, and stays as it was");
        return false;
    }

    public override void Dispose() => dnaInfoDict_.Clear();

    /// <summary>False for rows that the game could not run with.</summary>
    protected virtual bool IsUsable(List<TData> rows) => true;

    /// <summary>For a table that has to do something while the old rows are still there.</summary>
    protected virtual void BeforeWrite() { }
    /// <summary>The new rows are there, and saved unless the disk refused them.</summary>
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

    bool Replace(List<TData> rows)
    {
        BeforeWrite();
        dnaInfoDict_.Clear();
        Store(rows);
        return Save(rows);
    }

    void Store(List<TData> rows)
    {
        foreach (var row in rows) dnaInfoDict_[createKey(row)] = row;
    }

    /// <summary>The rows count even when the file cannot be written.</summary>
    bool Save(List<TData> rows)
    {
        var isSaved = TryWrite(() => file.MsgPack.SaveAndSerializeFile(rows, fileName, core.Path.PathType.eTemporaryCache, true));
        AfterWrite();
        return isSaved;
    }

    bool TryWrite(Action write)
    {
        try
        {
            write();
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(dna.LogChannel.kFile, $"{fileName} was not written: {e.Message}");
            return false;
        }
    }
}
