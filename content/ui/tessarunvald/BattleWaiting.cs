/*
 * Lays out a message beside a button for giving up, both named by constants of BattleWaitSign, so
 * that the names stay the same on both sides. The message is empty until it is set.
 */
using scene;
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>What a battle shows at the bottom, instead of the controls, during the other player's turn.</summary>
static class BattleWaiting
{
    [Template(BattleWaitSign.PrefabName)]
    public static Node Make()
    {
        var root = ScreenRoot(Row("", 12,
            Pill("", 400, 88, Palette.Ink.WithAlpha(0.72f)).WithChildren(
                Icon("", "hourglass-medium-fill", Palette.Attention, 40).AtLeft(22).Idles(Idle.Swell),
                Label(BattleWaitSign.Message, "", Heavy(26).White, 310, lines: 2).AtRight(20)),
            PushButton(BattleWaitSign.GiveUpButton, TypeBattle.e_Battle_GiveUpBtn, Tone.White, 180, 88, 26).WithoutLock()).AtBottom(24));
        // The order belongs to the canvas that ScreenRoot has made, so it is set on the finished
        // root.
        root.Get<Canvas>().Order = (int)gpu.HUDLayers.Header;
        return root;
    }
}
