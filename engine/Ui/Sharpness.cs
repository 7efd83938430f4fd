namespace Zarvo.Engine;

/// <summary>
/// Decides when a picture must be rasterised again: at once when it is shown at least a quarter larger, otherwise as soon as its size stays
/// the same. So a panel that springs up costs two pictures, and not one for each step.
/// </summary>
struct Sharpness
{
    const float Growth = 1.25f;
    const int StepsAtRest = 3;

    float density, last;
    int atRest;

    /// <summary>The resolution of the picture in use, in real pixels per unit.</summary>
    public readonly float Density => density > 0 ? density : 1;

    public bool Needs(float shown)
    {
        if (shown <= 0 || shown == density && last == shown) return false;
        atRest = Same(shown, last) ? atRest + 1 : 0;
        last = shown;
        if (density > 0 && (Same(shown, density) || shown < density * Growth && atRest < StepsAtRest)) return false;
        density = shown;
        return true;

        static bool Same(float a, float b) => MathF.Abs(a - b) <= 0.005f * b;
    }
}
