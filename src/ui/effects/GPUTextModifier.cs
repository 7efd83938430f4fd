using System.Runtime.InteropServices;
using Zarvo.Engine;

/// <summary>Hands the triangles of a text to a subclass letter by letter. It must come before an outline, whose copies would count too.</summary>
public class GPUTextModifier : MeshEffect
{
    const int VerticesPerLetter = 6;

    /// <summary>Changes the six vertices of a letter in place; false leaves the letter out.</summary>
    protected virtual bool CalculateCharacter(Span<UiVertex> vertices, int character_index) => true;

    protected override void Change(List<UiVertex> triangles)
    {
        var all = CollectionsMarshal.AsSpan(triangles);
        var kept = 0;
        for (var index = 0; index < all.Length / VerticesPerLetter; index++)
        {
            var letter = all.Slice(index * VerticesPerLetter, VerticesPerLetter);
            if (CalculateCharacter(letter, index)) letter.CopyTo(all[(kept++ * VerticesPerLetter)..]);
        }
        CollectionsMarshal.SetCount(triangles, kept * VerticesPerLetter);
    }
}
