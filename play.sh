#!/usr/bin/env bash
# Builds and runs the game. Passes its arguments to the game: ./play.sh --scenes opens the test scenes.
set -euo pipefail
cd "$(dirname "$0")"
# Only debug builds contain the test scenes. Release builds start a second faster.
configuration=Release
case " $* " in *" --scenes "*) configuration=Debug ;; esac

# Builds only if a file is newer than the last build. Folders are compared, too, because removing a file changes its folder.
sources=(engine services game desktop tests/scenes *.props global.json play.sh tools/setup.sh)
built=desktop/obj/built.$configuration
if [ ! -e "$built" ] || [ -n "$(find "${sources[@]}" \( -name bin -o -name obj \) -prune -o -newer "$built" -print -quit)" ]; then
  tools/setup.sh
  echo "Building the game: half a minute the first time."
  # These folders are created before the time of the build is noted. Otherwise the build would create them, which makes their
  # parent folders newer than the build.
  mkdir -p {engine,services,game,desktop,tests/scenes}/{bin,obj}
  touch "$built.new"
  dotnet build -c "$configuration" desktop -v quiet --nologo
  mv "$built.new" "$built"
fi
exec dotnet "desktop/bin/$configuration/net10.0/desktop.dll" "$@"
