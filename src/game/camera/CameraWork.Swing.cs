using kx.core.math;

namespace com.tessarunvald.game;

// A move that takes its time. The view goes round a point, about the up axis and the shorter way, so that this point stays in the picture.
// An arc between two directions would dive over it.

public abstract partial class CameraWork
{
    Transform swing_start_;
    Vector3 swing_center_;
    double swing_time_, swing_passed_;

    protected bool IsSwinging => swing_passed_ < swing_time_;

    /// <summary>Lets the shown pose reach the goal in so many seconds. It starts and ends slowly, and follows a goal that moves meanwhile.</summary>
    /// <param name="center">The point to go round.</param>
    protected void SwingToGoal(Vector3 center, double seconds)
    {
        swing_start_ = active_;
        swing_center_ = center;
        swing_time_ = seconds;
        swing_passed_ = 0;
    }

    void Swing(double time_step)
    {
        swing_passed_ = Math.Min(swing_passed_ + time_step, swing_time_);
        if (!IsSwinging)
        {
            active_ = target_;
            return;
        }
        var part = swing_passed_ / swing_time_;
        var share = part * part * (3 - 2 * part);
        var start = Heading(swing_start_.direction);
        var end = Heading(target_.direction);
        var heading = start + Math.IEEERemainder(end - start, 2 * Scalar.kPI) * share;
        var tilt = Scalar.Linear(Scalar.Asin(-swing_start_.direction.y), Scalar.Asin(-target_.direction.y), share);
        // Where the middle of the picture lies from the centre, as seen by the camera.
        var from = Rotate(swing_start_.target - swing_center_, Vector3.up, -start);
        var to = Rotate(target_.target - swing_center_, Vector3.up, -end);
        Vector3.Lerp(from, to, share, out var offset);

        active_.target = swing_center_ + Rotate(offset, Vector3.up, heading);
        active_.direction = Rotate(new(0, -Scalar.Sin(tilt), Scalar.Cos(tilt)), Vector3.up, heading);
        active_.target_to_camera_distance = Scalar.Linear(swing_start_.target_to_camera_distance, target_.target_to_camera_distance, share);
    }

    static double Heading(Vector3 direction) => Scalar.Atan2(direction.x, direction.z);
}
