# Installs what is missing and builds. Read by play and check, from the project's folder.
#
#   need PACKAGE...       installs those Debian packages that are not there yet
#   build KIND TARGET...  builds in build/KIND, and shows how far it is

build_packages=(
  clang-19 lld-19 libclang-rt-19-dev cmake ninja-build ccache pkg-config
  libsdl2-dev libgles-dev libegl-dev libfreetype-dev libharfbuzz-dev libfribidi-dev libstb-dev libwebp-dev
  libturbojpeg0-dev libpng-dev libopenal-dev libasound2-dev libtinygltf-dev libcurl4-openssl-dev libssl-dev
  libcpp-httplib-dev ca-certificates nlohmann-json3-dev libmuparser-dev libglm-dev libgtest-dev libbenchmark-dev
  libgl1-mesa-dri libegl-mesa0 libgles2
  default-jdk-headless
)

# A bare Debian speaks no language, and reads no name but English ones: javac stops at a folder with an umlaut. What
# apt-get says is read here, and is English only where LANGUAGE is empty, too.
export LC_ALL=C.UTF-8 LANGUAGE=

fail() {
  echo "$*" >&2
  exit 1
}

stop_here() {
  fail "Stopped. $0 goes on from there."
}

# Cmake or Java read more than a name in these signs. Who can't write here only plays.
[ ! -w . ] || [[ $PWD != *[\"\#\$\;\\\|\[\]\<\>:]* ]] ||
  fail "The game can't be built in $PWD: its tools stumble over \" # \$ ; \\ | [ ] < > : in a folder's name.
Please rename it."

need() {
  local missing=() package there native
  command -v dpkg >/dev/null || fail "This needs Debian 12, or a relative that has its packages."
  native=$(dpkg --print-architecture)  # others may be there beside it: 32-bit games bring theirs
  there=$(dpkg-query -W -f '${Package}:${Architecture} ${db:Status-Status}\n' "$@" 2>/dev/null) || true
  for package in "$@"; do
    grep -qxF -e "$package:$native installed" -e "$package:all installed" <<<"$there" || missing+=("$package")
  done
  [ ${#missing[@]} -gt 0 ] || return 0

  echo "Installing: ${missing[*]}"
  if [ "$(id -u)" != 0 ]; then
    command -v sudo >/dev/null || fail "These packages are missing, and without sudo only root can install them."
    sudo -p "This needs your password, for apt-get: " true ||
      fail "Nothing was installed: the password was wrong, or you may not use sudo."
  fi
  trap stop_here INT
  wait_for_others
  apt_get update && apt_get install -y --no-install-recommends "${missing[@]}" ||
    fail "Not everything could be installed. Once that is mended, $0 goes on from there."
  trap - INT
}

# Debian itself installs after each login. apt-get waits for that when it unpacks, but not when it fetches.
wait_for_others() {
  local locks=(/var/lib/apt/lists/lock /var/cache/apt/archives/lock /var/lib/dpkg/lock-frontend) second
  for second in {1..600}; do
    grep -qFf <(stat -c ':%i ' "${locks[@]}" 2>/dev/null) /proc/locks || return 0
    [ "$second" != 1 ] || echo "Another program is installing. This one waits for it."
    sleep 1
  done
}

# apt-get as root, with what people shall see of it.
apt_get() {
  local as_root=()
  [ "$(id -u)" = 0 ] || as_root=(sudo)
  "${as_root[@]}" env LC_ALL=C.UTF-8 DEBIAN_FRONTEND=noninteractive apt-get -q -o DPkg::Lock::Timeout=600 "$@" 2>&1 |
    show_installing
}

# What apt-get fetches and sets up: one line that changes on a terminal, and only what is set up elsewhere. Of what
# goes wrong, apt-get's lines and the reasons below dpkg's: of those that begin alike the first, there may be hundreds.
show_installing() {
  local line open= listed=
  local -A told
  trap '[[ $line == Get:* ]] || printf "\nWhat was begun is finished first.\n"' INT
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

# What a kind of build is set up with.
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

# Says why behind all that compilers say. Some of them tell of a full disk, others only stumble over it. How ninja
# ended, and what read its lines, may follow the message.
fail_build() {
  [ "${2-1}" != 0 ] || return 0
  [ "${3-0}" = 0 ] && [ "$(df --output=avail . | tail -1)" -gt 10000 ] ||
    fail "The disk is full. A build takes 2 GB; once there is room, $0 goes on from there."
  fail "$1"
}

# Cmake writes the project's place into all of its files: in a copy they would build the original.
belongs_here() {
  [ -f "$1/build.ninja" ] && grep -sqxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$1/CMakeCache.txt"
}

# A build writes all over its folder. Who has called this with sudo once finds files of root's there.
need_own_files() {
  [ -w . ] || fail "$PWD belongs to $(stat -c %U .). Copy it to build a game of your own."
  local other folder=$PWD/build
  other=$(find build ! -writable -print -quit 2>/dev/null) || true
  [ -z "$other" ] || fail "You can't build here: there are files of the user $(stat -c %U "$other"). They become yours with
  sudo chown -R $(id -un) ${folder@Q}"
}

# Ninja's lines as one that grows on a terminal, and a few elsewhere; what compilers say stays as it is. False when
# they found the disk full.
show_progress() {
  local line percent shown=-10 open= full=
  trap '' INT  # ninja stops by itself, and the line is ended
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
