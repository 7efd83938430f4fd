using Zarvo.Engine;

namespace kx.lowlevelrender;

public static class Primitive
{
    static readonly int[] kRectTriangles = [0, 1, 2, 2, 1, 3];

    /// <summary>Null without a name, points or a material.</summary>
    public static Node? CreateMesh(string? name, Vec3[]? vertices, Vec2[]? uvs, int[]? triangles, Material? material)
    {
        if (string.IsNullOrEmpty(name) || vertices is not { Length: > 0 } || material == null) return null;
        var mesh = new Zarvo.Engine.Mesh { Positions = vertices, Uvs = uvs };
        mesh.SetIndices(0, triangles);
        mesh.MakeNormals();
        return World.Add(new Node(name).With(new MeshDrawer { Mesh = mesh, Material = material }));
    }

    /// <summary>
    /// The picture repeats <paramref name="repeat"/> times along the shorter side, and height ÷ width times as often along
    /// the longer one.
    /// </summary>
    public static Node? CreateRect(string? name, float width, float height, float repeat, Material? material, bool xy_plane)
    {
        var (u, v) = width > height ? (height / width * repeat, repeat)
            : width < height ? (repeat, height / width * repeat)
            : (repeat, repeat);
        return CreateRect(name, width, height, [new(0, 0), new(0, v), new(u, 0), new(u, v)], material, xy_plane);
    }

    /// <param name="uvs">Bottom left, top left, bottom right, top right.</param>
    /// <param name="xy_plane">Upright; otherwise it lies on the ground.</param>
    public static Node? CreateRect(string? name, float width, float height, Vec2[] uvs, Material? material, bool xy_plane)
    {
        float w = width / 2, h = height / 2;
        Vec3[] vertices = [Corner(-w, -h), Corner(-w, h), Corner(w, -h), Corner(w, h)];
        return CreateMesh(name, vertices, uvs, kRectTriangles, material);

        Vec3 Corner(float x, float y) => xy_plane ? new(x, y, 0) : new(x, 0, y);
    }
}
