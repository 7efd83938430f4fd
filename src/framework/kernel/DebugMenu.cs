using Zarvo.Engine;

namespace kernel;

/// <summary>Publishes the node of the developers' menu.</summary>
public static class DebugMenu
{
    /// <summary>False while another one is published; null clears it.</summary>
    public static bool SetObject(Node? debugMenu)
    {
        if (debugMenu != null && Global.debug_menu != null) return false;
        Global.debug_menu = debugMenu;
        return true;
    }
}
