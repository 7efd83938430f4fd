/*
 * Serves the reference size of the layout from two constants, width by height for portrait and the
 * same two swapped for landscape, so 640 by 1136 becomes 1136 by 640.
 */
using Zarvo.Engine;

namespace gpu;

/// <summary>The screens for which the interface is laid out.</summary>
public static class Display
{
    public static uint GetPortraitReferenceResolutionWidth() => Application.kScreenWidth;
    public static uint GetPortraitReferenceResolutionHeight() => Application.kScreenHeight;
    public static uint GetLandscapeReferenceResolutionWidth() => Application.kScreenHeight;
    public static uint GetLandscapeReferenceResolutionHeight() => Application.kScreenWidth;
    public static Vec2 GetPortraitReferenceResolution() => new(Application.kScreenWidth, Application.kScreenHeight);
    public static Vec2 GetLandscapeReferenceResolution() => new(Application.kScreenHeight, Application.kScreenWidth);
}

public static class Application
{
    /// <summary>
    /// The uint getters take this without a cast only because it is a constant that isn't negative.
    /// </summary>
    public const int kScreenWidth = 640;
    public const int kScreenHeight = 1136;
}
