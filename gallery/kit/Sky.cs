using Zarvo.Content;
using Zarvo.Engine;

namespace Zarvo.Gallery;

/// <summary>The sky's colours from top to bottom, on a plain image.</summary>
sealed class Sky : MeshEffect
{
    protected override void Change(List<UiVertex> triangles)
    {
        // From the bottom left, clockwise, in two triangles.
        for (var i = 0; i < triangles.Count; i++)
            triangles[i] = triangles[i] with { Colour = i % 6 is 1 or 2 or 3 ? Palette.SkyTop : Palette.SkyLow };
    }
}
