/*
 * Numbers the elements of mesh files, in the order in which MeshStrip.Write counts up.
 */
namespace com.tessarunvald.renderer.level;

public enum MeshFileTags
{
    EntryGround = 256, GroundCount, GroundVertices, GroundUVs, GroundColors, GroundTriangles,
    EntryWall = 512, WallCount, WallVertices, WallUVs, WallColors, WallTriangles,
}

public enum WayMeshFileTags { EntryWay = 256, Count, Vertices, UVs, Colors, Triangles }
