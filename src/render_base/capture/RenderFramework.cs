using com.tessarunvald.renderer.framework;
using Zarvo.Engine;

namespace com.capture;

/// <summary>Draws the overlay over recorded frames, one frame each time that its camera draws.</summary>
public sealed class RenderFramework : Framework
{
    RenderTarget? _depthTarget;
    RenderTarget[] _sourceRenderTextures = [];
    int _writeRenderTextureIndex;
    bool _requestedCapture;

    public Action? CompletedRenderCallback { get; set; }

    public void RequestCapture(RenderTarget[] sourceRenderTextures)
    {
        (_sourceRenderTextures, _writeRenderTextureIndex, _requestedCapture) = (sourceRenderTextures, 0, true);
        Enabled = true;
    }

    public override bool GetColorBuffer(out RenderTarget? colorBuffer)
    {
        colorBuffer = null;
        return false;
    }

    protected override bool OnEnableFramework()
    {
        if (!GetCamera(out var camera)) return false;
        (camera.Background, camera.IsParallel, camera.Near, camera.Far, camera.FieldOfView) = (Colour.Clear, false, 1, 100, 30);
        (camera.Clear, camera.Depth) = (CameraClear.Nothing, 0);
        return SetCameraLayer(gpu.Layers.offscreen);
    }

    protected override void OnDestroyFramework() => (CompletedRenderCallback, _sourceRenderTextures, _depthTarget) = (null, [], null);

    protected override void BeforeRender(Camera camera)
    {
        if (!_requestedCapture) return;
        var frame = _sourceRenderTextures[_writeRenderTextureIndex];
        if (_depthTarget == null) CreateRenderTexture(frame.Width, frame.Height, 24, PixelFormat.Depth, out _depthTarget);
        (camera.Target, camera.DepthTarget) = (frame, _depthTarget);
    }

    protected override void AfterRender(Camera camera)
    {
        if (!_requestedCapture || ++_writeRenderTextureIndex < _sourceRenderTextures.Length) return;
        _requestedCapture = false;
        (camera.Target, camera.DepthTarget, camera.Enabled) = (null, null, false);
        Enabled = false;
        CompletedRenderCallback?.Invoke();
    }
}
