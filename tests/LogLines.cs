using Zarvo.Engine;

namespace Zarvo.Tests;

/// <summary>Collects what is logged while a test runs, as "Error: text".</summary>
sealed class LogLines : List<string>, IDisposable
{
    readonly Action<LogLevel, string> sink = Log.Sink;

    public LogLines() => Log.Sink = Collect;

    /// <summary>Whether a test is reading the log at the moment.</summary>
    public static bool AreCollected => Log.Sink.Target is LogLines;

    /// <summary>Returns the lines since the last call.</summary>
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
