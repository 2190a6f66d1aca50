#!/usr/bin/env bash
# Starts the built program in a window on a virtual screen, lets it run, and wants a clean end without an error in the
# log: once the window is closed as a player would, after a few clicks, once the display goes away, once as logging out
# ends all programs.
set -uo pipefail
cd "$(dirname "$0")/.."
data=$(mktemp -d)
trap 'kill $(jobs -p) 2> /dev/null; rm -rf "$data"' EXIT

run() {
  echo "$*"
  rm -f "$data/display"
  Xvfb -screen 0 1280x1100x24 -nolisten tcp -displayfd 3 3> "$data/display" 2> /dev/null &
  screen=$!
  until [ -s "$data/display" ]; do
    if ! kill -0 $screen 2> /dev/null; then echo "no virtual screen"; return 1; fi
    sleep 0.1
  done
  DISPLAY=:$(cat "$data/display")
  export DISPLAY
  openbox > /dev/null 2>&1 &
  dotnet desktop/bin/Debug/net10.0/desktop.dll --data "$data/player" > "$data/out" 2>&1 &
  game=$!
  sleep "${SMOKE_SECONDS:-8}"
  if ! kill -0 $game 2> /dev/null; then wait $game; echo "ended by itself with $?"; return 1; fi
  "$@"
  for _ in $(seq 100); do kill -0 $game 2> /dev/null || break; sleep 0.1; done
  if kill -0 $game 2> /dev/null; then echo "did not end within ten seconds"; kill -9 $game; return 1; fi
  wait $game || return
  kill $screen 2> /dev/null
  ! grep "^Error" "$data/out"
}

# The first dialog's two switches, then the button that they open: a click that came twice would leave them off.
agree_and_close() {
  for place in "447 470" "447 531" "390 674"; do
    xdotool search --name '^Fablewick$' mousemove --window %1 $place click 1
    sleep 1
  done
  wmctrl -c Fablewick
}
lose_display() { kill $screen; }
log_out() { kill -TERM $game; kill -HUP $game; }

for end in agree_and_close lose_display log_out; do
  if ! run $end; then tail -n 60 "$data/out"; exit 1; fi
done
grep -q '"IsAgreed":"1"' "$data/player/preferences.json" || { echo "a click didn't press once"; exit 1; }
echo "ran and ended"
