#!/usr/bin/env bash
# Makes the pictures of the README, play.gif and screens.jpg, by playing the game. Needs imagemagick, ffmpeg and gifsicle from Debian.
set -eu
cd "$(dirname "$0")/.."
made=$(mktemp -d)
trap 'rm -r "$made"' EXIT

# film FOLDER TOUCHES [WAY TO START...]
film() { ./play "${@:3}" --fast --hidden --data "$made/$1/data" --png "$made/$1" --touches "$2"; }

film shot gallery/play.touches stage 23
ffmpeg -nostdin -loglevel error -framerate 30 -pattern_type glob -i "$made/shot/*.png" -vf "fps=12.5,scale=270:-2:flags=area,split[a][b];
  [a]palettegen[colours];[b][colours]paletteuse=dither=none" "$made/play.gif"
gifsicle -O3 --lossy=40 "$made/play.gif" -o gallery/play.gif

film start tests/journeys/first_hole.touches
film meadow gallery/course.touches stage 11
film snow gallery/course.touches stage 26
montage "$made"/{start/title,start/stage_list,meadow/course,snow/course}.png -geometry 320x+3+0 -tile 4x1 -quality 88 gallery/screens.jpg
