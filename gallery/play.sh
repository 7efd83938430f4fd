#!/usr/bin/env bash
# Makes play.jpg beside it, the picture in the README. Needs imagemagick from Debian.
set -eu
cd "$(dirname "$0")/.."
made=$(mktemp -d)
trap 'rm -r "$made"' EXIT
./play stage 1 --fast --hidden --data "$made/data" --png "$made" --touches gallery/play.touches
montage "$made"/{opening,aim,cup_in}.png -geometry 420x+3+0 -tile 3x1 -quality 88 gallery/play.jpg
