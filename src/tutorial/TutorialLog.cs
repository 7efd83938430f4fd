namespace com.tutorial;

/// <summary>Reports a failure of the tutorial. Both methods answer false, so that a failing operation can return them.</summary>
static class TutorialLog
{
    public static bool Fail(string message)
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
