/*
 * Keeps a changeable width and height but no position; being a class it is shared on assignment,
 * so Copy makes a separate one.
 */
namespace kx.core.math;

/// <summary>The size of a rectangle.</summary>
public class Rect(double w, double h)
{
    public double w = w, h = h;

    public Rect() : this(0, 0) { }

    public Rect Copy() => new(w, h);
    public double GetHalfWidth() => w * 0.5;
    public double GetHalfHeight() => h * 0.5;
    public double GetMin() => Scalar.Min(w, h);
    public double GetMax() => Scalar.Max(w, h);
    public bool Compate(Rect rect) => rect.w == w && h == rect.h;
}
