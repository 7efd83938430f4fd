/*
 * Builds the overlay of a round once, in the constructor, and afterwards changes only its texts,
 * colours and visibility. The owner adds Root to the world and calls Show in each update once the
 * course is ready, which also moves the cheer along. Clicks go back through the two actions given
 * to the constructor.
 */
using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

/// <summary>The few words that a game on one's own needs.</summary>
sealed class Signs
{
    readonly RectNode hint = Label("hint", "Pull back from the ball and let go", y: 150, size: 30, colour: Colour.White, width: 600, bold: true);
    readonly RectNode cheer = Label("cheer", size: 84, colour: Palette.Attention, width: 640, bold: true);
    /// <summary>
    /// It is stretched over the whole overlay, so it lets touches through to the buttons.
    /// </summary>
    readonly Image veil = IgnoreTouches(new Image { Colour = Palette.SkyLow });
    readonly Text kind, state;
    (int Hole, int Strokes, int Side, int Top) told;
    /// <summary>
    /// Updates since the last Cheer, the clock of the bouncing text.
    /// </summary>
    int shown;

    /// <param name="goOn">To the next course.</param>
    public Signs(Action switchKind, Action goOn)
    {
        var button = QuietButton("kind", "Roll", width: 150);
        (button.AnchorMin, button.AnchorMax, button.Anchored) = (new(1, 0), new(1, 0), new(-95, 72));
        button.Get<Image>().Colour = Colour.White;
        button.Get<Button>().Clicked += switchKind;
        kind = button.FindAny<Text>("label");

        var arrow = Area("arrow", 36, 36, 205).With(IgnoreTouches(new Image { Sprite = Shapes.Down, Colour = Palette.Muted }));
        arrow.Angles = new(0, 0, 90);
        var top = Area("state", 470, 64).With(Sliced(Shapes.Pill, Colour.White), new Button())
            .WithChildren(Label("label", size: 28, width: 400, bold: true), arrow);
        top.Get<Button>().Clicked += goOn;
        (top.AnchorMin, top.AnchorMax, top.Anchored) = (new(0.5f, 1), new(0.5f, 1), new(0, -52));
        state = top.FindAny<Text>("label");

        (hint.AnchorMin, hint.AnchorMax) = (new(0.5f, 0), new(0.5f, 0));
        (cheer.AnchorMin, cheer.AnchorMax, cheer.Anchored) = (new(0.5f, 0.72f), new(0.5f, 0.72f), Vec2.Zero);
        hint.With(new Outline { Width = 4, Copies = 12 });
        cheer.With(new Outline { Width = 7, Copies = 16 });
        cheer.Active = false;
        Root = new RectNode("signs").With(new Canvas { Scaling = CanvasScale.Expand })
            .WithChildren(top, button, hint, cheer, Stretch("veil").With(veil));
    }

    /// <summary>From 0 to 1, how much of the course is hidden while it changes.</summary>
    public float Veil
    {
        get => veil.Colour.A;
        // The clamp lets the caller add or subtract a fixed amount in each update without watching
        // the ends.
        set => veil.Colour = veil.Colour.WithAlpha(Math.Clamp(value, 0, 1));
    }

    public RectNode Root { get; }

    public void Show(int hole, int strokes, Stroke stroke)
    {
        kind.Content = stroke.Flies ? "Fly" : "Roll";
        // Builds the text anew when a figure has changed. Holes count from 1, so the first call
        // differs from the zeros that told starts with.
        if (told != (hole, strokes, stroke.Side, stroke.Top))
        {
            told = (hole, strokes, stroke.Side, stroke.Top);
            // Side 2 and top −3 after one stroke on hole 3 read "Hole 3, 1 stroke, spin 2 -3";
            // without spin that part is left out.
            var spin = (stroke.Side, stroke.Top) switch { (0, 0) => "", var (side, top) => $", spin {side} {top}" };
            state.Content = $"Hole {hole}, {(strokes == 1 ? "1 stroke" : $"{strokes} strokes")}{spin}";
        }
        if (!cheer.Active) return;
        shown++;
        // A fading swing around full size: about 0.35 in the first update, 1.37 in the fifth, then
        // ever closer to 1.
        cheer.Scale = Vec3.One * (1 + MathF.Exp(-shown * 0.16f) * MathF.Cos(shown * 0.55f) * -0.9f);
    }

    public bool HasHint { set => hint.Active = value; }

    public void Cheer(string? text)
    {
        // Null hides the text. Setting shown to 0 starts the bounce afresh, also when one cheer
        // follows another.
        cheer.Active = text != null;
        cheer.Get<Text>().Content = text ?? "";
        shown = 0;
    }
}
