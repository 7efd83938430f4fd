using com.tessarunvald.ui;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The pieces that the editor's panels share. Units are pixels of the virtual screen, and every panel fits into 640 by 640.</summary>
static class EditorKit
{
    public const string Folder = Edit.kTemplateFolder;
    public const float Margin = 24, Width = 592;

    public static Words Say(EditorText text) => (e_Etc, (int)text);

    /// <summary>A canvas over the whole screen, below the popups. Touches beside its widgets pass through.</summary>
    public static RectNode Sheet(string name, params Node[] children) =>
        Area(name).With(new Canvas { Order = (int)gpu.HUDLayers.StartContents }).WithChildren(children);

    /// <summary>A card with a title, a close button and a row of controls. In landscape it leaves the left half of the screen free.</summary>
    public static RectNode Toolbar(string icon, Colour tint, EditorText title, params RectNode[] controls)
    {
        var card = Card("", Width, controls.Length > 0 ? 212 : 84).AtBottomRight(Margin, Margin).WithChildren(
            Sticker("", icon, tint, 48).At(20, 16), Label("", Say(title), Heavy(32).Left, 400).At(80, 17), CloseButton("close").WithoutLock());
        return controls.Length > 0 ? card.WithChildren(Row("", 6, controls).AtBottom(20)) : card;
    }

    /// <summary>A line at the top that tells what a touch does at the moment.</summary>
    public static RectNode Help(EditorText text, string name = "", float top = Margin, Colour? colour = null) =>
        Pill(name, Width, 48, colour ?? Palette.Ink).AtTop(top).WithChildren(Label("", Say(text), Heavy(22).White, Width - 24));

    public static RectNode Tool(string name, string icon, Colour tint, EditorText caption, float width = 112, Tone? tone = null) =>
        Tile(name, Sticker("", icon, tint, 56), Say(caption), tone ?? Tone.OnCard, width).WithoutLock();

    public static RectNode StepButton(string name, string icon) =>
        BlankButton(name, Tone.Blue, 132, 104, 24, Icon("", icon, Colour.White, 52)).WithoutLock();

    /// <summary>A button that is one picture, so that the colour of its image can fade it.</summary>
    public static RectNode PictureButton(string name, string icon, Colour tint, float size = 88) =>
        Picture(name, Art.StickerOnPlate(icon, tint), size, size).AsButton().WithoutLock();

    /// <summary>A <see cref="PictureButton"/> above its caption.</summary>
    public static RectNode Option(string name, string icon, Colour tint, EditorText caption, float width = 128) =>
        Area("", width, 116).WithChildren(PictureButton(name, icon, tint, 84).AtTop(0), Label("", Say(caption), Heavy(22), width).AtBottom(0));
}
