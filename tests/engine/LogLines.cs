/*
 * Swaps Log.Sink for one that fills All. The field initialiser saves the former sink before the
 * constructor's body runs, and Dispose restores it.
 */
using Zarvo.Engine;

namespace Zarvo.Tests.engine;

/// <summary>Catches what is logged.</summary>
sealed class LogLines : IDisposable
{
    readonly Action<LogLevel, string> before = Log.Sink;

    public LogLines() => Log.Sink = (_, text) => All.Add(text);

    public List<string> All { get; } = [];

    public void Dispose() => Log.Sink = before;
}
