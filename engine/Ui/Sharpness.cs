namespace Zarvo.Engine;

/// <summary>
/// When a picture must be rasterised anew: at once when it is shown a quarter larger, otherwise as soon as its size has come to
/// rest. So a panel that springs up costs two pictures, not one for each step.
/// </summary>
struct Sharpness
{
    const float Growth = 1.25f;
    const int StepsAtRest = 3;

    float density, last;
    int atRest;

    /// <summary>Real pixels per unit of the picture in use.</summary>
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
