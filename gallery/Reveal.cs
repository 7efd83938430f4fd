/*
 * Sets the alpha of the vertices after the first Letters * 6 to zero, six to a letter, and leaves
 * the vertex count unchanged.
 */
using System.Runtime.InteropServices;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>Shows the first letters of a text only.</summary>
public sealed class Reveal : MeshEffect
{
    public int Letters { get; set; }

    protected override void Change(List<UiVertex> triangles)
    {
        var all = CollectionsMarshal.AsSpan(triangles);
        for (var i = Math.Min(Letters * 6, all.Length); i < all.Length; i++) all[i].Colour = all[i].Colour.WithAlpha(0);
    }
}
