using kx.core;

namespace rna.localdata;

/// <summary>
/// One record of this device in an enciphered file. Objects of the same class don't hear of each other: each keeps what it
/// loaded or saved last.
/// </summary>
/// <param name="isSecret">Such a record has no readable copy.</param>
/// <param name="isKept">False for a record that others save, too: it is read each time.</param>
public abstract class BaseData<TDna>(
    string fileName, kx.core.Path.PathType pathType = kx.core.Path.PathType.ePersistentData, bool isSecret = false, bool isKept = true)
    where TDna : class, new()
{
    TDna? data_;
    bool enableCache_ = isKept;

    public string GetFileName() => fileName;
    public kx.core.Path.PathType GetPathType() => pathType;

    /// <summary>Turns the keeping of the record on or off. While it is off, every load reads the file.</summary>
    public void EnableCache(bool enableCache)
    {
        enableCache_ = enableCache;
        if (!enableCache) data_ = null;
    }

    /// <summary>The saved record, or a new one while nothing was saved.</summary>
    public TDna LoadData() => enableCache_ ? data_ ??= Read() : Read();

    /// <summary>When the disk refuses the record, the game goes on with it all the same.</summary>
    public virtual void SaveData(TDna info)
    {
        file.MsgPack.SaveLater(info, fileName, pathType, true);
        if (enableCache_) data_ = info;
    }

    /// <summary>Writes a readable copy for developers.</summary>
    public void SaveJsonString()
    {
        if (!isSecret) file.Text.SaveFile(ToJson(LoadData())!, "json/" + fileName, pathType, ".json");
    }

    /// <summary>Replaces the record with the readable copy, if there is a good one.</summary>
    public virtual void LoadJsonToData()
    {
        if (FromJson(file.Text.LoadFile("json/" + fileName, pathType, ".json") ?? []) is { } info) SaveData(info);
    }

    protected virtual byte[]? ToJson(TDna info) => SerializeIF<TDna>.PackFromJsonFx(info);
    protected virtual TDna? FromJson(byte[] json) => SerializeIF<TDna>.UnpackFromJsonFx(json);

    TDna Read() => file.MsgPack.LoadFileAndDeserialize<TDna>(fileName, pathType, true) ?? new();
}
