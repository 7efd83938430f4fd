using System.Text;
using kx.core;
using kx.gameplay.database;
using Zarvo.Engine;

namespace sample;

/// <summary>Whole files for the developer tools. What the disk reports is thrown.</summary>
public static class FileUtility
{
    /// <summary>Null when there is no such file.</summary>
    public static byte[]? LoadFile(string path) => File.Exists(path) ? File.ReadAllBytes(path) : null;

    public static void SaveFile(byte[] bytes, string path)
    {
        kx.core.Path.CheckAndCreateDirectory(System.IO.Path.GetFullPath(path));
        File.WriteAllBytes(path, bytes);
    }

    public static T? LoadAndDeserialize<T>(string path) => LoadFile(path) is { } bytes ? SerializeIF<T>.Deserialize(bytes) : default;
    public static void SaveAndSerialize<T>(T obj, string path) => SaveFile(SerializeIF<T>.Serialize(obj)!, path);
    public static T? LoadJson<T>(string path) => LoadFile(path) is { } bytes ? SerializeIF<T>.UnpackFromJsonFx(bytes) : default;
    public static void SaveJson<T>(T obj, string path) => SaveFile(SerializeIF<T>.PackFromJsonFx(obj)!, path);
    public static string? LoadCsvString(string path) => LoadFile(path) is { } bytes ? Encoding.UTF8.GetString(bytes) : null;

    /// <summary>Null, with a warning, for a file that is missing or empty.</summary>
    public static IReadOnlyList<T>? LoadCsvToData<T>(string path) where T : CommonInfo, new()
    {
        if (LoadCsvString(path) is not { Length: > 0 } text)
        {
            Log.Warning("csvStr load error");
            return null;
        }
        var converter = new CustomCSVConverter<T>();
        converter.Load(text);
        if (converter.All == null) Log.Warning("csvStr convert error");
        return converter.All;
    }

    /// <summary>Writes to the version table of the bundles, whatever the rows are.</summary>
    public static void SaveCsvString<T>(List<T> list) where T : CommonInfo, new() =>
        SaveFile(Encoding.UTF8.GetBytes(CustomCSVConverter<T>.CsvStringFromMasters(list)), ExportAsseBundleDefines.kVersionCSVFilePath);

    /// <summary>Deletes the files of a folder, but neither the folder nor its subfolders. A missing folder counts as empty.</summary>
    public static void DeleteDirectoryFiles(string path)
    {
        foreach (var file in Directory.Exists(path) ? Directory.GetFiles(path) : []) File.Delete(file);
    }
}
