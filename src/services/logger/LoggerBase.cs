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

/// <summary>Writes to the engine's log. Lines that are to be encrypted stay out of it.</summary>
public sealed class ConsoleLogger : LoggerBase
{
    protected override void Write(LogType logType, string? tag, string message, LogWriteMode? writeMode)
    {
        if (writeMode == LogWriteMode.Encrypt) return;
        var line = tag == null ? message : $"{tag}: {message}";
        if (logType == LogType.Log) Zarvo.Engine.Log.Info(line);
        else if (logType == LogType.Warning) Zarvo.Engine.Log.Warning(line);
        else Zarvo.Engine.Log.Error(line);
    }
}

/// <summary>Hands every line to several loggers, in their order.</summary>
public sealed class LogDispatcher(params IEnumerable<LoggerBase> initial) : LoggerBase
{
    readonly List<LoggerBase> loggers = [.. initial];

    public void Add(LoggerBase logger) => loggers.Add(logger);
    public void AddRange(IEnumerable<LoggerBase> more) => loggers.AddRange(more);
    public bool Contains(LoggerBase logger) => loggers.Contains(logger);
    public bool Remove(LoggerBase logger) => loggers.Remove(logger);
    public void ClearLogger() => loggers.Clear();

    protected override void Write(LogType logType, string? tag, string message, LogWriteMode? writeMode)
    {
        foreach (var logger in loggers) logger.Log(logType, tag, message, writeMode);
    }
}
