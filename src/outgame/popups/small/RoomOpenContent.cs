/*
 * Wires the OK button to on_ok and writes the three labels; a missing label or widget keeps the
 * content from becoming ready.
 */
using languagestring;

namespace com.popup.roomopen;

/// <summary>Asks before a room is opened to anyone.</summary>
public sealed class Content() : NamedContent(PrefabName)
{
    public const string PrefabName = "ui/bundle/popup_contents/room_open/room_open_root";

    public Action? on_ok;

    protected override void Setup()
    {
        Wire("room_open_ok", () => on_ok?.Invoke());
        SetLabels(Category.PopupRoomOpen, "room_open_title", "room_open_text", "room_open_ok_text");
    }
}
