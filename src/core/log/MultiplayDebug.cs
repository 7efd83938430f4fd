namespace multiplay.debug;

/// <summary>Assertions that throw in every build, unlike those of the system. The exception has no text but the message.</summary>
public static class Debug
{
    public static void Assert([DoesNotReturnIf(false)] bool condition)
    {
        if (!condition) throw new Exception();
    }

    public static void Assert([DoesNotReturnIf(false)] bool condition, string message)
    {
        if (!condition) throw new Exception(message);
    }
}

/// <summary>Traces of the relay's client. They are dropped until an output is set.</summary>
public static class Logging
{
    public delegate void OutputCallback(string text);

    public static OutputCallback? output { get; set; }

    public static void Log(string text) => output?.Invoke(text);
}
