using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>Fills the window around the virtual screen, with the blurred colours of the picture's edges.</summary>
sealed class Surround(OpenGlDevice device) : IDisposable
{
    /// <summary>The number of colours that are taken from an edge of the picture.</summary>
    const int Length = 512;
    /// <summary>
    /// How often this number is halved, which blurs the colours. The sides are blurred less, so that the horizon stays at its height.
    /// </summary>
    const int SideHalvings = 4, LevelHalvings = 7;

    readonly GL gl = device.Gl;
    // Upright for the left and right edges, level for the top and bottom ones.
    (uint Texture, uint Sharp, uint Soft) upright, level;

    /// <param name="frame">The part of the window that the picture fills, in pixels.</param>
    public void Draw(RenderTarget picture, uint readable, Vec2 window, Rectangle frame)
    {
        int width = picture.Width, height = picture.Height, edge = Math.Max(1, Math.Min(width, height) / 40);
        int right = (int)frame.Max.X, top = (int)frame.Max.Y;
        if (frame.X > 0) Fill(ref upright, 1, Length, (0, 0, edge, height), (0, 0, (int)frame.X, (int)window.Y));
        if (right < window.X) Fill(ref upright, 1, Length, (width - edge, 0, width, height), (right, 0, (int)window.X, (int)window.Y));
        if (frame.Y > 0) Fill(ref level, Length, 1, (0, 0, width, edge), (0, 0, (int)window.X, (int)frame.Y));
        if (top < window.Y) Fill(ref level, Length, 1, (0, height - edge, width, height), (0, top, (int)window.X, (int)window.Y));

        void Fill(
            ref (uint Texture, uint Sharp, uint Soft) colours, int across, int up, (int, int, int, int) from, (int, int, int, int) to)
        {
            var halvings = up == 1 ? LevelHalvings : SideHalvings;
            if (colours.Texture == 0) colours = Make((uint)across, (uint)up, halvings);
            Copy(readable, from, colours.Sharp, (0, 0, across, up));
            gl.BindTexture(TextureTarget.Texture2D, colours.Texture);
            gl.GenerateMipmap(TextureTarget.Texture2D);
            Copy(colours.Soft, (0, 0, Math.Max(1, across >> halvings), Math.Max(1, up >> halvings)), 0, to);
        }
    }

    public void Dispose()
    {
        foreach (var (texture, sharp, soft) in new[] { upright, level })
        {
            gl.DeleteFramebuffer(sharp);
            gl.DeleteFramebuffer(soft);
            gl.DeleteTexture(texture);
        }
    }

    (uint, uint, uint) Make(uint width, uint height, int halvings)
    {
        var texture = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.TexImage2D(
            TextureTarget.Texture2D, 0, InternalFormat.Rgba8, width, height, 0, GLEnum.Rgba, GLEnum.UnsignedByte, ReadOnlySpan<byte>.Empty);
        gl.GenerateMipmap(TextureTarget.Texture2D);
        return (texture, FrameOf(0), FrameOf(halvings));

        uint FrameOf(int smaller)
        {
            var frame = gl.GenFramebuffer();
            device.Bind(frame);
            gl.FramebufferTexture2D(
                FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, texture, smaller);
            return frame;
        }
    }

    void Copy(uint from, (int Left, int Bottom, int Right, int Top) part, uint to, (int Left, int Bottom, int Right, int Top) place)
    {
        device.BindForCopy(from, to);
        gl.BlitFramebuffer(
            part.Left, part.Bottom, part.Right, part.Top, place.Left, place.Bottom, place.Right, place.Top,
            ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Linear);
    }
}
