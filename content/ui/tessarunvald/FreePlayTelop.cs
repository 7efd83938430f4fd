/*
 * Builds a dimmed canvas with a framed caption and gives it one animator layer that fades it in
 * and out. The number is left empty here and has to be filled in by its node's name.
 */
using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The caption at the start of the free play. It says how many rings have to be taken.</summary>
static class FreePlayTelop
{
    [Template("ui/tessarunvald/hud/telop")]
    public static Node Make()
    {
        // The ring's middle is at 140 + 56 = 196 and that of the cross at 174 + 22 = 196, so move
        // them together. The last label is at -64, which puts it below the frame.
        var root = CanvasRoot(
            Dimmer("filter", 0.7f).AsTapArea(),
            Area("frame", 536, 330).With(IgnoreTouches(Sliced(Shapes.Panel, Colour.White))).WithChildren(
                Label("", TypeIngame.e_InGameTakeRings, Heavy(32), 470, lines: 2).AtTop(28),
                Picture("", Ring, 112, 112).AtTop(140).Shifted(right: -110),
                Icon("", "x", Palette.WallFoot, 44).AtTop(174),
                Label("number", "", Heavy(88), 140).AtTop(134).Shifted(right: 105),
                Label("", TypeIngame.e_InGameClickToGoOn, Heavy(28).Outlined, 470).AtBottom(-64)));
        root.Get<Canvas>().Order = (int)rna.OutGame.Priority.PopupBase;
        // The fade ends after 0.15 seconds, but the clip lasts InSeconds so that the frame can
        // finish growing.
        var comes = Motions.Fade(0, 1, 0.15f, Motions.InSeconds).Move("frame", Animated.Scale, (0, 0.9f), (Motions.InSeconds, 1, Ease.Back));
        return root.WithAnimator(new()
        {
            Layers =
            {
                new("telop")
                {
                    // "shown" has no clip, so the pose at the end of "ui_in" has to be complete.
                    new("hidden", Motions.Hidden), new("shown"),
                    new("ui_in", comes) { Next = "shown" }, new("ui_out", Motions.Fade(1, 0, Motions.OutSeconds)) { Next = "hidden" },
                },
            },
        });
    }

    static Sprite Ring => Shapes.Draw("""
        <g fill="none" stroke-linecap="round">
          <circle cx="56" cy="56" r="40" stroke="#9A5A0C" stroke-width="30"/><circle cx="56" cy="56" r="40" stroke="#FFC233" stroke-width="22"/>
          <path d="M22 42A37 37 0 0 1 46 20" stroke="#FFF1B8" stroke-width="7"/>
        </g>
        """, 112, 112);
}
