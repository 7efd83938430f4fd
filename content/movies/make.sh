#!/usr/bin/env bash
# Films and packs the two movies of the start; with the word "tutorial" those of the tutorial test.
# Needs ffmpeg, xvfb and xauth from Debian.
set -eu
[ -n "${DISPLAY:-}" ] || exec xvfb-run -a -s "-screen 0 1920x1200x24" "$0" "$@"
cd "$(dirname "$0")"
takes=$(mktemp -d)
trap 'rm -r "$takes"' EXIT

# Solo stage, first frame after the stroke, frames, stroke. A beat of the music lasts 15 frames.
# The music ends after 180 frames, where the last shot brings its own jingle.
shots=(
  "10 0 45 roll 3 0.92"
  "14 48 45 roll 30 0.94"
  "13 42 30 roll 1 1"
  "33 55 60 roll -76 0.96"
  "26 240 105 roll 7 1"
)

# In the order of TutorialDefine.OutGameTypes, each a stroke that shows its subject or the nearest that the game has.
lessons=(
  "1 0 66 roll 2 0.95"
  "22 40 66 roll 0 0.94 ability 43"
  "25 0 66 roll -37 0.89 side 3"
  "7 0 66 roll -38 1 side 6"
  "21 25 66 roll -47 0.94 ability 31"
  "5 0 66 fly -2 0.7"
  "24 25 66 roll -39 0.43 side 3 ability 29"
  "30 0 66 roll 50 0.5"
  "6 0 66 fly 0 0.9 top -6"
  "1 0 66 fly -10 0.6 side 6"
  "34 45 66 roll 0 0.96 side -5 ability 52"
  "31 45 66 roll -2 0.66 ability 49"
)

dotnet build ../../tools/movies -v quiet --nologo
film() { dotnet ../../tools/movies/bin/Debug/net10.0/Zarvo.Movies.dll "$@"; }
encode() { ffmpeg -nostdin -loglevel error -y "$@"; }
raw=(-f f32le -ar 48000 -ac 2)

# Takes a pattern of pictures, a width, a quality and the movie's name.
pack() {
  encode -framerate 30 -pattern_type glob -i "$1" -vf "scale=$2:-2:flags=area" -c:v libwebp -pix_fmt yuv420p -quality "$3" "$4.webp"
}

if [ "${1:-}" = tutorial ]; then
  mkdir -p tutorial
  for i in "${!lessons[@]}"; do
    film "$takes/lesson$i" ${lessons[i]}
    pack "$takes/lesson$i/*.png" 240 25 "tutorial/tutorial_$((i + 1))"
    encode "${raw[@]}" -i "$takes/lesson$i/sound.f32" -q:a 0 -bitexact "tutorial/tutorial_$((i + 1)).ogg"
  done
  exit
fi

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
