using dna.tessarunvald.level;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>A player at the tee, rings and a flag: what gives a course its size.</summary>
static class Props
{
    public static Node Place(uint kind, TargetAttributes attribute, Vec3 at)
    {
        var prop = kind == Ground.Start ? Player() : (attribute & TargetAttributes.Goal) != 0 ? Flag() : Ring();
        prop.Position = at - new Vec3(0, 0.5f, 0);
        prop.SetLayer(gpu.Layers.game, all: true);
        return World.Add(prop);
    }

    static Node Player() => new Node("player").Holding(Toys.Shadow(0.75f), At(Toys.Hero("hero", Toys.Heroes[0], 0.62f), 0.62f));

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
                if (i > 0 && j > 0) quads.AddRange([points.Count - across - 2, points.Count - 1, points.Count, points.Count - across - 1]);
                points.Add(outwards * radius + normal * thick);
                normals.Add(normal);
            }
        Mesh mesh = new() { Positions = points.ToArray(), Normals = normals.ToArray() };
        mesh.SetIndices(0, quads.ToArray(), MeshShape.Quads);
        var ring = new Node("ring") { Position = new(0, 1.15f, 0), Angles = new(0, 20, 0) }.With(new MeshDrawer { Mesh = mesh, Material = new(Shader.Lit) { Colour = "#FFC233" } });
        return new Node("target").Holding(Toys.Shadow(0.7f), ring);
    }

    static Node Flag()
    {
        Node Part(string name, Vec3 at, Vec3 size, Colour colour) => new Node(name) { Position = at }.With(new MeshDrawer
        {
            Mesh = Toys.Rounded(size, MathF.Min(size.X, size.Z) * 0.49f, (_, _) => Colour.White, steps: 3), Material = new(Shader.Lit) { Colour = colour },
        });
        var cup = Toys.Shadow(0.65f);
        cup.Get<MeshDrawer>().Material!.Colour = "#22304A";
        return new Node("flag").Holding(cup, Part("pole", new(0, 1.9f, 0), new(0.13f, 3.8f, 0.13f), "#FFFFFF"), Part("cloth", new(0.75f, 3.2f, 0), new(1.5f, 0.95f, 0.12f), "#FF5E5B"));
    }

    static Node At(Node node, float height)
    {
        node.Position = new(0, height, 0);
        return node;
    }
}
