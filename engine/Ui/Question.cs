namespace Zarvo.Engine;

/// <summary>
/// A screen with a question, for a program that shows nothing else any more. The message boxes of some systems lack the letters of many
/// languages.
/// </summary>
static class Question
{
    const float Width = 520;

    static readonly Colour background = new(0.1f, 0.2f, 0.36f);

    public static void Show(string title, string text, params (string Label, Action Chosen)[] answers)
    {
        var screen = new RectNode("question").With(new Canvas { Scaling = CanvasScale.Expand }).WithChildren(
            Area("background", 0, 4000, 4000).With(new Image { Colour = background }),
            Area("title", 220, Width, 60).With(Letters(title, 40)),
            Area("text", 90, Width, 160).With(Letters(text, 28)));
        for (var i = 0; i < answers.Length; i++)
        {
            var (label, chosen) = answers[i];
            var button = Area($"answer {i}", -70 - 110 * i, Width, 84).With(new Image(), new Button())
                .WithChildren(Area("label", 0, Width, 84).With(Letters(label, 28, background)));
            button.Get<Button>().Clicked += chosen;
            screen.WithChildren(button);
        }
        World.Add(screen);
    }

    static RectNode Area(string name, float y, float width, float height) => new(name, width, height) { Anchored = new(0, y) };

    static Text Letters(string text, float size, Colour? colour = null) =>
        new() { Content = text, Size = size, Bold = true, Wrap = true, Colour = colour ?? Colour.White, TakesTouches = false };
}
