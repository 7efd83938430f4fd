using System.Globalization;

namespace Vyl.Logger;

/// <summary>The kinds of lines; a filter passes its own kind, those before it, and exceptions.</summary>
public enum LogType { Error, Assert, Warning, Log, Exception }

/// <summary>A place where lines go. All ways of logging end in <see cref="Write"/>, after the filter.</summary>
public abstract class LoggerBase
{
    public bool logEnabled { get; set; } = true;
    public LogType filterLogType { get; set; } = LogType.Log;

    public bool IsLogTypeAllowed(LogType logType) => logType == LogType.Exception || filterLogType >= logType;
    public bool CanOutputLog(LogType logType) => logEnabled && IsLogTypeAllowed(logType);

    /// <param name="writeMode">For this line alone; null leaves it to the logger.</param>
    public void Log(LogType logType, string? tag, object? message, LogWriteMode? writeMode = null)
    {
        if (CanOutputLog(logType)) Write(logType, tag, message?.ToString() ?? "", writeMode);
    }

    public void Log(LogType logType, object? message) => Log(logType, null, message);
    public void Log(object? message) => Log(LogType.Log, null, message);
    public void Log(string tag, object? message) => Log(LogType.Log, tag, message);
    public void LogWarning(object? message) => Log(LogType.Warning, null, message);
    public void LogWarning(string tag, object? message) => Log(LogType.Warning, tag, message);
    public void LogError(object? message) => Log(LogType.Error, null, message);
    public void LogError(string tag, object? message) => Log(LogType.Error, tag, message);
    public void LogException(Exception exception) => Log(LogType.Exception, null, exception);

    public void LogFormat(LogType logType, string format, params object?[] args) =>
        Log(logType, null, string.Format(CultureInfo.InvariantCulture, format, args));

    protected abstract void Write(LogType logType, string? tag, string message, LogWriteMode? writeMode);
}
