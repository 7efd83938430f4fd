using Zarvo.Engine;

namespace com.tessarunvald.renderer.framework;

using Material = Zarvo.Engine.Material;

/// <summary>
/// Draws into buffers of its own, as large as the screen, and then copies the result to the screen. Effects can use the buffers before.
/// </summary>
public sealed class Low : Framework
{
    public const int kColorBufferIndex = 0;
    public const int kDepthBufferIndex = 1;

    const float kResolutionScale = 1;

    readonly RenderTarget?[] _gbuffers = new RenderTarget?[2];
    Material? _material_combine;

    public static bool IsSupport() => IsSupportRenderTexture(PixelFormat.Depth);

    public override bool GetColorBuffer(out RenderTarget? colorBuffer)
    {
        colorBuffer = IsInitialized() ? _gbuffers[kColorBufferIndex] : null;
        return IsInitialized();
    }

    protected override void OnCreated()
    {
        var shader = Assets.LoadNow<Shader>("tessarunvald/combine");
        if (shader.IsStandIn) kx.Log.Fatal(dna.LogChannel.kCOM, "not found combine shader");
        else _material_combine = new(shader) { DepthTest = Compare.Always, DepthWrite = false };
    }

    protected override bool OnEnableFramework() => SetupDefaultCamera();

    protected override void OnDestroyFramework()
    {
        ReleaseBuffers();
        _material_combine?.Destroy();
        _material_combine = null;
    }

    protected override void BeforeRender(Camera camera)
    {
        if (_material_combine == null || !PrepareBuffers()) return;
        camera.Target = _gbuffers[kColorBufferIndex];
        camera.DepthTarget = _gbuffers[kDepthBufferIndex];
        InvokePreRenders();
    }

    protected override void AfterRender(Camera camera)
    {
        InvokePostRenders();
        if (_material_combine == null || _gbuffers[kColorBufferIndex] is not { } color) return;
        Graphics.Target = null;
        _material_combine.Texture = color;
        Graphics.DrawQuad(_material_combine, new(-1, -1, 2, 2), Rectangle.Unit);
    }

    bool PrepareBuffers()
    {
        int width = (int)(Screen.RealWidth * kResolutionScale), height = (int)(Screen.RealHeight * kResolutionScale);
        if (_gbuffers[kColorBufferIndex] is { } color && (color.Width, color.Height) == (width, height)) return true;
        ReleaseBuffers();
        if (!GetSupportedRenderTextureFormat(out var format, PixelFormat.Colour)) return false;
        // As many samples as the screen has, or every edge of the course shows steps.
        var samples = Screen.Samples;
        if (!CreateRenderTexture(width, height, 0, format, false, out _gbuffers[kColorBufferIndex], samples) ||
            !CreateRenderTexture(width, height, 24, PixelFormat.Depth, false, out _gbuffers[kDepthBufferIndex], samples))
        {
            ReleaseBuffers();
            return false;
        }
        SetProjection();
        return true;
    }

    void ReleaseBuffers()
    {
        if (GetCamera(out var camera))
        {
            camera.Target = null;
            camera.DepthTarget = null;
        }
        foreach (ref var buffer in _gbuffers.AsSpan())
        {
            ReleaseRenderTexture(buffer);
            buffer = null;
        }
    }
}
