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

    /// <summary>Moves the camera, without turning it, to where a model just fits into a part of its picture.</summary>
    /// <param name="part">Fractions of the picture, from the bottom left.</param>
    public static void Fit(Camera camera, Node model, Rectangle part)
    {
        var toCamera = camera.Node.Rotation.Inverse;
        var halfHeight = MathF.Tan(float.DegreesToRadians(camera.FieldOfView / 2));
        var halfWidth = halfHeight * camera.Aspect;
        // How fast each side of the part leads away from the line of sight.
        var left = (2 * part.X - 1) * halfWidth;
        var right = (2 * part.Max.X - 1) * halfWidth;
        var bottom = (2 * part.Y - 1) * halfHeight;
        var top = (2 * part.Max.Y - 1) * halfHeight;
        // How far the model reaches beyond each side if the camera is at the origin.
        var overLeft = float.MinValue;
        var overRight = float.MinValue;
        var overBottom = float.MinValue;
        var overTop = float.MinValue;
        foreach (var drawer in model.All<MeshDrawer>())
        {
            if (drawer.Mesh == null) continue;
            var toWorld = drawer.Node.ToWorld;
            foreach (var point in drawer.Mesh.Positions)
            {
                var seen = toCamera * toWorld.Point(point);
                overLeft = MathF.Max(overLeft, left * seen.Z - seen.X);
                overRight = MathF.Max(overRight, seen.X - right * seen.Z);
                overBottom = MathF.Max(overBottom, bottom * seen.Z - seen.Y);
                overTop = MathF.Max(overTop, seen.Y - top * seen.Z);
            }
        }
        if (overLeft == float.MinValue) return;
        var distance = MathF.Max((overLeft + overRight) / (right - left), (overBottom + overTop) / (top - bottom));
        camera.Node.Position = camera.Node.Rotation * new Vec3(
            (overRight - overLeft - (left + right) * distance) / 2, (overTop - overBottom - (bottom + top) * distance) / 2, -distance);
    }

    public static Quaternion LookingDown(float degrees) => Quaternion.About(Vec3.Right, degrees);

    /// <summary>Moves towards the origin by a part of the way, unless that leads beyond the framed position or too near.</summary>
    public static void Zoom(Camera camera, Vec3 framed, float delta_scale)
    {
        var candidate = camera.Node.Position * (1 - delta_scale);
        var distance = Vec3.Distance(candidate, Vec3.Zero);
        var farthest = Vec3.Distance(framed, Vec3.Zero);
        if (distance > NearestZoom * farthest && distance < farthest) camera.Node.Position = candidate;
    }
}
