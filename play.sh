#!/usr/bin/env bash
# Runs the game. Arguments go to it: ./play.sh --scenes opens the test scenes.
set -euo pipefail
cd "$(dirname "$0")"
tools/setup.sh
exec dotnet run --project desktop -- "$@"
