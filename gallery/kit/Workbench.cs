/*
 * Wraps pieces of the kit so that scenes can place them by x and y in a single call. The global
 * using makes the methods available without a prefix in the whole project. All of them negate y
 * before Shifted, so y: 46 here is on the same row as a direct Shifted(x, −46).
 */
global using static Zarvo.Gallery.Workbench;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>Shortcuts to pieces of the kit, with literal texts and positions from the middle, for the captions and controls of scenes.</summary>
static class Workbench
{
    /// <summary>
    /// The third number is y here; in the longer overload x comes before it.
    /// </summary>
    public static RectNode Card(string name, float width, float height, float y) => Card(name, width, height, 0, y);
    public static RectNode Card(string name, float width, float height, float x, float y) => Kit.Card(name, width, height).Shifted(x, -y);

    public static RectNode Label(
        string name, string text = "", float x = 0, float y = 0, float size = 28, Colour? colour = null, float width = 400,
        TextAlign align = TextAlign.Middle, bool bold = false) =>
        Kit.Label(name, text, new(size, bold) { Colour = colour ?? Palette.Ink, Align = align }, width).Shifted(x, -y);

    /// <summary>
    /// A default value must be a constant, so null stands for green.
    /// </summary>
    public static RectNode PushButton(string name, string text, float x = 0, float y = 0, float width = 260, float height = 96, Tone? tone = null) =>
        Kit.PushButton(name, text, tone ?? Tone.Green, width, height).TextNamed("label").WithoutLock().Shifted(x, -y);

    public static RectNode QuietButton(string name, string text, float x = 0, float y = 0, float width = 260, float height = 96) =>
        PushButton(name, text, x, y, width, height, Tone.OnCard);
}
