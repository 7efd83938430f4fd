/*
 * Builds crowded scenes to measure particles, sorting and the batching of widgets. Particles and
 * Models only fill the world: Measure.Steps starts the app before it calls them, and makes a time
 * case and a garbage case of each. DrawCalls returns a count instead of a time, so it runs an app
 * of its own.
 */
using Zarvo.Engine;

namespace Zarvo.Benchmarks;

static class DrawingCases
{
    public static IEnumerable<Case> All =>
    [
        .. Measure.Steps("2,000 particles", 0.3, Particles),
        .. Measure.Steps("sorting 1,000 models", 0.5, Models),
        new("engine", "500 widgets with shared pictures, draw calls", 30, "calls", DrawCalls),
    ];

    static void Particles()
    {
        World.Add(new Node("camera")).Add<Camera>();
        // Four streams with 500 particles a second, each living one second, hold 2,000 once the
        // first second has passed.
        for (var i = 0; i < 4; i++)
        {
            World.Add(new Node("stream")).Add(new ParticleSystem
            {
                Rate = 500, LifeTime = 1, Gravity = 1, Drag = 0.1f, Spin = (0, 90), Material = new(Shader.Flat),
            });
        }
    }

    static void Models()
    {
        World.Add(new Node("camera")).Add<Camera>();
        Mesh mesh = new() { Positions = [new(0, 0, 0), new(0, 1, 0), new(1, 0, 0)] };
        mesh.SetIndices(0, [0, 1, 2]);
        Material[] materials = [new(Shader.Lit), new(Shader.Flat) { Group = MaterialGroup.SeeThrough, Blend = Blend.Alpha }];
        // The depths come in the order 0, 37, 74, 11 and so on, so the models are not added in
        // sorted order. Every second one is see-through.
        for (var i = 0; i < 1000; i++)
            World.Add(new Node("model") { Position = new(i % 10, i / 100, i * 37 % 100) })
                .Add(new MeshDrawer { Mesh = mesh, Material = materials[i % 2] });
    }

    /// <summary>The number of draw calls for cards with a picture and a text, as in a shop. Each batch of the canvas is one call.</summary>
    static double DrawCalls()
    {
        using var app = App.WithoutWindow();
        Texture[] pictures = [.. Enumerable.Range(0, 8).Select(i => new Texture(64, 64))];
        var screen = World.Add(new RectNode("screen").With(new Canvas()));
        // 166 cards of three widgets make 498. Rows hold ten cards, 64 apart: card 25 lies at 5 *
        // 64 - 290 = 30 and 2 * 64 - 530 = -402. Neighbours have different pictures, so batching
        // can't rely on equal ones in a row.
        for (var i = 0; i < 166; i++)
        {
            screen.WithChildren(new RectNode("card", 60, 60) { Anchored = new(i % 10 * 64 - 290, i / 10 * 64 - 530) }.With(new Image()).WithChildren(
                new RectNode("picture", 40, 40).With(new Image { Sprite = new(pictures[i % 8]) }),
                new RectNode("price", 60, 20).With(new Text { Content = $"{i} G", Size = 14 })));
        }
        app.Step(2);
        return screen.Get<Canvas>().Picture.Batches.Length;
    }
}
