/*
 * Carries out the engine's drawing on an OpenGL context. Begin frees forgotten objects and
 * prepares the picture, SetTarget chooses where to draw, the Draw methods each set up and issue
 * their calls, and End brings the picture to the window or, when hidden, waits for the previous
 * one. Much GL state outlives a call, so the order within each draw matters: geometry, places,
 * program and material, then the target last. Other objects call Bind, BindForCopy and ClearAll,
 * so that the field for the bound framebuffer stays right.
 */
using System.Collections.Concurrent;
using System.Runtime.InteropServices;
using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>Draws with OpenGL 4.1 or newer.</summary>
sealed unsafe class OpenGlDevice : GraphicsDevice
{
    /// <summary>
    /// Each bone takes three rows of 16 bytes, so the buffer has 256 * 3 * 16 = 12288 bytes, within
    /// the 16384 that OpenGL guarantees for a uniform block.
    /// </summary>
    const int MaxBones = 256;

    /// <summary>
    /// The order is smallest X, smallest Y, largest X, largest Y, as in the clip area that Use
    /// builds.
    /// </summary>
    static readonly Vec4 everywhere = new(-1e9f, -1e9f, 1e9f, 1e9f);

    /// <summary>
    /// Finalizers run on a thread without a GL context, so they only queue objects here. Begin and
    /// Dispose do the freeing.
    /// </summary>
    readonly ConcurrentQueue<GpuObject> forgotten = new();
    readonly Dictionary<(uint, uint, uint), uint> ownDepths = [];
    /// <summary>
    /// The magenta material stands in for those whose shader fails, so its own shader has to
    /// compile.
    /// </summary>
    readonly Material ui = new(Shader.Flat) { Blend = Blend.Alpha }, broken = new(Shader.Flat) { Colour = new(1, 0, 1) };
    readonly uint places, skeleton;
    readonly float widestLine;
    readonly bool isShown;
    readonly GpuTriangles stream;
    readonly Surround surround;
    readonly Vec4[] boneRows = new Vec4[MaxBones * 3];

    GpuTarget target = null!;
    GpuTarget? depthFrom;
    (int X, int Y, uint Width, uint Height) viewport;
    /// <summary>
    /// The framebuffer bound for both drawing and reading; MaxValue when the two differ.
    /// </summary>
    uint bound;
    int streamed;
    /// <summary>
    /// The fence behind the previous hidden picture, or 0 before the first.
    /// </summary>
    nint lastPicture;

    public OpenGlDevice(Func<string, nint> find, int? samples, bool isShown) : base(samples ?? UsualSamples)
    {
        this.isShown = isShown;
        Gl = GL.GetApi(find);
        Gl.GetInteger(GLEnum.MaxSamples, out int most);
        MaxSamples = Math.Max(1, most);
        // Without a graphics card four samples double the time of a picture. Pictures that nobody watches may take that time.
        var isSoftware = Gl.GetStringS(StringName.Renderer) is { } name && (name.Contains("llvmpipe") || name.Contains("softpipe"));
        // The clamp also limits an explicit request: where the card allows 8 samples, 16 become 8
        // and 0 becomes 1.
        Samples = Math.Clamp(samples ?? (isSoftware && isShown ? 1 : UsualSamples), 1, MaxSamples);
        Name = Gl.GetStringS(StringName.Renderer) ?? "OpenGL";

        KeepMemory();
        places = Gl.GenBuffer();
        skeleton = Gl.GenBuffer();
        Gl.BindBuffer(BufferTargetARB.UniformBuffer, skeleton);
        Gl.BufferData(BufferTargetARB.UniformBuffer, MaxBones * 3 * 16, null, BufferUsageARB.DynamicDraw);
        // Binding 0 is the one to which each GpuProgram ties its Skeleton block.
        Gl.BindBufferBase(BufferTargetARB.UniformBuffer, 0, skeleton);
        stream = new(this);
        surround = new(this);

        Span<float> widths = stackalloc float[2];
        Gl.GetFloat(GLEnum.SmoothLineWidthRange, widths);
        // On macOS lines stay one pixel wide, whatever range the driver reports.
        widestLine = OperatingSystem.IsMacOS() ? 1 : Math.Max(1, widths[1]);

        // The scissor stays on so that Clear touches only the viewport. Code that needs the whole
        // image turns it off and then on again.
        Gl.Enable(EnableCap.ScissorTest);
        Gl.Enable(EnableCap.DepthTest);
        // Some drivers clip whenever a shader writes clip distances, so clipping is always on. Where nothing is to be clipped the area is
        // huge.
        for (var i = 0; i < 4; i++) Gl.Enable(EnableCap.ClipDistance0 + i);
        Gl.FrontFace(FrontFaceDirection.CW);
        // The values for meshes without colours and without bones.
        Gl.VertexAttrib4(3, 1f, 1f, 1f, 1f);
        Gl.VertexAttribI4(4, 0, 0, 0, 0);
        // This creates the target of the picture, which needs Gl and MaxSamples, so it comes after
        // them.
        SetTarget(null, null, Rectangle.Unit);
    }

    public GL Gl { get; }
    public int MaxSamples { get; }
    public float Seconds { get; private set; }
    public override bool CanDraw => true;
    public override string Name { get; }

    public override void Begin()
    {
        while (forgotten.TryDequeue(out var item)) item.Free(Gl);
        Seconds = (float)Time.Now;
        Calls = 0;
        // The base may replace the picture, for example at another size. The shared depth buffers
        // belonged to the old size and are then dropped.
        var before = Picture;
        base.Begin();
        if (before != Picture)
        {
            foreach (var buffer in ownDepths.Values) Gl.DeleteRenderbuffer(buffer);
            ownDepths.Clear();
        }
        // Points and lines look equally thick at every size of the window, where the driver can do that.
        var pixel = Picture.Height / (float)Screen.Height;
        Gl.PointSize(6 * pixel);
        Gl.LineWidth(Math.Clamp(2 * pixel, 1, widestLine));
        SetTarget(null, null, Rectangle.Unit);
        Clear(Colour.Black, depth: true);
    }

    public override void End()
    {
        if (!isShown)
        {
            WaitForLastPicture();
            CheckErrors();
            return;
        }
        var frame = Screen.Frame;
        var picture = Of(Picture).Resolved(Gl);
        // The last draw leaves its viewport's scissor and its material's colour mask behind, and
        // both would cut into what is written to the window.
        Gl.Disable(EnableCap.ScissorTest);
        Gl.ColorMask(true, true, true, true);
        surround.Draw(Picture, picture, Screen.WindowSize, frame);
        // Framebuffer 0 is the window. The copy stretches the whole picture over the frame's
        // rectangle.
        BindForCopy(picture, 0);
        Gl.BlitFramebuffer(
            0, 0, Picture.Width, Picture.Height, (int)frame.X, (int)frame.Y, (int)frame.Max.X, (int)frame.Max.Y,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
        Gl.Enable(EnableCap.ScissorTest);
        CheckErrors();
    }

    /// <summary>
    /// Waits until the previous picture is finished. A visible window does so when it shows a picture, but hidden pictures would pile up in
    /// a driver that draws with the processor.
    /// </summary>
    void WaitForLastPicture()
    {
        // The new fence is placed first, but the wait is for the one before it, so one picture can
        // be in the works while the next is prepared. The flush makes sure that the new fence
        // reaches the driver.
        var newest = Gl.FenceSync(SyncCondition.SyncGpuCommandsComplete, SyncBehaviorFlags.None);
        Gl.Flush();
        if (lastPicture != 0)
        {
            Gl.ClientWaitSync(lastPicture, SyncObjectMask.Bit, ulong.MaxValue);
            Gl.DeleteSync(lastPicture);
        }
        lastPicture = newest;
    }

    /// <summary>
    /// Remembers the choice; BindTarget applies it at the next draw or clear. The area is given in
    /// fractions of the target.
    /// </summary>
    public override void SetTarget(RenderTarget? colour, RenderTarget? depth, Rectangle area)
    {
        target = Of(colour ?? Picture);
        depthFrom = depth is null ? null : Of(depth);
        // Both ends are rounded, so that neighbouring viewports meet without a gap.
        int x = Round(area.X * target.Width), y = Round(area.Y * target.Height);
        // Two halves of a target 1001 wide meet at 500.5, which rounds to 500 for both, giving
        // widths of 500 and 501. Negative sizes become 0, as the cast to uint would make them
        // huge.
        viewport = (x, y, (uint)Math.Max(0, Round(area.Max.X * target.Width) - x), (uint)Math.Max(0, Round(area.Max.Y * target.Height) - y));
        Depth = DepthUse.Shared;
    }

    public override void Clear(Colour? colour, bool depth)
    {
        BindTarget();
        ClearBufferMask what = 0;
        if (colour is { } c)
        {
            // Clearing obeys the write masks, which the last material may have closed.
            Gl.ColorMask(true, true, true, true);
            // Targets hold colours multiplied by alpha, so half transparent red is stored as (0.5,
            // 0, 0, 0.5).
            Gl.ClearColor(c.R * c.A, c.G * c.A, c.B * c.A, c.A);
            what |= ClearBufferMask.ColorBufferBit;
        }
        if (depth)
        {
            Gl.DepthMask(true);
            Gl.StencilMask(255);
            what |= ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit;
        }
        if (what != 0) Gl.Clear(what);
    }

    public override void ClearOwnDepth()
    {
        // BindTarget picks the framebuffer by this property, so it is switched for the clearing
        // only.
        var before = Depth;
        Depth = DepthUse.Own;
        Clear(null, depth: true);
        Depth = before;
    }

    public override void Draw(Mesh mesh, int part, Material material, Shader shader, ReadOnlySpan<Place> places, ReadOnlySpan<Matrix> bones)
    {
        if (places.IsEmpty) return;
        if (mesh.Gpu?.Device != this) mesh.Gpu = new(this);
        // SetPlaces changes attributes, which belong to the bound vertex array, so the mesh has to
        // be bound before it.
        if (!mesh.Gpu.Bind(Gl, mesh, part)) return;
        SetPlaces(places);
        if (!bones.IsEmpty) SetBones(bones);
        Use(material, shader, null, null, !bones.IsEmpty);
        // Mirroring reverses the order of a triangle's corners, so the other side is culled.
        var isMirrored = bones.IsEmpty ? places[0].IsMirrored : new Place(bones[0]).IsMirrored;
        SetCull(material.Cull, isMirrored);
        BindTarget();
        // A lone mesh without bones passes on the view volume in its own space. One such volume
        // could not serve several places or bones that move points.
        if (places.Length > 1 || !bones.IsEmpty) mesh.Gpu.Draw(Gl, part, places.Length);
        else mesh.Gpu.Draw(Gl, part, new ViewVolume(Projection * View * places[0].ToMatrix()));
    }

    public override void Draw(CanvasPicture picture, int index, in Matrix toWorld)
    {
        var batch = picture.Batches[index];
        if (picture.Gpu?.Device != this) picture.Gpu = new(this);
        picture.Gpu.Bind(Gl, picture.Vertices, picture.Version);
        SetPlaces([new(toWorld)]);
        var material = batch.Material ?? ui;
        Use(material, material.Shader, batch.Texture, batch.Clip, isSkinned: false);
        SetCull(Cull.None, isMirrored: false);
        BindTarget();
        Gl.DrawArrays(PrimitiveType.Triangles, batch.First, (uint)batch.Count);
    }

    public override void Draw(ReadOnlySpan<UiVertex> triangles, Material material)
    {
        // The number differs from the last one each time, so the triangles are always uploaded.
        stream.Bind(Gl, triangles, ++streamed);
        SetPlaces([new(Matrix.Identity)]);
        Use(material, material.Shader, null, null, isSkinned: false);
        SetCull(Cull.None, isMirrored: false);
        BindTarget();
        Gl.DrawArrays(PrimitiveType.Triangles, 0, (uint)triangles.Length);
    }

    public override Texture Read(RenderTarget? from, Rectangle area)
    {
        int width = Math.Max(1, (int)area.Width), height = Math.Max(1, (int)area.Height);
        var pixels = new byte[width * height * 4];
        // Pixels cannot be read straight from a buffer with several samples, so they are averaged
        // first.
        Bind(Of(from ?? Picture).Resolved(Gl));
        fixed (byte* start = pixels) Gl.ReadPixels((int)area.X, (int)area.Y, (uint)width, (uint)height, GLEnum.Rgba, GLEnum.UnsignedByte, start);
        for (var i = 0; i < pixels.Length; i += 4)
        {
            var alpha = pixels[i + 3];
            // The screen counts as opaque. Elsewhere colours are divided by alpha again, rounded
            // to the nearest: 64 at alpha 128 gives (64 * 255 + 64) / 128 = 128. The limit of 255
            // catches colours brighter than their alpha, and alpha 0 is skipped to avoid dividing
            // by zero.
            if (from is null) pixels[i + 3] = 255;
            else if (alpha is > 0 and < 255)
                for (var c = i; c < i + 3; c++) pixels[c] = (byte)Math.Min(255, (pixels[c] * 255 + alpha / 2) / alpha);
        }
        return Texture.Of(width, height, pixels);
    }

    public override void Dispose()
    {
        Picture.Destroy();
        // The queue is emptied after this, so that whatever is handed to Delete until then is
        // still freed while Gl works.
        surround.Dispose();
        while (forgotten.TryDequeue(out var item)) item.Free(Gl);
        Gl.Dispose();
    }

    /// <summary>Deletes it before the next picture is drawn. May be called from any thread.</summary>
    public void Delete(GpuObject item) => forgotten.Enqueue(item);

    public void Bind(int unit, Texture texture)
    {
        if (texture.Gpu?.Device != this) texture.Gpu = texture is RenderTarget t ? new GpuTarget(this, t) : new GpuTexture(this);
        // Resolving may bind other framebuffers, which is why the Draw methods call BindTarget
        // after Use.
        if (texture.Gpu is GpuTarget shown) shown.Resolved(Gl);
        Gl.ActiveTexture(TextureUnit.Texture0 + unit);
        texture.Gpu.Bind(Gl, texture);
    }

    public void Bind(uint frame)
    {
        if (bound == frame) return;
        Gl.BindFramebuffer(FramebufferTarget.Framebuffer, frame);
        bound = frame;
    }

    public void BindForCopy(uint from, uint to)
    {
        Gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        Gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        // Reading and drawing now differ. No framebuffer has this number, so the next Bind takes
        // effect in any case.
        bound = uint.MaxValue;
    }

    /// <summary>Clears the bound framebuffer: colour to transparent, depth to the farthest.</summary>
    public void ClearAll()
    {
        // Reaches the whole framebuffer, unlike Clear. The masks stay open afterwards, and Use
        // sets them again for its material.
        Gl.Disable(EnableCap.ScissorTest);
        Gl.ColorMask(true, true, true, true);
        Gl.DepthMask(true);
        Gl.StencilMask(255);
        Gl.ClearColor(0, 0, 0, 0);
        Gl.Clear(ClearBufferMask.ColorBufferBit | ClearBufferMask.DepthBufferBit | ClearBufferMask.StencilBufferBit);
        Gl.Enable(EnableCap.ScissorTest);
    }

    /// <summary>The second depth buffer, which all targets of one size share.</summary>
    public uint OwnDepth(uint width, uint height, uint samples)
    {
        if (!ownDepths.TryGetValue((width, height, samples), out var buffer))
            ownDepths[(width, height, samples)] = buffer = GpuTarget.NewBuffer(Gl, InternalFormat.Depth24Stencil8, width, height, samples);
        return buffer;
    }

    GpuTarget Of(RenderTarget t)
    {
        // An object from another device is of no use here and is replaced. Bind also gives render
        // targets a GpuTarget, so the cast holds.
        if (t.Gpu?.Device != this) t.Gpu = new GpuTarget(this, t);
        return (GpuTarget)t.Gpu;
    }

    void BindTarget()
    {
        Bind(target.Frame(Gl, depthFrom, Depth == DepthUse.Own));
        Gl.Viewport(viewport.X, viewport.Y, viewport.Width, viewport.Height);
        Gl.Scissor(viewport.X, viewport.Y, viewport.Width, viewport.Height);
        // The texture is now out of date, so the next use of it averages the samples again.
        target.Changed();
    }

    void Use(Material material, Shader shader, Texture? picture, Rectangle? clip, bool isSkinned)
    {
        Calls++;
        var program = ProgramOf(shader, isSkinned);
        if (program is null)
        {
            material = broken;
            program = ProgramOf(broken.Shader, isSkinned)!;
        }
        // Binding textures may create a render target, whose ClearAll opens the colour, depth and
        // stencil masks. The material's settings therefore follow.
        program.Use(Gl, material, picture, clip is { } c ? new(c.X, c.Y, c.Max.X, c.Max.Y) : everywhere);
        SetBlend(material.Blend);
        SetDepth(material);
        SetStencil(material.Stencil);
        var mask = material.Writes;
        Gl.ColorMask(mask.HasFlag(ColourMask.Red), mask.HasFlag(ColourMask.Green), mask.HasFlag(ColourMask.Blue), mask.HasFlag(ColourMask.Alpha));
    }

    // Bones cost much time for each point, so meshes without bones get a shader without them.
    GpuProgram? ProgramOf(Shader shader, bool isSkinned)
    {
        // The slot is taken by reference, so that a new program is stored in the shader. IsBroken
        // counts for both variants: if one fails, neither is tried again while it is set.
        ref var program = ref shader.Gpu[isSkinned ? 1 : 0];
        if (program?.Device != this && !shader.IsBroken)
        {
            program = GpuProgram.Make(this, shader, isSkinned);
            shader.IsBroken = program is null;
        }
        return shader.IsBroken ? null : program;
    }

    // A single place is set as constant attributes; several come from a buffer.
    void SetPlaces(ReadOnlySpan<Place> several)
    {
        if (several.Length == 1)
        {
            var one = several[0];
            Set(6, one.Row0);
            Set(7, one.Row1);
            Set(8, one.Row2);
            Set(9, one.Colour);
            return;
        }
        Gl.BindBuffer(BufferTargetARB.ArrayBuffer, places);
        Gl.BufferData(BufferTargetARB.ArrayBuffer, several, BufferUsageARB.StreamDraw);
        for (uint i = 0; i < 4; i++)
        {
            // Attributes 6 to 8 take the rows and 9 the colour, at offsets 0, 16, 32 and 48, so
            // Place must begin with these four in this order. The divisor of 1 moves on once for
            // each instance instead of each corner.
            Gl.EnableVertexAttribArray(6 + i);
            Gl.VertexAttribPointer(6 + i, 4, VertexAttribPointerType.Float, false, (uint)sizeof(Place), (void*)(i * 16));
            Gl.VertexAttribDivisor(6 + i, 1);
        }

        void Set(uint attribute, Vec4 value)
        {
            // An enabled array, left over from a draw with several places, would hide the constant
            // value.
            Gl.DisableVertexAttribArray(attribute);
            Gl.VertexAttrib4(attribute, value.X, value.Y, value.Z, value.W);
        }
    }

    void SetBones(ReadOnlySpan<Matrix> bones)
    {
        // Bones beyond the first 256 are left out. Only three rows of each are sent.
        var count = Math.Min(bones.Length, MaxBones);
        for (var i = 0; i < count; i++)
            for (var row = 0; row < 3; row++) boneRows[i * 3 + row] = bones[i].Row(row);
        Gl.BindBuffer(BufferTargetARB.UniformBuffer, skeleton);
        Gl.BufferSubData<Vec4>(BufferTargetARB.UniformBuffer, 0, boneRows.AsSpan(0, count * 3));
    }

    // The screen stays opaque. In other targets alpha says how much of a pixel is covered.
    void SetBlend(Blend blend)
    {
        if (blend == Blend.None)
        {
            Gl.Disable(EnableCap.Blend);
            return;
        }
        Gl.Enable(EnableCap.Blend);
        switch (blend)
        {
            // Alpha has factors of its own: 0.5 drawn over 0.5 gives 0.5 + 0.5 * 0.5 = 0.75.
            case Blend.Alpha: Set(GLEnum.SrcAlpha, GLEnum.OneMinusSrcAlpha, GLEnum.One, GLEnum.OneMinusSrcAlpha); break;
            case Blend.Premultiplied: Set(GLEnum.One, GLEnum.OneMinusSrcAlpha, GLEnum.One, GLEnum.OneMinusSrcAlpha); break;
            // Adding and multiplying change the colour but leave the target's alpha as it was.
            case Blend.Add: Set(GLEnum.SrcAlpha, GLEnum.One, GLEnum.Zero, GLEnum.One); break;
            case Blend.Multiply: Set(GLEnum.DstColor, GLEnum.Zero, GLEnum.Zero, GLEnum.One); break;
        }

        void Set(GLEnum source, GLEnum target, GLEnum sourceAlpha, GLEnum targetAlpha) =>
            Gl.BlendFuncSeparate(source, target, sourceAlpha, targetAlpha);
    }

    void SetDepth(Material material)
    {
        // The test itself stays enabled, so None is expressed by letting everything pass and
        // writing nothing. Under any use other than Shared or Own, depth is not written even if
        // the material asks for it.
        Gl.DepthFunc((DepthFunction)Of(Depth == DepthUse.None ? Compare.Always : material.DepthTest));
        Gl.DepthMask(material.DepthWrite && Depth is DepthUse.Shared or DepthUse.Own);
        if (material.DepthBias == 0) Gl.Disable(EnableCap.PolygonOffsetFill);
        else
        {
            Gl.Enable(EnableCap.PolygonOffsetFill);
            Gl.PolygonOffset(material.DepthBias, material.DepthBias);
        }
    }

    void SetStencil(Stencil? stencil)
    {
        if (stencil is not { } s)
        {
            Gl.Disable(EnableCap.StencilTest);
            return;
        }
        Gl.Enable(EnableCap.StencilTest);
        Gl.StencilFunc((StencilFunction)Of(s.Compare), s.Reference, s.ReadMask);
        Gl.StencilMask(s.WriteMask);
        Gl.StencilOp(Of(s.Fail), Of(s.DepthFail), Of(s.Pass));
    }

    void SetCull(Cull cull, bool isMirrored)
    {
        if (cull == Cull.None)
        {
            Gl.Disable(EnableCap.CullFace);
            return;
        }
        Gl.Enable(EnableCap.CullFace);
        // This reads as (cull == Cull.Back) != isMirrored. Back culls back faces, or front faces
        // when mirrored; Front does the opposite.
        Gl.CullFace(cull == Cull.Back != isMirrored ? TriangleFace.Back : TriangleFace.Front);
    }

    static GLEnum Of(Compare compare) => compare switch
    {
        Compare.Never => GLEnum.Never,
        Compare.Less => GLEnum.Less,
        Compare.LessOrEqual => GLEnum.Lequal,
        Compare.Equal => GLEnum.Equal,
        Compare.NotEqual => GLEnum.Notequal,
        Compare.GreaterOrEqual => GLEnum.Gequal,
        Compare.Greater => GLEnum.Greater,
        _ => GLEnum.Always,
    };

    static StencilOp Of(StencilChange change) => change switch
    {
        StencilChange.Zero => StencilOp.Zero,
        StencilChange.Replace => StencilOp.Replace,
        StencilChange.Increase => StencilOp.Incr,
        StencilChange.Decrease => StencilOp.Decr,
        StencilChange.IncreaseWrap => StencilOp.IncrWrap,
        StencilChange.DecreaseWrap => StencilOp.DecrWrap,
        StencilChange.Invert => StencilOp.Invert,
        _ => StencilOp.Keep,
    };

    /// <summary>
    /// Keeps Linux from taking back freed memory at once. A driver that draws with the processor needs megabytes for each picture, and
    /// would spend half of its time on getting them again.
    /// </summary>
    static void KeepMemory()
    {
        const int trimThreshold = -1, mapThreshold = -3;
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libc.so.6", out var c) || !NativeLibrary.TryGetExport(c, "mallopt", out var found))
            return;
        // The limits are 128 and 32 MiB. Smaller blocks then come from the heap, which is given
        // back only when more than the first limit lies free at its end. Where the function is not
        // found, nothing changes.
        var set = (delegate* unmanaged<int, int, int>)found;
        set(trimThreshold, 128 << 20);
        set(mapThreshold, 32 << 20);
    }

    void CheckErrors()
    {
        // GL remembers errors until asked, so this tells that something went wrong since the last
        // check, but not which call it was.
        var error = Gl.GetError();
        if (error != GLEnum.NoError) Log.Error($"OpenGL reports {error}.");
    }

    /// <summary>
    /// Halves go to the even number: 2.5 becomes 2 and 3.5 becomes 4.
    /// </summary>
    static int Round(float value) => (int)MathF.Round(value);
}
