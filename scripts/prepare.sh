# Read by ./play and ./test: installs what is missing and builds. It prints nothing but warnings and errors.
# Usage: prepare PRESET [CMAKE TARGET ...]; leaves the build folder's path in $build.

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

install_missing_packages() {
  local wanted installed missing
  wanted=$(grep -v '^#' "$root/scripts/packages.txt" | sort)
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
    configure "$preset" && ninja -C "$build" --quiet -k 0 -j "$(nproc)" "$@"
  ) 7>"$build.lock" 2>&1 | grep -vE '^(-- |ninja: (Entering|no work)|Preset CMake|  CMAKE_[A-Z_]+=|$)'
  [ "${PIPESTATUS[0]}" = 0 ] || exit 1
}

# A build folder that was made with other presets starts afresh: CMake can't change its compiler.
configure() {
  cmp -s "$root/CMakePresets.json" "$build/presets.json" && return
  rm -rf "$build"
  (cd "$root" && cmake --preset "$1") && cp "$root/CMakePresets.json" "$build/presets.json"
}
