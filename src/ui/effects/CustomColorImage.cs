using Zarvo.Engine;

/// <summary>Tints each corner of an image: bottom left, top left, top right, bottom right.</summary>
public class CustomColorImage : QuadEffect
{
    public Colour Vertex0 = Colour.White, Vertex1 = Colour.White, Vertex2 = Colour.White, Vertex3 = Colour.White;

    protected override void ChangeCorner(int corner, ref UiVertex vertex) =>
        vertex.Colour *= corner switch { 0 => Vertex0, 1 => Vertex1, 2 => Vertex2, _ => Vertex3 };
}
