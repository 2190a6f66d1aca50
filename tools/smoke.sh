#!/usr/bin/env bash
# Plays the game as a new player does, in a window on a virtual screen: accepts the terms, signs in, reaches home, and
# returns there in two more runs. Fails if a button has no text, if the log contains an error, or if a run doesn't end
# cleanly: after the window is closed, after the display has gone away, and when logging out ends all programs.
#   tools/smoke.sh            what ./test.sh has built
#   tools/smoke.sh PROGRAM    a published one, as if this machine had neither fonts nor .NET (for Windows: tools/wine.sh)
set -uo pipefail
cd "$(dirname "$0")/.."
home=$(mktemp -d) width=1280 height=1100
trap 'kill $(jobs -p) 2> /dev/null; rm -rf "$home"' EXIT

program=(dotnet desktop/bin/Debug/net10.0/desktop.dll)
if [ $# -gt 0 ]; then
  program=("$@")
  # The program runs with its own view of the file system, in which the folders of the fonts are empty.
  own_view=(unshare --mount)
  [ "$(id -u)" = 0 ] || own_view+=(--map-root-user)
  hide='for fonts in /usr/share/fonts /usr/local/share/fonts; do [ ! -d $fonts ] || mount -t tmpfs none $fonts || exit; done; exec "$@"'
  if "${own_view[@]}" sh -c "$hide" sh true; then
    program=("${own_view[@]}" sh -c "$hide" sh "$@")
  else
    echo "NOT TESTED: whether it brings its fonts. To hide the machine's takes root, or a system that allows user namespaces."
  fi
fi

fail() { reason=$*; return 1; }

run() {
  echo "$*"
  rm -f "$home/display"
  Xvfb -screen 0 ${width}x${height}x24 -fbdir "$home" -nolisten tcp -displayfd 3 3> "$home/display" 2> /dev/null &
  screen=$!
  until [ -s "$home/display" ]; do
    kill -0 $screen 2> /dev/null || fail "no virtual screen" || return
    sleep 0.1
  done
  DISPLAY=:$(cat "$home/display")
  export DISPLAY
  openbox > /dev/null 2>&1 &
  clean=(env -i HOME="$home" PATH="$PATH" DISPLAY="$DISPLAY" DOTNET_ROOT="$home")
  "${clean[@]}" "${program[@]}" > "$home/out" 2>&1 &
  game=$! expected=0
  "$@" || return
  timeout 20 tail -f /dev/null -s 0.1 --pid=$game || { kill -9 $game; fail "did not end within twenty seconds"; } || return
  wait $game
  local code=$?
  [ $code -eq $expected ] || fail "ended with $code" || return
  kill $screen 2> /dev/null
  ! grep "^Error" "$home/out" || fail "errors in the log"
}

# Repeats a command until it succeeds, for at most two minutes and only while the game runs.
await() {
  local latest=$((SECONDS + 120))
  until "$@"; do
    kill -0 $game 2> /dev/null || fail "ended by itself" || return
    [ $SECONDS -lt $latest ] || fail "waited in vain: $*" || return
    sleep 0.2
  done
}

at() { xdotool search --name '^Fablewick$' mousemove --window %1 "$@" 2> /dev/null; }
click() { at "$1" "$2" click 1; }
logged() { grep -qF "$1" "$home/out"; }

# Succeeds if a golden button is fully visible at this place and has a text. A text is recognised by the many shades of
# its edges.
button() {
  local X Y row
  eval "$(at 1 1 getmouselocation --shell)"
  [ -n "${X:-}" ] || return
  for row in -6 -3 0 3 6; do
    od -An -v -w4 -tx4 -j $((3232 + ((Y - 1 + $2 + row) * width + X - 1 + $1 - 90) * 4)) -N 720 "$home/Xvfb_screen0"
  done | awk '/f2b83b$/ { gold++ } !seen[$0]++ { shades++ } END { exit !(gold > NR / 3 && shades > 12) }'
}
press() { await button "$@" && click "$@"; }

begin_and_close() {
  await button 264 597 || return
  # Two switches, then the button that they enable. If a click were counted twice, its switch would stay off.
  for place in "447 470" "447 531" "390 674"; do click $place; sleep 1; done
  press 284 548 && press 284 953 && await button 414 935 && click 155 935 || return
  sleep 3
  wmctrl -c Fablewick
}
come_back() { press 284 953 && await logged "[OfflineRewardModule.Refresh]" && sleep 2; }
lose_display() { come_back && kill $screen; }
log_out() { come_back && kill -TERM $game && kill -HUP $game; }
# Windows asks the game whether it can end, and kills it as soon as it has answered.
log_out_of_windows() {
  local saves
  come_back || return
  saves=$(grep -c "Ticket.Flush.* success" "$home/out")
  "${clean[@]}" "${program[@]::${#program[@]}-1}" wineboot --end-session
  expected=137
  [ "$(grep -c "Ticket.Flush.* success" "$home/out")" -gt "$saves" ] || fail "ended without saving"
}

ends=(begin_and_close lose_display log_out)
case ${program[-1]} in *.exe) ends=(begin_and_close log_out_of_windows) ;; esac
for end in "${ends[@]}"; do
  if ! run $end; then tail -n 60 "$home/out"; echo "FAILED: $reason"; exit 1; fi
done
echo "played, ended and came back"
