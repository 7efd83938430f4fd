using kx.core.math;
using Screen = Zarvo.Engine.Screen;

namespace com.tessarunvald.game;

/// <summary>
/// From where to look at a ball that is to be shot at a target: from behind the ball, with the target before it, and with room below it
/// for a full pull. Where something would hide one of the two, the view is from a little beside or above.
/// </summary>
/// <param name="target">The point in the middle of the picture, at the height of the ball.</param>
/// <param name="direction">From the camera to that point; of length 1.</param>
/// <param name="detour">How much worse the view is than a clear one straight from behind, which is 0.</param>
public readonly record struct AimView(Vector3 target, Vector3 direction, double distance, int detour = 0)
{
    /// <summary>What lies below the ball, in units of the screen: a full pull, the edge at which it is called off, and the finger.</summary>
    const double kPullRoom = 300;
    /// <summary>The margins in which a target counts as hidden, as shares of the screen. The counters stand at its top.</summary>
    const double kTopMargin = 0.18, kSideMargin = 0.07, kBottomMargin = 0.2;
    /// <summary>By how many degrees the camera looks down, and how far it goes aside and up to see past something.</summary>
    const int kTilt = 28, kTiltStep = 8, kMostTiltSteps = 5, kTurnStep = 12, kMostTurnSteps = 3;
    /// <summary>By how much the camera goes back at a time until it sees the target.</summary>
    const double kDistanceStep = 3;
    /// <summary>How far from its middle a ball, a ring or the flag of the cup is looked for.</summary>
    const double kHalfWidth = 0.4;
    /// <summary>How far above its place a target is looked for, and a ball, which a low rail must not cover by half.</summary>
    const double kHeightOfTarget = 0.4, kHeightOfBall = 0.15;
    /// <summary>How many steps aside or up it is worth to see a quarter more of a thing, and to have the target in the picture.</summary>
    const int kHiddenQuarter = 2, kBeyondPicture = 20;

    /// <summary>The turns and tilts to try, in degrees. A view straight from behind comes first, and the one farthest from it last.</summary>
    static readonly (double Turn, double Tilt, int Steps)[] kPlaces =
    [
        .. from turn in Enumerable.Range(-kMostTurnSteps, 2 * kMostTurnSteps + 1)
           from tilt in Enumerable.Range(0, kMostTiltSteps + 1)
           orderby Math.Abs(turn) + tilt, tilt
           select (Scalar.Radians(turn * kTurnStep), Scalar.Radians(kTilt + tilt * kTiltStep), Math.Abs(turn) + tilt),
    ];

    Vector3 eye => target - direction * distance;

    /// <param name="next">The target; null without one.</param>
    /// <param name="ahead">The level direction in which to look.</param>
    /// <param name="lens">The tangent of half the vertical field of view.</param>
    /// <param name="near">The usual distance from the middle of the picture.</param>
    /// <param name="far">The distance to which the camera may go back to show the target.</param>
    /// <param name="is_between">Whether something stands between two points.</param>
    public static AimView Find(
        Vector3 ball, Vector3? next, Vector3 ahead, double lens, double near, double far, Func<Vector3, Vector3, bool> is_between)
    {
        var goal = next ?? ball;
        var best = new AimView(ball, ahead, near, int.MaxValue);
        foreach (var (turn, tilt, steps) in kPlaces)
        {
            if (steps >= best.detour) break;
            var direction = CameraWork.Rotate(ahead, Vector3.up, turn) * Scalar.Cos(tilt) - Vector3.up * Scalar.Sin(tilt);
            var view = LookAt(ball, direction, lens, near);
            while (!view.Shows(goal, lens) && view.distance < far)
                view = LookAt(ball, direction, lens, Math.Min(view.distance + kDistanceStep, far));

            var detour = steps + (view.Shows(goal, lens) ? 0 : kBeyondPicture);
            if (detour < best.detour) detour += kHiddenQuarter * view.CountHidden(goal + Vector3.up * kHeightOfTarget, is_between);
            if (detour < best.detour) detour += kHiddenQuarter * view.CountHidden(ball + Vector3.up * kHeightOfBall, is_between);
            if (detour < best.detour) best = view with { detour = detour };
        }
        return best;
    }

    /// <summary>The view in which the ball has its place on the screen.</summary>
    static AimView LookAt(Vector3 ball, Vector3 direction, double lens, double distance)
    {
        FindAxes(direction, out _, out var up);
        // The way to the ball for each unit of depth. It is steeper than the view, and so meets the height of the ball earlier.
        var ray = direction + up * ((2 * kPullRoom / Screen.Height - 1) * lens);
        var depth = distance * direction.y / ray.y;
        return new(ball - ray * depth + direction * distance, direction, distance);
    }

    static void FindAxes(Vector3 direction, out Vector3 right, out Vector3 up)
    {
        Vector3.Cross(Vector3.up, direction, out right);
        right.SafeNormalize();
        Vector3.Cross(direction, right, out up);
    }

    bool Shows(Vector3 place, double lens)
    {
        FindAxes(direction, out var right, out var up);
        var way = place - eye;
        var depth = Vector3.Dot(way, direction) * lens;
        // From −1 to 1 across the picture.
        var x = Vector3.Dot(way, right) / depth * Screen.Height / Screen.Width;
        var y = Vector3.Dot(way, up) / depth;
        return depth > 0 && Math.Abs(x) < 1 - 2 * kSideMargin && y > 2 * kBottomMargin - 1 && y < 1 - 2 * kTopMargin;
    }

    /// <summary>How many quarters of a thing are hidden. Its middle counts as two, its sides as one each.</summary>
    int CountHidden(Vector3 middle, Func<Vector3, Vector3, bool> is_between)
    {
        FindAxes(direction, out var right, out _);
        var from = eye;
        return 2 * Count(middle) + Count(middle + right * kHalfWidth) + Count(middle - right * kHalfWidth);

        int Count(Vector3 point) => is_between(from, point) ? 1 : 0;
    }
}
