#!/usr/bin/env bash
# Installs the missing packages, or lists them on systems where it can't install. Does nothing if all are installed.
#   tools/setup.sh         packages for the game: fonts and window libraries; also checks for the .NET SDK
#   tools/setup.sh tests   those for the game, and those for the one test that opens a window
#   tools/setup.sh film    those for the game, and those for filming the window
#   tools/setup.sh wine    those for the tests, and those that run programs for Windows
set -euo pipefail

if ! command -v dotnet > /dev/null; then
  echo "The .NET 10 SDK is missing (see global.json). Install it, then run this again." >&2
  exit 1
fi

case "$(uname -s)" in
  Linux) ;;
  *) echo "Fonts: Quicksand, Noto Serif and NanumSquareRound look best when installed; the system's own serve too."; exit 0 ;;
esac

packages=(fonts-noto-core fonts-quicksand fonts-nanum libx11-6 libxext6 libgl1 libegl1 libasound2)
case "${1:-}" in
  tests) packages+=(xvfb openbox wmctrl xdotool) ;;
  film) packages+=(xvfb xdotool ffmpeg) ;;
  wine) packages+=(xvfb openbox wmctrl xdotool wine wine64) ;;
esac

if ! command -v dpkg-query > /dev/null; then
  echo "Make sure these are installed (names as on Debian): ${packages[*]}"
  exit 0
fi

missing=()
# On newer systems, the names of some libraries have a suffix; the name without it is listed under Provides.
known=$(dpkg-query -W -f='${Status} ${Package} ${Provides}\n')
for package in "${packages[@]}"; do
  grep -qE "^install ok installed.* $package( |,|$)" <<< "$known" || missing+=("$package")
done
[ ${#missing[@]} -eq 0 ] && exit 0

as_root=()
[ "$(id -u)" = 0 ] || as_root=(sudo)
echo "Installing ${missing[*]}"
export DEBIAN_FRONTEND=noninteractive
install() {
  "${as_root[@]}" apt-get update -qq && "${as_root[@]}" apt-get install -y -qq --no-install-recommends "${missing[@]}" > /dev/null
}
# Another installation may be in progress, for example after the machine's start, so this is tried several times.
for _ in $(seq 10); do
  if install; then exit 0; fi
  sleep 10
done
exit 1
