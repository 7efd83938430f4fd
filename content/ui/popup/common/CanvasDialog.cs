using view;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The dialog that is a canvas of its own. It looks like one in the cute frame.</summary>
static class CanvasDialog
{
    [Template(com.gui.PopupDialog.PrefabName)]
    public static Node Make() => ScreenRoot(
        Dimmer(""),
        PanelStack("", CuteWidth,
            PopupHeaders.MayoRibbon("TextTitle"), Stack("", CuteWidth, 16, StockContents.DialogParts()).Padded(16, 36),
            PopupFrames.Answers("BtnL", "BtnR")))
        .Renamed(("BtnL_text", "TextBtnL"), ("BtnR_text", "TextBtnR"))
        .WithView<PopupDialogView>();
}
