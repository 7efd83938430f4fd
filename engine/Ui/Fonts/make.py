#!/usr/bin/env python3
"""Makes Regular.ttf and Heavy.ttf from the pieces of the npm package @fontsource/m-plus-rounded-1c.

    npm pack @fontsource/m-plus-rounded-1c && tar xzf fontsource-*.tgz
    python3 make.py package/files

Needs python3-fonttools and python3-brotli from Debian.
"""
import glob, os, sys, tempfile
from fontTools import merge, subset
from fontTools.ttLib import TTFont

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
            options = subset.Options()
            options.layout_features = []
            options.hinting = False
            options.notdef_outline = True
            options.glyph_names = False
            options.name_IDs = [0, 1, 2, 13, 14]
            options.drop_tables += ["GSUB", "GPOS", "GDEF", "vhea", "vmtx", "VORG", "gasp", "DSIG"]
            cut = subset.Subsetter(options)
            cut.populate(unicodes=here_only)
            cut.subset(font)
            font.flavor = None
            pieces.append(f"{temporary}/{len(pieces):03}.ttf")
            font.save(pieces[-1])
        whole = merge.Merger().merge(pieces)
        whole.save(os.path.join(here, name + ".ttf"))
        print(name, len(whole.getBestCmap()), "letters")


make(sys.argv[1], "700", "Regular", {1, 2})
make(sys.argv[1], "900", "Heavy", {1})
