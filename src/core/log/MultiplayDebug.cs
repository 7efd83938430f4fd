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
