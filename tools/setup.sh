# shellcheck shell=bash disable=SC2034
# Sourced by ./play, ./test, ./bench and ./serve: what they need before they can build, and building with a word on how far it is.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."
sudo=
[ "$(id -u)" = 0 ] || sudo=sudo
if [ -e build ] && [ ! -w build ]; then  # after a first start with sudo
  echo "$PWD/build belongs to $(stat -c %U build). It becomes yours with: sudo chown -R $(id -un) '$PWD/build'" >&2
  exit 1
fi

say() { printf '\033[1m%s\033[0m\n' "$*"; }

to_build="ccache cmake g++ ninja-build pkg-config python3 zip libogre-1.12-dev libsdl2-dev libsdl2-mixer-dev libfreetype-dev librecast-dev
  libbullet-dev libphysfs-dev libpugixml-dev libcurl4-openssl-dev nlohmann-json3-dev nettle-dev libgtest-dev libbenchmark-dev libcsv-dev libpng-dev libgl1-mesa-dri"
to_make_art="fonts-noto-cjk fonts-smiley-sans imagemagick librsvg2-bin libsox-fmt-base ogre-1.12-tools pngquant python3-fonttools python3-numpy python3-scipy sox"
command -v npm >/dev/null || to_make_art+=" npm"

# need PACKAGE...: installs those that are missing and shows how far it is.
need() {
  local package missing=()
  for package in "$@"; do
    dpkg-query -W -f '${Status}' "$package" 2>/dev/null | grep -q ' installed' || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0
  say "Installing missing packages (${#missing[@]}) and what they need"
  if [ -n "$sudo" ] && ! command -v sudo >/dev/null; then
    echo "This needs root. Run as root: apt-get install ${missing[*]}" >&2
    exit 1
  fi
  local log
  log=$(mktemp)
  # sudo hands on no file but 0, 1 and 2
  if ! { $sudo apt-get update -q >&2 && $sudo env DEBIAN_FRONTEND=noninteractive sh -c 'exec "$@" 3>&1 >&2' sh \
      apt-get install -y -q --no-install-recommends -o DPkg::Lock::Timeout=600 -o APT::Status-Fd=3 "${missing[@]}"; } 2>"$log" | progress; then
    tail -n 20 "$log" >&2
    echo "The packages could not be installed. The whole log: $log" >&2
    exit 1
  fi
  rm "$log"
}

# Lines "pmstatus:package:percent:what it does" become one line that grows.
progress() {
  local percent shown=-1
  while IFS=: read -r _ _ percent _; do
    percent=${percent%%.*}
    [[ $percent =~ ^[0-9]+$ ]] && [ $((percent / 10)) != "$shown" ] || continue
    shown=$((percent / 10))
    printf ' %s%%' "$percent"
  done
  echo
}

# build PRESET TARGET...
build() {
  local preset=$1 log
  shift
  [ -e "build/$preset/build.ninja" ] || say "Preparing the $preset build"
  log=$(mktemp)
  if ! cmake --preset "$preset" >"$log" 2>&1; then
    cat "$log" >&2
    exit 1
  fi
  rm "$log"
  NINJA_STATUS='[%f of %t] ' cmake --build --preset "$preset" --target "$@"
}

# What the art is made of is downloaded by make_art.sh, which needs the lists of packages for that.
need_art() {
  # shellcheck disable=SC2086
  need $to_make_art
  [ -d "${XDG_CACHE_HOME:-$HOME/.cache}/mistridge-art/wesnoth" ] || apt-cache show flare-game >/dev/null 2>&1 || $sudo apt-get update -q >/dev/null
}
