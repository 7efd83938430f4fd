/*
 * Asks for assets under paths that start with "nothing/" and shows what the loader returns in
 * their place. The material goes on a ball in the world; the template, sprite and texture go on a
 * canvas, with a note naming each.
 */
using Zarvo.Engine;
using static Zarvo.Content.Kit;

namespace Zarvo.Gallery;

static class EngineScenes
{
    public static IEnumerable<Scene> All =>
    [
        new("missing", Missing),
    ];

    /// <summary>The stand-ins for missing assets. That of a mesh is invisible, and that of a sound silent.</summary>
    static void Missing()
    {
        Toys.Camera("camera", new(0, 2.5f, -6), new(0, 1.2f, 0));
        var ball = Toys.Ball("ball", 0.7f, Colour.White);
        ball.Position = new(0, 0.3f, 0);
        // Only the material is replaced; the ball keeps its real mesh, so there is a surface to
        // show it on.
        ball.Get<MeshDrawer>().Material = Assets.LoadNow<Material>("nothing/material");
        World.Add(ball);

        var canvas = World.Add(new RectNode("canvas").With(new Canvas()));
        var frame = (RectNode)Assets.LoadNow<Template>("nothing/template").Create(canvas);
        frame.Anchored = new(0, 90);
        canvas.WithChildren(
            Area("sprite", 200, 200, -160, 400).With(new Image { Sprite = Assets.LoadNow<Sprite>("nothing/sprite") }),
            Area("texture", 200, 200, 160, 400).With(new TextureImage { Texture = Assets.LoadNow<Texture>("nothing/texture") }));

        Toys.Note("a sprite", 160, 820);
        Toys.Note("a texture", 480, 820);
        Toys.Note("a template", 320, 556);
        Toys.Note("a material", 320, 160);
    }
}
