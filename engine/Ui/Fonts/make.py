#!/usr/bin/env python3
"""Makes Regular.ttf and Heavy.ttf from the npm package @fontsource/m-plus-rounded-1c, and Emoji.ttf from @fontsource/noto-emoji.

    for name in m-plus-rounded-1c noto-emoji; do npm pack @fontsource/$name; mkdir $name; tar xzf fontsource-$name-*.tgz -C $name; done
    python3 make.py m-plus-rounded-1c/package/files noto-emoji/package/files

Needs python3-fonttools and python3-brotli from Debian.
"""
import glob, os, sys, tempfile
from fontTools import merge, subset
from fontTools.ttLib import TTFont
from fontTools.ttLib.tables._g_l_y_f import Glyph

here = os.path.dirname(os.path.abspath(__file__))


def letters(levels):
    """Latin with accents, punctuation, arrows and signs, kana, and the kanji of these levels of JIS X 0208."""
    found = {c for a, b in [(0x20, 0x17F), (0x2000, 0x206F), (0x20A0, 0x20BF), (0x2100, 0x22FF), (0x2460, 0x27BF),
                            (0x3000, 0x30FF), (0xFF00, 0xFFEF)] for c in range(a, b + 1)}
    for row in range(1, 85):
        if row >= 16 and not (1 in levels and row < 48 or 2 in levels and row >= 48):
            continue
        for cell in range(1, 95):
            try:
                found.add(ord(bytes([row + 0xA0, cell + 0xA0]).decode("euc_jp")))
            except (UnicodeDecodeError, TypeError):
                pass
    return found


def cut(font, wanted, file):
    options = subset.Options()
    options.layout_features = []
    options.hinting = False
    options.notdef_outline = True
    options.glyph_names = False
    options.name_IDs = [0, 1, 2, 13, 14]
    options.drop_tables += ["GSUB", "GPOS", "GDEF", "vhea", "vmtx", "VORG", "gasp", "DSIG"]
    cutter = subset.Subsetter(options)
    cutter.populate(unicodes=wanted)
    cutter.subset(font)
    font.flavor = None
    font.save(file)


def make(folder, weight, name, levels):
    wanted = letters(levels)
    with tempfile.TemporaryDirectory() as temporary:
        pieces = []
        for file in sorted(glob.glob(f"{folder}/*-{weight}-normal.woff2"), key=lambda f: ("latin-" + weight not in f, f)):
            font = TTFont(file)
            here_only = wanted & set(font.getBestCmap())
            if not here_only:
                continue
            wanted -= here_only
            pieces.append(f"{temporary}/{len(pieces):03}.ttf")
            cut(font, here_only, pieces[-1])
        whole = merge.Merger().merge(pieces)
        whole.save(os.path.join(here, name + ".ttf"))
        print(name, len(whole.getBestCmap()), "letters")


def make_emoji(folder):
    """Each emoji that is one letter and not in Regular.ttf. What only joins others or changes their colour gets an empty picture."""
    font = TTFont(f"{folder}/noto-emoji-emoji-700-normal.woff2")
    wanted = {c for c in font.getBestCmap() if c > 0xFF} - set(TTFont(os.path.join(here, "Regular.ttf")).getBestCmap())
    silent = {0x200C, 0x200D, 0x20E3, *range(0xFE00, 0xFE10), *range(0x1F3FB, 0x1F400), *range(0xE0020, 0xE0080)}
    empty = font.getBestCmap()[0x200D]
    font["glyf"][empty] = Glyph()
    font["hmtx"][empty] = (0, 0)
    for table in font["cmap"].tables:
        if table.format == 12:
            table.cmap.update(dict.fromkeys(silent, empty))
    # The emoji are drawn larger than letters.
    font["head"].unitsPerEm = round(font["head"].unitsPerEm * 1.2)
    cut(font, wanted | silent, os.path.join(here, "Emoji.ttf"))


make(sys.argv[1], "700", "Regular", {1, 2})
make(sys.argv[1], "900", "Heavy", {1})
make_emoji(sys.argv[2])
