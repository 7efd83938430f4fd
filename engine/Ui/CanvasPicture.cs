namespace Zarvo.Engine;

/// <summary>Triangles with one texture and one material.</summary>
/// <param name="Texture">Takes the place of the material's "_MainTex".</param>
/// <param name="Material">Null is the plain one: texture × vertex colour, blended.</param>
/// <param name="Clip">In units of the canvas; what lies outside is not drawn.</param>
readonly record struct UiBatch(int First, int Count, Texture Texture, Material? Material, Rectangle? Clip);

/// <summary>
/// What the draw list gets from a canvas: triangles in the canvas's own space (<see cref="Node.ToWorld"/> leads on), batches
/// from back to front. Settled with the layout, in phase 10 and by <see cref="Canvas.LayoutNow"/>.
/// </summary>
sealed class CanvasPicture
{
    public ReadOnlySpan<UiVertex> Vertices => throw new NotImplementedException();
    public ReadOnlySpan<UiBatch> Batches => throw new NotImplementedException();

    /// <summary>Another number after each change, so that a device knows when to take the vertices again.</summary>
    public int Version => throw new NotImplementedException();
}
