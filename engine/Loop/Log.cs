using System.Runtime.CompilerServices;

namespace Zarvo.Engine;

public enum LogLevel { Debug, Info, Warning, Error, Off }

public static class Log
{
    public static LogLevel Level { get; set; } = LogLevel.Info;

    /// <summary>Where lines are written: to standard error, unless replaced.</summary>
    public static Action<LogLevel, string> Sink { get; set; } = (level, text) => Console.Error.WriteLine($"{level}: {text}");

    /// <summary>Raised for every line after the sink has it, on the thread that logs.</summary>
    public static event Action<LogLevel, string>? Written;

    // An interpolated text is only put together when its level is logged.
    public static void Debug(DebugLine line) => line.WriteTo(LogLevel.Debug);
    public static void Info(string text) => Write(LogLevel.Info, text);
    public static void Warning(string text) => Write(LogLevel.Warning, text);
    public static void Error(string text) => Write(LogLevel.Error, text);

    static void Write(LogLevel level, string text)
    {
        if (level < Level) return;
        Sink(level, text);
        Written?.Invoke(level, text);
    }

    [InterpolatedStringHandler]
    public ref struct DebugLine
    {
        DefaultInterpolatedStringHandler text;
        readonly bool isOn;

        public DebugLine(int literalLength, int formattedCount, out bool isOn)
        {
            this.isOn = isOn = Level <= LogLevel.Debug;
            if (isOn) text = new(literalLength, formattedCount);
        }

        public void AppendLiteral(string s) => text.AppendLiteral(s);
        public void AppendFormatted<T>(T value) => text.AppendFormatted(value);

        internal void WriteTo(LogLevel level)
        {
            if (isOn) Sink(level, text.ToStringAndClear());
        }
    }
}
