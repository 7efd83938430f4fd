#!/usr/bin/env python3
"""Writes flags.tsv for the rows of m_country.csv: make.py FOLDER, with the unpacked npm package flag-icons in FOLDER."""
import csv
import sys
from pathlib import Path

here = Path(__file__).parent
with open(here / "../../tables/m_country.csv") as table, open(here / "flags.tsv", "w") as flags:
    for row in csv.DictReader(table):
        code = row["resourcePath"].split("_")[-1]
        if code != "earth":
            flags.write(code + "\t" + " ".join(Path(sys.argv[1], "flags/4x3", code + ".svg").read_text().split()) + "\n")
