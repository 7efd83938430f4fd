using view;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>A dialog with its own canvas, in the look of the cute popup frame.</summary>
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
