using System.Globalization;

namespace Zarvo.Content;

/// <summary>One stroke of a solution, written as "fly 12 0.85 side 3 top -6 ability 20".</summary>
/// <param name="Degrees">The direction: 0 is north, 90 is east.</param>
/// <param name="Power">From 0 to 1.</param>
/// <param name="Side">Spin to the right, from −6 to 6.</param>
/// <param name="Top">Forward spin, from −6 to 6.</param>
/// <param name="AbilityStep">The step of the shot after which the ring ability in the first full slot is played; 0 for none.</param>
public readonly record struct PlannedStroke(bool Flies, int Degrees, float Power, sbyte Side = 0, sbyte Top = 0, int AbilityStep = 0)
{
    public static PlannedStroke Parse(string text)
    {
        var words = text.Split(' ', StringSplitOptions.RemoveEmptyEntries);
        return new(words[0] == "fly", int.Parse(words[1]), float.Parse(words[2], CultureInfo.InvariantCulture),
            (sbyte)After("side"), (sbyte)After("top"), After("ability"));

        int After(string word) => Array.IndexOf(words, word) is > 0 and var index ? int.Parse(words[index + 1]) : 0;
    }

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"{(Flies ? "fly" : "roll")} {Degrees} {Power:0.##}") +
        (Side == 0 ? "" : $" side {Side}") + (Top == 0 ? "" : $" top {Top}") + (AbilityStep == 0 ? "" : $" ability {AbilityStep}");
}
