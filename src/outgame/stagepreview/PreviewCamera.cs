using Zarvo.Engine;

namespace com.outgame.stagepreview;

/// <summary>Frames and zooms a camera that looks down at a course at the origin.</summary>
public static class PreviewCamera
{
    /// <summary>The nearest zoom, as a part of the framed distance.</summary>
    const float NearestZoom = 0.25f;

    /// <summary>The position from which so many units fill the width of the screen.</summary>
    /// <param name="camera_angle_x">Degrees downwards.</param>
    /// <param name="stage_offset_height_rate">How far the course stands above the middle, in halves of the screen's height.</param>
    public static Vec3 CalculateCameraTransform(Camera camera, float frustum_width, float camera_angle_x, float stage_offset_height_rate)
    {
        var halfHeight = frustum_width / MathF.Max(camera.Aspect, 0.0001f) * 0.5f;
        var distance = halfHeight / MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        return LookingDown(camera_angle_x) * new Vec3(0, 0, -distance) - Vec3.Up * (halfHeight * stage_offset_height_rate);
    }

    public static Quaternion LookingDown(float degrees) => Quaternion.About(Vec3.Right, degrees);

    /// <summary>Moves towards the origin by a part of the way, unless that leads beyond the framed position or too near.</summary>
    public static void Zoom(Camera camera, Vec3 framed, float delta_scale)
    {
        var candidate = camera.Node.Position * (1 - delta_scale);
        var (distance, farthest) = (Vec3.Distance(candidate, Vec3.Zero), Vec3.Distance(framed, Vec3.Zero));
        if (distance > NearestZoom * farthest && distance < farthest) camera.Node.Position = candidate;
    }
}
