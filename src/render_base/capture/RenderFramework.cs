/*
 * Steps through an array of render targets, one for each draw of its camera, and changes them in
 * place. RequestCapture arms it, BeforeRender aims the camera at the current frame, and
 * AfterRender moves on to the next or ends the capture and calls back.
 */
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

    /// <summary>
    /// The array must not be empty, because BeforeRender takes entry 0 at the first draw.
    /// </summary>
    public void RequestCapture(RenderTarget[] sourceRenderTextures)
    {
        _sourceRenderTextures = sourceRenderTextures;
        _writeRenderTextureIndex = 0;
        _requestedCapture = true;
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
        camera.Background = Colour.Clear;
        camera.IsParallel = false;
        camera.Near = 1;
        camera.Far = 100;
        camera.FieldOfView = 30;
        // Clearing would wipe the recorded picture before the overlay is drawn on it.
        camera.Clear = CameraClear.Nothing;
        camera.Depth = 0;
        return SetCameraLayer(gpu.Layers.offscreen);
    }

    protected override void OnDestroyFramework()
    {
        CompletedRenderCallback = null;
        _sourceRenderTextures = [];
        _depthTarget = null;
    }

    protected override void BeforeRender(Camera camera)
    {
        if (!_requestedCapture) return;
        var frame = _sourceRenderTextures[_writeRenderTextureIndex];
        // One depth target serves all frames, so they must share the size of the first.
        if (_depthTarget == null) CreateRenderTexture(frame.Width, frame.Height, 24, PixelFormat.Depth, out _depthTarget);
        camera.Target = frame;
        camera.DepthTarget = _depthTarget;
    }

    protected override void AfterRender(Camera camera)
    {
        // With three frames, indices 1 and 2 return here and 3 ends the capture. The flag must
        // fall then, or the next BeforeRender would read past the array.
        if (!_requestedCapture || ++_writeRenderTextureIndex < _sourceRenderTextures.Length) return;
        _requestedCapture = false;
        camera.Target = null;
        camera.DepthTarget = null;
        camera.Enabled = false;
        Enabled = false;
        CompletedRenderCallback?.Invoke();
    }
}
