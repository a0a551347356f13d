#!/bin/sh
# Makes the data package: a zip with the game tables "cfg/..." and the level layouts "Levels/...". usage: make_webundle.sh FILE
set -eu
mkdir -p "$(dirname "$1")"
cd "$(dirname "$0")"
new=$(mktemp -d)
trap 'rm -r "$new"' EXIT
[ ! -e tables/make_tables.py ] || PYTHONDONTWRITEBYTECODE=1 python3 tables/make_tables.py "$new"
mkdir -p "$new/cfg" "$new/Levels"
[ ! -d levels ] || cp -r levels/. "$new/Levels/"
(cd "$new" && zip -q -r -0 webundle.zip cfg Levels)  # stored files read two to four times as fast
mv "$new/webundle.zip" "$1"
