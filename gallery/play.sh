#!/usr/bin/env bash
# Makes play.jpg beside it, the picture in the README. Needs imagemagick from Debian.
set -eu
cd "$(dirname "$0")/.."
made=$(mktemp -d)
trap 'rm -r "$made"' EXIT
cat > "$made/touches" <<'END'
wait dust(Clone)    # the ball has left
30   png shot
wait cheer
20   png joy
21   quit
END
./play gallery "course island" --fast --hidden --png "$made"
./play gallery "shot bend" --fast --hidden --png "$made" --touches "$made/touches"
montage "$made/course island.png" "$made/shot.png" "$made/joy.png" -geometry 420x+3+0 -tile 3x1 -quality 88 gallery/play.jpg
