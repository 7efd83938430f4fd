using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Content;

/// <summary>The sky and sea behind every screen.</summary>
static class SkyAndSea
{
    [Template(com.outgame.basic.BG.PrefabName)]
    public static Node Make() => CanvasRoot(Stretch("picture").With(IgnoreTouches(new Image { Sprite = Art.Drawing("background") })));
}
