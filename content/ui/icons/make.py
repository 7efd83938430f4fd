"""Writes phosphor.tsv: name, bold outline, filled shape, duotone tint, duotone lines.

    npm install @phosphor-icons/core@2.1.1
    python3 make.py node_modules/@phosphor-icons/core
"""
import re
import sys
from pathlib import Path

assets = Path(sys.argv[1], "assets")
wanted_logos = {"facebook-logo", "twitter-logo"}


def paths(name, weight, tint=False):
    """The path data of one icon; "|" stands between two paths."""
    svg = (assets / weight / f"{name}-{weight}.svg").read_text()
    return "|".join(data for data, rest in re.findall(r'<path d="([^"]*)"([^>]*)>', svg) if ("opacity" in rest) == tint)


names = sorted(file.stem for file in (assets / "regular").glob("*.svg"))
rows = [
    "\t".join([name, paths(name, "bold"), paths(name, "fill"), paths(name, "duotone", tint=True), paths(name, "duotone")])
    for name in names
    if "-logo" not in name or name in wanted_logos
]
Path(__file__).with_name("phosphor.tsv").write_text("\n".join(["name\tbold\tfill\ttint\tlines", *rows, ""]))
