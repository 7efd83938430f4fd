using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>Colours a plain image like the sky, from top to bottom.</summary>
sealed class Sky : MeshEffect
{
    protected override void Change(List<UiVertex> triangles)
    {
        // The six vertices of the two triangles run clockwise from the bottom left.
        for (var i = 0; i < triangles.Count; i++)
            triangles[i] = triangles[i] with { Colour = i % 6 is 1 or 2 or 3 ? Palette.SkyTop : Palette.SkyLow };
    }
}
