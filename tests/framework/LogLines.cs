/*
 * Replaces the shared Log.Sink by a list until Dispose restores the old sink, which the field
 * initializer saves before the constructor body runs.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.framework;

/// <summary>The lines logged since the last look.</summary>
sealed class LogLines : IDisposable
{
    readonly Action<LogLevel, string> before = Log.Sink;
    readonly List<string> lines = [];

    public LogLines() => Log.Sink = (_, text) => lines.Add(text);

    public string[] Take()
    {
        string[] taken = [.. lines];
        lines.Clear();
        return taken;
    }

    public void Dispose() => Log.Sink = before;
}
