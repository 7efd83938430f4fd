using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>The sky and sea behind the scenes.</summary>
static class Surroundings
{
    /// <summary>Adds a sea far below a camera that fades into the sky. Both turn with the camera, so that all scenes have the same view.</summary>
    /// <param name="air">The colour that tints both; white by day.</param>
    public static void PlaceBehind(Camera camera, Colour air)
    {
        var eye = camera.Node;
        var sky = Sky(eye.Position, eye.Layer);
        sky.Angles = new(0, eye.WorldAngles.Y + 20, 0);
        sky.Children[0].Get<MeshDrawer>().OwnMaterial!.Colour = air;

        const int rows = 64;
        var positions = new Vec3[rows * 2];
        var colours = new Colour[rows * 2];
        List<int> quads = [];
        for (var row = 0; row < rows; row++)
        {
            // The rows are spaced by their angle below the horizon.
            var down = (row + 0.2f) / rows;
            var away = 12 / MathF.Tan(down * 1.4f);
            positions[row * 2] = new(-1200, -12, away);
            positions[row * 2 + 1] = new(1200, -12, away);
            colours[row * 2] = colours[row * 2 + 1] = down < 0.2f
                ? Colour.Lerp(Palette.SkyLow, Palette.Shallows, down * 5)
                : Colour.Lerp(Palette.Shallows, Palette.Sea, MathF.Min(1, down * 1.6f - 0.32f));
            if (row > 0) quads.AddRange([row * 2, row * 2 - 2, row * 2 - 1, row * 2 + 1]);
        }
        Mesh sea = new() { Positions = positions, Colours = colours };
        sea.SetIndices(0, quads.ToArray(), MeshShape.Quads);
        World.Add(new Node("sea") { Position = eye.Position, Angles = new(0, eye.WorldAngles.Y, 0), Layer = eye.Layer }).Add(new MeshDrawer
        {
            Mesh = sea, Material = new(Shader.Flat) { Colour = air },
        });
    }

    public static Node Sky(Vec3 at, int layer)
    {
        var sky = Assets.LoadNow<Template>("model/tessarunvald/background").Create();
        sky.Position = at;
        sky.Scale = new(200, 200, 200);
        sky.SetLayer(layer, all: true);
        return sky;
    }
}
