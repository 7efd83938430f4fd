using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The sky that is seen around the two movies at the start.</summary>
static class StartingLogoScreen
{
    [Template("ui/bundle/starting_logo")]
    public static Node Make() => CanvasRoot(
        Stretch("").With(new Image { Colour = scene.StartingLogo.kSky }));
}
