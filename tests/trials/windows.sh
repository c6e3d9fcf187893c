#!/usr/bin/env bash
# The tests of engine, protocol, game and server on "Windows", that is by Wine on Debian or Ubuntu; then a start of the program there.
# Takes some ten minutes.
#   tests/trials/windows.sh [CLASS ...]
# From Wine 10 on (Debian 13), the published program also plays on its own server, if an RSA certificate for 127.0.0.1 without a password
# lies in its data folder as server/certificate.pfx. To sign up there, it has to see Windows 7 (winecfg).
set -euo pipefail
cd "$(dirname "$0")/../.."

if ! command -v wine > /dev/null || ! command -v xvfb-run > /dev/null; then
    apt-get update -q && DEBIAN_FRONTEND=noninteractive apt-get install -yq --no-install-recommends wine wine64 xvfb xauth patch
fi
if [ -z "${DISPLAY:-}" ]; then exec xvfb-run -a -s "-screen 0 1400x900x24" "$0" "$@"; fi

folder=$(mktemp -d)
export WINEPREFIX=$folder/wine WINEDEBUG=-all DOTNET_EnableWriteXorExecute=0
trap 'set +eu; kill $server; wineserver -k 2> /dev/null; rm -rf "$folder"' EXIT

# The program plays against a server that runs here.
dotnet build src/server -v quiet
src/server/bin/Debug/net10.0/Orb.Server --data "$folder/data" --free-ports < /dev/null > "$folder/server.txt" & server=$!

# In a copy, the tests' own servers do without what Wine lacks: encryption above all.
mkdir "$folder/copy"
tar -c --exclude=bin --exclude=obj --exclude=.git . | tar -x -C "$folder/copy"
patch -d "$folder/copy" -p0 < tests/trials/windows/wine.patch
# As a variable, the system reaches all projects.
RuntimeIdentifier=win-x64 dotnet publish "$folder/copy/tests/trials/windows" -o "$folder/out" -p:PublishReadyToRun=false -clp:ErrorsOnly
cd "$folder/out"
cp Orb.Windows.exe dotnet.exe

# No questions about what Wine could install as well, and no debugger.
WINEDLLOVERRIDES="mscoree=;mshtml=" wineboot --init 2> /dev/null
export WINEDLLOVERRIDES="mshtml=;winedbg.exe=" CERTIFICATE=Z:$folder/data/certificate.pem
code=0
wine Orb.Windows.exe "$@" || code=1

rooms=$(grep -o "https://.*roomlist.xml" "$folder/server.txt" | head -n 1)
SDL_AUDIO_DRIVER=dummy timeout 120 \
    wine OrbBingo.exe --data 'C:\orb' --rooms "$rooms" --trust "$CERTIFICATE" --seconds 20 --picture "Z:$folder/start.png" || code=1
if [ -s "$folder/start.png" ]; then echo "The program starts and draws."; else echo "FAILED: the program draws nothing."; code=1; fi
exit $code
