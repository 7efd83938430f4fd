using System.Globalization;
using System.Security.Cryptography;
using Zarvo.Engine;

namespace Vyl.Logger;

// Callers only put their line into a queue. A pool thread formats, encrypts and writes; it runs while the queue holds lines. Whether one
// runs is decided under the lock of the queue, so no line is left behind by a thread that is just ending.

/// <summary>Keeps the log in one file a day, rotates old files away, and packs the newest for a support mail.</summary>
public sealed partial class FileLogger : LoggerBase, IFileLogger, IDisposable
{
    const string TIME_STRING_FORMAT = "yyy-MM-dd HH:mm:ss.fff K", kWithheld = "(withheld)";

    static readonly TimeSpan kFlushPatience = TimeSpan.FromSeconds(2);

    readonly TimeProvider clock;
    readonly Queue<LogCommand> _logQueue = new(10);
    /// <summary>Set while no write thread runs.</summary>
    readonly ManualResetEventSlim _writeThreadEndEvent = new(true);
    /// <summary>Guards the open file.</summary>
    readonly Lock fileLock = new();
    StreamWriter? _writer;
    RSACrypto? _rsa;
    TimeSpan _timezoneOffset;

    readonly record struct LogCommand(LogType logType, string? tag, string message, DateTimeOffset date, LogWriteMode writeMode);

    /// <param name="clock">Tests bring their own.</param>
    public FileLogger(LoggerConfig? config = null, TimeProvider? clock = null)
    {
        this.clock = clock ?? TimeProvider.System;
        logEnabled = false;
        if (config != null) SetUp(config, false);
    }

    /// <summary>The mode of lines that name none.</summary>
    public LogWriteMode writeMode { get; set; }
    public string exportFileDirectory { get; private set; } = "";
    public string logFileName { get; private set; } = "";
    public string? currentLogFilePath { get; private set; }
    public int maxLogFile { get; set; }
    public bool autoFlush { get; set; }
    public bool isInit { get; private set; }

    /// <summary>Applies the settings, rotates, and deletes old packs. A second time only with <paramref name="forceInit"/>.</summary>
    public void SetUp(LoggerConfig config, bool forceInit)
    {
        if (isInit && !forceInit) return;
        exportFileDirectory = config.ExportPathType switch
        {
            ExportPathType.PersistentDataPath => Folders.Persistent,
            ExportPathType.TemporaryCachePath => Folders.Cache,
            ExportPathType.DataPath => Folders.Package,
            ExportPathType.Custom => config.CustomExportPath,
            _ => exportFileDirectory,
        };
        logFileName = config.LogFileName;
        maxLogFile = config.MaxLogFile;
        autoFlush = config.AutoFlush;
        _rsa = config.RsaPublicKey.Length == 0 ? null : new(config.RsaPublicKey);
        writeMode = _rsa == null ? LogWriteMode.Normal : config.StartWriteMode;
        _timezoneOffset = config.TimezoneType switch
        {
            TimezoneType.Japan => TimeSpan.FromHours(9),
            TimezoneType.Local => clock.LocalTimeZone.BaseUtcOffset,
            TimezoneType.UTC => TimeSpan.Zero,
            TimezoneType.Custom => TimeSpan.FromMinutes(Math.Clamp(config.CustomTimezoneHour * 60L + config.CustomTimezoneMinute, -14 * 60, 14 * 60)),
            _ => _timezoneOffset,
        };
        WithFile(() =>
        {
            Rotate();
            ClearAllCompressionFiles();
        });
        logEnabled = true;
        isInit = true;
        filterLogType = LogType.Log;
    }

    /// <summary>Waits up to two seconds for the queued lines, and puts what is written on the disk.</summary>
    public void FlushLog()
    {
        if (_writeThreadEndEvent.Wait(kFlushPatience)) WithFile(() => _writer?.Flush());
    }

    /// <summary>Stops logging, writes what is queued and closes the file.</summary>
    public void Dispose()
    {
        logEnabled = false;
        if (_writeThreadEndEvent.Wait(kFlushPatience)) WithFile(CloseFile);
    }

    protected override void Write(LogType logType, string? tag, string message, LogWriteMode? mode)
    {
        var command = new LogCommand(logType, tag, message, clock.GetUtcNow(), mode ?? writeMode);
        lock (_logQueue)
        {
            _logQueue.Enqueue(command);
            if (!_writeThreadEndEvent.IsSet) return;
            _writeThreadEndEvent.Reset();
        }
        ThreadPool.UnsafeQueueUserWorkItem(static logger => logger.WriteLoop(), this, preferLocal: false);
    }

    void WriteLoop()
    {
        while (true)
        {
            LogCommand[] commands;
            lock (_logQueue)
            {
                if (_logQueue.Count == 0)
                {
                    _writeThreadEndEvent.Set();
                    return;
                }
                commands = [.. _logQueue];
                _logQueue.Clear();
            }
            WithFile(() =>
            {
                var writer = GetWriter();
                foreach (var command in commands) writer.Write(Format(command));
                if (autoFlush) writer.Flush();
            });
        }
    }

    string Format(LogCommand command)
    {
        var time = command.date.ToOffset(_timezoneOffset).ToString(TIME_STRING_FORMAT, CultureInfo.InvariantCulture);
        var message = command.writeMode == LogWriteMode.Encrypt ? Encrypt(command.message) : command.message;
        return $"{time}\t{command.logType}\t{(command.tag == null ? "" : command.tag + "\t")}\n{message}\n";
    }

    string Encrypt(string message)
    {
        try
        {
            return _rsa?.Encrypt(message) ?? kWithheld;
        }
        catch (CryptographicException e)
        {
            Report(e);
            return kWithheld;
        }
    }

    /// <summary>Works on the files under their lock. A failure of the disk loses that work only; the next line tries again.</summary>
    void WithFile(Action work)
    {
        lock (fileLock)
        {
            try
            {
                work();
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                // The writer's buffer cannot be saved; its file has no buffer, so closing that does not fail again.
                _writer?.BaseStream.Dispose();
                _writer = null;
                Report(e);
            }
        }
    }

    // Straight to the terminal: through the log it would come back here.
    static void Report(Exception e) => Console.Error.WriteLine($"The log file cannot be written: {e.Message}");
}
