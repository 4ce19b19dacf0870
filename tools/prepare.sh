# Installs missing packages and builds. Sourced by play and check, in the project's folder.
#
#   need PACKAGE...       installs the Debian packages that are missing
#   build KIND TARGET...  builds in build/KIND, and shows the progress

build_packages=(
  clang-19 lld-19 libclang-rt-19-dev cmake ninja-build ccache pkg-config
  libsdl2-dev libgles-dev libegl-dev libfreetype-dev libharfbuzz-dev libfribidi-dev libstb-dev libwebp-dev
  libturbojpeg0-dev libpng-dev libopenal-dev libasound2-dev libtinygltf-dev libcurl4-openssl-dev libssl-dev
  libcpp-httplib-dev ca-certificates nlohmann-json3-dev libmuparser-dev libglm-dev libgtest-dev libbenchmark-dev
  libgl1-mesa-dri libegl-mesa0 libgles2
  default-jdk-headless
)

# A bare Debian has no locale set, and then javac stops at a folder with an umlaut in its name. This script also reads
# the output of apt-get, which is in English only if LANGUAGE is empty, too.
export LC_ALL=C.UTF-8 LANGUAGE=

fail() {
  echo "$*" >&2
  exit 1
}

stop_here() {
  fail "Stopped. Run $0 again to continue."
}

# These signs have a meaning for CMake or Java. A user who can't write here doesn't build, but can still play.
[ ! -w . ] || [[ $PWD != *[\"\#\$\;\\\|\[\]\<\>:]* ]] ||
  fail "The game can't be built in $PWD: the build tools can't handle \" # \$ ; \\ | [ ] < > : in a path.
Please rename the folder."

need() {
  local missing=() package there native
  command -v dpkg >/dev/null || fail "This needs Debian 12, or a related system that has its packages."
  native=$(dpkg --print-architecture)  # packages of other architectures may be installed, too
  there=$(dpkg-query -W -f '${Package}:${Architecture} ${db:Status-Status}\n' "$@" 2>/dev/null) || true
  for package in "$@"; do
    grep -qxF -e "$package:$native installed" -e "$package:all installed" <<<"$there" || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0

  echo "Installing: ${missing[*]}"
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "These packages are missing. Without sudo, only root can install them."
    sudo -p "To install them, apt-get needs your password: " true ||
      fail "Nothing was installed: the password was wrong, or you aren't allowed to use sudo."
  fi
  trap stop_here INT
  wait_for_others
  apt_get update && apt_get install -y --no-install-recommends "${missing[@]}" ||
    fail "Some packages could not be installed. Once that is fixed, run $0 again to continue."
  trap - INT
}

# Debian may install updates after a login. apt-get waits for that before it unpacks, but not before it fetches.
wait_for_others() {
  local locks=(/var/lib/apt/lists/lock /var/cache/apt/archives/lock /var/lib/dpkg/lock-frontend) second
  for second in {1..600}; do
    grep -qFf <(stat -c ':%i ' "${locks[@]}" 2>/dev/null) /proc/locks || return 0
    [ "$second" != 1 ] || echo "Another program is installing packages. Waiting for it to finish."
    sleep 1
  done
}

# Runs apt-get as root, and shows only the important part of its output.
apt_get() {
  local as_root=()
  [ "$(id -u)" = 0 ] || as_root=(sudo)
  "${as_root[@]}" env LC_ALL=C.UTF-8 DEBIAN_FRONTEND=noninteractive apt-get -q -o DPkg::Lock::Timeout=600 "$@" 2>&1 |
    show_installing
}

# Shows what apt-get fetches and sets up: on a terminal as one line that changes, elsewhere only the packages set up.
# Errors are shown with their reasons, but only the first of those that begin alike, since there may be hundreds.
show_installing() {
  local line open= listed=
  local -A told
  trap '[[ $line == Get:* ]] || printf "\nFinishing the current step before stopping.\n"' INT
  while IFS= read -r line; do
    if [[ $line == Errors\ were\ encountered* ]]; then
      listed=1  # the packages' names follow
    elif [ -n "$listed" ] && [[ $line == \ * ]]; then
      continue
    elif [[ $line =~ ^([EW]:|)\ [^\ ] ]]; then
      [ -n "${told[${line:0:12}]-}" ] || printf '%s%s\n' "${open:+$'\r\e[K'}" "$line" >&2
      told[${line:0:12}]=1
    elif [[ ! $line =~ ^(Get:|Unpacking|Setting\ up) ]]; then
      continue
    elif [ -t 1 ]; then
      printf '\r\e[K%.78s' "$line"
      open=1
    elif [[ $line == Setting* ]]; then
      echo "$line"
    fi
  done
  [ -z "$open" ] || printf '\r\e[K'
}

# The CMake options of each kind of build.
declare -A options=([play]= [sanitised]=-DSANITIZE=ON [threads]=-DSANITIZE=thread)

build() {
  local folder=build/$1
  need_own_files
  trap stop_here INT
  if ! belongs_here "$folder"; then
    rm -rf "$folder"
    CXX=clang++-19 cmake -S . -B "$folder" -G Ninja ${options[$1]} >/dev/null ||
      fail_build "Could not set up the build in $folder."
  fi
  ln -sf build/play/compile_commands.json .
  NINJA_STATUS='@%p ' ninja -C "$folder" "${@:2}" | show_progress "Building $folder" ||
    fail_build "The build failed." "${PIPESTATUS[@]}"
  trap - INT
}

# Ends with the reason, after everything that the compilers printed. Not all of them report a full disk as such.
# Takes the message and, after a build, the exit codes of ninja and of show_progress.
fail_build() {
  [ "${2-1}" != 0 ] || return 0
  [ "${3-0}" = 0 ] && [ "$(df --output=avail . | tail -1)" -gt 10000 ] ||
    fail "The disk is full. A build needs 2 GB. Once there is room, run $0 again to continue."
  fail "$1"
}

# CMake writes the project's path into all of its files, so in a copied folder they would build the original.
belongs_here() {
  [ -f "$1/build.ninja" ] && grep -sqxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$1/CMakeCache.txt"
}

# A build writes all over its folder. If it ever ran with sudo, some files there belong to root.
need_own_files() {
  [ -w . ] || fail "$PWD belongs to the user $(stat -c %U .). To build the game, make your own copy of it."
  local other folder=$PWD/build
  other=$(find build ! -writable -print -quit 2>/dev/null) || true
  [ -z "$other" ] || fail "You can't build here: some files belong to the user $(stat -c %U "$other").
To make them yours, run
  sudo chown -R $(id -un) ${folder@Q}"
}

# Shows ninja's progress: on a terminal as one line that changes, elsewhere as a few lines. The output of compilers
# stays as it is. Fails if they found the disk full.
show_progress() {
  local line percent shown=-10 open= full=
  trap '' INT  # ninja stops by itself, and the line still has to be ended
  while IFS= read -r line; do
    [[ $line != *"No space left on device"* ]] || full=1
    if [[ $line =~ ^@\ *([0-9]+)%\ (Building|Linking) ]]; then
      percent=${BASH_REMATCH[1]}
      if [ -t 1 ]; then
        printf '\r%s: %d%%' "$1" "$percent"
        open=1
      elif [ "$percent" -ge $((shown + 10)) ]; then
        shown=$percent
        echo "$1: $percent%"
      fi
    elif [[ $line != @* && $line != ninja:* && $line != '-- '* ]]; then
      printf '%s%s\n' "${open:+$'\n'}" "$line"
      open=
    fi
  done
  [ -z "$open" ] || echo
  [ -z "$full" ]
}
