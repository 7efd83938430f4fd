namespace kernel;

/// <summary>Publishes and runs the fade manager.</summary>
public static class Fade
{
    /// <summary>False while another one is published; null clears it.</summary>
    public static bool SetManager(com.fade.Manager? fadeManager)
    {
        if (fadeManager != null && Global.fademanager != null) return false;
        Global.fademanager = fadeManager;
        return true;
    }

    public static void DisposeActiveManager()
    {
        var manager = Global.fademanager;
        Global.fademanager = null;
        manager?.Shutdown();
    }

    public static bool GetManager([NotNullWhen(true)] out com.fade.Manager? fadeManager) => (fadeManager = Global.fademanager) != null;

    public static void Process() => Global.fademanager?.UpdateCOM();
}
