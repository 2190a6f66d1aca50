#!/usr/bin/env bash
# Installs what a fresh machine lacks, or names it where it can't install. Asks for nothing when all is there.
#   tools/setup.sh         what the game needs: .NET SDK, fonts, window libraries
#   tools/setup.sh tests   that, and what the tests' one window needs
#   tools/setup.sh film    that, and what filming the window needs
#   tools/setup.sh wine    that for the tests, and what runs programs for Windows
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
# Newer systems rename some libraries with a suffix and say so under Provides.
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
# Another installation may be under way, as after the machine's start.
for _ in $(seq 10); do
  if install; then exit 0; fi
  sleep 10
done
exit 1
