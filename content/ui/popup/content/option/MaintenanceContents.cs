/*
 * Lays out a popup with a long scrolling text, and a board with a message and a refresh button.
 * The board's cone bobs inside root_animator, which has its own in and out animation.
 */
using view.system;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The messages for the time while a function, or the whole server, is closed.</summary>
static class MaintenanceContents
{
    /// <summary>
    /// Inset gives the text table its height. The table's scrollbar is named after the table with
    /// _bar added, and is renamed here to scrollbar; a new table name must be changed in that pair
    /// too.
    /// </summary>
    [Template(com.error.PartialMaintenancePopup.PrefabName)]
    public static Node LongText() => PopupBody(SimpleWidth, 640, TextTable("view_controller", SimpleWidth, 0).Inset(0, 28, 0, 36))
        .Renamed(("view_controller_bar", "scrollbar"))
        .WithView<MaintenancePopupView>();

    [Template(com.error.TotalMaintenanceBoard.PrefabName)]
    public static Node Board() => PopupStack(SimpleWidth, 24,
        Area("root_animator", 140, 140).WithChildren(Sticker("", "traffic-cone", Palette.Attention, 140).Idles(Idle.Bob))
            .WithAnimator(Motions.InOut()),
        Paragraph("content_text", "", Regular(28), 512),
        PushButton("refresh_button", TypeEtc.e_MaintenanceRefreshBtn, Tone.Green, 360, icon: "arrows-clockwise").WithoutLock())
        .Padded(28, 36)
        .WithView<MaintenanceBoardView>();
}
