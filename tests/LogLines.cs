using Zarvo.Engine;

namespace Zarvo.Tests;

/// <summary>Collects what is logged while a test runs, as "Error: text".</summary>
sealed class LogLines : List<string>, IDisposable
{
    readonly Action<LogLevel, string> sink = Log.Sink;

    public LogLines() => Log.Sink = Collect;

    /// <summary>Whether a test reads the log just now.</summary>
    public static bool AreCollected => Log.Sink.Target is LogLines;

    /// <summary>The lines since the last look.</summary>
    public string[] Take()
    {
        lock (this)
        {
            string[] taken = [.. this];
            Clear();
            return taken;
        }
    }

    public void Dispose() => Log.Sink = sink;

    void Collect(LogLevel level, string text)
    {
        lock (this) Add($"{level}: {text}");
    }
}
