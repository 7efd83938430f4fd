using Zarvo.Content;
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

static class EngineScenes
{
    public static IEnumerable<Scene> All =>
    [
        new("missing", Missing),
    ];

    /// <summary>What stands in for things that nobody has made.</summary>
    static void Missing()
    {
        const string path = "nothing/here";
        var template = Shelf("template", 0, 396, 592, 250);
        Assets.LoadNow<Template>(path).Create(template);
        UiScenes.Screenful(
            template,
            Shelf("sprite", -152, 110).Holding(Area("picture", 150, 150, y: 20).With(new Image { Sprite = Assets.LoadNow<Sprite>(path) })),
            Shelf("texture", 152, 110).Holding(Area("picture", 150, 150, y: 20).With(new TextureImage { Texture = Assets.LoadNow<Texture>(path) })),
            Shelf("material", -152, -176).Holding(Area("picture", 150, 150, y: 20).With(new Image { Material = Assets.LoadNow<Material>(path) })),
            Shelf("sound", 152, -176).Holding(
                Label("length", $"{Assets.LoadNow<AudioClip>(path).Length:0.0} s", y: 36, size: 48, bold: true), Label("silent", "of silence", y: -14, size: 26)),
            Card("bytes", 592, 130, y: -410).Holding(
                Label("bytes", Assets.ReadNow(path) is null ? "Bytes have no stand-in: the request fails." : "", size: 26, width: 560)));
    }

    /// <summary>
    /// The caption sits 34 units inside the card's lower edge whatever the height: at y = -101 for
    /// a height of 270, and at -91 for 250.
    /// </summary>
    static RectNode Shelf(string kind, float x, float y, float width = 288, float height = 270) => Card(kind, width, height, x, y).Holding(
        Label("kind", kind, y: 34 - height / 2, size: 24, width: width, colour: Shades.Muted));
}
