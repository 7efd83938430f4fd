namespace multiplay.debug;

/// <summary>Assertions of the engine library: the exception carries the message alone.</summary>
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

/// <summary>Traces of the relay library. They are dropped until somebody sets an output.</summary>
public static class Logging
{
    public delegate void OutputCallback(string text);

    public static OutputCallback? output { get; set; }

    public static void Log(string text) => output?.Invoke(text);
}
