using Zarvo.Engine;
using static Zarvo.Content.Kit;
using ImageButton = com.tessarunvald.ui.game.hud00.ImageButton;

namespace Zarvo.Content;

/// <summary>The frame around the square picture of the hints.</summary>
static class HintFrame
{
    const float Side = 512, Rim = 24;

    [Template("ui/tessarunvald/hint/frame")]
    public static Node Make()
    {
        var close = Area("close_btn", 88, 88).With(Sliced(Shapes.Button(Tone.Coral, 88, 40), Colour.White), new ImageButton())
            .WithChildren(Icon("", "x", Colour.White, 42).Shifted(down: -4));
        var root = CanvasRoot(Dimmer("dimmer", 0.7f), Panel("panel", Side + 2 * Rim, Side + 2 * Rim + 16).Shifted(down: 8), close.Shifted(down: 370));
        // The canvas is scaled by the height of the screen alone, because the square is too.
        var canvas = root.Get<Canvas>();
        canvas.Scaling = CanvasScale.Match;
        canvas.Match = 1;
        canvas.Order = (int)rna.OutGame.Priority.PopupBase;
        canvas.Mode = CanvasMode.Camera;
        return root.WithAnimator(Motions.InOut(Motions.Fade(0, 1, 0.1f), Motions.Fade(1, 0, Motions.OutSeconds)));
    }
}
