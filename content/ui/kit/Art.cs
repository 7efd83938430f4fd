using System.Text;
using Zarvo.Engine;

namespace Zarvo.Content;

/// <summary>Loads the drawings in ui/art by file name, and all Phosphor icons by their names in ui/icons/phosphor.tsv.</summary>
public static class Art
{
    const int Bold = 1, Fill = 2, Tint = 3, Lines = 4;

    static readonly Dictionary<string, Sprite> drawings = [];
    static readonly Lazy<byte[]> icons = new(() => Source.ReadBytes("ui/icons/phosphor.tsv"));

    /// <param name="file">The name without its extension, such as "coin".</param>
    public static Sprite Drawing(string file) =>
        drawings.TryGetValue(file, out var made) ? made : drawings[file] = Sprite.FromSvg(Source.ReadBytes($"ui/art/{file}.svg"))!;

    /// <summary>An icon in white, with a patch in the tint and dark lines.</summary>
    public static Sprite Sticker(string icon, Colour tint) => Draw(icon, 0, (Fill, Colour.White), (Tint, tint), (Lines, Palette.Ink));

    /// <summary>A sticker on a pale square of its tint, as one picture.</summary>
    public static Sprite StickerOnPlate(string icon, Colour tint) => Shapes.Draw($"""
        <rect width="256" height="256" rx="60" fill="{Shapes.Hex(Colour.Lerp(tint, Colour.White, 0.75f))}"/>
        <g transform="translate(36 36) scale(0.72)">{Paths(icon, 0, (Fill, Colour.White), (Tint, tint), (Lines, Palette.Ink))}</g>
        """, 256, 256);

    /// <summary>A white icon that takes the colour of its image: thick lines, or a filled shape when the name ends in "-fill".</summary>
    public static Sprite Icon(string icon) =>
        icon.EndsWith("-fill") ? Draw(icon[..^"-fill".Length], 0, (Fill, Colour.White)) : Draw(icon, 13, (Bold, Colour.White));

    static Sprite Draw(string icon, int thickening, params (int Column, Colour Colour)[] layers) =>
        Shapes.Draw(Paths(icon, thickening, layers), 256, 256);

    /// <param name="thickening">How much thicker all lines get, in 256ths of the icon's width.</param>
    static string Paths(string icon, int thickening, params (int Column, Colour Colour)[] layers)
    {
        var start = icons.Value.AsSpan().IndexOf(Encoding.UTF8.GetBytes($"\n{icon}\t"));
        if (start < 0) throw new ArgumentException($"There is no icon \"{icon}\".", nameof(icon));
        var rest = icons.Value.AsSpan(start + 1);
        var row = Encoding.UTF8.GetString(rest[..rest.IndexOf((byte)'\n')]).Split('\t');
        var paths = from layer in layers
                    from data in row[layer.Column].Split('|')
                    let colour = Shapes.Hex(layer.Colour)
                    select $"""<path d="{data}" fill="{colour}" stroke="{colour}" stroke-width="{thickening}" stroke-linejoin="round"/>""";
        return string.Concat(paths);
    }
}
