#!/usr/bin/env bash
# Films the real window on a virtual screen while a copy of an account plays: from the title to home, some time there,
# then 24 changes of pages by real clicks. Lists each moment in which something vanishes, jumps or turns dark, and saves
# a picture of the time before, in and after it. Ends with 1 if there is such a moment.
#   tools/film.sh ACCOUNT [upright|wide] [SECONDS AT HOME] [FOLDER]
set -euo pipefail
account=$(realpath "$1") shape=${2:-upright} seconds=${3:-60} folder=$(realpath -m "${4:-film}")
cd "$(dirname "$0")/.."

# Positions, in pixels, of the title's button, of mail and settings in the upper bar, and of the tabs: World, Kingdom,
# Heroes, Shrine, Store, Home.
case $shape in
  upright) size=1080x1920 title='540 1750' mail='500 58' settings='411 58' tabs=('278 1770' '453 1770' '628 1770' '803 1770' '978 1770' '103 1770') ;;
  wide) size=1920x1080 title='960 980' mail='937 31' settings='883 31' tabs=('790 1004' '903 1004' '1015 1004' '1128 1004' '1241 1004' '677 1004') ;;
  *) echo "upright or wide, not $shape" >&2; exit 2 ;;
esac

tools/setup.sh film
for project in desktop tools/autoplay tools/film; do dotnet build -c Release $project -v quiet --nologo; done
rm -rf "$folder"
mkdir -p "$folder"
cp -r "$account" "$folder/account"

# Pages that open after a time away are closed before the film begins.
date -u +%FT%TZ > "$folder/account/clock"
echo home | dotnet run --no-build -c Release --project tools/autoplay -- --goals --data "$folder/account" -

Xvfb -screen 0 "${size}x24" -nolisten tcp -displayfd 3 3> "$folder/display" 2> /dev/null &
trap 'kill $(jobs -p) 2> /dev/null || true' EXIT
until [ -s "$folder/display" ]; do sleep 0.1; done
DISPLAY=:$(cat "$folder/display")
export DISPLAY
ffmpeg -nostdin -loglevel error -f x11grab -framerate 60 -draw_mouse 0 -video_size "$size" -i "$DISPLAY" \
  -fps_mode cfr -r 60 -c:v libx264 -preset ultrafast -crf 16 -g 60 -pix_fmt yuv444p "$folder/film.mkv" &
camera=$!
dotnet desktop/bin/Release/net10.0/desktop.dll --data "$folder/account" --size "$size" > "$folder/log" 2>&1 &
game=$!

click() { xdotool mousemove "$1" "$2" sleep 0.2 mousedown 1 sleep 0.06 mouseup 1 sleep "${3:-3}"; }
sleep 10
click $title "$seconds"
for _ in 1 2 3; do
  for tab in "${tabs[@]}"; do click $tab; done
  click $mail
  xdotool key Escape sleep 2
  click $settings
  xdotool key Escape sleep 2
done
kill "$game"
wait "$game" || echo "the game ended with $?"
kill -INT "$camera"
wait "$camera" || true

dotnet run --no-build -c Release --project tools/film -- "$folder/film.mkv" "$size"
