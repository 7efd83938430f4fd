/// <summary>Assertions and the debug log of the whole program.</summary>
public static class Morsk
{
    /// <summary>
    /// Governs only the forwarding to the engine's log. When it is false, MorskLog still stores the
    /// lines for its window.
    /// </summary>
    static bool output_console_ = true;

    /// <summary>
    /// The attribute tells the compiler that code after the call runs only if the condition held,
    /// so a value tested against null counts as not null from there on.
    /// </summary>
    public static void Assert([DoesNotReturnIf(false)] bool condition)
    {
        if (!condition) throw new Exception(Environment.StackTrace);
    }

    /// <summary>
    /// The caller composes the message before the condition is tested, so an interpolated text
    /// costs time even when the assertion holds.
    /// </summary>
    public static void Assert([DoesNotReturnIf(false)] bool condition, string message)
    {
        if (!condition) throw new Exception($"{message}: {Environment.StackTrace}");
    }

    // One setting decides for all lines whether they reach the console. The second argument is ignored.
    public static void FatalLog(string message) => MorskLog.Fatal(message, output_console_);
    public static void CriticalLog(string message, bool output_console = true) => MorskLog.Critical(message, output_console_);
    public static void ErrorLog(string message, bool output_console = true) => MorskLog.Error(message, output_console_);
    public static void WarningLog(string message, bool output_console = true) => MorskLog.Warning(message, output_console_);
    public static void NoticeLog(string message, bool output_console = true) => MorskLog.Notice(message, output_console_);
    public static void InfoLog(string message, bool output_console = true) => MorskLog.Info(message, output_console_);
    public static void DebugLog(string message, bool output_console = true) => MorskLog.Debug(message, output_console_);

    public static void SetOutputConsoleLog(bool output_console) => output_console_ = output_console;
    /// <summary>
    /// Lines are collected while the window is hidden and appear once it is shown.
    /// </summary>
    public static void SetLogVisible(bool visible) => MorskLog.SetVisible(visible);
}
