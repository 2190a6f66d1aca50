#!/usr/bin/env bash
# Starts the built program in a window on a virtual screen, lets it run, closes the window as a player would, and
# wants a clean end without an error in the log.
set -uo pipefail
cd "$(dirname "$0")/.."
data=$(mktemp -d)
trap 'rm -rf "$data"' EXIT

xvfb-run -a -s "-screen 0 1280x1100x24" bash -c '
  openbox > /dev/null 2>&1 &
  dotnet run --no-build --project desktop -- --data "$1" > "$1/out" 2>&1 &
  game=$!
  sleep "${SMOKE_SECONDS:-8}"
  if ! kill -0 $game 2> /dev/null; then wait $game; code=$?; echo "ended by itself with $code"; exit 1; fi
  wmctrl -c Fablewick
  for _ in $(seq 100); do kill -0 $game 2> /dev/null || break; sleep 0.1; done
  if kill -0 $game 2> /dev/null; then echo "did not close within ten seconds"; kill -9 $game; exit 1; fi
  wait $game
' smoke "$data"
code=$?
if grep -q "^Error" "$data/out"; then code=1; fi
if [ $code -ne 0 ]; then tail -n 60 "$data/out"; else echo "ran and closed"; fi
exit $code
