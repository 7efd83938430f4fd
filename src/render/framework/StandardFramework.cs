/*
 * Sets up the default camera and projection for drawing straight to the screen, and answers each
 * request for a colour buffer with null and false.
 */
using Zarvo.Engine;

namespace com.tessarunvald.renderer.framework;

/// <summary>Draws straight to the screen.</summary>
public sealed class Standard : Framework
{
    public static bool IsSupport() => true;

    public override bool GetColorBuffer(out RenderTarget? colorBuffer)
    {
        colorBuffer = null;
        return false;
    }

    protected override bool OnEnableFramework() => SetupDefaultCamera();
    protected override void OnDestroyFramework() { }
    protected override void BeforeRender(Camera camera) => SetProjection();
}
