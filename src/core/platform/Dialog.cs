using Zarvo.Engine;

namespace kx.debug;

/// <summary>Messages for developers.</summary>
public static class Dialog
{
    public static void OpenMessage(string message) => Platform.ShowMessage("", message);
}
