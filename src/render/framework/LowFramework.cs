using Zarvo.Engine;

namespace com.tessarunvald.renderer.framework;

/// <summary>Draws to the screen, and lets effects use the picture before anything else is drawn over it.</summary>
public sealed class Low : Framework
{
    bool _hasDrawn;

    public static bool IsSupport() => IsSupportRenderTexture(PixelFormat.Depth);

    public override bool GetColorBuffer(out RenderTarget? colorBuffer)
    {
        colorBuffer = IsInitialized() && _hasDrawn ? Graphics.Picture : null;
        return IsInitialized();
    }

    protected override bool OnEnableFramework() => SetupDefaultCamera();
    protected override void OnDestroyFramework() { }

    protected override void BeforeRender(Camera camera)
    {
        SetProjection();
        InvokePreRenders();
    }

    protected override void AfterRender(Camera camera)
    {
        _hasDrawn = true;
        InvokePostRenders();
    }
}
