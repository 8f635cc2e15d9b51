# Shared by ./play, ./test and the tools: installs what is missing, then builds only what changed.
# Use: . scripts/build.sh; install_missing; build play vitora

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

install_missing() {
    command -v dpkg-query >/dev/null || return 0 # another system: CMake names what it misses
    local missing=() package
    for package in $(grep -v '^#' "$root/scripts/packages.txt"); do
        [ "$(dpkg-query -W -f='${db:Status-Status}' "$package" 2>/dev/null)" = installed ] || missing+=("$package")
    done
    [ ${#missing[@]} -eq 0 ] && return 0

    echo "Installing: ${missing[*]}"
    local as_root=()
    if [ "$(id -u)" -ne 0 ]; then
        command -v sudo >/dev/null || {
            echo "These packages need root, and there is no sudo. As root: apt-get install ${missing[*]}" >&2
            return 1
        }
        as_root=(sudo)
    fi
    "${as_root[@]}" sh -c 'apt-get update -q && DEBIAN_FRONTEND=noninteractive apt-get install -yq --no-install-recommends "$@"' \
        install "${missing[@]}"
}

# build KIND TARGET...   KIND is play (optimised) or test (with sanitizers). JOBS limits the processes.
build() {
    local kind=$1 folder="$root/build/$1" options=(-DCMAKE_BUILD_TYPE=RelWithDebInfo)
    shift
    [ "$kind" = test ] && options=(-DCMAKE_BUILD_TYPE=Debug -DSANITIZE=ON)
    mkdir -p "$folder"
    [ -f "$folder/build.ninja" ] || cmake -S "$root" -B "$folder" -G Ninja "${options[@]}" >"$folder.log" 2>&1 || {
        cat "$folder.log" >&2
        return 1
    }
    cmake --build "$folder" -j "${JOBS:-$(nproc)}" --target "$@"
}
