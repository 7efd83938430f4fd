using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The materials of the courses and of the sea around them.</summary>
public static class CourseMaterials
{
    /// <summary>The width of the area that the baked shadows cover, in world units: the whole grid.</summary>
    const float Across = 96;

    public static void Add()
    {
        // The shadows of an open sea without a course. Each course bakes its own picture of this size.
        Assets.Add("Material/tessarunvald/shade", () => new Texture(384, 384));
        Assets.Add("Material/tessarunvald/patterns", Patterns.Paint);
        Assets.Add("Material/tessarunvald/way", WayPicture.Paint);
        foreach (var motif in Motif.All)
        {
            Surface($"Material/tessarunvald/block{motif.Id:D8}", "ground", motif);
            Surface($"Material/tessarunvald/wall{motif.Id:D8}", "wall", motif);
            Assets.Add($"Material/tessarunvald/block{motif.Id:D8}_for_edit", () => Plain(motif.Turf));
            Assets.Add($"Material/tessarunvald/wall{motif.Id:D8}_for_edit", () => Plain(motif.WallBand));
            Assets.Add($"Material/tessarunvald/way{motif.Id:D8}", () => new Material(Shader.Flat)
            {
                Texture = Assets.LoadNow<Texture>("Material/tessarunvald/way"), Group = MaterialGroup.Decal, Blend = Blend.Alpha,
                DepthWrite = false, DepthBias = -1,
            });
        }
        Surface("Material/tessarunvald/fix/waterhazard", "sea", Motif.SunnyIsle);
        Stands.Add();
        Backdrop.Add();
        Waterfall.Add();
        Assets.Add("Material/gimmick/gimmick", () => new Material(Shader.Lit));
    }

    static void Surface(string path, string shader, Motif motif) => Assets.Add(path, () =>
    {
        var material = motif.Paint(new(Source.MotifShader("course/" + shader)));
        material.Set("_Shade", Assets.LoadNow<Texture>("Material/tessarunvald/shade"));
        material.Set("_Patterns", Assets.LoadNow<Texture>("Material/tessarunvald/patterns"));
        // The centre of the first tile is at zero.
        material.SetScale("_Shade", new(1 / Across, 1 / Across));
        material.SetOffset("_Shade", new(1 / Across, 1 / Across));
        return material;
    });

    static Material Plain(Colour colour) => new(Source.MotifShader("course/edit")) { Colour = colour, Blend = Blend.Alpha };
}
