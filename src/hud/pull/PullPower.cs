using Zarvo.Engine;

namespace com.tessarunvald.ui.game.hud01;

/// <summary>The colours of a shot's power, from cool for a putt to hot for a drive.</summary>
public static class PullPower
{
    public const int kCapacityColorLevel = 3;

    static readonly Colour[] kBodyColors = ["#00BFFF", "#00FE2A", "#FFF400", "#FF7401"];
    static readonly Colour[] kGradationColors = ["#0036FE", "#004EFE", "#FE005A", "#FE006C"];

    /// <summary>Gives the two colours of a power. They are white, and the answer is false, outside of 0 to 1.</summary>
    public static bool GetColor(double power, out Colour body, out Colour gradation)
    {
        body = gradation = Colour.White;
        if (power is not (>= 0 and <= 1)) return false;
        var level = power * kCapacityColorLevel;
        int lower = (int)Math.Floor(level), upper = (int)Math.Ceiling(level);
        body = Colour.Lerp(kBodyColors[lower], kBodyColors[upper], (float)(level - lower));
        gradation = Colour.Lerp(kGradationColors[lower], kGradationColors[upper], (float)(level - lower));
        return true;
    }
}
