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
        Id: 1,
        Turf: Palette.Turf, TurfStripe: Palette.TurfStripe, Slope: Palette.Slope, Shadow: "#4D8080", Blossom: "#FFFFF7",
        WallLip: Palette.WallLip, WallBand: Palette.WallBand, WallShade: Palette.WallShade, WallFoot: Palette.WallFoot,
        Sea: Palette.Sea, Shallows: Palette.Shallows, Foam: Palette.Foam,
        SkyTop: Palette.SkyTop, SkyLow: Palette.SkyLow, Air: Colour.White);

    public static readonly Motif ClockworkHarbour = new(
        Id: 2,
        Turf: "#3FB8A0", TurfStripe: "#36A893", Slope: "#66CDB0", Shadow: "#66669E", Blossom: "#FFD9A0",
        WallLip: "#FFE3BC", WallBand: "#DC8250", WallShade: "#C8643C", WallFoot: "#7A3C34",
        Sea: "#2B5FA8", Shallows: "#4F8FCB", Foam: "#FFE9D2",
        SkyTop: "#7A6BD8", SkyLow: "#FFC98A", Air: "#FFE6D6");

    public static readonly Motif AuroraPeaks = new(
        Id: 3,
        Turf: "#E4F1FF", TurfStripe: "#D0E3FA", Slope: "#86B4F0", Shadow: "#5C6BC2", Blossom: "#FFFFFF",
        WallLip: "#9FB6EE", WallBand: "#7F90D4", WallShade: "#6272B8", WallFoot: "#3A447F",
        Sea: "#14305E", Shallows: "#1F5F8E", Foam: "#A9E9F0",
        SkyTop: "#101A45", SkyLow: "#3FD6B0", Air: "#B4C2F0");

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
