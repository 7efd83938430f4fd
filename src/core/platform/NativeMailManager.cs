using Zarvo.Engine;

public static class NativeMailManager
{
    /// <summary>
    /// Opens a new mail in the user's own mail program. A mail address cannot carry files, so the log says where the
    /// attachments lie.
    /// </summary>
    public static bool ShowMailComposer(string address, string subject, string body, string mime, string[]? attachments)
    {
        foreach (var path in attachments ?? []) Log.Info($"To be attached: {path}");
        // Some mail programs take an address with "%40" literally.
        return Platform.OpenAddress(
            $"mailto:{Uri.EscapeDataString(address).Replace("%40", "@")}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}");
    }
}
