using System.Runtime.InteropServices;
using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>A gradient over the letters, and copies around them in one colour.</summary>
public sealed class Outline : MeshEffect
{
    public int Copies { get; set; } = 8;
    public float Width { get; set; } = 3;
    public Colour Colour { get; set; } = Palette.Ink;
    public Colour Top { get; set; } = Colour.White;
    public Colour Bottom { get; set; } = Colour.White;

    protected override void Change(List<UiVertex> triangles)
    {
        var letters = triangles.Count;
        if (letters == 0) return;
        CollectionsMarshal.SetCount(triangles, letters * (Copies + 1));
        var all = CollectionsMarshal.AsSpan(triangles);
        var own = all[..letters];
        // Letters begin at the top left and run clockwise: of their six vertices the first, second and last are the upper ones.
        for (var i = 0; i < letters; i++) own[i].Colour *= i % 6 is 0 or 1 or 5 ? Top : Bottom;
        own.CopyTo(all[(letters * Copies)..]);
        var (red, green, blue, alpha) = Colour;
        for (var copy = Copies - 1; copy >= 0; copy--)
        {
            var (sine, cosine) = MathF.SinCos(copy * MathF.Tau / Copies);
            var way = new Vec3(sine * Width, cosine * Width, 0);
            var target = all.Slice(copy * letters, letters);
            own.CopyTo(target);
            foreach (ref var vertex in target)
            {
                vertex.Position += way;
                vertex.Colour = new(red, green, blue, alpha * vertex.Colour.A);
            }
        }
    }
}
