/*
 * Keeps one GL texture in step with a Texture that lives in main memory. Bind compares version
 * numbers and uploads only when the texture has changed since the last time: an atlas page sends
 * just its waiting pictures, any other texture all of its pixels. Filter and wrap are remembered
 * separately, so a change of look costs no upload. Each step works on the texture bound to the
 * active unit, so binding comes first.
 */
using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>A texture on the graphics card.</summary>
class GpuTexture(OpenGlDevice device) : GpuObject(device)
{
    /// <summary>
    /// -1 means that nothing has been uploaded yet.
    /// </summary>
    int version = -1;
    (TextureFilter, TextureWrap)? look;

    public uint Id { get; protected init; } = device.Gl.GenTexture();

    /// <summary>Binds the texture with its newest pixels.</summary>
    public virtual void Bind(GL gl, Texture texture)
    {
        gl.BindTexture(TextureTarget.Texture2D, Id);
        if (version != texture.Version)
        {
            // This must be read before the version is overwritten, since an atlas page gets its
            // storage only on the first upload.
            var isNew = version < 0;
            version = texture.Version;
            if (texture is AtlasPage page) Take(gl, page, isNew);
            else TakeAll(gl, texture);
            // Smaller levels are computed from level 0, so they are made again after each upload.
            if (texture.HasMipMaps) gl.GenerateMipmap(TextureTarget.Texture2D);
        }
        SetLook(gl, texture);
    }

    static void TakeAll(GL gl, Texture texture) => gl.TexImage2D(
        TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0,
        Silk.NET.OpenGL.PixelFormat.Rgba, PixelType.UnsignedByte, texture.Pixels);

    static void Take(GL gl, AtlasPage page, bool isNew)
    {
        // The page has no pixels of its own, so this only sets its size.
        if (isNew) TakeAll(gl, page);
        // Each picture overwrites only its own rectangle, so what was placed on the page earlier
        // stays.
        foreach (var (x, y, picture) in page.Waiting)
            gl.TexSubImage2D<byte>(
                TextureTarget.Texture2D, 0, x, y, (uint)picture.Width, (uint)picture.Height,
                Silk.NET.OpenGL.PixelFormat.Rgba, PixelType.UnsignedByte, picture.GetPixelSpan());
        page.Forget();
    }

    protected void SetLook(GL gl, Texture texture)
    {
        // GL stores these settings in the texture itself, so they are sent only when they differ.
        if (look == (texture.Filter, texture.Wrap)) return;
        look = (texture.Filter, texture.Wrap);
        var isSmooth = texture.Filter == TextureFilter.Smooth;
        Set(TextureParameterName.TextureMagFilter, (int)(isSmooth ? GLEnum.Linear : GLEnum.Nearest));
        // Only the smaller levels need a filter of their own. GL's default expects such levels,
        // and a texture without them would be incomplete, so this is set even for the plainest
        // look.
        Set(TextureParameterName.TextureMinFilter, (int)(
            !isSmooth ? GLEnum.Nearest : texture.HasMipMaps ? GLEnum.LinearMipmapLinear : GLEnum.Linear));
        var wrap = (int)(texture.Wrap switch
        {
            TextureWrap.Repeat => GLEnum.Repeat,
            TextureWrap.Mirror => GLEnum.MirroredRepeat,
            _ => GLEnum.ClampToEdge,
        });
        Set(TextureParameterName.TextureWrapS, wrap);
        Set(TextureParameterName.TextureWrapT, wrap);

        void Set(TextureParameterName name, int value) => gl.TexParameter(TextureTarget.Texture2D, name, value);
    }

    internal override void Free(GL gl) => gl.DeleteTexture(Id);
}
