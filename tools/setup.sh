# Sourced by ./play and ./test: makes sure that the packages are there, then configures and builds.
# setup [TARGET…]   builds into ./build, or into $BUILD with the CMake options in $OPTIONS

packages='g++ cmake ninja-build ccache mold pkg-config libsdl2-dev libepoxy-dev libsdl2-ttf-dev libsdl2-mixer-dev
  libglm-dev nlohmann-json3-dev libpugixml-dev libzip-dev zlib1g-dev libssl-dev libcurl4-openssl-dev libgtest-dev
  libgmock-dev libbenchmark-dev librsvg2-bin libpng-dev fonttools fonts-noto-core fonts-noto-ui-core libgl1-mesa-dri libegl1'

install_packages() {
  if ! command -v dpkg-query >/dev/null || ! command -v apt-get >/dev/null; then
    command -v cmake >/dev/null && command -v rsvg-convert >/dev/null && return
    echo "This system has no apt. Please install what these Debian packages hold, then try again:" $packages >&2
    exit 1
  fi
  missing=
  for package in $packages; do
    dpkg-query -W -f '${Status}\n' "$package" 2>/dev/null | grep -q 'ok installed' || missing="$missing $package"
  done
  [ -z "$missing" ] && return
  echo "Installing the packages that are missing:$missing"
  sudo=
  [ "$(id -u)" -eq 0 ] || sudo=sudo
  $sudo apt-get update -qq
  $sudo env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends $missing >/dev/null
}

setup() {
  install_packages
  build=${BUILD:-build}
  [ -f "$build/build.ninja" ] || cmake -S . -B "$build" -G Ninja $OPTIONS >/dev/null
  ninja -C "$build" "$@"
}
