# Shared by ./play, ./test and ./bench: installs what is missing, then builds. Sourced, with the folder as its place.
set -euo pipefail

say() { printf '\033[1m%s\033[0m\n' "$*"; }

install_packages() {  # names...
  local missing=() name
  for name in "$@"; do
    dpkg-query -W -f='${Status}' "$name" 2>/dev/null | grep -q 'ok installed' || missing+=("$name")
  done
  [ ${#missing[@]} -eq 0 ] && return
  local root=()
  if [ "$(id -u)" -ne 0 ]; then
    command -v sudo >/dev/null || { say "These packages are missing, and there is no sudo to install them: ${missing[*]}"; exit 1; }
    root=(sudo)
  fi
  say "Installing ${#missing[@]} packages: ${missing[*]}"
  "${root[@]}" apt-get update -qq
  "${root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" >/dev/null
}

set_up() {
  # shellcheck disable=SC2046
  install_packages $(grep -v '^#' packages.txt) "$@"
  command -v node >/dev/null && command -v npm >/dev/null || install_packages nodejs npm
}

build() {  # cmake targets...
  [ -f build/release/build.ninja ] || cmake --preset release >/dev/null
  say "Building"
  NINJA_STATUS='[%f/%t] ' cmake --build --preset release ${1:+--target "$@"}
  # For what runs next: memory in large pages. Reading tables and pictures then takes about half as long, most of all on
  # virtual machines.
  export GLIBC_TUNABLES=glibc.malloc.hugetlb=1
}
