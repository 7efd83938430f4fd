namespace Vyl.Logger;

/// <summary>Writes to the engine's log. Lines that are to be encrypted stay out of it.</summary>
public sealed class ConsoleLogger : LoggerBase
{
    protected override void Write(LogType logType, string? tag, string message, LogWriteMode? writeMode)
    {
        if (writeMode == LogWriteMode.Encrypt) return;
        var line = tag == null ? message : $"{tag}: {message}";
        if (logType == LogType.Log) Zarvo.Engine.Log.Info(line);
        else if (logType == LogType.Warning) Zarvo.Engine.Log.Warning(line);
        else Zarvo.Engine.Log.Error(line);
    }
}
