namespace Zarvo.Tests.framework;

/// <summary>The lines logged since the last look.</summary>
sealed class LogLines : IDisposable
{
    readonly TextWriter before = Console.Error;
    readonly StringWriter lines = new();

    public LogLines() => Console.SetError(lines);

    public string[] Take()
    {
        var taken = lines.ToString().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries);
        lines.GetStringBuilder().Clear();
        return taken;
    }

    public void Dispose() => Console.SetError(before);
}
