# Shared by ./play, ./test, ./bench and the like: installs what is missing, then builds. Sourced, with the folder as its
# place, and the path of the command as $script.
set -euo pipefail
arguments=("$@")

# "sudo -E" keeps the caller's home, where root's caches and saves would lock the caller out of their own.
if [ "$(id -u)" -eq 0 ] && [ -n "${SUDO_USER:-}" ] && [ ! -O "${HOME:-}" ]; then
  export XAUTHORITY=${XAUTHORITY:-${HOME:-}/.Xauthority} HOME=~root
  unset XDG_CACHE_HOME XDG_DATA_HOME
fi

say() { printf '\033[1m%s\033[0m\n' "$*"; }

# File names among the arguments begin where the command was given. Who came from a folder of somebody else's, as with
# "su ann -c .../play" in root's home, may not go back there.
go_back() { cd "${called_from:-.}" 2>/dev/null || true; }

# A container may use only a few of the cores that it counts, and games that are played at the same time need some.
tests_at_once() { echo $(($(nproc) < 16 ? $(nproc) : 16)); }

ask_for_rights() {
  [ "$(id -u)" -eq 0 ] || { command -v sudo >/dev/null && sudo true; } && return
  say "Only root may do that. Without sudo rights, start this once as root:" \
    "$(printf 'su -c %q' "$(printf %q "$script")")"
  exit 1
}

as_root() {  # command...
  # A plain "su" keeps its caller's path, where dpkg misses root's programs.
  if [ "$(id -u)" -eq 0 ]; then PATH=$PATH:/usr/sbin:/sbin "$@"; else sudo "$@"; fi
}

# Of all that apt says, one line for each tenth of the way, for whom it waits, and its complaints.
show_progress() {
  local line kind percent last= complaints=0
  while read -r line; do
    IFS=: read -r kind _ percent _ <<<"$line"
    case $kind in
      dlstatus) kind=fetching ;;
      pmstatus) kind=installing ;;
      "Waiting for cache lock") [ "$last" = waiting ] || echo "  $line"; last=waiting; continue ;;
      # Without a network there is one for each package.
      E) ((++complaints > 5)) || echo "  $line" >&2; continue ;;
      dpkg | pmerror) echo "  $line" >&2; continue ;;
      *) continue ;;
    esac
    percent=${percent%%[.,]*}
    [[ $percent =~ ^[0-9]+$ ]] && [ "$kind$((percent / 10))" != "$last" ] || continue
    last=$kind$((percent / 10))
    echo "  $kind: $percent %"
  done
}

run_apt() {  # arguments...
  # The progress needs a descriptor of its own, opened behind sudo, which closes all but the usual three. If apt could
  # read from the terminal, sudo would take that over, and each line would begin where the last one ended.
  as_root env LC_ALL=C DEBIAN_FRONTEND=noninteractive sh -c 'exec "$@" 3>&1' sh \
    apt-get -y -q --no-install-recommends -o APT::Status-Fd=3 -o Dpkg::Use-Pty=0 -o DPkg::Lock::Timeout=900 \
    -o Dpkg::Options::=--force-confold "$@" </dev/null 2>&1 | show_progress
}

# Desktops update themselves soon after their start, and that goes first.
update_lists() {
  local complaint
  while complaint=$(as_root env LC_ALL=C apt-get -qq update 2>&1); [[ $complaint == *"get lock"* ]]; do
    echo "  waiting while the computer looks for updates"
    sleep 10
  done
  [ -z "$complaint" ] || echo "$complaint" >&2
  run_apt check 2>/dev/null || true  # waits while somebody else installs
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
  command -v apt-get >/dev/null || {
    say "This needs apt, as Debian has it. Elsewhere, install the like of packages.txt, and build with CMake's presets"
    exit 1
  }
  say "Installing ${#missing[@]} packages, and what they need: ${missing[*]}"
  ask_for_rights
  update_lists
  end_broken_installation
  run_apt install "${missing[@]}" || { say "Not everything could be installed. Is there a network?"; exit 1; }
}

# What an earlier "sudo ./play" has built belongs to root, who can give it back.
take_back() {
  [ "$(id -u)" -ne 0 ] && [ -O . ] || return 0
  [ -n "$(find build art/node_modules ! -user "$(id -u)" -print -quit 2>/dev/null)" ] || return 0
  say "Taking back what was built as root"
  ask_for_rights
  go_back
  exec sudo "$script" "${arguments[@]}"
}

# Root only installs. What root builds in somebody's folder, or plays, that person could neither use nor remove.
go_on_as_owner() {
  local owner home folder as_owner captain=.local/share/gullwake
  owner=$(stat -c %U .)
  home=$(getent passwd "$owner" | cut -d: -f6) || true
  # In a container the folder can belong to somebody who has no name there.
  [ "$(id -u)" -eq 0 ] && [ "$owner" != root ] && [ -n "$home" ] || return 0
  as_owner=(setpriv --reuid "$owner" --regid "$(id -g "$owner")" --init-groups
    env -u TMPDIR -u TMP -u TEMP -u CCACHE_DIR -u XDG_CACHE_HOME -u XDG_CONFIG_HOME -u XDG_DATA_HOME
    HOME="$home" USER="$owner" LOGNAME="$owner" XDG_RUNTIME_DIR="/run/user/$(id -u "$owner")")
  # Or to somebody who can't get in, may not write, or has no Node.js, as when only root has one. Then root goes on.
  # shellcheck disable=SC2016
  "${as_owner[@]}" sh -c '[ -x "$0" ] && [ -w . ] && [ -w art ] && command -v node && command -v npm' \
    "$script" >/dev/null 2>&1 || return 0

  for folder in build art/node_modules "$home"/{$captain,.cache/gullwake-art}; do
    [ ! -e "$folder" ] || chown -R --reference=. "$folder"
  done
  # Who has only played with "sudo ./play" has the captain in root's home. Nobody else gets root's.
  if [ "${SUDO_USER:-}" = "$owner" ] && [ ! -e "$home/$captain" ] && [ -d ~root/$captain ]; then
    tar -C ~root -c $captain | "${as_owner[@]}" tar -C "$home" -x || true
  fi
  say "Root's part is done. From now on $owner can start this"
  go_back
  exec "${as_owner[@]}" "$script" "${arguments[@]}"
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

check_folder() {
  [ -w . ] || { say "You may not write in this folder. Please copy it into one of yours, and start it there"; exit 1; }
  # CMake reads these signs as its own, and then fails in riddles or finds no sources.
  [[ $PWD =~ [][#$\;\"\\] ]] || return 0
  say "Nothing can be built in a folder with ${BASH_REMATCH[0]} in its path. Please rename it: $PWD"
  exit 1
}

set_up() {  # further packages...
  local node=()
  check_folder
  command -v node >/dev/null && command -v npm >/dev/null || node=(nodejs npm)
  # shellcheck disable=SC2046
  install_packages $(grep -v '^#' packages.txt) "${node[@]}" "$@"
  take_back
  go_on_as_owner
  # A container can give its user no home, and npm and ccache need one.
  [ -w ~ ] || { export HOME=$PWD/build/home; mkdir -p "$HOME"; }
  forget_other_folder
}

build() {  # cmake targets...
  [ -f build/release/build.ninja ] && [ -d build/assets/layouts ] || cmake --preset release >/dev/null
  say "Building"
  NINJA_STATUS='[%f/%t] ' cmake --build --preset release ${1:+--target "$@"} && return
  # Who has changed the code finds the cause there.
  [ -n "$(git status --porcelain 2>/dev/null)" ] ||
    say "If this comes again, remove the folder build. A power cut can have left half a file there"
  exit 1
}
