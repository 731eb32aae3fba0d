# Sourced by ./play, ./test and the tools: sees to what the game needs of the system, to one build at a time and to a screen.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1 DOTNET_CLI_UI_LANGUAGE=en
# The helpers of .NET's build would stay for a quarter of an hour, with more than a gigabyte.
export MSBUILDDISABLENODEREUSE=1
root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

# The .NET tools keep packages in the home folder.
[ -w "${HOME:-/nowhere}" ] || export DOTNET_CLI_HOME="$root/obj/home"
# Where Microsoft's script installs the SDK, without a word to the shell.
command -v dotnet >/dev/null || PATH=$PATH:${HOME:-}/.dotnet

say() { echo "$*" >&2; }

has_sdk() { dotnet --list-sdks 2>/dev/null | grep -E '^[1-9][0-9]+\.' >/dev/null; }

has_library() { ldconfig -p 2>/dev/null | grep "$1" >/dev/null || [ -n "$(find /usr/lib /usr/lib64 -name "$1*" -print -quit 2>/dev/null)" ]; }

count_cores() { nproc 2>/dev/null || getconf _NPROCESSORS_ONLN; }

has_screen() { [ "$(uname)" != Linux ] || [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

# The Debian packages that are missing, as words for a shell.
missing_packages() {
    has_sdk || ! apt-cache show dotnet-sdk-10.0 >/dev/null 2>&1 || echo dotnet-sdk-10.0
    # It brings the certificates for the package registry, and the library that reads them.
    { has_library libssl.so && [ -n "$(ls /etc/ssl/certs 2>/dev/null)" ]; } || echo ca-certificates
    has_library libicuuc.so || echo "'^libicu[0-9]+$'"
    has_library libGL.so.1 || echo libgl1
    has_library libEGL.so.1 || echo libegl1
    has_library swrast_dri.so || has_library libgallium || echo libgl1-mesa-dri
    has_library libpulse.so.0 || has_library libasound.so.2 || echo "'^libasound2(t64)?$'"
    for library in X11.so.6:libx11-6 Xrandr.so.2:libxrandr2 Xcursor.so.1:libxcursor1 Xi.so.6:libxi6; do
        has_library "lib${library%%:*}" || echo "${library##*:}"
    done
    has_screen || command -v xvfb-run >/dev/null || echo xvfb xauth
    [ -z "${for_tests:-}" ] || missing_servers
}

# What several services share: only ./test has a use for them.
missing_servers() {
    [ -n "$(ls /usr/lib/postgresql/*/bin/initdb 2>/dev/null)" ] || echo postgresql
    command -v redis-server >/dev/null || echo redis-server
}

# Runs a command when no other run holds the folder. What the command leaves running doesn't hold it either.
in_turn() {
    local folder=$1
    shift
    (
        ! command -v flock >/dev/null || flock -n 9 || { say "Waiting for another run ..."; flock 9; }
        "$@" 9>&-
    ) 9<"$folder"
}

install_packages() {
    local missing log="$root/obj/packages.log" as_root=
    # Whoever had the turn before may have installed them.
    missing=$(missing_packages | tr '\n' ' ')
    [ -n "$missing" ] || return 0
    [ "$(id -u)" = 0 ] || as_root="sudo -n"
    if ! command -v apt-get >/dev/null; then
        say "Please install what is missing; Debian's names for it are: $missing"
        return 1
    elif [ -n "$as_root" ] && ! sudo -n true 2>/dev/null; then
        say "Some packages are missing. Please type:"
        say "    sudo apt-get update && sudo apt-get install --no-install-recommends $missing"
        return 1
    fi
    say "Installing $missing..."
    mkdir -p "$root/obj"
    eval "$as_root apt-get update; DEBIAN_FRONTEND=noninteractive $as_root apt-get -o DPkg::Lock::Timeout=600 install -y --no-install-recommends $missing" >"$log" 2>&1 && return
    grep '^E: ' "$log" >&2
    say "That failed; all that was said lies in $log"
    return 1
}

prepare_system() {
    # Where no package brings the SDK, the others are of no use either.
    if ! has_sdk && ! { [ "$(uname)" = Linux ] && missing_packages | grep dotnet-sdk >/dev/null; }; then
        say "The .NET 10 SDK is missing. Please install it: https://dotnet.microsoft.com/download"
        exit 1
    fi
    [ "$(uname)" != Linux ] || [ -z "$(missing_packages)" ] || in_turn /var/lib install_packages || exit 1
}

# What a command says matters only when it fails. Without internet a build says the same of each library, and last why: maybe it trusts no certificate.
quietly() {
    local said
    said=$("$@" 2>&1) && return
    case $said in
        *NU1301*)
            say "The libraries can't be downloaded from nuget.org: please connect this machine to the internet, and try again."
            say "$(sed -n 's/.*NU1301: */NuGet says: /p' <<<"$said" | tail -n 1)" ;;
        *) say "$said" ;;
    esac
    return 1
}

# Its compiler is another of them, which all projects share. This build has one of its own, to end it.
build_alone() {
    local id=ostrelle-$$ result=0 sdk
    SharedCompilationId=$id dotnet build -c Release -v q "$@" || result=1
    if [ -S "${TMPDIR:-/tmp}/$id" ]; then
        sdk=$(dotnet --version)
        sdk=$(dotnet --list-sdks | sed -n "s|^$sdk \[\(.*\)\]|\1/$sdk|p")
        dotnet "$sdk/Roslyn/bincore/VBCSCompiler.dll" "-pipename:$id" -shutdown || true
    fi
    return $result
}

build() {
    local megabytes=210
    [ -z "${for_tests:-}" ] || megabytes=275
    if [ -e "$root/obj/content/stamp" ]; then say "Building ..."
    else say "Building for the first time: it downloads $megabytes MB of libraries and makes all pictures and sounds. That takes some minutes ..."; fi
    in_turn "$root" quietly build_alone "$@" || exit 1
}

# Goes over to a command, so that it gets the signals that are meant for the script. Where there is no screen it runs on an invisible one.
on_a_screen() {
    # The process keeps the script's start. The game counts from its own, in microseconds; older shells know only the second.
    if has_screen; then OSTRELLE_START=$(tr -cd 0-9 <<<"${EPOCHREALTIME:-$(date +%s)000000}") exec "$@"
    else exec xvfb-run -a -s "-screen 0 1280x1024x24" "$@"; fi
}

# Plays so many random games on all cores, each from its seed: play_seeds KIND COUNT FIRST
play_seeds() {
    local kind=$1 count=$2 first=$3 cores i
    prepare_system
    build "$root/tests/Game.Tests"
    cores=$(count_cores)
    for ((i = 0; i < cores; i++)); do
        dotnet "$root/tests/Game.Tests/bin/Release/net10.0/Ostrelle.Game.Tests.dll" "$kind" $((first + count * i / cores)) $((first + count * (i + 1) / cores - 1)) &
    done
    wait
}
