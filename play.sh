#!/usr/bin/env bash
# Runs the game. Arguments go to it: ./play.sh --scenes opens the test scenes.
set -euo pipefail
cd "$(dirname "$0")"
# The test scenes are for developers: a release has none, and starts a second sooner.
configuration=Release
case " $* " in *" --scenes "*) configuration=Debug ;; esac

# What was built last stands as long as nothing is newer, folders too: they tell what was removed.
sources=(engine services game desktop tests/scenes *.props global.json play.sh tools/setup.sh)
built=desktop/obj/built.$configuration
if [ ! -e "$built" ] || [ -n "$(find "${sources[@]}" \( -name bin -o -name obj \) -prune -o -newer "$built" -print -quit)" ]; then
  tools/setup.sh
  echo "Building the game: half a minute the first time."
  # Made first, or the build would make their folders newer than itself.
  mkdir -p {engine,services,game,desktop,tests/scenes}/{bin,obj}
  touch "$built.new"
  dotnet build -c "$configuration" desktop -v quiet --nologo
  mv "$built.new" "$built"
fi
exec dotnet "desktop/bin/$configuration/net10.0/desktop.dll" "$@"
