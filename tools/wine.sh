#!/usr/bin/env bash
# Plays the folder for Windows under wine as tools/smoke.sh plays this system's: a newcomer comes home, closes the
# window, comes back to the saved game and is logged out. For whoever changes the window, files or sound.
set -euo pipefail
cd "$(dirname "$0")/.."
tools/setup.sh wine
temporary=$(mktemp -d)
export WINEPREFIX="$temporary/windows" WINEDEBUG=-all
trap 'wineserver -k || true; rm -rf "$temporary"' EXIT

dotnet publish desktop -r win-x64 -o "$temporary/game" -v quiet --nologo
wineboot --init
wineserver -w
# The last two are for wines as old as Debian 12's: the runtime dies in them without.
tools/smoke.sh env WINEPREFIX="$WINEPREFIX" WINEDEBUG="$WINEDEBUG" DOTNET_EnableWriteXorExecute=0 DOTNET_TieredPGO=0 \
  wine "$temporary/game/Fablewick.exe"
