using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The background of the two movies at the start.</summary>
static class StartingLogoScreen
{
    [Template("ui/bundle/starting_logo")]
    public static Node Make() => CanvasRoot(
        Stretch("").With(new Image { Colour = Palette.SkyTop }),
        Rays("", 1400),
        Drawing("", "monkey", 260).Shifted(down: -110),
        TitleScreen.Logo().Shifted(down: 120));
}
