using System.Runtime.InteropServices;
using Zarvo.Engine;

/// <summary>Changes the four corners of an image that is a single quad; a sliced image stays as it is.</summary>
public abstract class QuadEffect : MeshEffect
{
    /// <summary>The corner of each vertex of the two triangles.</summary>
    static ReadOnlySpan<int> Corners => [0, 1, 2, 2, 3, 0];

    /// <param name="corner">0 is bottom left, 1 top left, 2 top right, 3 bottom right.</param>
    protected abstract void ChangeCorner(int corner, ref UiVertex vertex);

    protected override void Change(List<UiVertex> triangles)
    {
        if (triangles.Count != Corners.Length) return;
        for (var i = 0; i < triangles.Count; i++) ChangeCorner(Corners[i], ref CollectionsMarshal.AsSpan(triangles)[i]);
    }
}
