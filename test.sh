#!/usr/bin/env bash
# Builds everything and runs all tests. Ends with "N passed, N failed"; exit code 0 when none failed.
#   ./test.sh              all
#   ./test.sh engine       one of engine, services, game; further arguments go to the test runner
set -uo pipefail
cd "$(dirname "$0")"
tools/setup.sh tests || exit 1

suites=(engine services game)
if [ $# -gt 0 ]; then suites=("$1"); shift; fi

dotnet build Fablewick.slnx -v quiet --nologo || { echo "0 passed, 1 failed"; exit 1; }

# Side by side; what each says follows in one piece.
outputs=$(mktemp -d)
trap 'rm -rf "$outputs"' EXIT
for suite in "${suites[@]}"; do
  (
    dotnet run --no-build --project "tests/$suite" -- -noColor "$@" > "$outputs/$suite" 2>&1
    echo $? > "$outputs/$suite.code"
  ) &
done
wait

passed=0 failed=0
for suite in "${suites[@]}"; do
  grep -vE '^ *(Discover|Starting|Finished)' "$outputs/$suite"
  code=$(cat "$outputs/$suite.code")
  counts=$(grep -oE 'Total: [0-9]+, Errors: [0-9]+, Failed: [0-9]+, Skipped: [0-9]+' "$outputs/$suite" | tail -n 1 | tr -dc '0-9 ')
  read -r total errors fails skipped <<< "${counts:-0 0 0 0}"
  # A runner that dies before its summary has failed, whatever it printed.
  if [ "$code" -ne 0 ] && [ $((errors + fails)) -eq 0 ]; then errors=1; total=$((total + 1)); fi
  failed=$((failed + errors + fails))
  passed=$((passed + total - errors - fails - skipped))
done
echo "$passed passed, $failed failed"
[ "$failed" -eq 0 ]
