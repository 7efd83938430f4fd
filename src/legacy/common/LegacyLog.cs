namespace com.ingame;

/// <summary>Logs the failures of the older objects. Both methods return false, for <c>return Error("…")</c>.</summary>
static class LegacyLog
{
    public static bool Error(string message)
    {
        kx.Log.Error(dna.LogChannel.kCOM, message);
        return false;
    }

    public static bool Fatal(string message)
    {
        kx.Log.Fatal(dna.LogChannel.kCOM, message);
        return false;
    }
}
