namespace com.ingame;

/// <summary>Moves the offset of a repeating texture.</summary>
static class TextureScroll
{
    /// <summary>The moved offset, within one length of the texture so that it never loses precision.</summary>
    public static float Advance(float offset, float step) => offset + step - MathF.Floor(offset + step);
}
