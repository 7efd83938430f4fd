using Zarvo.Engine;

namespace Zarvo.Tests;

/// <summary>Collects what is logged while a test runs, as "Error: text".</summary>
sealed class LogLines : List<string>, IDisposable
{
    readonly Action<LogLevel, string> sink = Log.Sink;

    public LogLines() => Log.Sink = (level, text) => { lock (this) Add($"{level}: {text}"); };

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
}
