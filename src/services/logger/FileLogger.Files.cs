using System.Globalization;
using System.IO.Compression;
using System.Text;

namespace Vyl.Logger;

// The files are called STEM_yyyyMMdd.log and .dat. Only those count as this logger's, and the date in the name gives their order.
public sealed partial class FileLogger
{
    const string DAY_STRING_FORMAT = "yyyyMMdd", LOG_FILE_EXTENSION = ".log", COMPRESSION_FILE_EXTENTION = ".dat";
    /// <summary>How much of the log a pack holds at most, in bytes before compression.</summary>
    const long MAX_LOG_PACK_SIZE = 7 << 20;

    string Stem => Path.Combine(exportFileDirectory, logFileName) + "_";

    /// <summary>Null when there are none.</summary>
    public string[]? GetLogFileList(bool needSort, bool isAsc) =>
        List(LOG_FILE_EXTENSION) is { Length: > 0 } files ? needSort && !isAsc ? [.. files.Reverse()] : files : null;

    /// <summary>Null when there are none.</summary>
    public string[]? GetCompressionFileList() => List(COMPRESSION_FILE_EXTENTION) is { Length: > 0 } files ? files : null;

    public void ClearAllLogFiles()
    {
        FlushLog();
        WithFile(() =>
        {
            CloseFile();
            Array.ForEach(List(LOG_FILE_EXTENSION), File.Delete);
        });
    }

    public void ClearAllCompressionFiles() => WithFile(() => Array.ForEach(List(COMPRESSION_FILE_EXTENTION), File.Delete));

    /// <summary>Packs the newest 7 MiB of the log into one gzip file and returns its path; null without a log, and on failure.</summary>
    public string? CompressLogFiles()
    {
        FlushLog();
        ClearAllCompressionFiles();
        if (GetLogFileList(true, false) is not { } newestFirst) return null;
        try
        {
            var path = TodaysPath(COMPRESSION_FILE_EXTENTION);
            PackLogFiles(path, newestFirst);
            return path;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            LogException(e);
            return null;
        }
    }

    static void PackLogFiles(string packFilePath, string[] newestFirst)
    {
        var total = 0L;
        var selected = newestFirst.TakeWhile(path => (total += new FileInfo(path).Length) < MAX_LOG_PACK_SIZE).ToList();
        if (selected.Count == 0) selected.Add(newestFirst[0]);
        selected.Reverse();

        using var pack = new GZipStream(File.Create(packFilePath), CompressionLevel.Optimal);
        foreach (var path in selected)
        {
            using var file = new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite);
            file.Position = Math.Max(0, file.Length - MAX_LOG_PACK_SIZE);
            file.CopyTo(pack);
        }
    }

    string TodaysPath(string extension) => Stem + clock.GetLocalNow().ToString(DAY_STRING_FORMAT, CultureInfo.InvariantCulture) + extension;

    /// <summary>The files with an extension, the oldest first.</summary>
    string[] List(string extension)
    {
        var folder = Path.GetDirectoryName(Stem);
        var stem = Path.GetFileName(Stem);
        return Directory.Exists(folder) ? [.. Directory.GetFiles(folder, "*" + extension).Where(IsOwn).Order(StringComparer.Ordinal)] : [];

        bool IsOwn(string path) => Path.GetFileNameWithoutExtension(path) is var name && name.StartsWith(stem, StringComparison.Ordinal) &&
            DateOnly.TryParseExact(name[stem.Length..], DAY_STRING_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.None, out _);
    }

    StreamWriter GetWriter()
    {
        var path = TodaysPath(LOG_FILE_EXTENSION);
        if (_writer != null && path == currentLogFilePath) return _writer;
        if (_writer != null) Rotate();
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        currentLogFilePath = path;
        // The writer's own encoding throws at half an emoji; this one writes the replacement character.
        return _writer = new(new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.ReadWrite, bufferSize: 0), new UTF8Encoding(false));
    }

    void Rotate()
    {
        CloseFile();
        foreach (var path in List(LOG_FILE_EXTENSION).SkipLast(maxLogFile)) File.Delete(path);
    }

    void CloseFile()
    {
        _writer?.Dispose();
        _writer = null;
    }
}
