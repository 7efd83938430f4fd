namespace com.tessarunvald.ui;

/// <summary>How far in front of their cameras the canvases of a game stand, in world units.</summary>
public static class CameraPlaneDistance
{
    public const double GameHUD = 20, ReplayHUD = 10, PullHUD = 6;
}
