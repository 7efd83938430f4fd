using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The colours of a button, card or ribbon: its face, its lower edge, and the outline of white text on it.</summary>
/// <param name="Outline">Null for light tones, on which text is dark.</param>
public sealed record Tone(Colour Face, Colour Edge, Colour? Outline = null)
{
    /// <summary>For the main button of a screen.</summary>
    public static readonly Tone Green = new("#2FC58B", "#1C9A6C", "#12734F");
    /// <summary>For rewards and for what is selected.</summary>
    public static readonly Tone Gold = new("#FFC233", "#E0921A", "#9A5A0C");
    /// <summary>For secondary buttons and tabs.</summary>
    public static readonly Tone Blue = new("#2AA9EA", "#1379B8", "#0E5C94");
    /// <summary>For titles, close buttons and news.</summary>
    public static readonly Tone Coral = new("#FF5E5B", "#CC3B45", "#9C2433");
    /// <summary>For tours, battles and the roulette.</summary>
    public static readonly Tone Purple = new("#8F6BFF", "#6544D0", "#472C9E");

    // For unobtrusive buttons: on sky or sea, on a card, and on the cream of a popup, where cards have the same look.
    public static readonly Tone White = new("#FFFFFF", "#C3D2E6"), OnCard = new("#EAF1FA", "#C3D2E6"), OnCream = new("#FFFFFF", "#F0D9AC");

    // For cards.
    public static readonly Tone Plain = new("#FFFFFF", "#DCE6F2"), Complete = new("#FFF8DC", "#F3D9A8"), Locked = new("#EAF1FA", "#C3D2E6");

    /// <summary>For buttons that cannot be used.</summary>
    public static readonly Tone Off = new("#CCD2DF", "#A9B2C5");
}
