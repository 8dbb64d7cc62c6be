# Shared by ./play, ./test and ./bench: installs what is missing, then builds. Sourced, with the folder as its place, and
# the path of the command as $script.
set -euo pipefail
arguments=("$@")

say() { printf '\033[1m%s\033[0m\n' "$*"; }

as_root() {  # command...
  if [ "$(id -u)" -eq 0 ]; then "$@"; return; fi
  if command -v sudo >/dev/null; then
    sudo "$@" && return
    sudo -n true 2>/dev/null && return 1
  fi
  say "Only root may install. Without sudo rights, start this once as root: su -c ${script@Q}" >&2
  exit 1
}

# Of all that apt says, one line for each tenth of the way, and its complaints.
show_progress() {
  local line kind percent last=
  while read -r line; do
    IFS=: read -r kind _ percent _ <<<"$line"
    case $kind in
      dlstatus) kind=fetching ;;
      pmstatus) kind=installing ;;
      E | dpkg | pmerror) echo "  $line" >&2; continue ;;
      *) continue ;;
    esac
    percent=${percent%%[.,]*}
    [[ $percent =~ ^[0-9]+$ ]] && [ "$kind$((percent / 10))" != "$last" ] || continue
    last=$kind$((percent / 10))
    echo "  $kind: $percent %"
  done
}

run_apt() {  # arguments...
  # The progress needs a descriptor of its own, opened behind sudo, which closes all but the usual three.
  as_root env DEBIAN_FRONTEND=noninteractive sh -c 'exec "$@" 3>&1' sh \
    apt-get -y -qq --no-install-recommends -o APT::Status-Fd=3 -o Dpkg::Use-Pty=0 -o DPkg::Lock::Timeout=900 \
    -o Dpkg::Options::=--force-confold "$@" 2>&1 | show_progress
}

# Desktops update themselves soon after their start, and that goes first.
update_lists() {
  local complaint
  until complaint=$(as_root env LC_ALL=C sh -c \
    'apt-get -qq -o DPkg::Lock::Timeout=900 check >/dev/null 2>&1; apt-get -qq update' 2>&1); do
    [[ $complaint == *"get lock"* ]] || { echo "$complaint" >&2; exit 1; }
    sleep 5
  done
}

# A power cut in the middle of an installation: until that one is ended, apt refuses any other. Nobody would see dpkg
# ask whether to keep a changed configuration, so it keeps each.
end_broken_installation() {
  as_root env DEBIAN_FRONTEND=noninteractive dpkg --force-confold --configure -a >/dev/null 2>&1 &&
    [ -z "$(dpkg --audit)" ] && return
  say "Ending an installation that was interrupted"
  run_apt --no-remove --fix-broken install
}

install_packages() {  # names...
  local missing=() name
  for name in "$@"; do
    dpkg-query -W -f='${Status}' "$name" 2>/dev/null | grep -q 'ok installed' || missing+=("$name")
  done
  [ ${#missing[@]} -eq 0 ] && return
  say "Installing ${#missing[@]} packages, and what they need: ${missing[*]}"
  update_lists
  [[ $(LC_ALL=C apt-cache policy "${missing[0]}") == *"Candidate: "[0-9]* ]] ||
    { say "The packages can't be found. Is there a network?"; exit 1; }
  end_broken_installation
  run_apt install "${missing[@]}"
}

# Root only installs. What root builds in somebody's folder, or plays, that person could neither use nor remove.
go_on_as_owner() {
  local owner folder
  owner=$(stat -c %U .)
  [ "$(id -u)" -eq 0 ] && [ "$owner" != root ] && [ -n "${script:-}" ] || return 0
  for folder in build art/node_modules; do [ ! -e $folder ] || chown -R --reference=. $folder; done
  unset XDG_CACHE_HOME XDG_DATA_HOME
  exec runuser -u "$owner" -- env -C "${called_from:-.}" HOME="$(getent passwd "$owner" | cut -d: -f6)" \
    "$script" "${arguments[@]}"
}

# A build knows its folder by name. After a move or a copy it would build, and run, the old one's code.
forget_other_folder() {
  local cache
  for cache in build/*/CMakeCache.txt; do
    [ -f "$cache" ] && ! grep -qxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$cache" || continue
    say "This folder was moved or copied: ${cache%/*} is built anew"
    rm -rf "${cache%/*}" build/assets/layouts
  done
}

# CMake reads these signs as its own, and then fails in riddles or finds no sources.
check_folder_name() {
  [[ $PWD =~ [][#$\;\"\\] ]] || return 0
  say "Nothing can be built in a folder with ${BASH_REMATCH[0]} in its path. Please rename it: $PWD"
  exit 1
}

set_up() {  # further packages...
  local node=()
  check_folder_name
  command -v node >/dev/null && command -v npm >/dev/null || node=(nodejs npm)
  # shellcheck disable=SC2046
  install_packages $(grep -v '^#' packages.txt) "${node[@]}" "$@"
  go_on_as_owner
  forget_other_folder
}

build() {  # cmake targets...
  [ -f build/release/build.ninja ] && [ -d build/assets/layouts ] || cmake --preset release >/dev/null
  say "Building"
  NINJA_STATUS='[%f/%t] ' cmake --build --preset release ${1:+--target "$@"} ||
    { say "If this comes again, remove the folder build. A power cut can have left half a file there."; exit 1; }
}
