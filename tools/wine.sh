#!/usr/bin/env bash
# Tests the game's folder for Windows under wine, with the steps of tools/smoke.sh: a new player reaches home, closes the
# window, returns to the saved game and is logged out. Run it after a change of the window, files or sound.
set -euo pipefail
cd "$(dirname "$0")/.."
tools/setup.sh wine
temporary=$(mktemp -d)
export WINEPREFIX="$temporary/windows" WINEDEBUG=-all
trap 'wineserver -k || true; rm -rf "$temporary"' EXIT

dotnet publish desktop -r win-x64 -o "$temporary/game" -v quiet --nologo
wineboot --init
wineserver -w
# Old versions of wine, such as that of Debian 12, need the last two variables. The .NET runtime crashes there without them.
tools/smoke.sh env WINEPREFIX="$WINEPREFIX" WINEDEBUG="$WINEDEBUG" DOTNET_EnableWriteXorExecute=0 DOTNET_TieredPGO=0 \
  wine "$temporary/game/Fablewick.exe"
