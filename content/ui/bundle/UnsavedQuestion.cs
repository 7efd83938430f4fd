using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>What a player sees who closes the game on a full disk, when everything else has gone already.</summary>
static class UnsavedQuestion
{
    [Template(EntryPoint.kUnsavedQuestion)]
    public static Node Make() => CanvasRoot(
        Stretch("").With(new Image { Colour = scene.StartingLogo.kSky }),
        Panel("", SimpleWidth, 500).WithChildren(
            Ribbon("", TypeError.e_Full_Disk_Title, 440).AtTop(-44),
            Label("", TypeError.e_Full_Disk_Message, Regular(28), 500, lines: 4).AtTop(80),
            PushButton("try_again_btn", TypeError.e_Try_Again_Btn, Tone.Green, 500).AtBottom(156),
            PushButton("close_btn", TypeError.e_Close_Unsaved_Btn, Tone.OnCream, 500).AtBottom(44)));
}
