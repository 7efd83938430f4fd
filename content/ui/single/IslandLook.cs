using System.Text;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>The colours of a round island: the two stripes of its turf, and its wall from the lip to the foot.</summary>
public sealed record IslandLook(Colour Turf, Colour Stripe, Colour Lip, Colour Band, Colour Shade, Colour Foot)
{
    public static readonly IslandLook
        Sunny = new(Palette.Turf, Palette.TurfStripe, Palette.WallLip, Palette.WallBand, Palette.WallShade, Palette.WallFoot),
        Harbour = new("#3FB8A0", "#35A690", "#FFE9C9", "#E08A5A", "#C8643C", "#8A3F26"),
        Snow = new("#E4F1FF", "#CFE3FA", "#FFFFFF", "#A3B0E6", "#6F7FC4", "#4A5596"),
        Night = new("#2F8F7A", "#27796C", "#C9CDF2", "#8E93CF", "#666BAE", "#41457F"),
        Meadow = new("#B5DB4E", "#A2CC3F", "#FFF6E3", "#FFC7C0", "#F0908C", "#B55A5C"),
        Beach = Sunny with { Turf = Palette.Sand, Stripe = "#EACB8C" },
        Star = Sunny with { Turf = "#B49BFF", Stripe = "#A184FF" },
        Locked = Sunny with { Turf = "#C3D2E6", Stripe = "#B4C5DD" };

    Sprite? sprite;

    /// <summary>The drawing "island" in these colours. It is 230 units high, and the middle of its turf is 35 units above its own middle.</summary>
    public Sprite Sprite =>
        sprite ??= Sprite.FromSvg(Encoding.UTF8.GetBytes(Recolour(Encoding.UTF8.GetString(Source.ReadBytes("ui/art/island.svg")))))!;

    Colour[] Colours => [Turf, Stripe, Lip, Band, Shade, Foot];

    string Recolour(string svg) =>
        Sunny.Colours.Zip(Colours).Aggregate(svg, (drawing, pair) => drawing.Replace(Shapes.Hex(pair.First), Shapes.Hex(pair.Second)));
}
