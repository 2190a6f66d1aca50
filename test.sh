#!/usr/bin/env bash
# Builds everything and runs all tests. The last line of the output is "N passed, N failed"; the exit code is 0 if none failed.
#   ./test.sh              runs all tests
#   ./test.sh engine       runs one suite (engine, services or game) and passes further arguments to the test runner:
#                          ./test.sh game -class '*ContentTests' runs some classes
set -uo pipefail
cd "$(dirname "$0")"
tools/setup.sh tests || exit 1

suites=(engine services game)
if [ $# -gt 0 ]; then suites=("$1"); shift; fi

dotnet build Fablewick.slnx -v quiet --nologo || { echo "0 passed, 1 failed"; exit 1; }

outputs=$(mktemp -d)
trap 'rm -rf "$outputs"' EXIT
cores=$(getconf _NPROCESSORS_ONLN)

# Some tests start their own program again in order to kill it. So the program is started directly, not by dotnet.
program() { find tests/"$1"/bin/Debug -name '*.Tests' -o -name '*.Tests.exe'; }
DOTNET_ROOT=${DOTNET_ROOT:-$(dirname "$(readlink -f "$(command -v dotnet)")")}
export DOTNET_ROOT

# A process can only play one game at a time. So the test classes of the game are distributed to two processes for each core,
# with a file of arguments for each process.
for suite in "${suites[@]}"; do
  if [ "$suite" = game ] && [ $# -eq 0 ]; then
    # Lines with several words are messages of the runner, not names of classes.
    $(program game) -list classes | tr -d '\r' |
      awk -v folder="$outputs" -v parts=$((cores * 2)) 'NF == 1 { printf "-class %s ", $1 > (folder "/game." NR % parts ".run") }'
  else
    echo "$*" > "$outputs/$suite.run"
  fi
done

run() {
  local part=${1%.run} suite
  suite=$(basename "$part"); suite=${suite%%.*}
  set -f
  $(program "$suite") -noLogo -noColor $(cat "$1") > "$part.out" 2>&1
  echo $? > "$part.code"
}
export -f run program
printf '%s\0' "$outputs"/*.run | xargs -0 -n 1 -P "$cores" bash -c 'run "$1"' run

passed=0 failed=0
for part in "$outputs"/*.run; do
  part=${part%.run}
  grep -vE '^ *(Discover|Starting|Finished|=== TEST)' "$part.out"
  code=$(cat "$part.code")
  counts=$(grep -oE 'Total: [0-9]+, Errors: [0-9]+, Failed: [0-9]+, Skipped: [0-9]+' "$part.out" | tail -n 1 | tr -dc '0-9 ')
  read -r total errors fails skipped <<< "${counts:-0 0 0 0}"
  # A runner that ends with an error but reports none has crashed, which counts as a failed test.
  if [ "$code" -ne 0 ] && [ $((errors + fails)) -eq 0 ]; then errors=1; total=$((total + 1)); fi
  failed=$((failed + errors + fails))
  passed=$((passed + total - errors - fails - skipped))
done
echo "$passed passed, $failed failed"
[ "$failed" -eq 0 ]
