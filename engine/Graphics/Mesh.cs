namespace Zarvo.Engine;

public enum MeshShape { Triangles, Quads, Lines, LineStrip, Points }

public readonly record struct BoneWeights(int Bone0, int Bone1, int Bone2, int Bone3, Vec4 Weights);

/// <summary>
/// Points and the shapes between them. The visible side of a triangle is the one to which (p1 − p0) × (p2 − p0) points: +y for
/// a floor. Refilled in place; bounds follow by themselves.
/// </summary>
public sealed class Mesh : Asset
{
    public ReadOnlySpan<Vec3> Positions { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    // The others are empty or as long as the positions.
    public ReadOnlySpan<Vec3> Normals { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public ReadOnlySpan<Vec2> Uvs { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public ReadOnlySpan<Colour> Colours { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public ReadOnlySpan<BoneWeights> Weights { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }

    /// <summary>Each part has its own indices and is drawn with the material of its number.</summary>
    public int Parts { get => throw new NotImplementedException(); set => throw new NotImplementedException(); }
    public ReadOnlySpan<int> Indices(int part) => throw new NotImplementedException();
    public MeshShape Shape(int part) => throw new NotImplementedException();
    public void SetIndices(int part, ReadOnlySpan<int> indices, MeshShape shape = MeshShape.Triangles) => throw new NotImplementedException();

    /// <summary>The inverse of each bone's place at rest.</summary>
    public Matrix[] BindPoses { get; set; } = [];

    public (Vec3 Min, Vec3 Max) Bounds => throw new NotImplementedException();
    public void MakeNormals() => throw new NotImplementedException();
    public void Clear() => throw new NotImplementedException();
    public Mesh Copy() => throw new NotImplementedException();
}
