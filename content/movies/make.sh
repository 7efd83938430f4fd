#!/usr/bin/env bash
# Films and packs the two movies of the start. Needs ffmpeg, xvfb and xauth from Debian.
set -eu
[ -n "${DISPLAY:-}" ] || exec xvfb-run -a -s "-screen 0 1920x1200x24" "$0"
cd "$(dirname "$0")"
takes=$(mktemp -d)
trap 'rm -r "$takes"' EXIT

# Solo stage, degrees, power, first frame after the stroke, frames. A beat of the music lasts 15 frames.
# The music ends after 180 frames, where the last shot brings its own jingle.
shots=(
  "10 3 0.92 0 45"
  "14 30 0.94 48 45"
  "13 1 1 42 30"
  "33 -84 1 55 60"
  "26 7 1 240 105"
)

dotnet build ../../tools/movies -v quiet --nologo
film() { dotnet ../../tools/movies/bin/Debug/net10.0/Zarvo.Movies.dll "$@"; }
encode() { ffmpeg -nostdin -loglevel error -y "$@"; }
raw=(-f f32le -ar 48000 -ac 2)

# Takes a pattern of pictures, a width, a quality and the movie's name.
pack() {
  encode -framerate 30 -pattern_type glob -i "$1" -vf "scale=$2:-2:flags=area" -c:v libwebp -pix_fmt yuv420p -quality "$3" "$4.webp"
}

film "$takes/logo" logo
pack "$takes/logo/*.png" 480 60 korvexal_3sec
encode "${raw[@]}" -i "$takes/logo/sound.f32" -q:a 4 -bitexact korvexal_3sec.ogg

for i in "${!shots[@]}"; do film "$takes/shot$i" ${shots[i]}; done
pack "$takes/shot*/*.png" 384 35 korvexal_zarvo_movie
cat "$takes"/shot*/sound.f32 > "$takes/effects.f32"
# The title's intro, and the bar that closes its second section.
encode "${raw[@]}" -i "$takes/effects.f32" -i ../sound/bgm/bgm_title_intro.ogg -i ../sound/bgm/bgm_title_loop.ogg -filter_complex \
  "[2]atrim=27.98:30.6,asetpts=N/SR/TB,afade=out:st=2.1:d=0.5[end]; [1][end]acrossfade=d=0.02[music];
   [0][music]amix=weights=0.6 1.3:normalize=0:duration=first,afade=out:st=9.2:d=0.3" -q:a 4 -bitexact korvexal_zarvo_movie.ogg
