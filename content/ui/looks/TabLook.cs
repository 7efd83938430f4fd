using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Shows the label of a tab white and outlined while its toggle is on, and plain otherwise.</summary>
public sealed class TabLook : Behaviour
{
    public Text Label { get; set; } = null!;
    public Colour OffColour { get; set; }

    protected override void LateStep()
    {
        var isOn = Get<Toggle>().IsOn;
        Label.Colour = isOn ? Colour.White : OffColour;
        Label.Get<CustomOutline>().Enabled = isOn;
    }
}
