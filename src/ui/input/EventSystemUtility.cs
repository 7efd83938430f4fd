using Zarvo.Engine;

namespace kx.frontend.gui;

/// <summary>Switches the input of all widgets on and off. The engine's pointer input always exists, so there is nothing to find or create.</summary>
public static class EventSystemUtility
{
    public static bool SetEnableExistingEventSystems(bool enable)
    {
        Pointer.Enabled = enable;
        return true;
    }
}
