/*
 * Builds the markers that give a course its scale and adds them to the world. Place picks one from
 * the tile's kind and attribute, lowers it by half a unit, puts it with its children on the game
 * layer and returns the added node. Ring computes its mesh in code, while Flag loads a template
 * and can also be called on its own.
 */
using dna.tessarunvald.level;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>A player at the tee, rings and a flag: what gives a course its size.</summary>
static class Props
{
    public static Node Place(uint kind, TargetAttributes attribute, Vec3 at, int character = 0)
    {
        // The start kind wins over the goal attribute; a tile that is neither gets a ring.
        var prop = kind == Ground.Start ? Player(character) : (attribute & TargetAttributes.Goal) != 0 ? Flag() : Ring();
        prop.Position = at - new Vec3(0, 0.5f, 0);
        prop.SetLayer(gpu.Layers.game, all: true);
        return World.Add(prop);
    }

    static Node Player(int character) => Toys.Friend(character, default, 20);

    static Node Ring()
    {
        const int around = 40, across = 14;
        const float radius = 0.75f, thick = 0.17f;
        List<Vec3> points = [], normals = [];
        List<int> quads = [];
        for (var i = 0; i <= around; i++)
            for (var j = 0; j <= across; j++)
            {
                float turn = i * MathF.Tau / around, side = j * MathF.Tau / across;
                Vec3 outwards = new(MathF.Cos(turn), MathF.Sin(turn), 0);
                var normal = outwards * MathF.Cos(side) + Vec3.Forward * MathF.Sin(side);
                // Runs before its point is added, so points.Count is the index that point will
                // get. A row has across + 1 = 15 points: at i = 1, j = 1 the count is 16 and the
                // quad is 0, 15, 16, 1.
                if (i > 0 && j > 0) quads.AddRange([points.Count - across - 2, points.Count - 1, points.Count, points.Count - across - 1]);
                points.Add(outwards * radius + normal * thick);
                normals.Add(normal);
            }
        Mesh mesh = new() { Positions = points.ToArray(), Normals = normals.ToArray() };
        mesh.SetIndices(0, quads.ToArray(), MeshShape.Quads);
        var ring = new Node("ring") { Position = new(0, 1.15f, 0), Angles = new(0, 20, 0) }
            .With(new MeshDrawer { Mesh = mesh, Material = new(Shader.Lit) { Colour = Palette.Attention } });
        return new Node("target").WithChildren(Toys.Shadow(0.7f), ring);
    }

    /// <summary>As the game has it. Cups open towards +z.</summary>
    public static Node Flag()
    {
        var cup = Assets.LoadNow<Template>("model/gimmick/cup/cup").Part();
        com.tessarunvald.renderer.level.Model.HideDevelopmentNodes(cup);
        (cup.Angles, cup.Scale) = (new(-90, 0, 0), new(1.6f, 1.6f, 1));
        return new Node("goal").WithChildren(cup);
    }
}
