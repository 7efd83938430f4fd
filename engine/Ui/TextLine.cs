using System.Text;

namespace Zarvo.Engine;

/// <param name="Width">The width without the blanks at the end of the line.</param>
readonly record struct TextLine(int Start, int Length, float Width)
{
    // Japanese text may break between any two letters, but no line starts with one of these or ends with one of those below.
    const string NeverFirst = "、。，．・：；？！゛゜ヽヾゝゞ々ー）］｝」』】〉》〕’”…‥ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ,.!?:;)]}%";
    const string NeverLast = "（［｛「『【〈《〔‘“([{";
    // It reads best when a line ends with a phrase: after one of these marks, or after one of these particles and endings if no hiragana follows.
    const string Marks = "、。！？を", Endings = "はがにへとでのもやかてばるたくい";
    // A word may also end a line after one of these. The slashes are for paths.
    const string Joints = "-/\\";
    /// <summary>
    /// How much of a line may stay empty, as a fraction, so that it ends with a phrase: always, and when that makes the text no longer.
    /// </summary>
    const float MostEmpty = 0.2f, MostEmptyForFree = 0.75f;

    /// <returns>How many lines end within a word or phrase.</returns>
    public static int Break(string text, Font font, float size, bool bold, float width, List<TextLine> lines)
    {
        var poorBreaks = Break(text, font, size, bold, width, lines, MostEmpty);
        if (poorBreaks == 0) return 0;
        var count = lines.Count;
        var fewerPoorBreaks = Break(text, font, size, bold, width, lines, MostEmptyForFree);
        return lines.Count == count && fewerPoorBreaks < poorBreaks ? fewerPoorBreaks : Break(text, font, size, bold, width, lines, MostEmpty);
    }

    /// <summary>Whether one of these lines ends where no line may, since its word is wider than the line.</summary>
    public static bool CutsWord(string text, List<TextLine> lines)
    {
        foreach (var line in lines)
        {
            var before = text.AsSpan(0, line.Start);
            if (before is [] or [.., '\n']) continue;
            Rune.DecodeLastFromUtf16(before, out var last, out var length);
            Rune.DecodeLastFromUtf16(before[..^length], out var earlier, out _);
            Rune.DecodeFromUtf16(text.AsSpan(line.Start), out var first, out _);
            if (!MayBreak(earlier, last, first)) return true;
        }
        return false;
    }

    static int Break(string text, Font font, float size, bool bold, float width, List<TextLine> lines, float mostEmpty)
    {
        lines.Clear();
        // The latest place where the line may end, and the width up to there.
        int start = 0, breakAt = -1;
        float x = 0, inked = 0, inkedAtBreak = 0, xAtBreak = 0;
        // The latest end of a phrase, with the same widths.
        (int At, float Inked, float X) phrase = (-1, 0, 0);
        var poorBreaks = 0;
        // The last letter, and the one before it.
        Rune before = default, earlier = default;
        for (var i = 0; i < text.Length;)
        {
            Rune.DecodeFromUtf16(text.AsSpan(i), out var letter, out var length);
            if (letter.Value == '\n')
            {
                lines.Add(new(start, i - start, inked));
                start = i + 1;
                breakAt = -1;
                x = 0;
                inked = 0;
                phrase.At = -1;
                i += length;
                before = earlier = default;
                continue;
            }
            var isBlank = Rune.IsWhiteSpace(letter);
            var advance = letter.Value == '\r' ? 0 : font.Find(letter, bold).Advance * size;
            if (width > 0 && i > start && MayBreak(earlier, before, letter))
            {
                breakAt = i;
                inkedAtBreak = inked;
                xAtBreak = x;
                if (EndsPhrase(earlier, before, letter)) phrase = (i, inked, x);
            }
            if (width > 0 && !isBlank && x + advance > width + 0.01f && i > start)
            {
                // A word that is wider than the line is cut.
                if (breakAt < 0)
                {
                    breakAt = i;
                    inkedAtBreak = inked;
                    xAtBreak = x;
                }
                else if (phrase.At > start && phrase.Inked >= width * (1 - mostEmpty))
                {
                    (breakAt, inkedAtBreak, xAtBreak) = phrase;
                }
                if (breakAt != phrase.At) poorBreaks++;
                lines.Add(new(start, breakAt - start, inkedAtBreak));
                x -= xAtBreak;
                start = breakAt;
                breakAt = -1;
                phrase.At = -1;
            }
            x += advance;
            if (!isBlank) inked = x;
            earlier = before;
            before = letter;
            i += length;
        }
        lines.Add(new(start, text.Length - start, inked));
        return poorBreaks;
    }

    static bool MayBreak(Rune earlier, Rune before, Rune after)
    {
        if (Rune.IsWhiteSpace(after)) return false;
        if (Rune.IsWhiteSpace(before) || EndsPart(earlier, before, after)) return true;
        // A number stays with what it counts.
        return (IsWide(before) || IsWide(after)) && !Holds(NeverFirst, after) && !Holds(NeverLast, before) && !Rune.IsDigit(before);
    }

    // A joint at the beginning of a word belongs to it, as in "--server" and "/home".
    static bool EndsPart(Rune earlier, Rune before, Rune after) => Holds(Joints, before) && Rune.IsLetterOrDigit(earlier) && !Holds(Joints, after)
        && !(before.Value != '-' && Rune.IsDigit(after));

    static bool EndsPhrase(Rune earlier, Rune before, Rune after) =>
        Rune.IsWhiteSpace(before) || EndsPart(earlier, before, after) || Holds(Marks, before)
        || Holds(Endings, before) && after.Value is < 0x3041 or >= 0x30A0;

    static bool IsWide(Rune letter) => letter.Value is >= 0x2E80 and < 0xA000 or >= 0xF900 and < 0xFB00 or >= 0xFF00 and < 0xFFF0 or >= 0x20000;

    static bool Holds(string letters, Rune letter) => letter.IsBmp && letters.Contains((char)letter.Value);
}
