using Zarvo.Engine;
using static kx.gameplay.language.MessageDefine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The coral band that drops in when a ball has left the course, bobs twice on its waves and sinks.</summary>
static class OutOfBoundsBanner
{
    /// <summary>Widths in canvas units. The band is wide enough for a screen in landscape.</summary>
    const int Width = 2304, Wave = 64;
    const float Rest = 185;

    [Template("ui/cutin/tessarunvald/game_ob/game_ob_cutin")]
    public static Node Make() => CanvasRoot(
        Area("band", Width, 160, y: Rest).Tilted(-5).WithChildren(
            Picture("", Band(), Width, 160),
            Label("words", TypeIngame.e_InGameOutOfBounds, Heavy(74).Outlined, 600).Shifted(down: -8)))
        .WithAnimator(Motions.InOut(
            Motions.Fade(0, 1, 0.1f, length: 0.9f)
                .Move("band", Animated.AnchoredY, (0, 640), (0.2f, Rest - 26, Ease.In),
                    (0.38f, Rest + 16), (0.56f, Rest - 10), (0.74f, Rest + 5), (0.9f, Rest)),
            Motions.Fade(1, 0, 0.2f).Move("band", Animated.AnchoredY, (0, Rest), (0.2f, Rest - 90, Ease.In))))
        .With(new kx.frontend.gui.RootCanvasBase(), new kx.frontend.asm.ASM());

    static Sprite Band()
    {
        var waves = string.Concat(Enumerable.Repeat($"q{-Wave / 4} 22 {-Wave / 2} 0t{-Wave / 2} 0", Width / Wave));
        return Shapes.Draw($"""<path d="M0 4H{Width}V142{waves}Z" fill="{Shapes.Hex(Palette.Stop)}" stroke="#FFFFFF" stroke-width="7"/>""",
            Width, 160);
    }
}
