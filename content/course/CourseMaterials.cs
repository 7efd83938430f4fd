using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>What courses are made of, and the sea around them.</summary>
public static class CourseMaterials
{
    /// <summary>Of the world that the baked shade covers: the whole grid.</summary>
    const float Across = 96;

    public static void Add()
    {
        // Play and sea share the shade of the course that is played.
        Assets.Add("Material/tessarunvald/shade", () => new Texture(384, 384));
        Assets.Add("Material/tessarunvald/patterns", Patterns.Paint);
        Surface("Material/tessarunvald/block00000001", "ground");
        Surface("Material/tessarunvald/wall00000001", "wall");
        Surface("Material/tessarunvald/fix/waterhazard", "sea");
        Assets.Add("Material/tessarunvald/block00000001_for_edit", () => Plain(Palette.Turf));
        Assets.Add("Material/tessarunvald/wall00000001_for_edit", () => Plain(Palette.WallBand));
        Assets.Add("Material/tessarunvald/way00000001", () => new Material(Shader.Flat)
        {
            Texture = WayPicture.Paint(), Group = MaterialGroup.Decal, Blend = Blend.Alpha, DepthWrite = false, DepthBias = -1,
        });
        Backdrop.Add();
        Waterfall.Add();
        Assets.Add("Material/gimmick/gimmick", () => new Material(Shader.Lit));
    }

    static void Surface(string path, string shader) => Assets.Add(path, () =>
    {
        var material = new Material(Source.Shader("course/" + shader));
        material.Set("_Shade", Assets.LoadNow<Texture>("Material/tessarunvald/shade"));
        material.Set("_Patterns", Assets.LoadNow<Texture>("Material/tessarunvald/patterns"));
        // The first tile lies around zero.
        material.SetScale("_Shade", new(1 / Across, 1 / Across));
        material.SetOffset("_Shade", new(1 / Across, 1 / Across));
        return material;
    });

    static Material Plain(Colour colour) => new(Shader.Lit) { Colour = colour };
}
