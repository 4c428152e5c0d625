# Read by ./play and ./test: installs what is missing and builds. It tells how far it is, and prints warnings and errors.
# Usage: prepare PRESET [CMAKE TARGET ...]; leaves the build folder's path in $build.
#   with_tests=yes   the build knows the tests and benchmarks too, which need more packages
#   beside=(…)       a command that runs beside the build; its failure counts

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)
with_tests=no beside=()
. "$root/scripts/progress.sh"

install_missing_packages() {
  local lists=("$root/scripts/packages.txt") wanted installed missing
  [ $with_tests = no ] || lists+=("$root/scripts/packages_for_tests.txt")
  wanted=$(grep -hv '^#' "${lists[@]}" | sort)
  installed=$(dpkg-query -W -f='${db:Status-Status} ${Package}\n' $wanted 2>/dev/null | sed -n 's/^installed //p' | sort -u)
  missing=$(comm -23 <(echo "$wanted") <(echo "$installed"))
  [ -n "$missing" ] || return 0

  local admin=""
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || { echo "Missing packages, and neither root nor sudo to install them:" $missing >&2; return 1; }
    admin="sudo"
  fi
  echo "Installing:" $missing
  $admin apt-get update -q </dev/null &&
    $admin env DEBIAN_FRONTEND=noninteractive apt-get install -q -y --no-install-recommends $missing </dev/null
}

prepare() {
  local preset=$1
  shift
  install_missing_packages || exit 1
  build="$root/build/$preset"
  mkdir -p "$root/build"
  (
    flock 7
    [ ${#beside[@]} = 0 ] || "${beside[@]}" 7>&- &
    configure "$preset" && NINJA_STATUS="Building %f of %t: " ninja -C "$build" -k 0 -j "$(nproc)" "$@" && wait $!
  ) 7>"$build.lock" 2>&1 | grep --line-buffered -vE '^(-- |ninja: (Entering|no work)|Preset CMake|  CMAKE_[A-Z_]+=|$)' |
    follow
  [ "${PIPESTATUS[0]}" = 0 ] || exit 1
}

# A build folder that was made with other presets starts afresh: CMake can't change its compiler.
configure() {
  cmp -s "$root/CMakePresets.json" "$build/presets.json" || rm -rf "$build"
  local tests=OFF
  [ $with_tests = no ] || tests=ON
  grep -qsE "^TESTS:BOOL=(ON|$tests)" "$build/CMakeCache.txt" && return
  (cd "$root" && cmake --preset "$1" -DTESTS=$tests) && cp "$root/CMakePresets.json" "$build/presets.json"
}
