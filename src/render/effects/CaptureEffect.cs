/*
 * Records what a camera draws into a ring of small square buffers, so that the latest pictures can
 * be handed out on request. Creation makes the material and the buffers, enabling registers Record
 * with the framework, and StartCapture lets it write. IsReady, which needs both the material and
 * the buffers, guards recording and handing out. The effect destroys the buffers along with
 * itself, unless HandOver was called before.
 */
using Zarvo.Engine;

namespace com.tessarunvald.renderer.effect;

using Material = Zarvo.Engine.Material;

/// <summary>Keeps the last two seconds of a game as small square pictures.</summary>
public sealed partial class Capture : Effect
{
    public static readonly int CaptureWidth = 320, CaptureHeight = 320;

    const int kCapacityFrame = 30;

    RenderTarget[]? _recodingbuffers;
    /// <summary>The buffer that is written next. It holds the oldest picture.</summary>
    int _recoding_buffer_index;
    /// <summary>
    /// Counts the calls of Record that got past its checks, not the pictures; only multiples of
    /// kStepsPerFrame write one.
    /// </summary>
    int _recoding_frame;
    Material? _material_combine_record;
    bool _take, _support, _hasWrapped, _isHandedOver;
    Texture? _screenshotTexture;

    public bool IsSupport() => _support;

    public bool StartCapture() => SetTake(true);
    /// <summary>Stops recording. The recorded pictures stay.</summary>
    public bool StopCapture() => SetTake(false);

    /// <summary>Hands out the pictures themselves, the oldest first. Those never recorded come before all others.</summary>
    public bool CreateFrames([NotNullWhen(true)] out RenderTarget[]? frames)
    {
        // With the index at 12 this gives slots 12 to 29, then 0 to 11. Before the first wrap,
        // slots 12 to 29 are the ones never recorded.
        frames = IsReady ? [.. _recodingbuffers[_recoding_buffer_index..], .. _recodingbuffers[.._recoding_buffer_index]] : null;
        return frames != null;
    }

    /// <summary>A copy of the oldest picture that was recorded.</summary>
    public bool TakeScreenshot([NotNullWhen(true)] out Texture? texture)
    {
        // Until the ring has wrapped, slot 0 is the oldest; afterwards it is the slot that is
        // written next. ReleaseResource also destroys the last copy made here.
        texture = IsReady ? _screenshotTexture = _recodingbuffers[_hasWrapped ? _recoding_buffer_index : 0].Read() : null;
        return texture != null;
    }

    /// <summary>Lets the pictures outlive the game. Whoever took them releases them.</summary>
    public void HandOver() => _isHandedOver = true;

    /// <summary>Releases the pictures. Nothing can be recorded afterwards.</summary>
    public void ReleaseResource()
    {
        HideOverlay();
        _screenshotTexture?.Destroy();
        foreach (var buffer in _recodingbuffers ?? []) buffer.Destroy();
        _screenshotTexture = null;
        _recodingbuffers = null;
    }

    protected override bool OnAwakeEffect()
    {
        var shader = Assets.LoadNow<Shader>("tessarunvald/combine_record");
        if (shader.IsStandIn)
        {
            kx.Log.Fatal(dna.LogChannel.kCOM, "not found combine shader");
            return false;
        }
        _material_combine_record = new(shader) { DepthTest = Compare.Always, DepthWrite = false };
        return CreateRecodingBuffer();
    }

    protected override bool OnEnableEffect()
    {
        ResetRenderer();
        if (!GetFramework(out var framework)) return false;
        // Equal priorities run in the order they were added, so a dump includes the picture that
        // Record has just written. The framework ignores both while it has no camera.
        framework.AddCallbackPostRender(Record);
        framework.AddCallbackPostRender(DumpIfRequested);
        return true;
    }

    protected override void OnDestroyEffect()
    {
        HideOverlay();
        if (!_isHandedOver) ReleaseResource();
        _material_combine_record?.Destroy();
        _material_combine_record = null;
    }

    [MemberNotNullWhen(true, nameof(_recodingbuffers))]
    bool IsReady => _material_combine_record != null && _recodingbuffers != null;

    bool SetTake(bool take)
    {
        if (IsReady) _take = take;
        return IsReady;
    }

    bool CreateRecodingBuffer()
    {
        if (!GetFramework(out var framework)) return false;
        _support = renderer.framework.Framework.GetSupportedRenderTextureFormat(out var format, PixelFormat.Colour);
        if (!_support) return false;
        var buffers = new RenderTarget[kCapacityFrame];
        for (var i = 0; i < buffers.Length; i++)
        {
            // The argument true keeps the buffer off the framework's own list, so that pictures
            // handed over survive its destruction.
            if (!framework.CreateRenderTexture(CaptureWidth, CaptureHeight, 0, format, true, out var buffer)) return false;
            buffers[i] = buffer;
        }
        // Set only when all 30 exist, so IsReady never lets a half-filled array through.
        _recodingbuffers = buffers;
        return true;
    }

    void Record()
    {
        if (!IsReady) return;
        if (_recoding_frame % gpu.GifEncoder.kStepsPerFrame == 0)
        {
            // Returning before the counter moves keeps it on a multiple, so the next call tries
            // again at once instead of waiting a whole interval.
            if (!_take || !GetFramework(out var framework) || !framework.GetColorBuffer(out var color) || color == null) return;
            Graphics.Target = _recodingbuffers[_recoding_buffer_index];
            _material_combine_record!.Texture = color;
            Graphics.DrawQuad(_material_combine_record, new(-1, -1, 2, 2), MiddleSquare(color.Width, color.Height));
            _recoding_buffer_index = (_recoding_buffer_index + 1) % kCapacityFrame;
            _hasWrapped |= _recoding_buffer_index == 0;
        }
        _recoding_frame++;
    }

    /// <summary>The largest square in the middle of a picture, in coordinates from 0 to 1.</summary>
    public static Rectangle MiddleSquare(float width, float height)
    {
        // A picture of 400 by 200 gives across 0.5 and up 1, thus the rectangle (0.25, 0, 0.5, 1).
        float across = Math.Min(1, height / width), up = Math.Min(1, width / height);
        return new(0.5f - 0.5f * across, 0.5f - 0.5f * up, across, up);
    }
}
