using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Shows a piece only while a text says a certain thing, or only while it does not; for figures that mean "none".</summary>
public sealed class ShownByText : Behaviour
{
    public Text? Source { get; set; }
    public Node? Piece { get; set; }
    public string Content { get; set; } = "";
    public bool WhenEqual { get; set; }

    protected override void LateStep() => Piece?.Active = Source?.Content == Content == WhenEqual;
}
