# Read by ./test: finds the programs that a name means, runs them side by side and sums up.

export SDL_VIDEODRIVER=offscreen SDL_AUDIODRIVER=dummy
# The sanitizer guesses where thread-local data of a late-loaded library lies; a wrong guess crashes its leak check.
export ASAN_OPTIONS=${ASAN_OPTIONS:-strict_string_checks=1:intercept_tls_get_addr=0}
export ASAN_SYMBOLIZER_PATH=/usr/bin/llvm-symbolizer-16
export UBSAN_OPTIONS=${UBSAN_OPTIONS:-print_stacktrace=1:halt_on_error=1}
export LSAN_OPTIONS=${LSAN_OPTIONS:-suppressions=$root/tests/leaks.txt:print_suppressions=0}

declare -A chosen=() # by program: the patterns of its tests that are to run
scripts=()           # those that were chosen by name

choose_source() { # source, pattern
  local program
  case $1 in
    tests/bench/* | tests/support/*) return ;;
    tests/fuzz/*) program=${1%.cpp} ;;
    *) program=${1%/*} ;;
  esac
  program=test_${program#tests/}
  chosen[${program//[^a-zA-Z0-9]/_}]+=$2:
}

choose_folder() {
  local source
  for source in $(find "$1" -name '*.cpp'); do choose_source "$source" '*'; done
}

# Fails if the name means nothing.
choose() {
  local name=${1%/} before="${chosen[*]}" file
  [ ! -d "tests/${name#tests/}" ] || choose_folder "tests/${name#tests/}"

  local script=${name#tests/scripts/}
  for file in $(compgen -G "tests/scripts/${script%.script}.script"); do
    scripts+=("$(basename "$file" .script)")
    choose_source "$file" "Scripts.Play/${scripts[-1]}"
  done
  [ "${chosen[*]}" = "$before" ] || return 0

  local test=${name%%/*}
  for file in $(grep -rlE --include='*.cpp' "^TEST(_F|_P)?\(.*${test/./, *}" tests); do
    choose_source "$file" "*${name/\//*/}*"
  done
  [ "${chosen[*]}" != "$before" ]
}

# Prints a line for each process that the program's tests are dealt out to. A script has one for itself.
shards_of() { # program, patterns
  local tests each=8 count shard
  [ "$1" != test_scripts ] || each=1
  tests=$("$build/$1" --gtest_filter="$2" --gtest_list_tests 2>/dev/null | grep -c '^  ')
  count=$((tests > each ? (tests + each - 1) / each : 1))
  ((each == 1 || count <= 16)) || count=16
  for ((shard = 0; shard < count; ++shard)); do echo "$1 $2 $shard $count"; done
}

run_shard() { # program, patterns, shard, count
  GTEST_SHARD_INDEX=$3 GTEST_TOTAL_SHARDS=$4 SEATS=test_seats "$root/scripts/in_turn" \
    timeout --foreground --verbose --kill-after=10 900 \
    "$build/$1" --gtest_filter="$2" </dev/null >"$logs/$1.$3.log" 2>&1
  echo $? >"$logs/$1.$3.status"
  echo "Testing $(find "$logs" -name '*.status' | wc -l) of $shards"
}

run_chosen() {
  local program
  mkdir -p "$build/test-logs"
  find "$build/test-logs" -mindepth 1 -maxdepth 1 -mmin +60 -exec rm -rf {} +
  logs=$(mktemp -d "$build/test-logs/XXXX")
  export root build logs
  export -f run_shard
  for program in "${!chosen[@]}"; do shards_of "$program" "${chosen[$program]}"; done |
    sort -s -k4,4nr >"$logs/shards" # the large programs first, so that the small ones fill the end
  shards=$(wc -l <"$logs/shards")
  export shards
  xargs -P "$(nproc)" -L 1 -a "$logs/shards" bash -c 'run_shard "$@"' - | follow
}

show_pictures() {
  local script
  for script in "${scripts[@]}"; do
    echo "Pictures in $root/build/shots/$script:" $(ls -tr "$root/build/shots/$script" 2>/dev/null)
  done
}

# A log without what was said by tests that passed.
said_by_failed() { # log
  awk '/^\[ RUN / { said = "" } { said = said $0 "\n" } /^\[       OK \]/ { said = "" }
       /^\[  FAILED  \]/ { printf "%s", said; said = "" } END { printf "%s", said }' "$1"
}

# Each test is counted from its own line, so that a program which dies half-way still counts as a failure.
report() {
  local log ok bad status passed=0 failed=0
  for log in "$logs"/*.log; do
    ok=$(grep -c '^\[       OK \]' "$log")
    bad=$(grep -cE '^\[  FAILED  \] .* \([0-9]+ ms\)$' "$log")
    status=$(cat "${log%.log}.status")
    if [ "$status" != 0 ] && [ "$bad" = 0 ]; then bad=1; fi
    if [ "$bad" != 0 ]; then
      echo "--- $log (status $status)"
      said_by_failed "$log" | grep -vE '^(\[( +OK |-+|=+| RUN +)\]|Note: |$)' | tail -n 150
    fi
    passed=$((passed + ok)) failed=$((failed + bad))
  done
  echo "$passed passed, $failed failed"
  [ "$failed" = 0 ] && [ "$passed" != 0 ]
}
