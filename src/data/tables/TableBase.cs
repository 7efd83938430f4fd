using System.Diagnostics;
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

    // Readable copies hold personal data, so released programs make none.
    [Conditional("DEBUG")] public void SaveJsonString() => ExportJson();
    [Conditional("DEBUG")] public void SaveCsvString() => ExportCsv();
    [Conditional("DEBUG")] public void LoadCsvToData() => ImportCsv();

    protected abstract void ExportJson();
    protected abstract void ExportCsv();
    protected abstract void ImportCsv();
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
        (T)global::database.Manager.GetInstance().GetDBData<T>(global::database.Define.GetName(typeof(T)));

    public OrderedDictionary<TDataKey, TData> GetDNAInfoDict() => dnaInfoDict_;
    public TData? GetDNAInfo(TDataKey dataKey) => dnaInfoDict_.TryGetValue(dataKey, out var row) ? row : null;

    public void WriteData(TData dataInfo) => WriteListData([dataInfo]);

    /// <summary>Adds or replaces many rows with one write of the file.</summary>
    public void WriteListData(List<TData> dataList)
    {
        Store(dataList);
        Save([.. dnaInfoDict_.Values]);
    }

    /// <summary>The table takes over the map.</summary>
    public void WriteAllData(OrderedDictionary<TDataKey, TData>? dataDict)
    {
        dnaInfoDict_ = dataDict ?? [];
        Save([.. dnaInfoDict_.Values]);
    }

    /// <summary>Of rows with equal keys the last one counts.</summary>
    public void WriteAllData(List<TData>? dataList) => Replace(dataList ?? []);

    public override void LoadData()
    {
        var rows = file.MsgPack.LoadFileAndDeserialize<List<TData>>(fileName, core.Path.PathType.eTemporaryCache, true, out var isDamaged);
        // Older rows answer now, so the next update has to bring all tables again.
        if (isDamaged) new rna.ServerVersion().SetMasterVersion(new dna.ServerVersion().masterVersion);
        if (rows == null) return;
        dnaInfoDict_.Clear();
        Store(rows);
    }

    public override CommonInfoForNetwork? DeserializeNetworkData(byte[] data) => SerializeIF<CommonInfoForNetwork<TData>>.Deserialize(data);

    public override bool WriteNetworkData(CommonInfoForNetwork? dataInfo) =>
        dataInfo is not CommonInfoForNetwork<TData> { tableDataList: { } rows } || Replace(rows);

    public override void Dispose() => dnaInfoDict_.Clear();

    protected override void ExportJson() => file.Text.SaveFile(
        SerializeIF<List<TData>>.PackFromJsonFx([.. dnaInfoDict_.Values])!, "json/" + fileName, core.Path.PathType.eTemporaryCache, ".txt");

    protected override void ExportCsv() => file.Text.SaveFile(
        CustomCSVConverter<TData>.CsvStringFromMasters([.. dnaInfoDict_.Values]), "csv/" + fileName, core.Path.PathType.eTemporaryCache, ".csv");

    protected override void ImportCsv()
    {
        if (file.Text.LoadFileToString("csv/" + fileName, core.Path.PathType.eTemporaryCache, ".csv") is not { Length: > 0 } text) return;
        var rows = new CustomCSVConverter<TData>();
        rows.Load(text);
        WriteAllData([.. rows.All!]);
    }

    bool Replace(List<TData> rows)
    {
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
        var isSaved = true;
        try
        {
            file.MsgPack.SaveAndSerializeFile(rows, fileName, core.Path.PathType.eTemporaryCache, true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error(dna.LogChannel.kFile, $"{fileName} was not written: {e.Message}");
            isSaved = false;
        }
        UpdateTableData?.Invoke();
        return isSaved;
    }
}
