#!/bin/sh
# Makes the data package: a zip with the game tables "cfg/...". usage: make_webundle.sh FILE
set -eu
new=$(mktemp -d)
trap 'rm -r "$new"' EXIT
PYTHONDONTWRITEBYTECODE=1 python3 "$(dirname "$0")/tables/make_tables.py" "$new"
(cd "$new" && zip -q -r -0 webundle.zip cfg)  # stored files read two to four times as fast
mkdir -p "$(dirname "$1")"
mv "$new/webundle.zip" "$1"
