#!/usr/bin/python3
"""Writes the game's sounds into the folder above: all of them, or those whose path contains one of the given words.

Needs the Debian packages fluidsynth, fluid-soundfont-gm, vorbis-tools, python3-scipy, python3-mido and python3-soundfile.
"""
import sys
from concurrent.futures import ProcessPoolExecutor
from pathlib import Path

import band
import effects
from jingles import JINGLES
from music import MUSIC
from studio import write

FOLDER = Path(__file__).resolve().parent.parent

# For each path: the function that renders it, its score, and the Vorbis quality.
SOUNDS = {
    **{path: (effects.render, effect, 6) for path, effect in effects.EFFECTS.items()},
    **{path: (band.render_jingle, piece, 4) for path, piece in JINGLES.items()},
    **{path + ("_loop" if piece.intro else ""): (band.render_loop, piece, 4) for path, piece in MUSIC.items()},
    **{path + "_intro": (band.render_intro, piece, 4) for path, piece in MUSIC.items() if piece.intro},
}


def make(path):
    render, score, quality = SOUNDS[path]
    write(FOLDER / f"{path}.ogg", render(score), quality)


if __name__ == "__main__":
    with ProcessPoolExecutor(4) as pool:
        list(pool.map(make, [path for path in SOUNDS if any(word in path for word in sys.argv[1:] or [""])]))
