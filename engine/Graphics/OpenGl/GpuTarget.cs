/*
 * Holds the texture, buffers and framebuffers behind a render target. Drawing goes through Frame,
 * which makes and keeps one framebuffer for each combination of depth sources, while reading and
 * showing go through Resolved. With several samples these are different images: the device calls
 * Changed whenever it binds the target for drawing, and Resolved copies the samples into the
 * texture only if that has happened since the last copy. With one sample both use the same texture
 * and no copy is needed.
 */
using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>
/// A render target on the graphics card. With several samples for each pixel, drawing goes to a separate buffer, whose pixels are averaged
/// into the texture when that is read or shown.
/// </summary>
sealed class GpuTarget : GpuTexture
{
    const InternalFormat DepthFormat = InternalFormat.Depth24Stencil8;

    readonly uint samples, width, height;
    readonly bool isDepth;
    /// <summary>
    /// Zero in buffer means that drawing goes straight to the texture, and zero in depth that the
    /// target has no depth of its own. The framebuffer textureFrame holds only the texture.
    /// </summary>
    readonly uint buffer, depth, textureFrame;
    /// <summary>
    /// The list is searched from front to back. It also refers to the depth targets, which keeps
    /// them from being finalized while this target is in use.
    /// </summary>
    readonly List<(GpuTarget? Depth, bool IsOwn, uint Frame)> frames = [];
    bool isResolved = true;

    public GpuTarget(OpenGlDevice device, RenderTarget target) : base(device)
    {
        var gl = device.Gl;
        width = (uint)target.Width;
        height = (uint)target.Height;
        isDepth = target.Format == PixelFormat.Depth;
        // The card may offer fewer samples than the target asks for.
        samples = (uint)Math.Min(target.Samples, device.MaxSamples);

        gl.BindTexture(TextureTarget.Texture2D, Id);
        if (isDepth)
            gl.TexImage2D(TextureTarget.Texture2D, 0, DepthFormat, width, height, 0,
                GLEnum.DepthStencil, GLEnum.UnsignedInt248, ReadOnlySpan<uint>.Empty);
        else
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, width, height, 0,
                GLEnum.Rgba, GLEnum.UnsignedByte, ReadOnlySpan<byte>.Empty);
        // The texture must still be bound here, as the look is stored in the bound texture.
        SetLook(gl, target);

        textureFrame = gl.GenFramebuffer();
        device.Bind(textureFrame);
        gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, Attachment, TextureTarget.Texture2D, Id, 0);
        if (samples > 1) buffer = NewBuffer(gl, isDepth ? DepthFormat : InternalFormat.Rgba8);
        if (target.DepthBits > 0 && !isDepth) depth = NewBuffer(gl, DepthFormat);
        // Frame needs the texture and both buffers, so it comes after them. New storage has
        // undefined contents, hence the clearing, and Changed then makes the first Resolved carry
        // the cleared samples into the texture.
        device.Bind(Frame(gl, null, isOwn: false));
        device.ClearAll();
        Changed();
    }

    public uint Width => width;
    public uint Height => height;

    FramebufferAttachment Attachment => isDepth ? FramebufferAttachment.DepthStencilAttachment : FramebufferAttachment.ColorAttachment0;

    /// <summary>
    /// With one sample the texture is what was drawn into, so it is never out of date.
    /// </summary>
    public void Changed() => isResolved = samples == 1;

    /// <summary>The framebuffer for drawing into this target, with its own depth, that of another target, or the second depth buffer.</summary>
    public uint Frame(GL gl, GpuTarget? depthFrom, bool isOwn)
    {
        foreach (var known in frames)
            if (known.Depth == depthFrom && known.IsOwn == isOwn) return known.Frame;

        var frame = gl.GenFramebuffer();
        Device.Bind(frame);
        Attach(gl, Attachment);
        // Depth is chosen in this order: the second buffer, a fitting depth target, this target's
        // own buffer, none. GL needs the same number of samples in all attachments, so a target of
        // 800 × 600 with 4 samples takes only a depth target with exactly these numbers. The
        // warning appears only when nothing else is left.
        if (!isDepth)
        {
            if (isOwn) AttachBuffer(gl, FramebufferAttachment.DepthStencilAttachment, Device.OwnDepth(width, height, samples));
            else if (depthFrom is not null && (depthFrom.width, depthFrom.height, depthFrom.samples) == (width, height, samples))
                depthFrom.Attach(gl, FramebufferAttachment.DepthStencilAttachment);
            else if (depth != 0) AttachBuffer(gl, FramebufferAttachment.DepthStencilAttachment, depth);
            else if (depthFrom is not null)
                Log.Warning(
                    $"A camera's depth target has {depthFrom.width} × {depthFrom.height} pixels with {depthFrom.samples} samples, "
                    + $"its colour target {width} × {height} with {samples}.");
        }
        else
        {
            // Without a colour attachment there is nothing to write colours to or read them from.
            gl.DrawBuffer(DrawBufferMode.None);
            gl.ReadBuffer(ReadBufferMode.None);
        }
        var status = gl.CheckFramebufferStatus(FramebufferTarget.Framebuffer);
        if (status != GLEnum.FramebufferComplete) Log.Error($"A render target of {width} × {height} pixels is {status}.");
        frames.Add((depthFrom, isOwn, frame));
        return frame;
    }

    /// <summary>A framebuffer to read from, with one sample for each pixel.</summary>
    public uint Resolved(GL gl)
    {
        if (!isResolved)
        {
            // Frame may bind a new framebuffer itself. It runs as an argument, and so before
            // BindForCopy sets both ends of the copy.
            Device.BindForCopy(Frame(gl, null, isOwn: false), textureFrame);
            // Copies obey the scissor, which would limit them to the last viewport. The device
            // expects it to be on again afterwards.
            gl.Disable(EnableCap.ScissorTest);
            gl.BlitFramebuffer(
                0, 0, (int)width, (int)height, 0, 0, (int)width, (int)height,
                isDepth ? ClearBufferMask.DepthBufferBit : ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
            gl.Enable(EnableCap.ScissorTest);
            isResolved = true;
        }
        return textureFrame;
    }

    public override void Bind(GL gl, Texture texture)
    {
        // Nothing is uploaded here, because the pixels come from drawing. The device calls
        // Resolved before this.
        gl.BindTexture(TextureTarget.Texture2D, Id);
        SetLook(gl, texture);
    }

    internal override void Free(GL gl)
    {
        // Framebuffers are not freed along with what is attached to them, so each is deleted by
        // itself.
        foreach (var (_, _, frame) in frames) gl.DeleteFramebuffer(frame);
        gl.DeleteFramebuffer(textureFrame);
        if (buffer != 0) gl.DeleteRenderbuffer(buffer);
        if (depth != 0) gl.DeleteRenderbuffer(depth);
        base.Free(gl);
    }

    void Attach(GL gl, FramebufferAttachment place)
    {
        if (buffer != 0) AttachBuffer(gl, place, buffer);
        else gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, place, TextureTarget.Texture2D, Id, 0);
    }

    static void AttachBuffer(GL gl, FramebufferAttachment place, uint id) =>
        gl.FramebufferRenderbuffer(FramebufferTarget.Framebuffer, place, RenderbufferTarget.Renderbuffer, id);

    uint NewBuffer(GL gl, InternalFormat format) => NewBuffer(gl, format, width, height, samples);

    public static uint NewBuffer(GL gl, InternalFormat format, uint width, uint height, uint samples)
    {
        var id = gl.GenRenderbuffer();
        gl.BindRenderbuffer(RenderbufferTarget.Renderbuffer, id);
        // Zero samples ask for ordinary storage.
        gl.RenderbufferStorageMultisample(RenderbufferTarget.Renderbuffer, samples > 1 ? samples : 0, format, width, height);
        return id;
    }
}
