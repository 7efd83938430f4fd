using kx.core.math;
using Screen = Zarvo.Engine.Screen;

namespace com.tessarunvald.game;

/// <summary>
/// From where to look at a ball that is to be shot at a target: from behind the ball, with the target before it, and with room below it
/// for a full pull. Where something would hide one of the two, the view is from beside or above.
/// </summary>
/// <param name="target">The point in the middle of the picture, at the height of the ball.</param>
/// <param name="direction">From the camera to that point; of length 1.</param>
/// <param name="detour">How much worse the view is than a clear one straight from behind, which is 0.</param>
public readonly record struct AimView(Vector3 target, Vector3 direction, double distance, int detour = 0)
{
    /// <summary>What lies below the ball, in units of the screen: a full pull, the edge at which it is called off, and the finger.</summary>
    const double kPullRoom = 300;
    /// <summary>The margins in which a target counts as hidden, as shares of the screen.</summary>
    const double kSideMargin = 0.07, kBottomMargin = 0.2;
    /// <summary>How far the counters reach from the top, in units of the screen.</summary>
    const double kCounters = 160;
    /// <summary>Up to where they stand in a wide screen, from the left and from the right, as shares of it. An upright one they cross.</summary>
    const double kLeftCounters = 0.36, kRightCounters = 0.14;
    /// <summary>By how many degrees the camera looks down, and how far it goes aside and up to see past something.</summary>
    const int kTilt = 28, kTiltStep = 8, kMostTiltSteps = 7, kTurnStep = 10, kMostTurnSteps = 8;
    /// <summary>How much worse than a step up it is to go aside by two steps or more, so that the target stands far beside the middle.</summary>
    const int kFarAside = 4;
    /// <summary>By how much the camera goes back at a time until it sees the target, and how much is as bad as a step aside or up.</summary>
    const double kDistanceStep = 3, kDistanceForStep = 6;
    /// <summary>How many steps aside or up it is worth to have the target in the picture.</summary>
    const int kBeyondPicture = 40;
    /// <summary>How far above its place a ring has its middle and its top.</summary>
    const double kMiddleOfTarget = 0.3, kTopOfTarget = 1.2;
    /// <summary>How far from its middle a ball or a ring is looked for.</summary>
    const double kHalfSize = 0.35;

    /// <summary>The turns and tilts to try, in degrees. A view straight from behind comes first, and the one farthest from it last.</summary>
    static readonly (double Turn, double Tilt, int Steps)[] kPlaces =
    [
        .. from turn in Enumerable.Range(-kMostTurnSteps, 2 * kMostTurnSteps + 1)
           from tilt in Enumerable.Range(0, kMostTiltSteps + 1)
           let steps = Math.Abs(turn) + tilt + (Math.Abs(turn) > 1 ? kFarAside : 0)
           orderby steps, Math.Abs(turn)
           select (Scalar.Radians(turn * kTurnStep), Scalar.Radians(kTilt + tilt * kTiltStep), steps),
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

            var detour = steps + (int)((view.distance - near) / kDistanceForStep) + (view.Shows(goal, lens) ? 0 : kBeyondPicture);
            if (detour < best.detour) detour += view.CostOfHidden(ball, is_between);
            if (detour < best.detour) detour += view.CostOfHidden(goal + Vector3.up * kMiddleOfTarget, is_between);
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

    /// <summary>Whether a target is in the picture, and not under the counters.</summary>
    bool Shows(Vector3 place, double lens)
    {
        FindAxes(direction, out var right, out var up);
        var way = place - eye;
        var depth = Vector3.Dot(way, direction);
        // Units of the screen for each unit of the world, as far away as the place.
        var scale = Screen.Height / (2 * depth * lens);
        var x = Screen.Width / 2 + Vector3.Dot(way, right) * scale;
        var y = Screen.Height / 2 - Vector3.Dot(way, up) * scale;
        var isBetweenCounters = Screen.Width > Screen.Height && x > kLeftCounters * Screen.Width && x < (1 - kRightCounters) * Screen.Width;
        return depth > 0 && x > kSideMargin * Screen.Width && x < (1 - kSideMargin) * Screen.Width
            && y < (1 - kBottomMargin) * Screen.Height && y - kTopOfTarget * scale > (isBetweenCounters ? 0 : kCounters);
    }

    /// <summary>
    /// How many steps aside or up it is worth to see all of a thing: the square of how many of its quarters are hidden. The quarters are the
    /// upper one, the lower one, and those beside its middle.
    /// </summary>
    int CostOfHidden(Vector3 middle, Func<Vector3, Vector3, bool> is_between)
    {
        FindAxes(direction, out var right, out var up);
        var from = eye;
        ReadOnlySpan<Vector3> quarters = [up, -up, right, -right];
        var hidden = 0;
        foreach (var side in quarters)
            if (is_between(from, middle + side * kHalfSize)) hidden++;
        return hidden * hidden;
    }
}
