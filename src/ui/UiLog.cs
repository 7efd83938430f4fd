namespace com.gui;

/// <summary>Writes the failures of screens, widgets and popups to their log channel.</summary>
static class UiLog
{
    public static void Error(string message) => kx.Log.Error(dna.LogChannel.kCOM, message);
    public static void Fatal(string message) => kx.Log.Fatal(dna.LogChannel.kCOM, message);

    /// <summary>Logs an error and returns false, for <c>return Fail("…")</c>.</summary>
    public static bool Fail(string message)
    {
        Error(message);
        return false;
    }

    /// <summary>Runs a screen's own code; false when that throws, which is logged.</summary>
    public static bool Try(Action? work)
    {
        try { work?.Invoke(); }
        catch (Exception e) { return Fail(e.ToString()); }
        return true;
    }
}
