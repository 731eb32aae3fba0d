# Sourced by ./play and ./test: sees to the system packages that the game needs on Linux, and to a screen.
export DOTNET_NOLOGO=1 DOTNET_CLI_TELEMETRY_OPTOUT=1

has_library() { ldconfig -p 2>/dev/null | grep -q "$1" || [ -n "$(find /usr/lib /usr/lib64 -name "$1*" -print -quit 2>/dev/null)" ]; }

has_screen() { [ -n "${DISPLAY:-}${WAYLAND_DISPLAY:-}" ]; }

# The names of the Debian packages that are missing.
missing_packages() {
    command -v dotnet >/dev/null || echo dotnet-sdk-10.0
    has_library libicuuc.so || echo '^libicu[0-9]+$'
    has_library libGL.so.1 || echo libgl1
    has_library swrast_dri.so || has_library libgallium || echo libgl1-mesa-dri
    for library in X11.so.6:libx11-6 Xrandr.so.2:libxrandr2 Xcursor.so.1:libxcursor1 Xi.so.6:libxi6; do
        has_library "lib${library%%:*}" || echo "${library##*:}"
    done
    has_screen || command -v xvfb-run >/dev/null || echo xvfb xauth
}

install_packages() {
    local as_root=
    [ "$(id -u)" = 0 ] || as_root="sudo -n"
    command -v apt-get >/dev/null && { [ -z "$as_root" ] || sudo -n true 2>/dev/null; } || return 1
    echo "Installing $*" >&2
    { $as_root apt-get update -qq && DEBIAN_FRONTEND=noninteractive $as_root apt-get install -y -qq --no-install-recommends "$@"; } >&2
}

prepare_system() {
    [ "$(uname)" = Linux ] || return 0
    local missing
    missing=$(missing_packages | xargs)
    # shellcheck disable=SC2086
    [ -z "$missing" ] || install_packages $missing || { echo "Please install what is missing: $missing" >&2; exit 1; }
}

# Builds quietly: what the compiler says matters only when it fails.
build() {
    local said
    echo "Building ..." >&2
    said=$(dotnet build -v q "$@" 2>&1) || { echo "$said" >&2; exit 1; }
}

# Runs a command, on a virtual screen where there is none.
on_a_screen() {
    if [ "$(uname)" != Linux ] || has_screen; then "$@"
    else xvfb-run -a -s "-screen 0 1280x1024x24" "$@"; fi
}
