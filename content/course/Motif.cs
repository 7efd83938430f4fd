using System.Reflection;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The look of a landscape. Shaders get its colours as values of their materials, and models are painted with them.</summary>
/// <param name="Shadow">The colour by which the ground is multiplied in the shade.</param>
/// <param name="Blossom">The colour of the small flowers on the turf.</param>
/// <param name="Air">Tints everything that stands around the course.</param>
public sealed record Motif(
    int Id, Colour Turf, Colour TurfStripe, Colour Slope, Colour Shadow, Colour Blossom,
    Colour WallLip, Colour WallBand, Colour WallShade, Colour WallFoot,
    Colour Sea, Colour Shallows, Colour Foam, Colour SkyTop, Colour SkyLow, Colour Air)
{
    public static readonly Motif SunnyIsle = new(
        1, Palette.Turf, Palette.TurfStripe, Palette.Slope, "#4D8080", "#FFFFF7",
        Palette.WallLip, Palette.WallBand, Palette.WallShade, Palette.WallFoot,
        Palette.Sea, Palette.Shallows, Palette.Foam, Palette.SkyTop, Palette.SkyLow, Colour.White);

    public static readonly Motif ClockworkHarbour = new(
        2, "#3FB8A0", "#36A893", "#66CDB0", "#66669E", "#FFD9A0",
        "#FFE3BC", "#DC8250", "#C8643C", "#7A3C34",
        "#2B5FA8", "#4F8FCB", "#FFE9D2", "#7A6BD8", "#FFC98A", "#FFE6D6");

    public static readonly Motif AuroraPeaks = new(
        3, "#E4F1FF", "#D0E3FA", "#86B4F0", "#5C6BC2", "#FFFFFF",
        "#9FB6EE", "#7F90D4", "#6272B8", "#3A447F",
        "#14305E", "#1F5F8E", "#A9E9F0", "#101A45", "#3FD6B0", "#B4C2F0");

    /// <summary>Sunny Isle in the colours of cherry blossom.</summary>
    public static readonly Motif BlossomIsle = SunnyIsle with
    {
        Id = 20001,
        Turf = "#F7B2C8",
        TurfStripe = "#F1A0BC",
        Slope = "#FBCADA",
        Shadow = "#9466A3",
        WallBand = "#D9C7F2",
        WallShade = "#B39BE0",
        WallFoot = "#7A62B0",
        Sea = "#1FA6B8",
        Shallows = "#5FDBD3",
        SkyLow = "#FFF0F6",
    };

    public static readonly IReadOnlyList<Motif> All = [SunnyIsle, ClockworkHarbour, AuroraPeaks, BlossomIsle];

    internal static readonly PropertyInfo[] Colours = [.. typeof(Motif).GetProperties().Where(property => property.PropertyType == typeof(Colour))];

    /// <summary>The folder with the models that belong to this motif alone.</summary>
    public string Area => $"area{Id:D2}";

    /// <summary>Sets the motif's colours on a material.</summary>
    public Material Paint(Material material)
    {
        foreach (var colour in Colours) material.Set("_" + colour.Name, (Colour)colour.GetValue(this)!);
        return material;
    }
}
