using com.hud.popup;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine.TypeDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The titles of popups. The height of the root is the space that it takes in the frame; the drawings reach beyond it.</summary>
static class PopupHeaders
{
    const string Title = "TitleText";

    [Template("ui/popup/header/header_simple")]
    public static Node Waves() => Area("", SimpleWidth, 104).WithChildren(
        Drawing("", "header_waves", SimpleWidth).AtTop(0),
        Label(Title, "", Heavy(36).On(Tone.Blue), 440).AtTop(20))
        .WithView<PopupHeader>();

    [Template("ui/popup/header/header_cute")]
    public static Node Cute() => MayoRibbon(Title).WithView<PopupHeader>();

    [Template("ui/popup/header/header_separate")]
    public static Node Separate() => Area("", SimpleWidth, 52).WithChildren(
        Ribbon("", "", 400, size: 36).TextNamed(Title).AtTop(-60).Enters(Entrance.None))
        .WithView<PopupHeader>();

    [Template("ui/popup/header/header_pause", 1002901)]
    [Template("ui/popup/header/header_continue", 1002902)]
    public static Node Turf(int titleText) => Area("", InGameWidth, 124).WithChildren(
        Drawing("", "header_turf", 568).AtTop(-16),
        Label(Title, (e_Ingame, titleText), Heavy(56).Shining, 400).AtTop(4))
        .WithView<PopupHeader>();

    /// <summary>A blue ribbon with Mayo looking over it.</summary>
    public static RectNode MayoRibbon(string title) => Area("", CuteWidth, 52).WithChildren(
        Drawing("", "mayo", 200).AtTop(-244),
        Ribbon("", "", 496, Tone.Blue, size: 34).TextNamed(title).AtTop(-60).Enters(Entrance.None));
}
