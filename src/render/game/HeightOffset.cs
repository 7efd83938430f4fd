namespace com.tessarunvald.renderer;

/// <summary>How far above the ground the things lie that are painted on it, so that none shows through another.</summary>
public static class HeightOffset
{
    public const double kWay = 0.006f;
    public const double kGuideObstacle = 0.009f;
    public const double kCup = 0.012f;
    public const double kGuideArrow = 0.015f;
}
