using com.gui;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>A wheel of dots, drawn in eleven positions. The <see cref="Indicator"/> shows one at a time.</summary>
static class Spinner
{
    const int Dots = Indicator.MaxIndicator;

    [Template(Indicator.PrefabName)]
    public static Node Make()
    {
        var wheel = Shapes.Draw(string.Concat(Enumerable.Range(1, Dots).Select(number => Dot(number / (float)Dots))), 64, 64);
        return Area("", 64, 64).WithChildren([.. Enumerable.Range(1, Dots).Select(number =>
            Area($"{Indicator.IndicatorNameBase}{number}", 64, 64).Tilted(-360f * number / Dots)
                .With(new Image { Sprite = wheel, TakesTouches = false, Enabled = false }))]);
    }

    static string Dot(float turn) => FormattableString.Invariant(
        $"""<circle cx="32" cy="7" r="{2 + 4 * turn}" fill="#2AA9EA" opacity="{turn}" transform="rotate({360 * turn} 32 32)"/>""");
}
