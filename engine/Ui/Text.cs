namespace Zarvo.Engine;

public enum TextAlign { TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight }

/// <param name="Width">Where lines wrap; 0 does not wrap.</param>
public sealed record TextSettings(
    Font? Font = null, float Size = 28, bool Bold = false, bool Italic = false, float LineSpacing = 1, float Width = 0);

/// <summary>
/// Plain text; there is no markup, since names of other players are shown. One quad for each character, six vertices in
/// the triangle stream; blanks have an empty quad, line feeds none.
/// </summary>
public sealed class Text : Widget
{
    public string Content { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public Font Font { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public float Size { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool Bold { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool Italic { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public TextAlign Align { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public bool Wrap { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public float LineSpacing { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>What the text needs within its rectangle.</summary>
    public Vec2 Needed => throw new NotImplementedException();

    public static Vec2 Measure(string text, TextSettings settings) => throw new NotImplementedException();

    protected internal override void Build(List<UiVertex> triangles) => throw new NotImplementedException();
}
