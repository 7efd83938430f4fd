using Silk.NET.OpenGL;

namespace Zarvo.Engine;

/// <summary>
/// Fills the window around the virtual screen with colours of the picture's edges, so blurred that nothing which touches an edge can be told.
/// </summary>
sealed class Surround(OpenGlDevice device) : IDisposable
{
    /// <summary>The number of colours that are taken from an edge of the picture.</summary>
    const int Length = 512;
    /// <summary>How often this number is halved, which blurs the colours. At the sides two colours are left, an upper and a lower one.</summary>
    const int SideHalvings = 8, LevelHalvings = 7;

    readonly GL gl = device.Gl;
    // Upright for the left and right edges together, level for the top and bottom ones.
    (uint Texture, uint Sharp, uint Soft) upright, level;

    /// <param name="frame">The part of the window that the picture fills, in pixels.</param>
    public void Draw(RenderTarget picture, uint readable, Vec2 window, Rectangle frame)
    {
        int width = picture.Width, height = picture.Height, edge = Math.Max(1, Math.Min(width, height) / 40);
        int right = (int)frame.Max.X, top = (int)frame.Max.Y;
        if (frame.X > 0 || right < window.X) FillSides();
        if (frame.Y > 0) FillLevel((0, 0, width, edge), (0, 0, (int)window.X, (int)frame.Y));
        if (top < window.Y) FillLevel((0, height - edge, width, height), (0, top, (int)window.X, (int)window.Y));

        void FillSides()
        {
            if (upright.Texture == 0) upright = Make(2, Length, SideHalvings);
            Copy(readable, (0, 0, edge, height), upright.Sharp, (0, 0, 1, Length));
            Copy(readable, (width - edge, 0, width, height), upright.Sharp, (1, 0, 2, Length));
            Blur(upright.Texture);
            var colours = (0, 0, 1, Length >> SideHalvings);
            Copy(upright.Soft, colours, 0, (0, 0, (int)frame.X, (int)window.Y));
            Copy(upright.Soft, colours, 0, (right, 0, (int)window.X, (int)window.Y));
        }

        void FillLevel((int, int, int, int) from, (int, int, int, int) to)
        {
            if (level.Texture == 0) level = Make(Length, 1, LevelHalvings);
            Copy(readable, from, level.Sharp, (0, 0, Length, 1));
            Blur(level.Texture);
            Copy(level.Soft, (0, 0, Length >> LevelHalvings, 1), 0, to);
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

    void Blur(uint texture)
    {
        gl.BindTexture(TextureTarget.Texture2D, texture);
        gl.GenerateMipmap(TextureTarget.Texture2D);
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
