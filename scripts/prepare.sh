# Read by ./play and ./test: installs what is missing and builds.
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
  if [ ! -f "$build/build.ninja" ]; then
    (cd "$root" && cmake --preset "$preset" --log-level=WARNING) || exit 1
  fi
  cmake --build "$build" ${1:+--target "$@"} || exit 1
}
