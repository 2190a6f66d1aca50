#!/usr/bin/env bash
# Runs the game. Arguments go to it: ./play.sh --scenes opens the test scenes.
set -euo pipefail
cd "$(dirname "$0")"
tools/setup.sh
# The test scenes are for developers: a release has none, and starts a second sooner.
configuration=Release
case " $* " in *" --scenes "*) configuration=Debug ;; esac
exec dotnet run -c "$configuration" --project desktop -- "$@"
