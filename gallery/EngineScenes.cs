using Zarvo.Engine;

namespace Zarvo.Gallery;

static class EngineScenes
{
    public static IEnumerable<Scene> All =>
    [
        new("missing", Missing),
    ];

    /// <summary>What stands in for a template, a sprite, a texture and a material that nobody has made.</summary>
    static void Missing()
    {
        var canvas = World.Add(new RectNode("canvas").With(new Canvas()));
        Assets.LoadNow<Template>("nothing/template").Create(canvas);
        Picture("sprite", -160, new Image { Sprite = Assets.LoadNow<Sprite>("nothing/sprite") });
        Picture("texture", 160, new TextureImage { Texture = Assets.LoadNow<Texture>("nothing/texture") });
        Picture("material", 0, new Image { Material = Assets.LoadNow<Material>("nothing/material") }).Anchored = new(0, -300);

        RectNode Picture(string name, float x, Widget widget)
        {
            var node = new RectNode(name, 200, 200) { Anchored = new(x, 300) }.With(widget);
            node.SetParent(canvas, keepWorld: false);
            return node;
        }
    }
}
