using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>What courses are made of, and the sea around them.</summary>
public static class CourseMaterials
{
    /// <summary>Of the world that the baked shade covers: the whole grid.</summary>
    const float Across = 96;

    public static void Add()
    {
        // Open sea everywhere. A course bakes a picture of this size for itself.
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
        // The first tile lies around zero.
        material.SetScale("_Shade", new(1 / Across, 1 / Across));
        material.SetOffset("_Shade", new(1 / Across, 1 / Across));
        return material;
    });

    static Material Plain(Colour colour) => new(Source.MotifShader("course/edit")) { Colour = colour, Blend = Blend.Alpha };
}
