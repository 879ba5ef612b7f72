# Sets a machine up and builds; ./play and ./test read this file. Use: build TARGET [WORD],
# where only tests with that word in their names are needed.
# Their first word may be --sanitize or --threads: then they use a build of its own, which ends at the first wrong access
# to memory, or tells of what two threads do to the same at once.

set -euo pipefail
cd -P "$(dirname "${BASH_SOURCE[0]}")/.."

folder=build/dev options=(-DCMAKE_CXX_FLAGS="-Og -g1")
case ${1:-} in
--sanitize) folder=build/sanitize options+=(-DSANITIZE=ON) && shift ;;
--threads) folder=build/threads options+=(-DSANITIZE_THREADS=ON) && shift ;;
esac

install_packages() {
    local missing=() package
    for package in "$@"; do
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
    done
    ((${#missing[@]})) || return 0
    echo "Installing ${missing[*]}"
    local root=(env DEBIAN_FRONTEND=noninteractive)
    ((EUID == 0)) || root=(sudo "${root[@]}")
    update_lists "${root[@]}" &&
        "${root[@]}" apt-get install -y --no-install-recommends -o DPkg::Lock::Timeout=300 "${missing[@]}" || {
        echo "Quillhaven needs these packages. Once no other program installs any, start again or, as root:" \
            "apt-get install ${missing[*]}" >&2
        exit 1
    }
}

# Just after its start, a machine looks for updates by itself. apt-get waits for whoever installs, but not for that.
update_lists() {
    local try said
    for try in {1..100}; do
        said=$("$@" LC_ALL=C apt-get update -qq 2>&1) && return
        [[ $said == *"Could not get lock"* ]] || break
        ((try > 1)) || echo "Another program is looking for updates, and goes first"
        sleep 3
    done
    echo "$said" >&2
    return 1
}

build() {
    mkdir -p "$folder"
    build_in_turn "$@" 9<"$folder"
}

build_in_turn() {
    flock -n 9 || { echo "Another build is under way in $folder, and goes first" && flock 9; }
    # Somebody else's. One's own may be read-only all the same: ccache can protect what it shares.
    if [[ $(find "$folder" ! -writable ! -user "$EUID" -print -quit) ]]; then
        echo "Nothing new can be built in $PWD/$folder. As root: chown -R $(id -un) '$PWD/build'" >&2
        [[ $1 == quillhaven && -x $folder/$1 ]] # it is played as it is
        return
    fi
    install_packages $(<packages.txt)
    # Relative paths in the cache's keys: a second worktree finds what the first one built.
    export CCACHE_BASEDIR=$PWD CCACHE_NOHASHDIR=1
    export CCACHE_SLOPPINESS=time_macros
    local word=${2:-} known=$folder/CMakeCache.txt
    # Where the checkout has been moved or copied, its build still knows the old place.
    grep -qsxF "CMAKE_HOME_DIRECTORY:INTERNAL=$PWD" "$known" || rm -rf "$folder"/*
    [[ -f $folder/build.ninja ]] && grep -qxF "TEST_WORD:STRING=$word" "$known" ||
        cmake -S . -B "$folder" -G Ninja -DCMAKE_CXX_COMPILER_LAUNCHER=ccache -DTEST_WORD="$word" "${options[@]}" >/dev/null
    cmake --build "$folder" --target "$1"
}
