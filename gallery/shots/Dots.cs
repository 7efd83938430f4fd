using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>A way on the course, drawn as a row of dots that lie one step apart.</summary>
sealed class Dots(Node parent, Colour colour, float radius, float gap)
{
    const int Most = 70;

    readonly List<Node> dots = [];
    readonly Mesh mesh = Toys.Ball("dot", radius, Colour.White).Get<MeshDrawer>().Mesh!;
    readonly Material material = new(Shader.Flat) { Colour = colour };
    int count;
    Vec3 last;
    float rest;

    public void Clear()
    {
        foreach (var dot in dots) dot.Active = false;
        count = 0;
    }

    /// <summary>The way goes on to there.</summary>
    public void Lead(Vec3 to)
    {
        if (count == 0)
        {
            (last, rest) = (to, gap);
            Put(to);
            return;
        }
        var length = Vec3.Distance(last, to);
        for (; rest <= length && count < Most; rest += gap) Put(Vec3.Lerp(last, to, rest / length));
        rest -= length;
        last = to;
    }

    /// <summary>The ball picks up what it rolls over.</summary>
    public void Take(Vec3 at)
    {
        foreach (var dot in dots) dot.Active &= Vec3.Distance(dot.Position, at) > 0.7f;
    }

    void Put(Vec3 at)
    {
        if (count == dots.Count)
        {
            var dot = new Node("dot") { Layer = gpu.Layers.game }.With(new MeshDrawer { Mesh = mesh, Material = material });
            parent.WithChildren(dot);
            dots.Add(dot);
        }
        // The further, the smaller.
        (dots[count].Position, dots[count].Scale, dots[count].Active) = (at, Vec3.One * (1 - 0.6f * count / Most), true);
        count++;
    }
}
