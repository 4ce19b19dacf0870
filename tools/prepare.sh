# Installs what is missing and builds. Read by play and check, from the project's folder.
#
#   need PACKAGE...                installs those Debian packages that are not there yet
#   build FOLDER TARGET OPTION...  builds a target below build/

build_packages=(
  clang-19 lld-19 libclang-rt-19-dev cmake ninja-build ccache pkg-config
  libsdl2-dev libgles-dev libegl-dev libfreetype-dev libharfbuzz-dev libfribidi-dev libstb-dev libopenal-dev
  nlohmann-json3-dev libglm-dev libgtest-dev libbenchmark-dev
  libgl1-mesa-dri libegl-mesa0 libgles2
)

fail() {
  echo "$*" >&2
  exit 1
}

need() {
  local missing=() package
  for package in "$@"; do
    [ "$(dpkg-query -W -f '${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0

  local as_root=()
  echo "Installing: ${missing[*]}"
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "These packages are missing, and without sudo only root can install them."
    echo "This needs your password, for apt-get."
    as_root=(sudo)
  fi
  "${as_root[@]}" apt-get update -qq || fail "Debian's package lists can't be reached."
  "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" \
    >/dev/null || fail "Could not install: ${missing[*]}"
}

build() {
  local folder=build/$1 target=$2
  shift 2
  if [ ! -f "$folder/build.ninja" ]; then
    CXX=clang++-19 cmake -S . -B "$folder" -G Ninja -DCMAKE_CXX_COMPILER_LAUNCHER=ccache "$@" >/dev/null ||
      fail "Could not set up the build in $folder."
  fi
  ninja -C "$folder" --quiet "$target" || fail "The build failed."
  ln -sf "$folder/compile_commands.json" .
}
