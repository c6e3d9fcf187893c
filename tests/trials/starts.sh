#!/usr/bin/env bash
# Starts the built program twice at the same moment, again and again; kills it; then damages and deletes each file that it has stored, one
# after the other.
# One of two starts has to end by itself, each later start has to show its window, and the guest who plays there keeps account and coins.
# Needs Xvfb, and takes some minutes.
#   dotnet build && tests/trials/starts.sh [TIMES]
set -u
times=${1:-20}
program=$(dirname "$0")/../../src/desktop/bin/Debug/net10.0/OrbBingo.dll
trials=$(dirname "$0")/bin/Debug/net10.0/Orb.Trials
folder=$(mktemp -d)
failures=0
trap 'rm -rf "$folder"' EXIT

fail() { echo "FAILED: $*"; failures=$((failures + 1)); }
start() { exec dotnet "$program" --data "$folder/data" "$@" < /dev/null; }
# The guest does something, and has to see her coins then.
anna() {
    local seen; seen=$(echo "$1" | "$trials" --player "$folder/data" | tail -n 1)
    [ "$seen" = "= 5000" ] || fail "$2: the guest sees $seen"
}

if [ -z "${DISPLAY:-}" ]; then exec xvfb-run -a -s "-screen 0 1400x900x24" "$0" "$@"; fi

anna "enter Anna" "a new player"
for ((i = 1; i <= times; i++)); do
    (start) > "$folder/1.txt" 2>&1 & one=$!
    (start) > "$folder/2.txt" 2>&1 & two=$!
    ended=0
    wait -n -p ended "$one" "$two"; code=$?
    other=$((one + two - ended))
    sleep 1
    [ "$code" = 0 ] || fail "start $i: the second program ended with $code: $(tail -n 3 "$folder"/[12].txt)"
    kill -0 "$other" 2> /dev/null || fail "start $i: no program is left"
    # At whatever moment: the next start has to cope with it.
    sleep "$((RANDOM % 3)).$((RANDOM % 10))"
    kill -9 "$other" 2> /dev/null
    wait "$other" 2> /dev/null
done
anna "coins 5000" "after the starts"
echo "$times double starts are done."

while read -r file; do
    for damage in half zeros gone; do
        [ -f "$file" ] || continue
        size=$(stat -c %s "$file")
        if [ "$damage" = half ]; then truncate -s $((size / 2)) "$file"
        elif [ "$damage" = gone ]; then rm "$file"
        else truncate -s 0 "$file"; truncate -s "$size" "$file"; fi
        rm -f "$folder/seen.png"
        (start --seconds 6 --picture "$folder/seen.png") > "$folder/1.txt" 2>&1
        code=$?
        [ "$code" = 0 ] && [ -s "$folder/seen.png" ] || fail "${file#"$folder/data/"}, $damage: ended with $code: $(tail -n 3 "$folder/1.txt")"
        anna "coins 5000" "${file#"$folder/data/"}, $damage"
    done
done < <(find "$folder/data" -type f -size +0 ! -name '*.txt' ! -name 'lock' ! -path '*/Logs/*' ! -path '*/Bundles/*' | sort)
echo "$failures failures."
[ "$failures" = 0 ]
