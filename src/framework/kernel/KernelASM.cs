namespace kernel;

/// <summary>Publishes and drives the manager of the animation sequences.</summary>
public static class ASM
{
    /// <summary>False while another one is published; null clears it.</summary>
    public static bool SetManager(asm.Manager? asmManager)
    {
        if (asmManager != null && Global.asmmanager != null) return false;
        Global.asmmanager = asmManager;
        return true;
    }

    public static void DisposeActiveManager()
    {
        var manager = Global.asmmanager;
        Global.asmmanager = null;
        manager?.Shutdown();
    }

    public static bool GetManager([NotNullWhen(true)] out asm.Manager? asmManager) => (asmManager = Global.asmmanager) != null;

    public static void Process() => Global.asmmanager?.Process();
    public static void FixedProcess() => Global.asmmanager?.FixedProcess();
    public static void LateProcess() => Global.asmmanager?.LateProcess();
}
