using com.tutorial;
using kx.core.math;
using Zarvo.Engine;

namespace com;

/// <summary>Points at an element of another canvas, along the line from that canvas's origin to the element's middle.</summary>
public class Arrow() : GuideWidget("ui/arrow/arrow")
{
    const double kEpsilon = 1e-4;

    Node arrow_position_ = null!;
    Animator animator_ = null!;
    /// <summary>The target that is being looked for; null while there is no search.</summary>
    (string canvasname, string targetname)? request_;
    /// <summary>What it points at.</summary>
    (Canvas canvas, RectNode node)? target_;

    /// <summary>Where the line from the origin to the middle of a rectangle first meets its edge.</summary>
    /// <param name="pivot">The lower left corner.</param>
    public static Vec2 GetArrowPoint(Vec2 pivot, Vec2 size)
    {
        ReadOnlySpan<Vec2> corners = [pivot, pivot + new Vec2(size.X, 0), pivot + size, pivot + new Vec2(0, size.Y), pivot];
        var middle = pivot + size * 0.5f;
        var best = (gap: double.MaxValue, along: 1.0);
        // An edge that the line only passes counts after those that it crosses, or the arrow would stop short of a wide target.
        for (var edge = 0; edge < 4; edge++)
            if (SegmentSegment(corners[edge], corners[edge + 1], Vec2.Zero, middle) is var found && found.CompareTo(best) < 0) best = found;
        return middle * (float)best.along;
    }

    /// <summary>The anticlockwise turn, in degrees, that makes a picture which points down point from the origin to a position.</summary>
    public static float GetArrowDegrees(Vec2 position)
    {
        var direction = position.Normalized;
        var degrees = (float)double.RadiansToDegrees(Scalar.Acos(Math.Clamp(-direction.Y, -1, 1)));
        return direction.X < 0 ? -degrees : degrees;
    }

    /// <summary>The arrow appears when the element exists; without the canvas it gives up at once. False during another search.</summary>
    public bool RequestPlayIn(string canvasname, string targetname)
    {
        if (!IsInitialized() || request_ != null) return false;
        request_ = (canvasname, targetname);
        return true;
    }

    public bool In(Vec2 pivot, Vec2 size) => In(GetArrowPoint(pivot, size));

    public bool In(Vec2 position)
    {
        if (!IsInitialized()) return false;
        root.Active = true;
        animator_.Trigger("arrow_in");
        Place(position);
        return true;
    }

    /// <summary>Hides the arrow, and ends a search for its target.</summary>
    public bool Out()
    {
        if (!IsInitialized()) return false;
        if (request_ == null) animator_.Trigger("arrow_out");
        request_ = null;
        target_ = null;
        return true;
    }

    protected override bool FindParts() => Find("arrow_position", out arrow_position_) && Find("", out animator_);

    protected override void Step()
    {
        if (request_ != null) Search(request_.Value.canvasname, request_.Value.targetname);
        // The element may be coming in, or the window may change its shape.
        else if (target_ is var (canvas, node) && node.Exists()) Place(GetPoint(canvas, node));
    }

    void Search(string canvasname, string targetname)
    {
        var canvas = Canvas.Find(canvasname);
        var target = canvas?.Node.Find(targetname);
        if (canvas != null && target == null) return;
        request_ = null;
        if (target is RectNode rect)
        {
            target_ = (canvas!, rect);
            In(GetPoint(canvas!, rect));
        }
        else if (target != null) TutorialLog.Fail($"{targetname} has no rectangle");
    }

    void Place(Vec2 position)
    {
        arrow_position_.Position = position;
        arrow_position_.WorldAngles = new(0, 0, GetArrowDegrees(position));
    }

    Vec2 GetPoint(Canvas canvas, RectNode target)
    {
        // In a wide window the HUD keeps its size, while the arrow's canvas shrinks.
        var scale = canvas.Scale / root.Get<Canvas>().Scale;
        return GetArrowPoint((canvas.Node.PointFromWorld(target.WorldPosition).Xy + target.Area.Min) * scale, target.Area.Size * scale);
    }

    /// <summary>The distance between two segments in whole units, and where on the second, from 0 to 1, they come closest.</summary>
    static (double gap, double along) SegmentSegment(Vec2 start1, Vec2 end1, Vec2 start2, Vec2 end2)
    {
        Vec2 way1 = end1 - start1, way2 = end2 - start2, apart = start1 - start2;
        double a = Vec2.Dot(way1, way1), b = Vec2.Dot(way1, way2), c = Vec2.Dot(way1, apart), e = Vec2.Dot(way2, way2), f = Vec2.Dot(way2, apart);
        var along_first = Fraction(b * f - c * e, a * e - b * b);
        var along_second = Fraction(b * along_first + f, e);
        along_first = Fraction(b * along_second - c, a);
        return (Math.Round((apart + way1 * (float)along_first - way2 * (float)along_second).Length), along_second);

        static double Fraction(double part, double whole) => whole <= kEpsilon ? 0 : Math.Clamp(part / whole, 0, 1);
    }
}
