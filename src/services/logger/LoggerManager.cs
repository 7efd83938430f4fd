/*
 * Routes log calls from the static methods through Write to the one live Instance, which hands
 * them to a file logger alone or to a dispatcher that pairs it with a console logger. OnCreated
 * claims Instance and builds both from Config; before that, and after OnDestroyed, static calls do
 * nothing. Lines of the engine's own log arrive through the Written event in CopyToFile, and the
 * flag isDispatching, set by Write, keeps a line from being filed twice. Update flushes on a
 * timer, and so does a pause of the platform.
 */
using System.Diagnostics;
using System.Reflection;
using Zarvo.Engine;

namespace Vyl.Logger;

/// <summary>
/// Owns the file logger for the whole run, and copies the engine's log into it. The program places it before everything else.
/// Without one, all static operations are silent.
/// </summary>
public sealed class LoggerManager : Behaviour
{
    public const string Version = "1.2.0";

    /// <summary>Set while a line goes to file and console both, so that the console's copy is not filed again.</summary>
    [ThreadStatic] static bool isDispatching;

    LogDispatcher? _logDispatcher;
    double _lastFlushTime;

    public static LoggerManager? Instance { get; private set; }

    /// <summary>Without settings there is no logger.</summary>
    public LoggerConfig? Config { get; init; }
    public FileLogger? FileLogger { get; private set; }
    /// <summary>The file logger, alone or together with the console.</summary>
    public LoggerBase? Logger => IsConsoleOutputEnabled ? _logDispatcher : FileLogger;
    public bool IsConsoleOutputEnabled { get; set; }

    /// <summary>
    /// Without a file logger this reads Normal, and setting it has no effect.
    /// </summary>
    public LogWriteMode LogWriteMode { get => FileLogger?.writeMode ?? LogWriteMode.Normal; set => FileLogger?.writeMode = value; }
    public bool AutoFlush { get => Config?.AutoFlush ?? false; set => Config?.AutoFlush = value; }
    /// <summary>
    /// Without settings this is -1, which fails the check in Update and so turns the timed flush
    /// off.
    /// </summary>
    public float FlushRate { get => Config?.FlushRate ?? -1; set => Config?.FlushRate = value; }

    public static void Log(object? message) => Write(LogType.Log, null, message);
    public static void Log(string tag, object? message) => Write(LogType.Log, tag, message);
    public static void Log(LogType logType, object? message) => Write(logType, null, message);
    public static void LogWarning(object? message) => Write(LogType.Warning, null, message);
    public static void LogWarning(string tag, object? message) => Write(LogType.Warning, tag, message);
    public static void LogError(object? message) => Write(LogType.Error, null, message);
    public static void LogError(string tag, object? message) => Write(LogType.Error, tag, message);
    public static void LogException(Exception exception) => Write(LogType.Exception, null, exception);
    public static void LogEncrypt(object? message) => Write(LogType.Log, null, message, LogWriteMode.Encrypt);
    public static void LogEncrypt(string tag, object? message) => Write(LogType.Log, tag, message, LogWriteMode.Encrypt);

    /// <summary>
    /// The invariant culture keeps numbers alike on every machine: 1.5 is written as "1.5" even
    /// where the system uses a comma. Formatting happens before Write, so a malformed format throws
    /// even when there is no logger.
    /// </summary>
    public static void LogFormat(LogType logType, string format, params object?[] args) =>
        Write(logType, null, string.Format(System.Globalization.CultureInfo.InvariantCulture, format, args));

    /// <summary>
    /// Restarts the interval of Update as well, so a flush by hand postpones the next timed one.
    /// </summary>
    public static void FlushLog()
    {
        Instance?.FileLogger?.FlushLog();
        Instance?._lastFlushTime = Time.SinceStart;
    }

    public static void ClearLogFiles() => Instance?.FileLogger?.ClearAllLogFiles();
    public static void ClearCompressionFiles() => Instance?.FileLogger?.ClearAllCompressionFiles();
    /// <summary>The path of the pack for a support mail; null when there is none.</summary>
    public static string? CompressLogFiles() => Instance?.FileLogger?.CompressLogFiles();
    public static string[]? GetLogFileList(bool needSort, bool isAsc) => Instance?.FileLogger?.GetLogFileList(needSort, isAsc);

    protected override void OnCreated()
    {
        // The first instance wins. A later one removes its node and returns before it touches
        // Instance or the events.
        if (Instance != null)
        {
            Node.Destroy();
            return;
        }
        Instance = this;
        if (Config == null) return;
        FileLogger = new(Config);
        _logDispatcher = new(FileLogger, new ConsoleLogger());
        IsConsoleOutputEnabled = Config.IsConsoleLogEnable;
        // Written before the engine's log is hooked up, so that copied engine lines come after the
        // system description.
        FileLogger.Log(DescribeSystem());
        Zarvo.Engine.Log.Written += CopyToFile;
        // A minimised game runs on, and so does its log.
        Platform.Paused += FlushLog;
    }

    protected override void Update()
    {
        // With a FlushRate of 5 and a last flush at 10.0 seconds, the first frame after 15.0
        // flushes.
        if (AutoFlush && FlushRate > 0 && Time.SinceStart > _lastFlushTime + FlushRate) FlushLog();
    }

    protected override void OnDestroyed()
    {
        // A rejected duplicate ends here too, and must not tear down the logger of the live
        // instance.
        if (Instance != this) return;
        // Unhooked before the file logger is disposed, so that no later engine line is sent to it.
        Zarvo.Engine.Log.Written -= CopyToFile;
        Platform.Paused -= FlushLog;
        FileLogger?.Dispose();
        Instance = null;
    }

    static void Write(LogType logType, string? tag, object? message, LogWriteMode? writeMode = null)
    {
        // The flag is per thread, so engine lines that other threads write meanwhile are still
        // copied.
        isDispatching = true;
        Instance?.Logger?.Log(logType, tag, message, writeMode);
        isDispatching = false;
    }

    /// <summary>
    /// Writes to FileLogger and not to Logger, so an engine line does not go on to the console
    /// logger. The handler is attached only after FileLogger is set, hence the null-forgiving
    /// access.
    /// </summary>
    void CopyToFile(LogLevel level, string line)
    {
        if (!isDispatching)
            FileLogger!.Log(level switch { LogLevel.Error => LogType.Error, LogLevel.Warning => LogType.Warning, _ => LogType.Log }, line);
    }

    /// <summary>
    /// The shift by 20 turns bytes into units of 1,048,576: 17179869184 becomes 16384. The {" "}
    /// holes keep a space at the line ends visible in the source.
    /// </summary>
    static string DescribeSystem() => $"""
        ---- SystemInfo ----

         << System >>{" "}
        [Operating System] {Platform.System}
        [Device Name] {Platform.Device}
        [Device Type] Desktop
        [CPU Type] {Platform.Processor}
        [CPU Count] {Environment.ProcessorCount}
        [System Memory] {GC.GetGCMemoryInfo().TotalAvailableMemoryBytes >> 20} MB

         << Zarvo >>{" "}
        [Version] {Platform.Version}
        [Debug] {typeof(LoggerManager).Assembly.GetCustomAttribute<DebuggableAttribute>()?.IsJITOptimizerDisabled == true}
        [Platform] {System.Runtime.InteropServices.RuntimeInformation.RuntimeIdentifier}

         << Display >>{" "}
        [Resolution] {Screen.RealWidth}x{Screen.RealHeight}
        [DPI] {Screen.Dpi}
        [Orientation] {Screen.Orientation}

         << Graphics >>{" "}
        [Device Name] {Platform.GraphicsDevice}
        [Samples] {Screen.Samples}

        --------
        """;
}
