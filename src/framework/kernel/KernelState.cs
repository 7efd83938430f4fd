namespace kernel;

/// <summary>Publishes and drives the state of the session.</summary>
public static class State
{
    /// <summary>False while another one is published; null clears it.</summary>
    public static bool SetSystem(global::State.System? system)
    {
        if (system != null && Global.statesystem != null) return false;
        Global.statesystem = system;
        return true;
    }

    public static void DisposeActiveSystem()
    {
        var system = Global.statesystem;
        Global.statesystem = null;
        system?.Term();
    }

    public static void Process() => Global.statesystem?.Process();

    public static bool GetSystem([NotNullWhen(true)] out global::State.System? system) => (system = Global.statesystem) != null;
}
