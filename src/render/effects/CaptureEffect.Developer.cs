using Zarvo.Engine;

namespace com.tessarunvald.renderer.effect;

// Two switches for looking at the recording. The game never sets them: do it in a debugger or in a test.
public sealed partial class Capture
{
    const int kOverlayColumns = 8, kOverlayOrder = 11000;
    const float kOverlayScale = 0.1f;

    /// <summary>Writes the recording to "capture.gif" in the cache folder after the next frame, and switches itself off.</summary>
    public bool _enable_capture;
    /// <summary>Shows the recorded pictures, slot by slot, in the top left corner of the screen.</summary>
    public bool _show;

    Node? _overlay;

    protected override void LateStep()
    {
        if (!_show || !IsReady) HideOverlay();
        else _overlay ??= CreateOverlay(_recodingbuffers);
    }

    static Node CreateOverlay(RenderTarget[] pictures)
    {
        var overlay = World.Add(new RectNode("capture_overlay"));
        overlay.Add(new Canvas { Order = kOverlayOrder });
        Vec2 topLeft = new(0, 1), size = new(CaptureWidth * kOverlayScale, CaptureHeight * kOverlayScale);
        for (var i = 0; i < pictures.Length; i++)
        {
            var (row, column) = Math.DivRem(i, kOverlayColumns);
            var cell = new RectNode($"slot{i}", size.X, size.Y)
            {
                AnchorMin = topLeft, AnchorMax = topLeft, Pivot = topLeft, Anchored = new(column * size.X, -row * size.Y),
            };
            cell.SetParent(overlay, keepWorld: false);
            cell.Add(new TextureImage { Texture = pictures[i], TakesTouches = false });
        }
        return overlay;
    }

    void HideOverlay()
    {
        _overlay?.Destroy();
        _overlay = null;
    }

    void DumpIfRequested()
    {
        if (!_enable_capture) return;
        _enable_capture = false;
        if (!CreateFrames(out var frames)) return;
        // The encoder takes several steps, in which recording goes on, so it gets copies.
        var copies = Array.ConvertAll(frames, frame => frame.Read());
        var path = kx.core.Path.GetRootPath(kx.core.Path.PathType.eTemporaryCache) + "capture.gif";
        new gpu.GifEncoder().RenderTextureToGif(copies, (success, bytes) =>
        {
            foreach (var copy in copies) copy.Destroy();
            if (success) Files.Write(path, bytes!);
            else kx.Log.Error(dna.LogChannel.kCOM, $"{path} could not be encoded");
        });
    }
}
