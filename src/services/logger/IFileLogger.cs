namespace Vyl.Logger;

/// <summary>What a logger that writes files offers besides logging.</summary>
public interface IFileLogger
{
    LogWriteMode writeMode { get; set; }

    void FlushLog();
    void ClearAllLogFiles();
    string[]? GetLogFileList(bool needSort, bool isAsc);
    void ClearAllCompressionFiles();
    string? CompressLogFiles();
}
