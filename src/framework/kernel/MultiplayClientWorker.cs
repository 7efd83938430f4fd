using multiplay.matchmake.replication.network;

namespace kernel;

/// <summary>Makes and ends the client worker of a battle. A worker serves one battle, so the next needs a new one.</summary>
public static class MultiplayClientWorker
{
    static Host? host_;

    public static bool IsInitialized() => host_ != null && Global.clientworker != null;

    /// <summary>False while there is one, and when it cannot start.</summary>
    public static bool CreateClientWorker()
    {
        if (IsInitialized()) return false;
        host_ = new();
        Global.clientworker = new();
        if (host_.Init() && Global.clientworker.Init(host_)) return true;
        DisposeClientWorker();
        return false;
    }

    public static void DisposeClientWorker()
    {
        host_?.Term();
        Global.clientworker?.Term();
        host_ = null;
        Global.clientworker = null;
    }
}
