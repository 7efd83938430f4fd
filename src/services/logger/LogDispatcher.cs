/*
 * Fans a line out to a list of loggers once the inherited Log has passed it through the
 * dispatcher's own switch and filter.
 */
namespace Vyl.Logger;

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
        // Going through Log, not Write, makes each logger apply its own switch and filter as well.
        foreach (var logger in loggers) logger.Log(logType, tag, message, writeMode);
    }
}
