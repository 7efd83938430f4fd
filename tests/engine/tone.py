#!/usr/bin/env python3
"""Makes tone.ogg beside it: 440 Hz for 11 s, so that the wave begins anew where it ended. Needs vorbis-tools from Debian."""
import math
import struct
import subprocess
from pathlib import Path

RATE, SECONDS = 48000, 11

wave = [round(16000 * math.sin(2 * math.pi * 440 * i / RATE)) for i in range(RATE * SECONDS)]
subprocess.run(
    ["oggenc", "--quiet", "--raw", f"--raw-rate={RATE}", "--raw-chan=1", "--quality=-1", "--serial=1", "-o", Path(__file__).with_suffix(".ogg"), "-"],
    input=struct.pack(f"<{len(wave)}h", *wave), check=True)
