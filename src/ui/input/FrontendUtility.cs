/*
 * Switches the nodes of several widgets together and checks several references for null.
 */
using com.gui;
using Zarvo.Engine;

namespace kx.frontend;

/// <summary>Handles several widgets of a view in one call.</summary>
public static class Utility
{
    public static void SetActive(bool active, params Behaviour?[]? components)
    {
        foreach (var component in components ?? [])
        {
            if (component == null) UiLog.Fatal("Component is null.");
            else component.Node.Active = active;
        }
    }

    /// <summary>
    /// True for an empty list, but false when the array itself is null.
    /// </summary>
    public static bool IsNotNull(params object?[]? objects) => objects != null && Array.IndexOf(objects, null) < 0;
}
