#!/usr/bin/env bash
# Makes the small pictures of the front page, one of each scene. Needs imagemagick from Debian.
set -eu
cd "$(dirname "$0")/.."
made=$(mktemp -d)
trap 'rm -r "$made"' EXIT
./play gallery all --hidden --fast --png "$made"
mkdir -p gallery/pictures
for picture in "$made"/*.png; do
  name=$(basename "$picture" .png)
  case $name in shot | *" "*) continue ;; esac
  convert "$picture" -gravity center -crop 640x802+0+0 +repage -resize 261x -quality 85 -strip "gallery/pictures/$name.jpg"
done
