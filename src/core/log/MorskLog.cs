/// <summary>The newest lines of the debug log, for the window over the lower fifth of the screen.</summary>
public static class MorskLog
{
    public enum TLevel : byte { kFatal, kCritical, kError, kWarning, kNotice, kInfo, kDebug, kMaxLevel }

    public readonly record struct TLogData(TLevel Level, string Message);

    public const int kMaxLogCount = 10240;

    static readonly Queue<TLogData> log_queue_ = new(kMaxLogCount);
    static bool visible_;

    public static void Fatal(string message, bool output_console) => PushLog(TLevel.kFatal, message, output_console);
    public static void Critical(string message, bool output_console) => PushLog(TLevel.kCritical, message, output_console);
    public static void Error(string message, bool output_console) => PushLog(TLevel.kError, message, output_console);
    public static void Warning(string message, bool output_console) => PushLog(TLevel.kWarning, message, output_console);
    public static void Notice(string message, bool output_console) => PushLog(TLevel.kNotice, message, output_console);
    public static void Info(string message, bool output_console) => PushLog(TLevel.kInfo, message, output_console);
    public static void Debug(string message, bool output_console) => PushLog(TLevel.kDebug, message, output_console);

    public static void SetVisible(bool visible) => visible_ = visible;

    static void PushLog(TLevel level, string message, bool output_console)
    {
        if (log_queue_.Count >= kMaxLogCount) log_queue_.Dequeue();
        log_queue_.Enqueue(new(level, $"{DateTime.Now}: {message}({level})"));
        if (output_console) (level <= TLevel.kError ? Console.Error : Console.Out).WriteLine(message);
    }
}
