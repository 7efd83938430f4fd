/*
 * Writes the stadium's scenery as SVG text and has Draw turn it into textures. Sky, Crowd and
 * Barrier depend on a tone, so StadiumColours asks for them once it knows the stadium's half;
 * LedFaces and Board take none and are set while StadiumModels builds its nodes. Later elements
 * cover earlier ones, so the order of the strings matters. Fractions are formatted with Invariant,
 * since SVG needs a decimal point in every culture.
 */
using Zarvo.Engine;
using static com.outgame.battle.common.Stadium;
using static System.FormattableString;

namespace Zarvo.Content;

/// <summary>The textures of the stadium. Each call makes a new texture, which the caller has to destroy.</summary>
static class StadiumPictures
{
    /// <summary>
    /// The tone must have an outline, or Value throws. Colour changes only from top to bottom, so a
    /// width of 4 is enough; below 60% of the height the edge colour stays constant.
    /// </summary>
    public static Texture Sky(Tone tone) => Draw($"""
        <linearGradient id="sky" x1="0" y1="0" x2="0" y2="1">
          <stop stop-color="{Shapes.Hex(tone.Outline!.Value)}"/><stop offset="0.6" stop-color="{Shapes.Hex(tone.Edge)}"/>
        </linearGradient>
        <rect width="4" height="128" fill="url(#sky)"/>
        """, 4, 128);

    /// <summary>Two rows of round spectators, the rear one between the heads of the front one.</summary>
    public static Texture Crowd(Tone tone, int seed)
    {
        const int seats = 24, pitch = 64;
        Colour[] shirts = [Colour.White, Palette.Attention, "#FFD3DF", Palette.SkyTop];
        // One seat more than fits: seat 24 repeats the luck of seat 0 at x = 24 * 64 = 1536, the
        // right edge, so the halves cut off at both edges join when the texture repeats. The seeds
        // used are seed, seed + 2 and seed + 4, so crowds 1 and 2 share none.
        var fans = from row in Enumerable.Range(0, 2)
                   from seat in Enumerable.Range(0, seats + 1)
                   let shirt = shirts[(int)(Noise.Luck(seat % seats, row, seed) * 3.99f)]
                   let colour = Colour.Lerp(tone.Face, shirt, 0.2f + 0.3f * Noise.Luck(seat % seats, row, seed + 2))
                   select Invariant($"""
                       <g transform="translate({(seat + row * 0.5f) * pitch} {82 + row * 52 + 10 * Noise.Luck(seat % seats, row, seed + 4)})">
                         <circle r="29" fill="{Shapes.Hex(colour)}"/>
                         <g fill="#22304A" fill-opacity="0.6"><circle cx="-9" cy="-3" r="3.4"/><circle cx="9" cy="-3" r="3.4"/></g>
                       </g>
                       """);
        return Draw(string.Concat(fans), seats * pitch, 192);
    }

    /// <summary>A cream wall with dashes in the team's colour. The texture repeats.</summary>
    public static Texture Barrier(Tone tone) => Draw(
        Shapes.Box(0, 0, 1536, 54, 0, Palette.WallLip) + Shapes.Box(0, 42, 1536, 12, 0, Palette.WallBand)
        + string.Concat(Enumerable.Range(0, 12).Select(i => Shapes.Box(24 + i * 128, 10, 80, 22, 11, tone.Face))), 1536, 54);

    /// <summary>
    /// The faces are stacked downwards in the order of the list. StadiumModels.Led cuts its boards
    /// to the topmost, so READY has to stay first.
    /// </summary>
    public static Texture LedFaces()
    {
        (string Text, Colour Colour)[] faces = [("READY", Palette.Shallows), ("HOORAY!", Palette.Attention), ("NICE TRY", Palette.SkyTop)];
        return Draw(string.Concat(faces.Select((face, i) => Invariant($"""
            <g transform="translate(0 {i * LEDFaceHeight})">
              {Shapes.Box(1, 2, 254, LEDFaceHeight - 4, 14, Palette.WallLip)}{Shapes.Box(6, 7, 244, LEDFaceHeight - 14, 10, Palette.Ink)}
              {Word(face.Text, 42, face.Colour, new(128, LEDFaceHeight / 2))}
            </g>
            """))), 256, MainTextureSize);
    }

    public static Texture Board()
    {
        // Nests the trophy as an inner svg with its own place and size. Its root tag must not have
        // these four attributes already, as XML forbids duplicates.
        var trophy = Source.Read("ui/art/trophy_gold.svg").Replace("<svg ", """<svg x="75" y="22" width="150" height="150" """);
        return Draw(Shapes.Box(2, 2, 296, 256, 36, Colour.White) + Shapes.Box(12, 12, 276, 236, 28, Tone.Blue.Face) + trophy
            + Word("ZARVO", 58, Colour.White, new(150, 204)), 300, 260);
    }

    static string Word(string text, float size, Colour colour, Vec2 middle)
    {
        // Centres the traced outline itself: a box centred on (40, -15) needs a shift of (110,
        // 219) to reach (150, 204).
        var (path, box) = Font.Default.Trace(text, size, bold: true);
        var shift = middle - box.Centre;
        return Invariant($"""<path d="{path}" fill="{Shapes.Hex(colour)}" transform="translate({shift.X} {shift.Y})"/>""");
    }

    static Texture Draw(string drawing, float width, float height)
    {
        // The wrap mode and the caller's Destroy apply to this copy, not to the texture of the
        // sprite that Shapes.Draw returned.
        var picture = Shapes.Draw(drawing, width, height).Texture.Copy();
        picture.Wrap = TextureWrap.Repeat;
        return picture;
    }
}
