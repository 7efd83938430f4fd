using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Shows a piece only while a text has a certain value, or hides it just then, as for numbers that mean "none".</summary>
public sealed class ShownByText : Behaviour
{
    public Text? Source { get; set; }
    public Node? Piece { get; set; }
    public string Content { get; set; } = "";
    public bool WhenEqual { get; set; }

    protected override void LateStep() => Piece?.Active = Source?.Content == Content == WhenEqual;
}
