using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>
/// The cover of a fade-out. The game removes it only after the following fade-in has finished, so it hides itself while that plays.
/// </summary>
sealed class Veil : Behaviour
{
    /// <summary>The name of a node that only exists during the fade-in.</summary>
    public const string Lifting = "fade_in_plays";

    public static RectNode Cover() => Kit.Stretch("cover").With(new Image { Colour = Palette.SkyLow, TakesTouches = false });

    protected override void LateStep() => Get<Image>().Enabled = World.Find(Lifting) == null;
}
