using Zarvo.Engine;

namespace kx.debug;

/// <summary>Messages for developers.</summary>
public static class Dialog
{
    public static void OpenMessage(string message) => Platform.ShowMessage("", message);

    /// <summary>No platform has such a dialog: nothing is shown, and <paramref name="onDone"/> is never called.</summary>
    public static void OpenMessageSelect(string message, Action<bool>? onDone) { }
}
