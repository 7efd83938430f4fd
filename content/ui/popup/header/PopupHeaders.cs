using com.hud.popup;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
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

    [Template("ui/popup/header/header_pause", TypeIngame.e_InGamePauseTitle)]
    [Template("ui/popup/header/header_continue", TypeIngame.e_InGamePlayOnTitle)]
    public static Node Turf(TypeIngame title) => Area("", InGameWidth, 124).WithChildren(
        Drawing("", "header_turf", 568).AtTop(-16),
        Label(Title, title, Heavy(56).Shining, 400).AtTop(4))
        .WithView<PopupHeader>();

    /// <summary>A blue ribbon with Mayo looking over it.</summary>
    public static RectNode MayoRibbon(string title) => Area("", CuteWidth, 52).WithChildren(
        Drawing("", "mayo", 200).AtTop(-244),
        Ribbon("", "", 496, Tone.Blue, size: 34).TextNamed(title).AtTop(-60).Enters(Entrance.None));
}
